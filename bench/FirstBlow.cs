using HTTPComm;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Repositories;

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
        using var world = new World();
        using var thread = world.OwnThread();
        using var game = new LocalGame(data.Path);
        game.Server.NewPlayers = PlayerStart.Opening;
        game.Container.Resolve<UserStartupStatusRepository>().SetSelectedLanguage("en");
        game.Container.Resolve<GameStarter>().StartAsync().Forget();
        LocalGame.Drive(Steps);
        return world.RealClock.Time;
    }
}
