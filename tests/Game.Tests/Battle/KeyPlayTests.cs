using System.Numerics;
using Tarnel.Battle;
using static Tarnel.Tests.Battle.Arena;

namespace Tarnel.Tests.Battle;

/// <summary>Fights played by hand, on the keyboard.</summary>
public sealed class KeyPlayTests : IDisposable
{
    private const int Axe = 1, Lance = 2;

    private readonly Arena _arena = Duel(Mossback, size: 6, first: Lance);

    private CharacterUnitController Hero => _arena.Hero;

    public void Dispose()
    {
        _arena.Test.Forgive();
        _arena.Dispose();
    }

    /// <summary>What is pressed a moment too early begins as soon as it can, also while a direction is held.</summary>
    [Theory]
    [InlineData(UnitState.Step, "J", UnitState.Attack)]
    [InlineData(UnitState.Step, "K", UnitState.UseSkill)]
    [InlineData(UnitState.UseSkill, "J", UnitState.Attack)]
    [InlineData(UnitState.UseSkill, "L", UnitState.UseSkill)]
    [InlineData(UnitState.KnockBack, "Space", UnitState.Step)]
    [InlineData(UnitState.KnockBack, "I", UnitState.Special)]
    public void A_press_during_a_move_is_kept(UnitState present, string key, UnitState next)
    {
        Toughen(_arena.Enemy);
        foreach (var held in new[] { "", "D", "W" })
        {
            _arena.Until(() => Hero.IsIdle, "It doesn't rest");
            _arena.Face(1.2f);
            _arena.Battle.SetChargePoint(Hero.Object, 100);
            Hero.Parameters.OnRecoverMp(999);
            Drive(held, isDown: true);
            Hero.AddStateCommand(present, false, 1, 1, present == UnitState.Step ? -Vector3.UnitX : default);
            _arena.Until(() => Hero.UnitState == present, "It doesn't begin", 1);
            var animation = Hero.TimelineAnimator.CurrentAnimation!;
            _arena.Until(() => animation.Duration - animation.Player.Time < 0.2, "It doesn't near its end", 3);
            Drive(key, isDown: true);
            Drive(key, isDown: false);
            _arena.Until(() => Hero.UnitState == next && Hero.TimelineAnimator.CurrentAnimation != animation,
                $"{key} with {held} in {present} is lost", 0.5f);
            Drive(held, isDown: false);
        }
    }

    [Fact]
    public void A_step_begins_with_its_key_and_a_slow_press_of_one_who_cannot_charge_is_a_blow()
    {
        Toughen(_arena.Enemy);
        _arena.Face(1.2f);
        Drive("Space", isDown: true);
        Assert.Equal(UnitState.Step, Hero.UnitState);
        Drive("Space", isDown: false);

        _arena.Until(() => Hero.IsIdle, "It doesn't rest");
        _arena.Test.Game.Drive("press 1788 964", "pause 0.5", "release");
        _arena.Until(() => Hero.UnitState == UnitState.Attack, "The slow press is lost", 0.5f);
    }

    /// <summary>Else the next step without a direction would lead into the enemy.</summary>
    [Theory]
    [InlineData("P", "P")]
    [InlineData("D2", "D2")]
    public void A_direction_that_is_let_go_of_while_nobody_listens_is_forgotten(string key, string back)
    {
        Toughen(_arena.Enemy);
        _arena.Face(7);
        Drive("D", isDown: true);
        _arena.Step(5);
        _arena.Test.Game.Drive($"key {key}", "pause 1");
        Drive("D", isDown: false);
        _arena.Test.Game.Drive($"key {back}", "pause 1");
        _arena.Until(() => Hero.IsIdle, "It doesn't rest");
        _arena.Face(3);
        var from = Hero.Position.X;
        _arena.Test.Game.Drive("key Space", "pause 0.3");
        Assert.InRange(Hero.Position.X - from, -3, -0.5f);
    }

    private void Drive(string key, bool isDown)
    {
        if (key != "") _arena.Test.Game.Drive($"{(isDown ? "keydown" : "keyup")} {key}");
    }
}
