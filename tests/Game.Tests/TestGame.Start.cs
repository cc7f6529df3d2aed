namespace Tarnel.Tests;

// The whole game from its first screen on; Drive plays it from there.
sealed partial class TestGame
{
    public RootState Root => World.Scenes.All<RootState>().Single();

    /// <summary>The name of the state of "graphs/Screens" that runs now.</summary>
    public string? Screen => World.Scenes.All<RootPrepareState>().FirstOrDefault()?.Graph.Current?.Name;

    /// <summary>A player with language, region and agreed terms, at a title that takes a tap.</summary>
    public static TestGame AtTitle(string language = "en", Action<TestGame>? prepare = null)
    {
        var game = new TestGame(withServer: true);
        var startup = game.Get<UserStartupStatusRepository>();
        startup.SetSelectedLanguage(language);
        startup.SetSelectedRegion("EU");
        startup.SetAgreedTermsOfService(true);
        prepare?.Invoke(game);
        game.Start();
        game.ReachTitle();
        return game;
    }

    /// <summary>That player, signed in and handed over to the screens of the game.</summary>
    public static TestGame PastTitle(string language = "en", Action<TestGame>? prepare = null)
    {
        var game = AtTitle(language, prepare);
        game.Drive("click UITitleView/touchArea");
        game.WaitForScreen("OutGame");
        return game;
    }

    /// <summary>That player on the home screen, who has been shown all that there is to show today.</summary>
    public static TestGame AtHome(string language = "en", Action<TestGame>? prepare = null)
    {
        var game = AtTitle(language, prepare);
        game.Drive("click UITitleView/touchArea");
        game.WaitForScreen("OutGame");
        game.SkipTheNewsOfTheDay();
        game.WaitForHome();
        return game;
    }

    /// <summary>As "--start home": past the opening, with nothing waiting.</summary>
    public static TestGame StartedAtHome(string language = "en", string? directory = null) =>
        Started(PlayerStart.Home, language, directory);

    /// <summary>As "--start veteran". With the directory of an earlier game it is that player's next start.</summary>
    public static TestGame Veteran(
        string language = "en", string? directory = null, RowEdits? edits = null,
        Func<GameHost, GameHost>? host = null) => Started(PlayerStart.Veteran, language, directory, edits, host);

    private static TestGame Started(
        PlayerStart start, string language, string? directory, RowEdits? edits = null,
        Func<GameHost, GameHost>? host = null)
    {
        var game = new TestGame(withServer: true, host, directory, edits);
        game.Get<UserStartupStatusRepository>().SetSelectedLanguage(language);
        game.Await(game.Container.Create<QuickStart>().RunAsync(start));
        return game;
    }

    public void SkipTheNewsOfTheDay() => Await(Container.Create<QuickStart>().SkipTheNewsAsync());

    /// <summary>The name of the state of "graphs/OutGame/Screens" that runs now.</summary>
    public string? Place => World.Scenes.All<OutGameRootState>().LastOrDefault()?.Graph.Current?.Name;

    /// <summary>Gives the place at which the jump has ended.</summary>
    public string? JumpTo(UIIndex index)
    {
        var before = World.Scenes.All<OutGameRootState>().Single();
        World.Messages.Publish(new OutGameTransition(index));
        Assert.True(World.StepUntil(() => before.IsDestroyed, 600), "The jump isn't heard");
        var cover = Root.uiFader.canvasGroup;
        Assert.True(World.StepUntil(() => cover.Alpha == 0, 600), $"{Place} stays covered");
        Drive("pause 0.3");
        return Place;
    }

    public void ReturnToTheTitle()
    {
        World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        ReachTitle();
    }

    public void WaitForHome() => Drive("wait UIHomeView", "pause 0.6");

    /// <summary>Their scripts are loaded while home is there already.</summary>
    public void WaitForVillagers() => Assert.True(World.StepUntil(() => World.Scenes.All<Fadv.FadvNpcHolder>()
        .All(npc => !npc.IsRunning || LuaScriptManager.Instance.FindScript(npc.luaScriptName) is not null), 3600));

    public void Start() => Await(Get<GameStarter>().StartAsync());

    /// <summary>From a start or a jump to the title, through splash and notice.</summary>
    public void ReachTitle()
    {
        WaitForScreen("Splash");
        WaitForScreen("Title");
        Drive("wait UITitleView");
    }

    public void WaitForScreen(string name) =>
        Assert.True(World.StepUntil(() => Screen == name, 3600), $"The game stands at {Screen}, not at {name}");
}
