namespace Tarnel.Battle;

/// <summary>
/// The last battle that was won, until the server knows of it. It outlasts the game, so neither its end nor a new day
/// between the battle and its result takes the victory away.
/// </summary>
public static class UnreportedWin
{
    private const string Key = "Tarnel.UnreportedWin";

    private static readonly PrefsRepository Prefs = new();

    private static string Player => SignatureProvider.Instance?.XUID() ?? "";

    public static void Keep(QuestInfo quest)
    {
        var isShared = quest.gameMode == UIBattleConstant.GameMode.MULTI;
        Prefs.Set(Key, new Stored(Player, quest.masterQuestChapterId, quest.BattleResultData, isShared));
        PrefsRepository.Store.Flush();
    }

    public static void Forget()
    {
        if (!Prefs.HasKey(Key)) return;
        Prefs.DeleteKey(Key);
        PrefsRepository.Store.Flush();
    }

    /// <summary>None where that quest was not won, or by another player of this device.</summary>
    /// <param name="isShared">Whether it was played in a room.</param>
    public static BattleResultData? Of(long chapterId, bool isShared = false) =>
        Prefs.HasKey(Key) && Prefs.Get<Stored>(Key) is { } won
        && (won.Player, won.ChapterId, won.IsShared) == (Player, chapterId, isShared)
            ? won.Result
            : null;

    private sealed record Stored(string Player, long ChapterId, BattleResultData Result, bool IsShared = false);
}
