/*
 * Brings the players of a Together from a fresh start into one waiting room. Gather does the whole
 * of it: each game goes to the lobby in turn, then Meet has player 0 open a room and gives its
 * number to the others, who join one after another. The steps run as Drive scripts, which keep the
 * other games going meanwhile. A player has to be in the lobby before it can open or join a room.
 */
namespace Tarnel.Tests.Multi;

static class WaitingRoomSteps
{
    private const string TapTheFocus = "tap 1430 620";

    public static string[] Join(int number) =>
    [
        "click roomNumberButton", "wait UIMultiRoomJoinModal", "click roomId", $"type {number}", "click joinButton",
    ];

    public static void Gather(this Together games)
    {
        for (var i = 0; i < games.Count; i++) games.GoToTheLobby(i);
        games.Meet();
    }

    /// <summary>The first opens a room, and the others join it by its number.</summary>
    public static void Meet(this Together games)
    {
        var number = games.OpenRoom();
        for (var i = 1; i < games.Count; i++)
        {
            games.Drive(i, Join(number));
            // The join has to be finished before the next player starts, so the players enter in
            // the order of their index.
            games.Drive(i, "wait UIMultiWaitingRoomView 20");
        }
    }

    public static void GoToTheLobby(this Together games, int player, PlayerStart start = PlayerStart.Veteran)
    {
        var game = games[player];
        games.In(player, () => game.Get<UserStartupStatusRepository>().SetSelectedLanguage("en"));
        games.Await(player, () => game.Container.Create<QuickStart>().RunAsync(start), 20_000);
        games.In(player, () =>
            game.World.Messages.Publish(new OutGameTransition(UIIndex.MultiTop, game.Get<UserInfo>())));
        games.Drive(player, "wait UIMultiTopView 20");
    }

    /// <summary>As the first player, who is in the lobby.</summary>
    /// <returns>Its number.</returns>
    public static int OpenRoom(this Together games)
    {
        games.Drive(0, "click questSelectionButton", "wait UIQuestEpisodeView 20", TapTheFocus,
            "wait UIQuestSelectionView", TapTheFocus, "wait UIMultiSelectPlayTypeModal", "click createRoomButton",
            "wait UIMultiRoomSettingModal", "click createButton", "wait UIMultiWaitingRoomView 20");
        // The number can be read only now, since the waiting room view has to have appeared before
        // the room is relied on.
        return games[0].Get<UserInfo>().currentMultiInfo.room!.room.number;
    }
}
