/*
 * Throws random input and sudden events at real battles and checks that each fight recovers or
 * ends. Play sets up fights from a seed and runs bursts: Act does several things at once, Calm
 * lets go and closes what is open, and then ComplaintOf must fall silent within a time limit.
 * After that WatchThoseWhoRest looks for units that stand idle with a leftover of a broken move.
 * What was done goes through Note into _diary, whose tail is quoted on failure, and _held
 * remembers the keys that are down.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Input;
using Tarnel.Tests.Screens;
using static Tarnel.BattleSwitches;

namespace Tarnel.Tests.Battle;

/// <summary>Everything that can come in one moment, again and again; a seed always does the same.</summary>
public sealed class RoughFightTests(ITestOutputHelper output)
{
    private const int Fights = 3, SectionsOfWell = 2, Bursts = 10, FramesOfAnHour = 60 * 60 * 60;

    /// <summary>The well's rules, its episode and the number before its first floor.</summary>
    private const long Well = 210010003200;

    /// <summary>
    /// Among the roads are bosses who follow one another, stand there in twos, call others, are worn down, or change as
    /// they weaken.
    /// </summary>
    private static readonly Dictionary<string, long[]> Chapters = new()
    {
        ["road"] =
        [
            TestBattle.LowRoad, 210010001103, TestBattle.Gloamwood, 210010001204, 210010001301, 210010001302,
            210010001306, 210010001305,
        ],
        ["tower"] = [.. Enumerable.Range(1, 10).Select(floor => 210010003100 + floor)],
        ["well"] = [],
        ["boss rush"] = [210010004401, 210010004402],
        ["event"] = [210010004101, 210010004103, 210010004501, 210010004502],
    };

    /// <summary>
    /// A key is drawn evenly from the list, so repeating one makes it likelier: J comes up 3 times
    /// in 22, K once.
    /// </summary>
    private static readonly Key[] Keys =
    [
        Key.J, Key.J, Key.J, Key.K, Key.L, Key.Space, Key.Space, Key.I, Key.O, Key.D1, Key.D2, Key.D3, Key.Tab, Key.Q,
        Key.E, Key.H, Key.P, Key.Escape, Key.A, Key.D, Key.W, Key.S,
    ];

    /// <summary>Where the controls are that a finger has and no key; any other tap falls on the street.</summary>
    private static readonly (int X, int Y)[] Places =
    [
        (80, 60), (80, 160), (100, 980), (600, 980), (1630, 855), (1740, 780), (1850, 810), (1770, 965), (1710, 64),
        (1860, 64),
    ];

    private static readonly long[] Items = [1010001, 1010003, 1010005];

    /// <summary>
    /// Emptied at the start of each Play. Chapter marks are entered too, and so count among the
    /// acts in the report.
    /// </summary>
    private readonly List<string> _diary = [];
    /// <summary>
    /// Must match what the game was last told, since Press decides by it whether a key goes up or
    /// down.
    /// </summary>
    private readonly HashSet<Key> _held = [];

    public static TheoryData<int> Seeds() => RoughPlayTests.Seeds();

    [Theory]
    [MemberData(nameof(Seeds))]
    public void The_fight_goes_on_or_ends_whatever_comes_at_once(int seed) => Play("road", seed);

    /// <summary>Run them after a change of what a fight can be cut off by.</summary>
    [Theory(Explicit = true)]
    [InlineData("tower")]
    [InlineData("well")]
    [InlineData("boss rush")]
    [InlineData("event")]
    public void It_does_so_for_an_hour_in_each_other_kind_of_quest(string kind)
    {
        var seed = Seeds().First().Data;
        // Seeds count upwards from the first until 216,000 frames are reached, an hour at 60 a
        // second. The last run is finished even if it goes beyond that.
        for (long frames = 0; frames < FramesOfAnHour; seed++) frames += Play(kind, seed);
    }

    /// <returns>The frames that it took.</returns>
    private long Play(string kind, int seed)
    {
        using var test = new TestBattle();
        // Every choice of the run is drawn from this one Random, so adding or moving a draw
        // changes all that follows for the same seed.
        var (random, calm, begun) = (new Random(seed), 0, test.World.Frame);
        _diary.Clear();
        _held.Clear();
        // A tower is climbed from its first floor.
        test.Game.Await(test.Game.Get<DebugService>().RegisterQuestChapters(Chapters[kind]));
        for (var fight = 0; fight < (kind == "well" ? SectionsOfWell : Fights); fight++)
        {
            // The well's own list is empty and can't be drawn from; its floor comes from GoDown.
            var chapter = kind == "well" ? GoDown(test, random) : Chapters[kind][random.Next(Chapters[kind].Length)];
            _diary.Add($"[{chapter}]");
            // Who falls at once shows nothing.
            test.LendParty(size: random.Next(2, 7), level: kind == "road" ? 20 : 70, first: random.Next(5), Items);
            test.Enter(chapter, seed);
            // Starting at any stage lets later ones be reached without fighting through those
            // before.
            test.Quest.GoToStage(random.Next(test.Quest.stages!.Length));
            test.Quest.AutoMode = (BattleAutoMode)random.Next(3);
            test.Reach("Playing");
            for (var burst = 0; burst < Bursts; burst++)
            {
                // The upper bound is exclusive, so a burst has 3 to 11 acts.
                for (var acts = random.Next(3, 12); acts > 0; acts--) Act(test, random);
                Calm(test);
                // The question whether to go on counts as an end in HasEnded. Half the time it is
                // accepted and the fight continues; otherwise the next line leaves the loop.
                if (IsOffered<UIBattleContinueConfirmModal>(test) && random.Next(2) == 0) GoOn(test);
                if (HasEnded(test)) break;
                // After Calm the fight has 1,200 frames, 20 seconds, to come right by itself,
                // because animations, cameras and falls may still be running.
                if (!test.World.StepUntil(() => HasEnded(test) || ComplaintOf(test) is null, 60 * 20))
                    Assert.Fail($"{ComplaintOf(test)}: {string.Join(", ", _diary.TakeLast(30))}\n{test}");
                // The wait also stops when the fight ends, and then a complaint may still stand.
                // Such a burst isn't counted as calm.
                if (ComplaintOf(test) is not null) continue;
                calm++;
                WatchThoseWhoRest(test);
            }
            // A tap may already have led out of the battle, and then there is nothing to leave.
            if (test.Game.Screen == "Battle") test.Leave();
        }
        output.WriteLine($"{kind}, seed {seed}: {(test.World.Frame - begun) / 60} s, {_diary.Count} acts, "
            + $"{calm} times the fight went on");
        test.AssertNoErrors();
        return test.World.Frame - begun;
    }

    /// <summary>To one of the floors of a section: the well is fought floor by floor.</summary>
    private static long GoDown(TestBattle test, Random random)
    {
        var (game, floors) = (test.Game, random.Next(3));
        // A descent left unfinished by an earlier fight is given up first, so each one starts
        // afresh.
        if (Progress() is { IsChallenging: true }) game.Await(game.Get<AbyssService>().RequestAbyssGiveUpAsync(Well));
        game.Await(game.Get<AbyssService>().RequestAbyssStartAsync(Well));
        // With 0 to 2 floors cleared quickly, the fight takes place on the one after them.
        for (; floors > 0; floors--) game.Await(test.Quick.ClearAsync(NextFloor()));
        return NextFloor();

        UserAbyss? Progress() => game.Get<UserAbyssRepository>().GetSync(Well);
        // A cursor below the well's number, such as 0, gives 210010003201, the first floor; a
        // cursor at 210010003202 gives 210010003203.
        long NextFloor() => Math.Max(Well, Progress()!.CursorMasterQuestChapterId) + 1;
    }

    private void Act(TestBattle test, Random random)
    {
        // One to four things happen with no Run between them, so that they meet in the same
        // moment.
        for (var atOnce = random.Next(1, 5); atOnce > 0; atOnce--)
        {
            // Numbers from 15 up, and cases whose condition fails, end as a key press, so more
            // than half of all acts are keys. The rarer events draw a second time: the party falls
            // once in 120 acts, a retry comes once in 240.
            switch (random.Next(30))
            {
                case 0: Note("leave", () => test.World.App.HasFocus = false); break;
                case 1: Note("return", () => test.World.App.HasFocus = true); break;
                case 2: Note("minimise", () => test.World.App.IsPaused = !test.World.App.IsPaused); break;
                case 3: Note("enemies fall", () => Do(Deed.DefeatEnemies)); break;
                case 4: Note("charge", () => Do(Deed.Charge)); break;
                case 5: Note("elements", () => Do(Deed.FillElements)); break;
                case 6 when random.Next(4) == 0: Note("party falls", () => Do(Deed.DefeatParty)); break;
                case 7 or 8 when BattleManager.Instance is { Party.Count: > 0 } battle:
                    var member = battle.Members.ElementAt(random.Next(battle.Members.Count()));
                    // Somebody without a ready controller can't be hit; the act then passes
                    // without an entry in the diary.
                    if (member.Ctrl is { HasParameters: true } unit)
                        Note($"{unit.CharacterId} falls", () => battle.OnTestDamage(unit.Object, 99_999));
                    break;
                case 9 or 10 or 11: Tap(test, Places[random.Next(Places.Length)]); break;
                case 12: Tap(test, (random.Next(1920), random.Next(1080))); break;
                case 13 when random.Next(8) == 0: Note("retry", () => Do(Deed.Retry)); break;
                case 14 when random.Next(8) == 0 && BattleManager.Instance is { InQuest: true } battle:
                    // Leaves 0.3 on the clock, so the limit is passed while the fight runs on and
                    // other acts can fall just before it.
                    Note("time runs out", () => battle.ElapsedTime = test.Quest.selectedChapter!.TimeLimit - 0.3f);
                    break;
                default: Press(test, Keys[random.Next(Keys.Length)]); break;
            }
        }
        // One time in three the next acts follow almost at once, in the middle of what these have
        // begun; otherwise there is a gap of up to 1.
        test.Run(random.Next(3) == 0 ? 0.02f : random.NextSingle());
    }

    private void Tap(TestBattle test, (int X, int Y) at) =>
        Note($"tap {at.X} {at.Y}", () => test.Game.Drive($"tap {at.X} {at.Y}"));

    private void GoOn(TestBattle test) => Note("continue", () => test.Game.Drive(
        "click UIBattleContinueConfirmModal/continueButton", "click UIBattleContinueModal/continueButton", "pause 2"));

    private void Press(TestBattle test, Key key)
    {
        // Remove tells whether the key was down, so each call turns it over. A key stays down
        // through further acts until it is drawn again or Calm lets it go.
        var isUp = _held.Remove(key);
        if (!isUp) _held.Add(key);
        Note($"{key} {(isUp ? "up" : "down")}", () => test.Game.Drive($"key{(isUp ? "up" : "down")} {key}"));
    }

    private void Note(string what, Action act)
    {
        _diary.Add(what);
        act();
    }

    /// <summary>The player lets go of everything, comes back, and closes what has opened.</summary>
    private void Calm(TestBattle test)
    {
        // Goes over a copy, since Press takes each key out of _held.
        foreach (var key in _held.ToArray()) Press(test, key);
        test.World.App.IsPaused = false;
        test.World.App.HasFocus = true;
        // Closing one thing may uncover another, so it looks again after each, at most ten times.
        // If something is still open then, the check in Play is what notices.
        for (var tries = 0; tries < 10 && !HasEnded(test); tries++)
        {
            test.Run(1);
            if (IsOffered<UIGenericModal>(test)) test.Game.Drive("key Escape");
            else if (IsOffered<UIBattleMenuModal>(test)) test.Game.Drive("key P");
            else if (BattleCache.Instance.UiBattleCockpitView is { touchCover.IsShown: true })
                test.Game.Drive("tap 960 300");
            else return;
        }
    }

    /// <summary>The quest is over, or the player is asked whether it goes on.</summary>
    private static bool HasEnded(TestBattle test) => test.Game.Screen != "Battle" || test.Step is "Clear" or "Failed"
        || test.Quest.isTimeOver
        // A tap has led on to the result.
        || (test.Step is null && BattleManager.Instance is { IsWin: true, IsLastWave: true } or { IsLose: true })
        || IsOffered<UIBattleContinueConfirmModal>(test);

    /// <summary>
    /// A view that exists but isn't running doesn't count as shown.
    /// </summary>
    private static bool IsOffered<T>(TestBattle test) where T : UIClassBase =>
        test.World.Scenes.All<T>().Any(view => view.IsRunning);

    /// <summary>
    /// Names the first thing that is wrong, or gives null when the fight is in order. Play waits
    /// for that null and quotes the text if it doesn't come. The early checks make sure of a battle
    /// and a living leader, on whom the later ones rely.
    /// </summary>
    private static string? ComplaintOf(TestBattle test)
    {
        if (test.Step != "Playing" || BattleManager.Instance is not { } battle) return $"It hangs in {test.Step}";
        if (BattleClocks.Controller.Rate != 1) return "Nobody moves";
        if (battle.CurrentPlayer is not { IsAlive: true } player) return "The player leads nobody";
        if (BattleCache.Instance.UiBattleCockpitView is not { canvasGroup: { Alpha: 1, BlocksTouches: true } })
            return "The cockpit is away";
        foreach (var member in battle.Members)
        {
            // The dead, and members without a controller or an AI, are passed over.
            if (member is not { IsDead: false, Ctrl: { } unit, AICtrl: { } ai }) continue;
            var (isLed, isOut) = (unit == player, battle.IsActiveMember(unit));
            // Exactly the one who is led may listen to the player: a led unit that is deaf is as
            // wrong as another that hears.
            if (unit.PlayerInputClient.activeInput != isLed) return $"{unit.CharacterId} hears the wrong orders";
            if (unit.Object.IsActive != isOut) return $"{unit.CharacterId} is {(isOut ? "away" : "there")}";
            // Whoever waits off the field must only be inactive and deaf; how he looks and thinks
            // matters once he is out.
            if (!isOut) continue;
            if (unit.MaterialController is { Alpha: < 1 }) return $"{unit.CharacterId} can't be seen";
            if (unit.IsInvincible) return $"{unit.CharacterId} is invincible";
            // The led one needs the mind for auto play, the others that for companions. Only the
            // file name is looked for in the tag, so for a path a/b/c it must contain c.
            var own = isLed ? member.Data.AutoAiAssetPath : member.Data.NpcAiAssetPath;
            if (!ai.Tag.Contains(Path.GetFileName(own))) return $"{unit.CharacterId} has another's mind: {ai.Tag}";
        }
        // No director may be left and no target position in use; a missing camera manager is a
        // complaint too.
        return VirtualCameraManager.Instance is { Directors: [], UsingTargetPosition: false } ? null
            : "The camera looks elsewhere";
    }

    /// <summary>Nobody keeps for long what only a move may give him.</summary>
    private void WatchThoseWhoRest(TestBattle test)
    {
        // For each unit, the idle frames in a row on which something was left on it.
        Dictionary<UnitController, int> frames = [];
        for (var frame = 0; frame < 180 && test.Step == "Playing" && !HasEnded(test); frame++)
        {
            test.World.Step(draw: false);
            // Frames in which the clock is stopped or slowed are not counted, as everybody stands
            // still then.
            if (BattleClocks.Controller.Rate != 1) continue;
            if (BattleManager.Instance is not { IsWin: false, IsLose: false } battle) return;
            // Only the active member of each team and enemies with health left are watched; OfType
            // below drops those without a controller.
            var units = battle.Party.Select(team => team.ActiveMember).Where(member => !member.IsDead)
                .Select(UnitController? (member) => member.Ctrl)
                .Concat(battle.Enemies.Where(enemy => enemy.CurrentHp > 0).Select(enemy => enemy.Ctrl));
            foreach (var unit in units.OfType<UnitController>())
            {
                // While a unit is moving its count stays as it is; only an idle frame with nothing
                // left sets it back to 0.
                if (unit is not { Object.IsActive: true, IsIdle: true }) continue;
                var rest = RestOf(unit);
                frames[unit] = rest is null ? 0 : frames.GetValueOrDefault(unit) + 1;
                // Forty frames are let pass, as a state may take a moment to clear; the 41st fails
                // the test.
                if (frames[unit] > 40)
                    Assert.Fail($"{unit.GetUnitId()} {rest}: {string.Join(", ", _diary.TakeLast(30))}\n{test}");
            }
        }
    }

    /// <summary>What a move that was cut off has left on one who stands still.</summary>
    private static string? RestOf(UnitController unit) => unit.Status.IsSuperArmor ? "can't be thrown"
        : unit.DisableMove || unit.DisableMoveInternal ? "can't move"
        : unit.DisableAttack ? "can't strike"
        : unit.DisableDamage || unit.DamageTrigger?.Object.IsActive == false ? "can't be hit"
        : unit.IgnoreTarget ? "can't be aimed at"
        : unit.AttackTriggers.Any(part => part.Object.IsActive) ? "strikes without a move"
        : unit.HitStopTime > 0 || unit.Clock.Rate != 1 ? $"stands still at {unit.Clock.Rate}"
        : unit.Position.Y is < -0.1f or > 0.1f ? $"hovers at {unit.Position}"
        : Vector3.Distance(StageManager.Instance!.GetNearestPosition(unit.Position), unit.Position) > 0.5f
            ? $"stands beside the floor at {unit.Position}"
        : null;
}
