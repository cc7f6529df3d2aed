using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

/// <summary>What the player sees of a fight, and what points to the rest.</summary>
public sealed class SightTests
{
    [Fact]
    public void A_stage_may_bring_a_camera_of_its_own()
    {
        var zooms = new List<float>();
        foreach (var chapter in new[] { TestBattle.LowRoad, TestBattle.Gloamwood })
        {
            using var test = new TestBattle();
            test.Start(chapter, asksServer: false);
            zooms.Add(Assert.Single(test.World.Scenes.All<VirtualCameraManager>()).DefaultZoom);
            test.AssertNoErrors();
        }
        Assert.True(zooms[1] > zooms[0] * 1.1f);
    }

    [Fact]
    public void The_picture_widens_for_a_boss_behind_a_near_enemy_and_comes_back_when_both_are_close()
    {
        using var arena = new Arena();
        arena.Test.LendParty(1, level: 10);
        arena.Begin(BattleAutoMode.MANUAL, Arena.Place(Arena.Hushling, x: -5), Arena.Place(Arena.Gloamhart, x: 6));
        arena.Hold();
        var (hero, boss, zoom) = (arena.Hero, arena.Battle.Enemies[1].Ctrl!, VirtualCameraManager.Instance!.Zoom);
        Arena.Put(hero, new(-6, 0, 0), Direction.Right);
        hero.SetTargetObject(arena.Enemy);
        arena.Test.Run(3);
        var lens = arena.Test.World.Cameras.Main!;
        Assert.InRange(lens.WorldToViewport(boss.GetCenter()).X, 0.6f, 0.98f);
        var wide = lens.FieldOfView;
        Arena.Put(boss, new(-3, 0, 0), Direction.Left);
        arena.Test.Run(5);
        Assert.True(lens.FieldOfView < wide - 1);
        Assert.Equal(zoom, VirtualCameraManager.Instance.Zoom);
    }
}
