using Tarnel.Engine.Driving;

namespace Tarnel;

/// <summary>Starts the game and takes the real way to the home screen for the player, past all that waits.</summary>
public sealed class QuickStart(Container container)
{
    private static readonly DriveScript ToTheGame = DriveScript.Parse(
        """
        see UISplashView 60
        click UISplashView/button
        click UITitleNoticeView/button
        wait UITitleView 60
        click UITitleView/touchArea
        """);

    /// <summary>Ends at a home screen that takes taps. The start decides what a player who is new here owns.</summary>
    public async Task RunAsync(PlayerStart start)
    {
        container.Resolve<GameHost>().ServerControl?.NewPlayers = start;
        var startup = container.Resolve<UserStartupStatusRepository>();
        startup.SetSelectedLanguage(startup.GetSelectedLanguage() ?? "en");
        startup.SetSelectedRegion(startup.GetSelectedRegion() ?? "EU");
        startup.SetAgreedTermsOfService(true);
        await container.Resolve<GameStarter>().StartAsync();

        var world = World.Current;
        using var driver = new Driver(world, new ObjectStage(world));
        await driver.Play(ToTheGame);
        await Wait.Until(() => IsInGame() || world.Scenes.All<UIDownloadConfirmModal>().Any());
        if (!IsInGame()) await driver.Play(DriveScript.Parse("click UIDownloadConfirmModal/okButton"));
        await Wait.Until(IsInGame);
        await SkipTheNewsAsync();
        await driver.Play(DriveScript.Parse("wait UIHomeView 60\npause 0.6"));
        await CallHeroInHisLanguageAsync();

        bool IsInGame() => world.Scenes.All<OutGameState>().Any(state => state.Graph.Current?.Name == "OutGame");
    }

    /// <summary>The server knows only English when it makes the player.</summary>
    private async Task CallHeroInHisLanguageAsync()
    {
        var (users, masters) = (container.Resolve<UserService>(), container.Resolve<Masters>());
        if (await users.Get() is not { userStatus: { name: "Corin" } player }
            || masters.Character.Find(player.favoriteMasterCharacterId) is not { } hero) return;
        var name = masters.Identity.Require(hero.MasterIdentityId).Name;
        if (name == player.name) return;
        await users.Update(name: name);
        LuaScriptManager.Instance.SetName(name);
    }

    /// <summary>Marks the day's login bonus and all announcements as seen.</summary>
    public async Task SkipTheNewsAsync()
    {
        var read = container.Resolve<ReadStateService>();
        read.SetAlreadyReadLoginBonus();
        container.Resolve<UserInfo>().NeedsDisplayAnnouncement();
        await read.Prepare();
        read.SetAlreadyReadAllImageLoginAnnouncement();
        read.FetchMovieLoginAnnouncements().ForEach(read.SetAlreadyReadLoginAnnouncement);
        read.FetchForceDisplayAnnouncements().ForEach(read.SetAlreadyReadForceDisplayAnnouncement);
    }
}
