/*
 * Checks virtual cameras, framing, limits, shakes, timelines, carts and constraints by stepping a
 * world frame by frame. CameraBrain moves the one real camera to where the virtual cameras want
 * it, and most tests read only that camera's X through After, which steps the world first. The
 * steps follow on from each other, so each expected number depends on the frames already run in
 * that test.
 */
using System.Numerics;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Rigs;
using Tarnel.Engine.Timelines;
using Tarnel.Engine.Triggers;
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Tests.Rigs;

public sealed class CameraRigTests : IDisposable
{
    private readonly World _world = new();
    private readonly Camera _camera;
    private readonly CameraBrain _brain;
    private readonly Transform _hero;

    public CameraRigTests()
    {
        _camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        // One second and a linear ease make a blend 60 frames long, so 30 frames are exactly half
        // of it.
        _brain = _camera.Object.Add(new CameraBrain { BlendTime = 1, BlendEase = Ease.Linear });
        _hero = new SceneObject("Hero").Transform;
    }

    private float X => _camera.Transform.Position.X;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_highest_camera_is_blended_to_without_a_jump_also_when_a_blend_is_cut_short()
    {
        // The first camera is taken at once, as there is nothing to blend from.
        Add(0);
        Assert.Equal(0, After(1));
        var second = Add(60);
        // At priority 5 it ranks below the others and must not draw the picture towards -100. Of
        // the two equal ones, the newer at 60 wins, and half the blend gives 30.
        Add(-100).Priority = 5;
        Assert.Equal(30, After(30), 0.01f);
        // While the brain is off, the camera stays where it is and the blend doesn't run on.
        _brain.Enabled = false;
        Assert.Equal(30, After(30), 0.01f);
        _brain.Enabled = true;
        // The new blend starts from the 30 reached so far, not from 60: half of the way to 0 is
        // 15, and 31 more frames finish it.
        second.Object.DestroyNow();
        Assert.Equal(15, After(30), 0.01f);
        Assert.Equal(0, After(31));
        Assert.False(_brain.IsBlending);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_framing_leaves_the_dead_zone_alone_and_never_lets_its_target_out_of_the_soft_zone(bool orthographic)
    {
        _camera.IsOrthographic = orthographic;
        // Around the middle of the picture, the dead zone reaches from 0.4 to 0.6 of the width and
        // the soft zone from 0.2 to 0.8.
        var framing = Follow(new CameraFraming { ScreenY = 0.4f, DeadZoneWidth = 0.2f, SoftZoneWidth = 0.6f });
        framing.Object.Add(new CameraZoom { Zoom = 9, ZoomMax = 2 });
        After(1);
        Assert.Equal(0, Vector3.Distance(new Vector3(0.5f, 0.4f, 10), _camera.WorldToViewport(_hero.Position)), 1e-4f);
        Assert.Equal(2.5f, _camera.OrthographicSize);
        _hero.Position = new Vector3(0.3f, 0, 0);
        Assert.Equal(0, After(30), 1e-5f);
        // The target jumps far out. Within one frame the camera follows just enough to have it at
        // the soft edge, 0.8, and then damping brings it to the dead edge, 0.6, where the camera
        // rests.
        _hero.Position = new Vector3(50, 0, 0);
        After(1);
        Assert.Equal(0.8f, _camera.WorldToViewport(_hero.Position).X, 1e-3f);
        After(180);
        Assert.Equal(0.6f, _camera.WorldToViewport(_hero.Position).X, 1e-4f);
        // Without the soft limit only damping is left, so after the jump back the target is beyond
        // the left edge for a while.
        framing.UnlimitedSoftZone = true;
        _hero.Position = default;
        After(1);
        Assert.True(_camera.WorldToViewport(_hero.Position).X < 0);
    }

    [Fact]
    public void Limits_and_shakes_move_the_picture_but_not_the_virtual_camera()
    {
        var rig = Follow(new CameraFraming { Damping = default }).Object;
        // The box is 8 wide around 0, so the picture stops at 4 while the virtual camera goes on
        // to the hero at 10.
        var limits = new SceneObject("Limits").Add(new BoxCollider { Size = new Vector3(8, 99, 99) });
        rig.Add(new CameraConfiner { Volume = limits });
        rig.Add<ImpulseListener>();
        _hero.Position = new Vector3(10, 0, 0);
        Assert.Equal(4, After(1), 1e-4f);
        new SceneObject("Blow").Add(new ImpulseSource { AmplitudeGain = 10 }).Generate();
        // The shake comes on top of the limit and may push the picture past 4. After 40 more
        // frames it has died away.
        Assert.InRange(After(2) - 4, 0.05f, 0.15f);
        Assert.Equal(10, rig.Transform.Position.X, 1e-4f);
        Assert.Equal(4, After(40), 1e-4f);
    }

    [Fact]
    public void A_timeline_takes_the_brain_over_and_gives_it_back()
    {
        Add(0);
        var player = new SceneObject("Scene").Add<TimelinePlayer>();
        foreach (var (name, x) in new[] { ("near", 10), ("far", 30) })
        {
            var shot = Add(x);
            // Switched off, the shots can't win by priority. Only the clips bring them in, through
            // the names given to the player.
            shot.Enabled = false;
            player.SetReference(name, shot);
        }
        var timeline = new Timeline();
        timeline.Add(new CameraTrack { Name = "Cameras" }
            .Add(new CameraClip { Camera = "near", End = 3, EaseIn = 1, EaseOut = 1 })
            .Add(new CameraClip { Camera = "far", Start = 2, End = 4, EaseIn = 1 }));
        player.Source = timeline;
        player.Play();
        // Read at 0.5, 1.5, 2.5 and 3.5 seconds: half eased in from 0 to 10, fully at 10, midway
        // through the overlap from 10 to 30, then at 30. One frame of the overlap moves the camera
        // by 20 / 60, about 0.33, which the tolerance of 0.4 allows for.
        Assert.Equal([5, 10, 20, 30], [After(30), After(60), After(60), After(60)], (a, b) => Math.Abs(a - b) < 0.4f);
        // The brain is back at its own camera on the next frame, without a blend of its own.
        player.Stop();
        Assert.Equal(0, After(1));
    }

    [Fact]
    public void A_cart_keeps_its_pace_between_uneven_waypoints_and_goes_round_a_loop()
    {
        var path = new SceneObject("Path").Add(
            new TravelPath { Waypoints = [new(0, 0, 0), new(3, 0, 0), new(9, 0, 5), new(0, 0, 8)], IsLooped = true });
        var cart = _hero.Object.Add(new PathCart { Path = path, Speed = 6 });
        for (var frame = 0; frame < 400; frame++)
        {
            var before = _hero.Position;
            _world.Step();
            // Speed 6 over 60 frames a second is 0.1 a frame, also across the bends and the loop's
            // seam. The next check sees that the cart faces the way it moves.
            Assert.Equal(0.1f, Vector3.Distance(before, _hero.Position), 0.01f);
            Assert.True(Vector3.Dot(_hero.Forward, _hero.Position - before) > 0.085f);
        }
        // 400 frames cover 40 units, more than one round, so the position has wrapped once by the
        // length of the path.
        Assert.Equal(40 - path.Length, cart.Position, 0.01f);
        path.IsLooped = false;
        // No longer a loop, the path ends at its last waypoint, and a share of 7 is held to that
        // end.
        Assert.Equal(new Vector3(0, 0, 8), path.PositionAt(7, PathUnits.Share));
    }

    [Fact]
    public void Constraints_take_the_weighted_mean_of_the_sources_that_are_there()
    {
        var foe = new SceneObject("Foe").Transform;
        (foe.Position, foe.LocalScale) = (new Vector3(8, 0, 0), new Vector3(-2, 2, 2));
        var tied = new SceneObject("Tied", new SceneObject("Above"));
        tied.Parent!.Transform.LocalScale = new Vector3(4);
        var position = tied.Add<PositionConstraint>();
        position.AddSource(_hero, 0.1f);
        position.AddSource(foe, 0.3f);
        tied.Add<ScaleConstraint>().AddSource(foe);
        _world.Step();
        // The hero at 0 weighs 0.1 and the foe at 8 weighs 0.3, so X is 2.4 / 0.4 = 6. The foe's
        // scale is matched in the world, so under a parent scaled by 4 the local scale is -2 / 4
        // and 2 / 4.
        Assert.Equal((6, new Vector3(-0.5f, 0.5f, 0.5f)),
            (MathF.Round(tied.Transform.Position.X, 4), tied.Transform.LocalScale));
        _hero.Object.DestroyNow();
        // With the hero gone the mean is the foe's 8 alone. Half weight counts from the object's
        // own place at 0 and gives 4; counted from the present 6 it would give 7.
        position.Weight = 0.5f;
        _world.Step();
        Assert.Equal(4, tied.Transform.Position.X);
    }

    private static VirtualCamera Add(float x)
    {
        var camera = new SceneObject("Virtual").Add<VirtualCamera>();
        camera.Transform.Position = new Vector3(x, 0, 0);
        return camera;
    }

    private CameraFraming Follow(CameraFraming framing)
    {
        // It starts away from the target and tilted down by 35 degrees, so framing has to work
        // along the camera's own axes.
        var camera = Add(-20);
        (camera.Follow, camera.Transform.Rotation) = (_hero, Angles.ToRotation(new Vector3(35, 0, 0)));
        return camera.Object.Add(framing);
    }

    private float After(int frames)
    {
        for (var i = 0; i < frames; i++) _world.Step();
        return X;
    }
}
