using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

public sealed class ClockTests
{
    [Fact]
    public void A_group_clock_holds_all_below_its_object_and_leaves_with_it()
    {
        using var game = new TestGame();
        var unit = new SceneObject("Unit");
        var group = unit.Add<GroupGlobalClock>();
        var part = new SceneObject("Part", unit);
        var (local, held) = (part.Add<GroupLocalClock>(), part.Add<Held>());
        part.Add<CustomTimeline>();
        Assert.Same(group.Clock, local.Parent);

        foreach (var clock in new[] { BattleClocks.Root, BattleClocks.Controller, group.Clock, local.Clock })
        {
            clock.Paused = true;
            Assert.True(held.Paused && part.Clock.Delta == 0, clock.Name);
            clock.Paused = false;
            Assert.False(held.Paused, clock.Name);
        }
        BattleClocks.BattleSystem.Paused = true;
        (BattleClocks.Controller.Scale, group.Clock.Scale) = (0.5f, 3);
        Assert.Equal((false, 1.5f), (held.Paused, local.TimeScale));

        unit.DestroyNow();
        Assert.Empty(BattleClocks.Controller.Children);
    }

    private sealed class Held : Component, ITimeControl
    {
        public bool Paused { get; set; }
    }
}
