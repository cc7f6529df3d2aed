/*
 * Plays one chapter over and over in a single game, first to time the way from the result to the
 * chapter list, then to see how the heap grows during auto repeat. Start begins a battle and Win
 * steps the world until a condition holds. Both measurements share the game, so each way back has
 * to end at home, where the next can start.
 */
using Tarnel.Models;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>The way back from a result, and whether a long series of repeats leaves anything behind.</summary>
internal static class QuestResults
{
    private const long Chapter = 210010002101;
    private const int WarmUpRuns = 10, Runs = 100;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var game = new VeteranGame();
        var seconds = Enumerable.Range(0, 3).Min(_ => WayBack(game));
        yield return ("from a result to the chapter list (s)", seconds, 0.5);

        // The series itself keeps each run's rewards for its summary.
        yield return ($"growth of the heap over {Runs} runs of auto repeat, KiB", Growth(game), 1024);
    }

    private static double WayBack(VeteranGame game)
    {
        Start(game);
        Win(game, () => game.Find<UIQuestResultView>() is { HasEntity: true });
        game.Drive(
            "see UIQuestResultView/touchScreen 30", "click UIQuestResultView/touchCover", "see nextButton 30",
            "pause 0.5");
        // The button can be clicked once per result, hence a single round; milliseconds become
        // seconds.
        var seconds = Timing.BestOf(1, () => game.Drive("click nextButton", "wait UIQuestSelectionView 30")) / 1000;
        // Returns home outside the measured time, ready for the next round.
        game.World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        game.Drive("wait UIHomeView 30", "pause 0.6");
        return seconds;
    }

    private static double Growth(VeteranGame game)
    {
        var info = game.Get<UserInfo>();
        Start(game);
        (info.autoRepeatInfo.IsOn, info.autoRepeatInfo.RepeatCountEnable) = (true, false);
        info.AutoRepeatRecoverItemInfo.UseRecoveryItemEnable = info.autoRepeatInfo.ContinueLevelMax = true;
        info.currentQuestInfo.AutoRepeatPlay = AutoRepeatPlayCondition.Ongoing;
        // The first 10 runs fill what is filled only once. RepeatCount keeps rising, so the second
        // call waits for 110, and the difference covers 100 runs.
        var before = HeapAfter(WarmUpRuns);
        return (HeapAfter(WarmUpRuns + Runs) - before) / 1024.0;

        long HeapAfter(int runs)
        {
            // Also stops when the series has switched itself off, which is then reported as an
            // error instead of waiting for a count that won't come.
            Win(game, () => info.autoRepeatInfo.RepeatCount == runs || !info.autoRepeatInfo.IsOn);
            return info.autoRepeatInfo.IsOn
                ? GC.GetTotalMemory(forceFullCollection: true)
                : throw new InvalidOperationException(
                    $"The series has ended after {info.autoRepeatInfo.RepeatCount} runs");
        }
    }

    private static void Start(VeteranGame game)
    {
        game.Await(game.Container.Create<QuickBattle>().StartAsync(Chapter));
        game.Drive("set Auto AUTO");
    }

    private static void Win(VeteranGame game, Func<bool> until)
    {
        for (var frame = 0; !until(); frame++)
        {
            // Allows 360,000 steps before it gives up.
            if (frame > Runs * 60 * 60) throw new TimeoutException("The quest doesn't end");
            // Repeated twice a second of game time, at 60 steps a second, since new enemies may
            // have appeared since the last time.
            if (frame % 30 == 0) BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
            game.World.Step(draw: false);
        }
    }
}
