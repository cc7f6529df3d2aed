/*
 * Tries out the obstacles, the magic circle and the springs of a field once its enemies are
 * defeated. The constructor runs before each test: it enters a quest whose stages all use the
 * sample field, wins the fight and waits until the circle is active. The tests then set the player
 * down with StandAt, or let him strike an obstacle with Approach or Strike, and look at the
 * gimmick's state or at which objects are still active. Dispose asserts as well that no errors
 * came up.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Triggers;
using Tarnel.Engine.Ways;

namespace Tarnel.Tests.Battle;

/// <summary>The things of the field, on a stage whose fight is won.</summary>
public sealed class GimmickTests : IDisposable
{
    private readonly TestBattle _test = new();

    public GimmickTests()
    {
        _test.LendParty(size: 3, level: 5, first: 1);
        SetOut();
        _test.Run(0.5f);
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        _test.Until(() => The<MagicCircleCollisionGimmick>().IsActive, "The circle stays dark");
    }

    public void Dispose()
    {
        // The using disposes of the battle even where the assertion throws.
        using (_test) _test.AssertNoErrors();
    }

    [Fact]
    public void What_is_broken_turned_or_used_up_stays_so_in_the_next_stage_but_for_a_boulder()
    {
        string[] things = ["Barrel", "Bar", "Boulder", "Crate", "Tripwire"];
        Strike(The<BreakableObstacleGimmick>());
        Strike(The<SwitchObstacleGimmick>());
        // Who goes on striking the lever doesn't undo it.
        Strike(The<SwitchObstacleGimmick>());
        Strike(The<RollingObstacleGimmick>());
        StandAt(new(11, 0, 0));
        Assert.True(IsThere("Light"));
        StandAt(new(4.9f, 0, -1.1f));
        // Read after the 0.2 s of StandAt, before the circle has led him on.
        Assert.Equal(MagicCircleCollisionGimmick.TriggerStatus.Loop, The<MagicCircleCollisionGimmick>().Status);
        // In this stage all five are gone, the boulder too; only the next one tells them apart.
        Assert.Empty(Remains());

        // Who stands on it is then no longer the player's character, and the circle falls silent.
        _test.Battle.Party[1].ActiveMember.Ctrl!.SetPosition(new(-12, 0, 0));
        // Number 2 is the team at index 1. It was moved away first, so that the new player doesn't
        // stand on the circle himself.
        _test.Battle.ChangePlayer(2);
        _test.Run(0.1f);
        Assert.Equal(MagicCircleCollisionGimmick.TriggerStatus.Cancel, The<MagicCircleCollisionGimmick>().Status);

        StandAt(new(4, 0, -2));
        _test.Until(() => _test is { Step: "Playing", Quest.currentStageIndex: 1 }, "The circle leads nowhere");

        Assert.Equal(["Boulder"], Remains());
        Assert.True(IsThere("Creak"));

        _test.Leave();
        // A quest begun anew remembers nothing of the last: all five things must be back.
        SetOut();
        Assert.Equal(things, Remains());

        // Keeps the order of the array above, so the lists can be compared as they are.
        string[] Remains() => [.. things.Where(IsThere)];
    }

    /// <summary>Else the barrels of one stage would be missing in another, whose field calls them the same.</summary>
    [Fact]
    public void What_is_remembered_of_an_obstacle_is_so_for_its_field_alone() =>
        Assert.Equal("gimmick_stages/fields/Samples/Barrel", The<BreakableObstacleGimmick>().UniqueId);

    [Fact]
    public void Nobody_is_sent_to_a_boulder_from_the_side_to_which_it_cannot_roll()
    {
        var boulder = The<RollingObstacleGimmick>();
        // Approach stands on this side by default; a blow from the other one needs fromTheRight.
        Assert.True(boulder.CanBeTargetedFrom(boulder.Transform.Position - Vector3.UnitX));
        Assert.False(boulder.CanBeTargetedFrom(boulder.Transform.Position + Vector3.UnitX));
    }

    /// <summary>Whose blows follow one another without a rest would else never look for another target.</summary>
    [Fact]
    public void Whoever_has_turned_a_lever_no_longer_aims_at_it_in_the_middle_of_his_blows()
    {
        var (lever, player) = (The<SwitchObstacleGimmick>(), _test.Battle.CurrentPlayer!);
        Approach(lever);
        Assert.Same(lever.Ctrl, player.TargetController);
        _test.Until(() => lever.Info.status == ObstacleStatus.SwitchOn, "It doesn't turn");
        // Short enough that he is still in his attack, which the next line makes sure of: a target
        // dropped only after the blows would prove nothing.
        _test.Run(0.1f);
        Assert.Equal(UnitState.Attack, player.UnitState);
        Assert.NotSame(lever.Ctrl, player.TargetController);
    }

    [Fact]
    public void A_boulder_that_stays_says_why_to_who_strikes_it_when_nobody_fights()
    {
        // He has fled from a fallen boss: alive, and no opponent.
        var fled = _test.Battle.Enemies[0].Ctrl!;
        fled.Parameters.OnRecoverHp(10);
        fled.Escape();
        List<string?> told = [];
        using var listeners = new EventListeners();
        listeners.Add<BattleMessageEvent>(message => told.Add(message.Message));
        Strike(The<RollingObstacleGimmick>(), fromTheRight: true);
        // The whole list is compared, so the message must come exactly once and no other with it.
        Assert.Equal(["The boulder only rolls the way it points"], told);
        Assert.True(IsThere("Boulder"));
    }

    [Fact]
    public void No_blow_opens_a_chest_through_the_stakes_round_it()
    {
        var chest = The<TreasureChestObstacleGimmick>();
        var stakes = new SceneObject("Stakes", chest.Object);
        // Approach sets him 1.4 from the chest's middle, just outside this ring of 1.3, so the
        // stakes lie between the two.
        stakes.Add<FloorObstacle>(ring => ring.Radius = 1.3f);
        Strike(chest);
        Assert.False(chest.Ctrl.IsDead);
        stakes.ActiveSelf = false;
        // The same blow without the ring. If it failed as well, the check above would say nothing
        // about the stakes.
        Strike(chest);
        Assert.True(chest.Ctrl.IsDead);
    }

    [Fact]
    public void What_gives_way_is_heard_in_that_moment()
    {
        Hear(The<BreakableObstacleGimmick>(), "GIMMICK_WOOD_BREAK", one => one.Ctrl.IsDead);
        Hear(The<SwitchObstacleGimmick>(), "GIMMICK_LEVER", one => one.Info.status == ObstacleStatus.SwitchOn);
        Hear(The<TreasureChestObstacleGimmick>(), "GIMMICK_CHEST_OPEN", one => one.Ctrl.IsDead);
        Hear(The<RollingObstacleGimmick>(), "GIMMICK_BOULDER_ROLL", one => one.State != RollingObstacleGimmick.RollingState.Idle);

        // Demands silence before the blow and the cue among the active sources 0.2 s after the
        // thing gave way. The two seconds at the end let the blow run out before the next obstacle
        // has its turn.
        void Hear<T>(T thing, string cue, Func<T, bool> gaveWay) where T : ObstacleGimmick
        {
            const float Soon = 0.2f;
            Approach(thing);
            Assert.False(IsHeard());
            _test.Until(() => gaveWay(thing), $"{thing.UniqueId} withstands");
            _test.Run(Soon);
            Assert.True(IsHeard(), $"{cue} isn't heard");
            _test.Run(2);

            bool IsHeard() => SoundManager.Instance.Module.GetActiveSources().Any(source => source.SoundKey == cue);
        }
    }

    [Fact]
    public void A_spring_heals_those_who_live_in_this_game_and_no_mirror()
    {
        UnitController[] party = [.. _test.Battle.Party.Select(team => team.ActiveMember.Ctrl!)];
        // This flag makes the third one the mirror, who alone must stay at half his HP.
        party[2].DisableParametersUpdate = true;
        foreach (var unit in party) unit.Parameters.SetHpByRatio(0.5f);
        var spring = new SceneObject("Spring");
        spring.Add<SphereCollider>();
        // The trigger is called directly instead of walking in. Only the player's collider enters,
        // yet the others of the party are healed with him.
        spring.Add<RecoveryCollisionGimmick>().OnTriggerEnter(_test.Battle.CurrentPlayer!.DamageTrigger!.Collider!);
        Assert.Equal([1, 1, 0.5f], party.Select(unit => unit.Parameters.CurrentHpRatio()));
    }

    [Fact]
    public void A_spring_that_has_healed_is_dry_until_it_has_gathered_again()
    {
        var player = _test.Battle.CurrentPlayer!;
        var healed = new List<bool>();
        // Seconds to wait before each visit: the first heals, the one about five seconds later
        // doesn't, and after another minute the spring heals again.
        foreach (var seconds in new[] { 0, 5, 60 })
        {
            // He has to step out first, so that his return is a new entry. Halving his HP only
            // after the wait leaves nothing but the spring to fill it.
            StandAt(new Vector3(3, 0, 2));
            _test.Run(seconds);
            player.Parameters.SetHpByRatio(0.5f);
            StandAt(The<SpringWater>().Transform.Position);
            healed.Add(player.Parameters.CurrentHpRatio() >= 1);
        }
        Assert.Equal([true, false, true], healed);
    }

    private void SetOut()
    {
        _test.Enter();
        // Comes after Enter, which provides the quest, and before Playing is reached, so that the
        // first stage already has the sample field.
        foreach (var stage in _test.Quest.QuestEnemies!) stage.field = "stages/fields/Samples";
        _test.Quest.AutoMode = BattleAutoMode.MANUAL;
        _test.Reach("Playing");
    }

    /// <summary>
    /// Throws unless there is exactly one, so the field must hold a single gimmick of the kind
    /// asked for.
    /// </summary>
    private T The<T>() where T : class => _test.World.Scenes.All<T>().Single();

    /// <summary>
    /// Looks among the circle's siblings; a thing that exists but is inactive counts as gone.
    /// </summary>
    private bool IsThere(string name) =>
        The<MagicCircleCollisionGimmick>().Object.Parent!.Children.Any(part => part.Name == name && part.IsActive);

    private void StandAt(Vector3 place)
    {
        // He is set down, not walked there; the 0.2 s give the triggers time to notice him.
        _test.Battle.CurrentPlayer!.SetPosition(place);
        _test.Run(0.2f);
    }

    private void Strike(ObstacleGimmick obstacle, bool fromTheRight = false)
    {
        // Two seconds cover the blow and what follows from it, such as a lever's turning.
        Approach(obstacle, fromTheRight);
        _test.Run(2);
    }

    private void Approach(ObstacleGimmick obstacle, bool fromTheRight = false)
    {
        // For an obstacle at x = 5 he stands at 3.6 and taps D to face right, or at 6.4 and taps A
        // to face left. The tap is brief, since it should turn him and not walk him; J strikes.
        var (side, key) = fromTheRight ? (1, 'A') : (-1, 'D');
        StandAt(obstacle.Transform.Position + Vector3.UnitX * side * 1.4f);
        _test.Game.Drive($"keydown {key}", $"keyup {key}", "pause 0.3", "key J");
    }
}
