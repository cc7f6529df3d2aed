/*
 * Runs a two-fighter battle frame by frame and checks what it shows: pooled effects, effect tracks
 * in timelines, the colours of a figure and the camera. xUnit builds the class anew for each test
 * and disposes it afterwards, so no arena is carried from one test to the next. A test acts
 * through the hero's controllers, the static managers or scene objects of its own, lets time pass
 * with Step (frames) or Run (seconds), and then reads the state back. The managers belong to the
 * running battle, so the arena has to exist before they are touched.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Timelines;
using Tarnel.Engine.Triggers;
using Tarnel.Engine.Tweens;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>Effects, the colours of figures and the camera, in a running battle.</summary>
public sealed class EffectTests : IDisposable
{
    /// <summary>
    /// Ids of effects in the master data. PlayVfx takes them, and the pool map of the manager is
    /// keyed by the same numbers.
    /// </summary>
    private const long Hit = 10500000000301, Poison = 10500000000041, Thrust = 10500000000353, Charge = 10500000000360;

    private readonly Arena _arena = Arena.Duel();

    private static VfxManager Manager => VfxManager.Instance!;
    private EffectController Effects => _arena.Hero.Effect!;

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void Camera_gimmicks_never_go_back_and_leave_their_end_behind()
    {
        var (camera, lens) = (CameraHolder.Instance!.MainCamera!.Transform, CameraHolder.Instance.VirtualCamera!);
        // Starts without weight, so that whatever is measured later comes from the gimmick.
        var volume = new SceneObject("Volume").Add(new PostProcessVolume { Weight = 0 });
        CameraGimmick[] gimmicks =
            [new PostEffectCameraGimmick { PostProcessVolume = volume }, new ZoomCameraGimmick { EndFOV = 20 }];
        foreach (var gimmick in gimmicks)
            new SceneObject("Box").Add(new BoxCollider { Size = new(10) }).Object.Add(gimmick);
        // The numbers are where the camera stands as seen from the box, which is 10 wide and so
        // reaches from -5 to 5. At 0 it is halfway: the weight is 0.5, and the lens 24 on its way
        // to 20. Going back to -3 must take nothing away from either.
        Pass(-4, 0, -3);
        Assert.Equal(0.5f, volume.Weight, tolerance: 0.05f);
        Assert.Equal(24, lens.FieldOfView, tolerance: 0.4f);
        // At -9 the camera is outside on the near side. That already finishes the zoom, which
        // jumps to its end and removes itself, while the post effect waits until the camera has
        // left on the far side, at 9.
        Pass(-9);
        Assert.Equal((true, false, 20), (gimmicks[0].Exists(), gimmicks[1].Exists(), lens.FieldOfView));
        Pass(0, 9);
        Assert.Equal((false, 1), (gimmicks[0].Exists(), volume.Weight));

        void Pass(params float[] places)
        {
            foreach (var x in places)
            {
                // The gimmick is moved and the camera left to the battle. For x = -4 the gimmick
                // lands 4 to the right, which puts the camera at -4 from it. Those that have
                // removed themselves are skipped, as they have no place to set any more.
                foreach (var gimmick in gimmicks.Where(gimmick => gimmick.Exists()))
                    gimmick.Transform.Position = camera.Position - Vector3.UnitX * x;
                _arena.Step(2);
            }
        }
    }

    [Fact]
    public void A_double_faces_as_its_model_does_and_goes_with_the_attack()
    {
        var figure = _arena.Test.Game.Await(PrimitiveAssetLoader<Template>
            .Instantiate("figures/Equipment/Knife/YsmayKnife/YsmayKnife").UseAsync());
        var (attack, place) = (new SceneObject("Attack"), new SceneObject("Double"));
        var timeline = attack.Add(new TimelinePlayer { Source = new Timeline().Add(new Track { Name = "Any" }) });
        // In a loop the timeline doesn't end by itself, so the Stop below is what hides the
        // double.
        timeline.Wrap = WrapMode.Loop;
        timeline.Play();
        attack.Add(new AttackCopyDuplicator
        {
            TargetObject = _arena.Hero.Object, CopiedObject = figure, TargetBinder = figure, Root = place,
            BaseTimeline = timeline,
        });
        // Mirrored before the first frame: the copy can have this scale only if it takes it from
        // the hero and not from the figure it was made of.
        _arena.Hero.Transform.LocalScale *= new Vector3(-1, 1, 1);

        _arena.Step();
        var copy = place.Children[0];
        Assert.Same(copy, timeline.GetBinding("DuplicatedAnimationTrack"));
        Assert.Equal(_arena.Hero.Transform.LocalScale.X, copy.Transform.LocalScale.X);

        timeline.Stop();
        _arena.Step();
        // The root is switched off, not just the copy below it.
        Assert.False(place.ActiveSelf);
    }

    [Fact]
    public void Idle_effects_are_still_and_every_timed_one_has_run_out_when_it_is_taken_back()
    {
        // Pooled instances already lie below the manager before anybody has asked for one, and
        // none of them may run there unseen.
        Assert.DoesNotContain(Manager.Object.GetBelow<KVFXInstance>(), instance => instance.IsPlaying);
        // More than that at once nobody has.
        foreach (var rows in _arena.Test.Game.Get<Masters>().Effect.DataList.Where(row => row.DestoryTime > 0).Chunk(50))
        {
            foreach (var row in rows)
            {
                var effect = Effects.PlayVfx(row.MasterEffectId)!.VfxInstance!.Effect;
                // Advances this effect alone, without waiting for the battle. A row with 2 seconds
                // is taken to 2.05 and must have finished by then, or its return to the pool would
                // cut it off.
                effect.Advance(row.DestoryTime + 0.05f);
                Assert.False(effect.IsPlaying, $"{row.Name} is cut off");
            }
            // Empties the field before the next 50. It also demands that no row keeps its instance
            // for longer than about 3.1 seconds.
            _arena.Test.Run(3.1f);
            Assert.Empty(Manager.Playing);
        }
    }

    [Fact]
    public void An_instance_goes_back_to_its_pool_by_the_battles_time_and_none_comes_from_what_was_unloaded()
    {
        var first = Effects.PlayVfx(Hit)!;
        var instance = first.VfxInstance;
        // While the battle's time is held, two seconds of the world don't count towards the
        // effect's end. Once it is released, one second is enough.
        _arena.Battle.TimeControl(true);
        _arena.Test.Run(2);
        Assert.Same(instance, first.VfxInstance);
        _arena.Battle.TimeControl(false);
        _arena.Test.Run(1);
        Assert.Null(first.VfxInstance);
        // The instance that was just returned is handed out again instead of a new one.
        Assert.Same(instance, Effects.PlayVfx(Hit)!.VfxInstance);
        // An unknown id gives null and doesn't throw, and so does a known one after Unload.
        Assert.Null(Effects.PlayVfx(404));
        Manager.Unload();
        Assert.Null(Effects.PlayVfx(Hit));
    }

    [Fact]
    public void A_unique_effect_is_one_for_each_owner_and_can_be_stopped_and_played_again()
    {
        var (own, other) = (Effects.PlayVfx(Poison)!, _arena.Enemy.PlayVfx(Poison)!);
        Assert.Same(own, Effects.PlayVfx(Poison));
        Effects.StopVfx(Poison);
        // Stopping leaves the instance with its owner, which is why it can still be read here and
        // started again by ReplayVfx. The enemy's effect with the same id plays on.
        Assert.Equal((false, true), (own.VfxInstance!.IsPlaying, other.VfxInstance!.IsPlaying));
        Effects.ReplayVfx(Poison);
        Assert.True(own.VfxInstance.IsPlaying);
        Effects.ReserveDestroyVfx(Poison, 0.2f);
        _arena.Test.Run(0.3f);
        Assert.Equal([other], Manager.Playing);
    }

    [Fact]
    public void An_effect_follows_its_binder_is_mirrored_with_it_and_knows_its_triggers_by_number()
    {
        _arena.Face(-2);
        var point = Effects.PlayVfx(Thrust)!.VfxInstance!.BindPoints[0].Transform;
        var charge = Effects.PlayVfx(Charge)!.VfxInstance!;
        _arena.Step();
        // One unit along the point's own X has to come out one to the left of the hero. If the
        // effect followed him without being mirrored, it would be one to the right.
        Assert.Equal(_arena.Hero.Position.X - 1, point.ToWorld(Vector3.UnitX).X, tolerance: 0.01f);
        // Neither of these numbers may end the effect or throw; it has to be playing still after
        // 1.5 seconds.
        charge.KickTrigger(-1);
        charge.KickTrigger(31);
        _arena.Test.Run(1.5f);
        Assert.True(charge.IsPlaying);
        // The last number ends an effect whatever that calls its end.
        charge.KickTrigger(32);
        // Number 32 must show up at the index that "Release" has among this effect's own names, so
        // it isn't used as an index itself.
        Assert.True(charge.IsKickedTrigger(Array.IndexOf(charge.TriggerName, "Release")));
        _arena.Test.Run(1.5f);
        Assert.False(charge.IsPlaying);
    }

    [Theory]
    [InlineData(KVFXTimelineClipMode.ForceStop, KVFXClipMode.Timeline, false)]
    [InlineData(KVFXTimelineClipMode.KeepPlaying, KVFXClipMode.NotTimeline, true)]
    public void Tracks_play_an_effect_for_their_clip_or_beyond_it(
        KVFXTimelineClipMode bound, KVFXClipMode own, bool goesOn)
    {
        var pool = Manager.KVFXInstancePoolMap[Charge];
        var (first, second) = (pool.Rent(), pool.Rent());
        var player = new SceneObject("Player").Add<TimelinePlayer>();
        // Both clips end at 0.2, but the marker at 1 keeps the timeline going. Whatever stops at
        // 0.4 therefore stops because of its clip and not because the timeline is over.
        player.Source = new Timeline()
            .Add(new KVFXTimelineTrackAsset { Name = "Bound" }
                .Add(new KVFXTimelineClip { End = 0.2, KvfxClipMode = bound, Opacity = 0.5f }))
            .Add(new KVFXInstanceControlTrack { Name = "Own" }.Add(new KVFXInstanceControlClip
            {
                End = 0.2, KvfxClipMode = own, KvfxInstance = "Effect", ParentBindTransform = "Hero",
                BindBoneName = "Top",
                BindType = KVFXBindType.Out,
            }).Add(new Marker { Time = 1 }));
        player.Bind("Bound", first.Object);
        player.SetReference("Effect", second.Object);
        player.SetReference("Hero", _arena.Hero.Object);
        player.Play();
        _arena.Test.Run(0.1f);
        Assert.True(first is { IsPlaying: true, Opacity: 0.5f } && second.IsPlaying);
        // The bone name "Top" has to lead to the top of the model, not to the hero's position.
        Assert.Equal(_arena.Hero.GetModelTopPos(), second.Transform.Position);
        _arena.Test.Run(0.3f);
        Assert.Equal((goesOn, goesOn), (first.IsPlaying, second.IsPlaying));
    }

    [Fact]
    public void A_colour_holds_and_fades_and_a_locked_one_stays()
    {
        var (colors, figure) = (_arena.Hero.MaterialController!, _arena.Hero.Object.GetBelow<Figure>().First());
        colors.StopInvincibleEffect();
        colors.ChangeColorProperty(Color.White, 0.8f, 0, 0, default, 0, 0, 1, duration: 0.5f, seconds: 1);
        _arena.Test.Run(0.4f);
        Assert.Equal(0.8f, figure.Color.A);
        // At 0.4 seconds the colour was still full. After one second it has nearly faded but isn't
        // 0 yet, and this remainder is what the lock has to hold.
        _arena.Test.Run(0.6f);
        var held = figure.Color.A;
        Assert.InRange(held, 0.01f, 0.1f);
        colors.Lock();
        _arena.Test.Run(1);
        Assert.Equal(held, figure.Color.A);
        // An explicit stop clears the colour in spite of the lock.
        colors.StopInvincibleEffect();
        Assert.Equal(0, figure.Color.A);
    }

    [Fact]
    public void The_camera_keeps_both_fighters_in_sight_and_the_stage_filled_in_any_window()
    {
        var camera = _arena.Test.World.Cameras.Main!;
        // Proportions of about 1.78, 1.33 and 2.37. Viewport X runs from 0 at the left edge to 1
        // at the right, so the ranges below hold for each window alike.
        foreach (var size in new Vector2[] { new(1920, 1080), new(1024, 768), new(2560, 1080) })
        {
            _arena.Test.World.Screen.Set(size);
            _arena.Face(5);
            _arena.Test.Run(3);
            Assert.InRange(camera.WorldToViewport(_arena.Hero.Position).X, 0.1f, 0.5f);
            Assert.InRange(camera.WorldToViewport(_arena.Enemy.Position).X, 0.5f, 0.9f);
            // Far apart it widens, and even farther it keeps the player.
            _arena.Face(12);
            _arena.Test.Run(3);
            Assert.InRange(camera.WorldToViewport(_arena.Hero.Position).X, 0.05f, 0.4f);
            Assert.InRange(camera.WorldToViewport(_arena.Enemy.GetCenter()).X, 0.6f, 0.98f);
            _arena.Face(15.8f);
            _arena.Test.Run(3);
            Assert.InRange(camera.WorldToViewport(_arena.Hero.Position).X, 0.02f, 0.3f);
        }
    }

    [Fact]
    public void A_zoom_is_limited_and_a_locked_target_waits_for_the_last_holder()
    {
        var (camera, ends) = (VirtualCameraManager.Instance!, 0);
        camera.SetZoom(99, 0.2f, Ease.Linear, () => ends++);
        // Asks for the value to which the first zoom, cut down from 99, is already on its way.
        // Both callbacks have to come within 0.3 seconds although this call allows 5.
        camera.SetZoom(camera.MaxZoom, 5, Ease.Linear, () => ends++);
        _arena.Test.Run(0.3f);
        Assert.Equal((camera.MaxZoom, 2), (camera.Zoom, ends));

        // Keeps the updates of the battle and the hero from interfering with the target.
        _arena.Battle.Enabled = _arena.Hero.Enabled = false;
        camera.SetTarget(_arena.Enemy.Transform);
        camera.SetTargetLockConditions(true, 1);
        camera.SetTargetLockConditions(true, 2);
        // Asked for under the lock, so it is only remembered. Holder 2 still keeps the lock when
        // holder 1 lets go, and even after the last release the change comes with a later frame
        // and not within the call.
        camera.SetTarget(_arena.Hero.Transform);
        camera.SetTargetLockConditions(false, 1);
        camera.SetTargetLockConditions(false, 2);
        Assert.Same(_arena.Enemy, camera.Target);
        _arena.Step(8);
        Assert.Same(_arena.Hero, camera.Target);
    }
}
