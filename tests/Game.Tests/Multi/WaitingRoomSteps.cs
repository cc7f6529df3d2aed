namespace Tarnel.Tests.Multi;

static class WaitingRoomSteps
{
    private const string TapTheFocus = "tap 1430 620";

    public static string[] Join(int number) =>
    [
        "click roomNumberButton", "wait UIMultiRoomJoinModal", "click roomId", $"type {number}", "click joinButton",
    ];

    /// <summary>The first opens a room, and the others join it by its number.</summary>
    public static void Gather(this Together games)
    {
        for (var i = 0; i < games.Count; i++)
        {
            var game = games[i];
            games.In(i, () => game.Get<UserStartupStatusRepository>().SetSelectedLanguage("en"));
            games.Await(i, () => game.Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran), 20_000);
            games.In(i, () =>
                game.World.Messages.Publish(new OutGameTransition(UIIndex.MultiTop, game.Get<UserInfo>())));
            games.Drive(i, "wait UIMultiTopView 20");
        }
        games.Drive(0, "click questSelectionButton", "wait UIQuestEpisodeView 20", TapTheFocus,
            "wait UIQuestSelectionView", TapTheFocus, "wait UIMultiSelectPlayTypeModal", "click createRoomButton",
            "wait UIMultiRoomSettingModal", "click createButton", "wait UIMultiWaitingRoomView 20");
        var number = games[0].Get<UserInfo>().currentMultiInfo.room!.room.number;
        for (var i = 1; i < games.Count; i++)
        {
            games.Drive(i, Join(number));
            games.Drive(i, "wait UIMultiWaitingRoomView 20");
        }
    }
}
