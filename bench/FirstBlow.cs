using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Preferences;
using Tarnel.Repositories;
using Tarnel.Server;

namespace Tarnel.Bench;

/// <summary>How long a new player who taps through everything waits for his first blow, in game time.</summary>
internal static class FirstBlow
{
    private static readonly string[] Steps =
    [
        "wait UIRegionSelectModal 60", "click euButton", "click UIGenericModal/positiveButton", .. TitleStart.Impatient,
        "click agreeButton", "wait UIGenderSelectView 60", "click UIGenderSelectView/okButton",
        "click UIGenericModal/positiveButton", "click UIUserNameInputModal/okButton", "wait UIAdvMenuView 60",
        "click UIAdvMenuView/menuButton", "click UIAdvMenuView/skipButton", "click UIAdvSkipDialog/skipButton",
        "see Tutorial.Move 60", "keydown D", "see Tutorial.Step", "keyup D", "key Space", "see Tutorial.Attack",
        "key J",
    ];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        yield return ("a fresh start to the first blow, game time (s)", Measure(), 60);
    }

    private static double Measure()
    {
        using var data = new TemporaryFolder();
        var content = ContentFolder.OfProgram();
        using var served = new BuiltInContent(content);
        var options = new LocalServerOptions { DataDirectory = Path.Combine(data.Path, "server"), Content = served };
        using var server = Task.Run(() => LocalServer.StartAsync(options)).Result;
        server.NewPlayers = PlayerStart.Opening;
        using var world = new World();
        using var thread = world.OwnThread();
        var preferences = new PreferenceStore(Path.Combine(data.Path, "preferences.json"));
        using var game = GameComposition.Compose(new GameHost(preferences, content, data.Path, server.Address));
        game.Resolve<UserStartupStatusRepository>().SetSelectedLanguage("en");
        game.Resolve<GameStarter>().StartAsync().Forget();
        using var driver = new Driver(world, new ObjectStage(world));
        world.StepThrough(driver.Play(DriveScript.Parse(string.Join('\n', Steps))), 20_000);
        return world.RealClock.Time;
    }
}
