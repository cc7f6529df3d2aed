/*
 * Runs six veteran games in one process, joined by a hub, to learn how many seconds of fighting
 * good players need for one quest. Play makes the games, lends each a party of the suggested power
 * and begins the quest; Fight then steps them together, frame by frame, until the first game has
 * won or the frames run out. Time is taken from the first game alone, and kept by stage.
 */
using Tarnel.Battle;
using Tarnel.Bench.Story;
using Tarnel.Models;
using Tarnel.Tests.Battle;
using static Tarnel.Bench.RoomBattles;

namespace Tarnel.Bench;

/// <summary>The quest for six is a fight for six, each with a party of exactly the suggested power.</summary>
internal static class SixTogether
{
    private const long ForSix = 210010002901;
    /// <summary>
    /// At 60 frames a second the limit is 12 minutes, walking included.
    /// </summary>
    private const int Players = 6, MostFrames = 60 * 60 * 12;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // Together the two figures ask for 120 to 240 seconds: a win in 150 s gives 0.8 in the
        // second, one in 100 s gives 1.2 and exceeds its bound. A quest that is not won has no
        // time to report, hence NaN.
        var (seconds, isWon) = Play();
        return
        [
            ("the quest for six, seconds of fighting for six good players", isWon ? seconds : double.NaN, 240),
            ("and 120 against those", 120 / seconds, 1),
        ];
    }

    private static (double Seconds, bool IsWon) Play()
    {
        var (hub, games) = (TwinRoad.CreateHub(), new VeteranGame[Players]);
        for (var i = 0; i < Players; i++) games[i] = new(road: new TwinRoad(hub) { Delay = 0.05, Jitter = 0.01 });
        try
        {
            var power = games[0].Get<Master.Masters>().QuestChapter.Require(ForSix).RecommendCombatPower;
            foreach (var (i, game) in games.Index()) In(game, () => StoryParty.LendForRooms(game, power, first: 2 * i));
            Begin(games, ForSix);
            return Fight(games);
        }
        finally
        {
            // The last made goes first, also when the fight throws.
            for (var i = Players - 1; i >= 0; i--) games[i].Dispose();
        }
    }

    /// <summary>Whoever has nobody to fight walks on by itself.</summary>
    private static (double Seconds, bool IsWon) Fight(VeteranGame[] games)
    {
        var (players, stages) = (games.Select(_ => new GoodPlayer()).ToArray(), new List<double>());
        for (var frame = 0; frame < MostFrames; frame++)
        {
            var quest = games[0].Get<UserInfo>().currentQuestInfo;
            foreach (var (i, game) in games.Index())
            {
                In(game, () =>
                {
                    if (BattleManager.Instance is not { InQuest: true } battle) return;
                    // A stage that is won, or has nobody alive in it, leaves the party to walk on
                    // in AUTO; with living enemies the good player takes over.
                    var fights = !battle.IsWon && battle.Enemies.Exists(enemy => enemy.CurrentHp > 0);
                    var mode = fights ? BattleAutoMode.SEMI_AUTO : BattleAutoMode.AUTO;
                    // Assigned only on a change, so the setter doesn't run in each frame.
                    if (battle.AutoMode != mode) battle.AutoMode = mode;
                    // Neither walking nor a pause counts as fighting: no keys are pressed and no
                    // time is added.
                    if (!fights || battle.Paused || BattleClocks.Root.Paused) return;
                    players[i].Play(battle);
                    if (i != 0) return;
                    // A stage gets its entry in its first frame of fighting: with one entry, index
                    // 1 adds the second. Each such frame then adds a sixtieth of a second to the
                    // last entry.
                    if (stages.Count <= quest.currentStageIndex) stages.Add(0);
                    stages[^1] += 1 / 60.0;
                });
            }
            Step(games);
            // The win counts only once each stage has an entry, so one reported at an earlier
            // stage doesn't end the run.
            if (stages.Count == quest.stages!.Length && In(games[0], () => BattleManager.Instance is { IsWon: true }))
            {
                Console.Error.WriteLine(
                    $"six won in {stages.Sum():0} s, by stage {string.Join('+', stages.Select(one => $"{one:0}"))}; "
                    + $"{In(games[0], Falls)} falls");
                return (stages.Sum(), true);
            }
        }
        return (stages.Sum(), false);
    }

    private static int Falls() => BattleManager.Instance!.BattleResultData.Characters.Sum(log => log.deadCount);
}
