using Tarnel.Battle;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Multi;

public sealed class RoughCoopTests
{
    private const int Second = 60;

    /// <summary>A few by default; COOP_SEEDS=100-150 hunts with those.</summary>
    public static TheoryData<int> Seeds() =>
        Environment.GetEnvironmentVariable("COOP_SEEDS")?.Split('-').Select(int.Parse).ToArray() is [var from, var to]
            ? [.. Enumerable.Range(from, to - from + 1)]
            : [1, 2];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void However_unlucky_they_are_the_battle_ends_for_all(int seed)
    {
        var random = new Random(seed);
        using var coop = new CoopBattle(random.Next(2, 4), delay: random.NextDouble() * 0.8, jitter: 0.2);
        coop.HasFrailEnemies = random.Next(3) > 0;
        coop.Start(random.Next(2) == 0 ? TestBattle.LowRoad : CoopBattleTests.LastOfEpisode2,
            asksServer: true);
        List<string> diary = [];
        HashSet<int> done = [];
        var (frame, next, wakes) = (0, 0, 0);
        try
        {
            coop.Until(() =>
            {
                if (++frame == wakes) coop.Games.Stuck = null;
                done.UnionWith(coop.Everyone.Where(player => coop.StepOf(player) is "Clear" or "Failed"));
                if (frame > next)
                {
                    next = frame + random.Next(20 * Second);
                    var player = random.Next(coop.Games.Count);
                    var (stage, step) = (coop.StageOf(player), coop.StepOf(player));
                    diary.Add($"{frame}: player {player + 1} at {step} of stage {stage + 1} {Strike(player)}");
                }
                return done.Count == coop.Games.Count;
            }, "Not all come to an end", 8 * 60 * Second);
        }
        catch (Exception e)
        {
            Assert.Fail(string.Join('\n', [e.Message, .. diary]));
        }

        string Strike(int player)
        {
            var fights = coop.StepOf(player) == "Playing";
            if (random.Next(2) == 0 && coop.Everyone.Any(fallen => coop.Games.In(fallen, Continues)))
                return "sees a fallen one continue";
            switch (random.Next(9))
            {
                case < 4 when coop.Games.Stuck is null:
                    coop.Games.Stuck = player;
                    wakes = frame + random.Next(1, random.Next(2) == 0 ? 2 * Second : 20 * Second);
                    return $"hangs until {wakes}";
                case 4:
                    coop.Games.RoadOf(player).Cut();
                    return "is cut off";
                case 5 when fights:
                    coop.Defeat(player);
                    return "falls";
                case 6 when fights:
                    coop.Defeat([.. coop.Everyone.Where(one => coop.StepOf(one) == "Playing")]);
                    next = frame + random.Next(12 * Second);
                    return "falls with all others";
                case 7 when fights:
                    coop.Games.In(player, () => BattleManager.Instance!.CheckCanMemberSwitch(1, out var next)
                        && BattleManager.Instance!.SwitchMember(1, next));
                    return "switches";
                default:
                    coop.HasFrailEnemies = true;
                    return "is lucky";
            }
        }
    }

    private static bool Continues()
    {
        var views = World.Current.Scenes;
        if (!views.All<UIBattleContinueConfirmModal>().Any(question => question.Object.IsActive)) return false;
        views.All<UIBattleContinueConfirmModal>().First().entity.continueButton.onClick?.Invoke();
        views.All<UIBattleContinueModal>().FirstOrDefault()?.entity.continueButton.onClick?.Invoke();
        return true;
    }
}
