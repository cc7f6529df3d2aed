/*
 * Plays battles of two or three players through random mishaps and expects every player to reach
 * Clear or Failed in time. The condition handed to Until is called over and over and does the
 * work: it wakes a hanging game, takes a census twice a second, notes who is done and now and then
 * lets Strike hit somebody. Each strike goes into a diary, which is printed if anything fails. All
 * choices come from one Random, so an added or removed draw changes the course of every seed.
 */
using Tarnel.Battle;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Multi;

public sealed class RoughCoopTests
{
    /// <summary>
    /// In frames, as are all times in this test.
    /// </summary>
    private const int Second = 60;

    private static readonly long[] Chapters =
        [TestBattle.LowRoad, CoopBattleTests.LastOfEpisode2, 210010001202, 210010001305];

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
        // The upper bound of Next is excluded, so there are two or three players.
        using var coop = new CoopBattle(random.Next(2, 4), delay: random.NextDouble() * 0.8, jitter: 0.2);
        coop.HasFrailEnemies = random.Next(3) > 0;
        coop.Start(Chapters[random.Next(Chapters.Length)], asksServer: true);
        List<string> diary = [];
        HashSet<int> done = [];
        // A frame number is at least 1, so wakes at 0 wakes nobody, and next at 0 brings the first
        // strike in frame 1.
        var (frame, next, wakes, census) = (0, 0, 0, new Census(coop));
        try
        {
            coop.Until(() =>
            {
                // Compared for equality, so wakes must lie ahead when it is set; the draw in
                // Strike adds at least 1.
                if (++frame == wakes) coop.Games.Stuck = null;
                if (frame % (Second / 2) == 0) census.Take();
                // Who has once come to an end stays in the set, whatever step he is at later.
                done.UnionWith(coop.Everyone.Where(player => coop.StepOf(player) is "Clear" or "Failed"));
                if (frame > next)
                {
                    // Set before Strike is called, because a fall of all players overwrites it
                    // with a shorter wait.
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
            // In half of the strikes a fallen player is looked for first. Any stops at the first
            // game where Continues pressed a button, so one continues at most, and it need not be
            // the player drawn.
            if (random.Next(2) == 0 && coop.Everyone.Any(fallen => coop.Games.In(fallen, Continues)))
                return "sees a fallen one continue";
            // 0 to 3 hang, 4 cuts off, 5 to 7 need a player in the fight, and whatever finds its
            // condition unmet ends in the default.
            switch (random.Next(9))
            {
                // Only one game hangs at a time; a second hang would overwrite the waking time of
                // the first.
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
                    // This next is the member to switch to, a variable of its own and not the
                    // frame of the next strike. The diary says "switches" even when the switch is
                    // not possible.
                    coop.Games.In(player, () => BattleManager.Instance!.CheckCanMemberSwitch(1, out var next)
                        && BattleManager.Instance!.SwitchMember(1, next));
                    return "switches";
                default:
                    coop.HasFrailEnemies = true;
                    return "is lucky";
            }
        }
    }

    /// <summary>Of those who fight together in one stage, every unit lives in one game: not in none, nor in two.</summary>
    private sealed class Census(CoopBattle coop)
    {
        /// <summary>
        /// Censuses in a row, two a second: ten seconds are forgiven, as a unit may be without a
        /// home or have two while it changes hands.
        /// </summary>
        private const int MostInARow = 20;

        /// <summary>
        /// For each unit, how many censuses in a row have not found exactly one home.
        /// </summary>
        private readonly Dictionary<string, int> _astray = [];

        public void Take()
        {
            var games = coop.Everyone.Where(player => player != coop.Games.Stuck && coop.StepOf(player) == "Playing"
                && coop.Games.In(player, () => Roomnet.InRoom)).ToList();
            // Units can only be counted when everybody in the room is among the games asked and
            // all are at the same stage. Otherwise, say while one of them hangs, the counts start
            // again from nothing.
            if (games is [] || games.Count != coop.Games.In(games[0], () => Roomnet.Players.Count)
                || games.Exists(player => coop.StageOf(player) != coop.StageOf(games[0])))
            {
                _astray.Clear();
                return;
            }
            foreach (var unit in games.SelectMany(player => coop.Games.In(player, UnitsHere)).GroupBy(unit => unit.Name))
            {
                var homes = unit.Count(one => one.LivesHere);
                // One home sets the count back to 0; none, two or more add 1.
                _astray[unit.Key] = homes == 1 ? 0 : _astray.GetValueOrDefault(unit.Key) + 1;
                Assert.False(_astray[unit.Key] > MostInARow, $"{unit.Key} lives in {homes} games\n{coop}");
            }
        }

        /// <summary>
        /// Units are named by their place in team or enemy list, which lets the same unit be
        /// matched across games. It lives where its parameters are updated.
        /// </summary>
        private static List<(string Name, bool LivesHere)> UnitsHere()
        {
            var battle = BattleManager.Instance!;
            return
            [
                .. from team in battle.Party
                   from member in team.Members.Index()
                   where member.Item.Ctrl is not null
                   select ($"member {member.Index} of team {team.TeamId}", !member.Item.Ctrl!.DisableParametersUpdate),
                .. battle.Enemies.Select((enemy, i) => ($"enemy {i}", !enemy.Ctrl!.DisableParametersUpdate)),
            ];
        }
    }

    /// <summary>
    /// Must run inside a game, as it looks through the scenes of the current world. It answers true
    /// only if a question was open and has been pressed.
    /// </summary>
    private static bool Continues()
    {
        var views = World.Current.Scenes;
        if (!views.All<UIBattleContinueConfirmModal>().Any(question => question.Object.IsActive)) return false;
        views.All<UIBattleContinueConfirmModal>().First().entity.continueButton.onClick?.Invoke();
        views.All<UIBattleContinueModal>().FirstOrDefault()?.entity.continueButton.onClick?.Invoke();
        return true;
    }
}
