namespace Tarnel.Tests.Screens;

public sealed class PeopleTests
{
    private const int Woman = 2;
    private const string Rewards = "UIMissionRewardReceiveModal";

    [Fact]
    public void Who_has_chosen_the_heroine_looks_at_everybody_and_receives_what_is_shown()
    {
        using var game = TestGame.StartedAtHome();
        using var log = Log.Capture();
        game.Await(game.Get<UserService>().Update(gender: Woman));
        game.JumpTo(UIIndex.IdentityList);
        var view = game.World.Scenes.All<UIIdentityListView>().Single();
        for (var person = 0; person < view.entity.items!.Length; person++) game.Drive($"click items/cell{person}/button");
        game.Drive("click UIFrontView/backButton", "wait UIHomeView 20");

        game.JumpTo(UIIndex.IdentityList);
        var gems = Gems(game);
        game.Drive("click allReceiveButton", $"wait {Rewards}");
        var shown = game.World.Scenes.All<UIMissionRewardReceiveModal>().Single().entity.cells!;
        Assert.Equal(Gems(game) - gems, shown.Single().amount);
        game.Drive($"click {Rewards}/okButton", $"gone {Rewards}");
        Assert.True(game.World.Scenes.All<UIIdentityListView>().Single().allReceiveButton.isLock);
        Assert.Empty(log.Errors);
    }

    private static int Gems(TestGame game) => game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;
}
