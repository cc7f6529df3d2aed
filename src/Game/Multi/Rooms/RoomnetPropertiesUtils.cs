namespace Tarnel;

public enum MultiPlayerStatus { Waiting, Ready, Playing, Continue }

/// <summary>What a player does while the others may be waiting for him, or he for them.</summary>
public enum PlayerPace
{
    None, Reading,

    /// <summary>For the others to reach the stage.</summary>
    Waiting,

    /// <summary>On the stage, for the fight to begin.</summary>
    Ready,
}

/// <summary>What battles keep with the room and its players. A value of the wrong type counts as missing.</summary>
public static partial class RoomnetPropertiesUtils
{
    public const string FinishLoadSceneFlag = "flsf", FinishSetupNetworkObjectFlag = "fsnof", FinishDemoFlag = "fdf";
    public const string Stage = "stage";
    public const string PlayerStatus = "pstat", ContinueCountDown = "continuecountdown", Pace = "pace";
    public const string KnowsQuest = "knows", SkipsStories = "skips", HasSetOut = "setout";

    [Spare] public static int GetLocalPlayerTeamId() => Roomnet.ActorNumber;

    public static void SetFinishLoadSceneFlag(bool flag) => SetOwn(FinishLoadSceneFlag, flag);
    public static void SetFinishMultiSetupFlag(bool flag) => SetOwn(FinishSetupNetworkObjectFlag, flag);
    public static void SetFinishMultiDemoFlag(bool flag) => SetOwn(FinishDemoFlag, flag);

    /// <summary>
    /// Whether a player has said that it is ready for a step of this stage. What one who is slow has said may still be
    /// for the last one.
    /// </summary>
    public static bool Has(RoomPlayer player, string flag) => player.Properties.GetValueOrDefault(flag) is true
        && Roomnet.CurrentRoom is { } room && StageOf(player) == StageOf(room.LocalPlayer);

    /// <summary>Each stage goes through the three steps of a start afresh.</summary>
    public static void BeginStage(bool isFirst)
    {
        if (Roomnet.CurrentRoom is not { } room) return;
        ClearStartFlags();
        SetOwn(Stage, isFirst ? 1 : StageOf(room.LocalPlayer) + 1);
    }

    public static void ClearStartFlags()
    {
        SetFinishLoadSceneFlag(false);
        SetFinishMultiSetupFlag(false);
        SetFinishMultiDemoFlag(false);
    }

    public static void SetPlayerStatus(MultiPlayerStatus status) => SetOwn(PlayerStatus, (int)status);

    public static MultiPlayerStatus GetPlayerStatus(RoomPlayer player) =>
        (MultiPlayerStatus)(player.Properties.GetValueOrDefault(PlayerStatus) as int? ?? 0);

    public static void SetPace(PlayerPace pace) => SetOwn(Pace, (int)pace);

    public static PlayerPace GetPace(RoomPlayer player) =>
        (PlayerPace)(player.Properties.GetValueOrDefault(Pace) as int? ?? 0);

    /// <summary>Whether this player has won the room's quest before.</summary>
    public static void SetKnowsQuest(bool knows) => SetOwn(KnowsQuest, knows);

    /// <summary>Scenes that somebody hasn't seen are shown to all.</summary>
    public static bool CanSkipStories() => Roomnet.InRoom
        && Roomnet.Players.All(player => player.Properties.GetValueOrDefault(KnowsQuest) is true);

    /// <summary>As the master wishes.</summary>
    public static bool WishesToSkipStories() =>
        Roomnet.CurrentRoom?.Properties.GetValueOrDefault(SkipsStories) is true;

    public static void SetContinueCountDown(int seconds)
    {
        if (Roomnet.IsMasterClient) Roomnet.CurrentRoom!.SetRoomProperty(ContinueCountDown, seconds);
    }

    public static int GetContinueCountDown() =>
        Roomnet.CurrentRoom?.Properties.GetValueOrDefault(ContinueCountDown) as int? ?? 0;

    /// <summary>How many he has begun in this battle.</summary>
    private static int StageOf(RoomPlayer player) => player.Properties.GetValueOrDefault(Stage) as int? ?? 0;

    private static void SetOwn(string key, object value) => Roomnet.CurrentRoom?.SetLocalPlayerProperty(key, value);
}
