using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Models;
using Tarnel.Repositories;

namespace Tarnel.Bench;

/// <summary>From the tap on the title to home, and whether anything stays behind on the way back.</summary>
internal static class HomeEntry
{
    private const int Rounds = 20;

    // What a first day brings: the card of newcomers and that of the day, and on the next way home the news.
    private static readonly string[][] Day =
    [
        [
            "wait UISpecialLoginBonusView 60", "click UISpecialLoginBonusView/skipButton",
            "wait UILoginBonusView 60", "click UILoginBonusView/skipButton", "wait UIHomeView 60",
        ],
        ["wait UIWebViewModal 60"],
    ];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var data = new TemporaryFolder();
        var seconds = Windowed.Measure(() => TapToHome(data.Path));
        yield return ("tap on the title to home for a known player (s)", seconds, 3);
        yield return ($"growth of the heap over {Rounds} ways home, KiB", Growth(data.Path), 256);
    }

    private static double TapToHome(string data)
    {
        TitleStart.Play(data, [.. TitleStart.FirstStart, .. Day[0]]);
        foreach (var more in Day[1..]) TitleStart.Play(data, [.. TitleStart.Impatient, .. more]);
        string[] steps = [.. TitleStart.Impatient, "wait UIHomeView 60"];
        return Enumerable.Range(0, 3).Min(_ => TitleStart.Play(data, steps, from: "wait UIHomeView 60"));
    }

    private static double Growth(string data)
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var game = new LocalGame(data);
        var startup = game.Container.Resolve<UserStartupStatusRepository>();
        startup.SetSelectedLanguage("en");
        startup.SetSelectedRegion("EU");
        startup.SetAgreedTermsOfService(true);
        game.Container.Resolve<GameStarter>().StartAsync().Forget();
        LocalGame.Drive([.. TitleStart.Impatient, .. Day[0]]);
        foreach (var more in Day[1..]) GoHome(more);

        // Until caches and buffers have their size.
        var before = HeapAfter(Rounds);
        return (HeapAfter(Rounds) - before) / 1024.0;

        long HeapAfter(int rounds)
        {
            for (var i = 0; i < rounds; i++) GoHome("wait UIHomeView 60", "pause 1");
            return GC.GetTotalMemory(forceFullCollection: true);
        }

        void GoHome(params string[] steps)
        {
            world.Messages.Publish(new OutGameTransition(UIIndex.Title));
            LocalGame.Drive([.. TitleStart.Impatient, .. steps]);
        }
    }
}
