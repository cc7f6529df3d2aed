using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Graphics;
using static Tarnel.Tests.Battle.Sparring;

namespace Tarnel.Tests.Battle;

public sealed class TrackTests
{
    [Fact]
    public void The_animator_sends_each_marker_once_and_follows_its_clock_within_the_frame()
    {
        using var ring = new Sparring();
        var (animator, said) = (ring.Hero.TimelineAnimator, ring.Hear<BattleMessageEvent>());
        ring.Play(ring.Hero, """
            'plays': [{ 'clip': 'Attack1', 'cuts': 'hit+5' }, 'Attack2'],
            'markers': [{ 'is': 'MessageBarSignal', 'at': '0, hit*' }]
            """);
        Assert.Empty(said);
        Assert.Equal(1, ring.RunUntil(() => said.Count == 1));
        ring.Hero.HitStopTime = 0.1f;
        var time = animator.CurrentAnimation!.Player.Time;
        ring.Run(4);
        Assert.Equal(time, animator.CurrentAnimation.Player.Time);
        ring.RunUntil(() => animator.IsPaused);
        Assert.Equal(3, said.Count);

        animator.Play("Test", startClipIndex: 2, motionSpeed: 2);
        Assert.Equal(2, animator.CurrentAnimation.CurrentClipIndex());
        Assert.InRange(ring.RunUntil(() => animator.IsPaused), 21, 22);
        Assert.Equal(4, said.Count);

        animator.Play("Test");
        Assert.False(animator.Play("Nothing") || !animator.IsPaused);
    }

    [Fact]
    public void What_a_track_holds_ends_with_its_clip_and_when_it_is_cut_off()
    {
        using var ring = new Sparring();
        var (hero, foe, camera) = (ring.Hero, ring.Foe, VirtualCameraManager.Instance!);
        var (top, lamp) = (hero.Object.Find("Top")!, new SceneObject("Beacon", hero.Object) { ActiveSelf = false });
        (string Track, string Fields, UnitController Unit, Func<bool> Holds)[] cases =
        [
            ("SuperArmorTrack", "", hero, () => hero.SuperArmor),
            ("IgnoreStageWallTrack", "", hero, () => hero.IgnoreStageWall),
            ("AutoZMoveTrack", "'autoZMoveAngle': 20", hero,
                () => hero is { ZMoveEnable: true, ZMoveAngleOverwrite: 20 }),
            ("IgnoreTargetTrack", "'disableShadow': true", foe, () => foe.IgnoreTarget),
            ("StatusDisableTrack", "", foe, () => foe.StatusDisable),
            ("DamageTrack", "'damageId': 4", hero, () => hero.DamageTrigger!.MasterDamageId == 4),
            ("DamageTotalizerTrack", "", hero, () => hero.DamageTotalizers.Count == ring.Row.Count),
            ("EfficacyGroupTrack", "'efficacyGroupId': 106", foe, () => foe.StatusEfficacyController.HasEfficacy(106)),
            ("ColorChangeTrack", "'value': 0.7", foe, () => foe.MaterialController!.Value == 0.7f),
            ("PredictionTrack", "'width': 3, 'depth': 2", foe,
                () => foe.Prediction is { IsActiveSelf: true, SpriteWidth: -3 }),
            ("HitTrack", "'center': [0, 9, 0]", hero, () => hero.Object.Find("Attacks/T")!.IsActive),
            ("ActivateBindSceneObjectTrack', 'on': 'Beacon", "", hero, () => lamp.ActiveSelf),
            ("DisableBindSceneObjectTrack', 'on': 'Top", "", hero, () => !top.ActiveSelf),
            ("CameraZoomTargetTrack", "'posRate': 1", foe, () => camera.UsingTargetPosition && camera.Target == foe),
        ];
        foreach (var (track, fields, unit, holds) in cases)
        {
            var timeline =
                ring.Read($"'tracks': {{ 'A': {{ 'is': '{track}', 'clips': [{{ 'to': 10, {fields} }}] }} }}");
            ring.Play(unit, timeline, frames: 5);
            Assert.True(holds(), track);
            ring.Run(7);
            Assert.False(holds(), $"{track} after its clip");
            ring.Play(unit, timeline, frames: 5);
            unit.TimelineAnimator.Play(AnimationName.Battle_Wait);
            Assert.False(holds(), $"{track} cut off");
        }
    }

    [Fact]
    public void A_view_that_swings_onto_a_unit_comes_back_without_widening_on_its_way()
    {
        using var ring = new Sparring();
        var camera = VirtualCameraManager.Instance!;
        var (usual, widest) = (camera.Zoom, float.PositiveInfinity);
        ring.Play(ring.Foe, $"'tracks': {{ 'CameraZoomTargetTrack': [{{ 'to': 50, 'fadeIn': 10, 'fadeOut': 24, "
            + $"'zoom': {usual + 0.2f:0.00}, 'zoomRate': 1, 'posRate': 1 }}] }}");
        for (var frame = 0; frame < 60; frame++)
        {
            ring.Run(1);
            widest = MathF.Min(widest, camera.Zoom);
        }
        Assert.Equal(usual, widest, 0.01f);
    }

    [Fact]
    public void Two_who_draw_the_view_at_once_have_it_between_them_and_leave_it_as_the_first_found_it()
    {
        using var ring = new Sparring();
        var camera = VirtualCameraManager.Instance!;
        ring.Play(ring.Foe, "'tracks': { 'CameraZoomTargetTrack': [{ 'to': 20, 'posRate': 1 }] }", frames: 10);
        ring.Play(ring.Hero, "'tracks': { 'CameraZoomTargetTrack': [{ 'to': 20, 'posRate': 1 }] }", frames: 5);
        Assert.Equal((1, true), (camera.Weight, camera.UsingTargetPosition));
        var apart = Vector3.Distance(ring.Foe.Position, ring.Hero.Position);
        Assert.InRange(Vector3.Distance(camera.TargetPosition, ring.Foe.Position), apart / 8, apart / 2);
        ring.Run(30);
        Assert.Equal((0, false), (camera.Weight, camera.UsingTargetPosition));
    }

    [Fact]
    public void Tracks_move_the_unit_and_draw_opponents_to_it()
    {
        using var ring = new Sparring();
        var (hero, foe) = (ring.Hero, ring.Foe);
        Walk("'UnitMoveTrack': [{ 'from': 1, 'to': 11, 'forward': 100, 'depth': 50 }]", new(3.5f, 0, 0.7f));
        Walk("'UnitMoveTrack': [{ 'from': 1, 'to': 11, 'forward': 60 }, { 'from': 1, 'to': 11, 'forward': 9.9 }]",
            new(3.81f, 0, 0));
        Walk("'UnitMoveToTargetTrack': [{ 'from': 1, 'to': 21, 'searchLength': [2, 0, 2] }]", new(2.5f, 0, 0));
        Walk("'UnitMoveToTargetTrack': [{ 'from': 1, 'to': 21, 'fixDirection': true }]", hero.Position);

        ring.Play(hero, "'tracks': { 'IgnoreStageWallTrack': [{}], 'UnitMoveTrack': [{ 'depth': -2000, 'up': 100 }] }",
            frames: 30);
        Assert.True(hero.Position is { Z: < -50, Y: > 2 });
        hero.TimelineAnimator.Pause();
        Assert.True(hero.Position is { Z: > -20, Y: 0 });

        ring.Play(hero, "'tracks': { 'TakeTargetTrack': [{}] }");
        Assert.All(ring.Row, enemy => Assert.Same(hero, enemy.TargetController));
        ring.Play(ring.Row[1], "'tracks': { 'TakeTargetTrack': [{}] }");
        Assert.Same(ring.Row[1], hero.TargetController);

        void Walk(string tracks, Vector3 to)
        {
            foe.SetPosition(new(4.5f, 0, 0));
            foe.SetTargetObject(hero);
            hero.UseCollision = false;
            ring.Row.Skip(1).ToList().ForEach(other => other.SetPosition(new(-6, 0, 2)));
            ring.Play(foe, $"'tracks': {{ {tracks} }}", frames: 30);
            Near(to, foe.Position, within: 0.15f);
        }
    }

    [Fact]
    public void Each_kind_of_loop_ends_by_its_own_rule_without_a_look_past_its_end()
    {
        using var ring = new Sparring();
        var (foe, other, said) = (ring.Foe, ring.Row[1], ring.Hear<BattleMessageEvent>());
        ring.Play(foe, Loop("LoopTrack", ""), frames: 200);
        Assert.Empty(said);
        foe.TimelineAnimator.CurrentAnimation!.SetLoopClipCondition(0, false);
        Assert.InRange(ring.RunUntil(() => said.Count == 1), 1, 21);

        ring.Play(foe, Loop("LoopByTime2Track", "'time': 1.5"));
        Assert.InRange(ring.RunUntil(() => said.Count == 2), 99, 103);

        var shared = ring.Read(Loop("LoopByTimeTrack", "'time': 2"));
        ring.Play(foe, shared);
        ring.Play(other, shared);
        Assert.InRange(ring.RunUntil(() => said.Count == 4), 69, 74);

        ring.Play(foe, Loop("LoopUntilEndSignalTrack", "'time': 9, 'signal': 3"), frames: 40);
        ring.Signal(other, "LoopEnd", "'signal': 2");
        ring.Run(40);
        Assert.Equal(4, said.Count);
        ring.Signal(other, "LoopEnd", "'signal': 3");
        Assert.InRange(ring.RunUntil(() => said.Count == 5), 0, 3);

        // Who sets the time past a loop means to leave it.
        ring.Play(foe, Loop("LoopTrack", ""), frames: 15);
        foe.TimelineAnimator.SetStartTime(0.5);
        Assert.InRange(ring.RunUntil(() => foe.TimelineAnimator.IsPaused), 30, 31);

        static string Loop(string track, string fields) => $$"""
            'tracks': { '{{track}}': [{ 'from': 10, 'to': 30, {{fields}} }],
              'LoopSeTrack': [{ 'cueName': 'BTL_SYS_STEP' }] },
            'markers': [{ 'is': 'MessageBarSignal', 'at': 30 }]
            """;
    }

    [Theory]
    [InlineData("ChangeAnimationByDamageTrack")]
    [InlineData("ChangeAnimationByDamage2Track")]
    public void A_charge_runs_out_or_is_broken_and_the_broken_enemy_flinches_where_it_lies(string down)
    {
        using var ring = new Sparring();
        var (foe, gauge) = (ring.Foe, ring.Foe.BreakParam);
        foe.Parameters.Origin.StatusData.Hp = foe.Parameters.Current.StatusData.Hp = 50000;
        var charge = ring.Read(
            "'tracks': { 'ChangeAIByDamageTrack': [{ 'from': 5, 'to': 25, 'time': 2, 'breakAnimationNumber': 7 }] }");
        ring.Play(foe, charge, frames: 30);
        Assert.Equal(5000, gauge.HpMax);
        gauge.Damage(4999);
        Assert.InRange(ring.RunUntil(() => !gauge.IsChargeAction), 94, 98);
        Assert.Empty(foe.StateCommands);

        ring.Play(foe, charge, frames: 30);
        foe.TimelineAnimator.Pause();
        Assert.False(gauge.IsChargeAction);

        ring.Play(foe, charge, frames: 30);
        gauge.Damage(5000);
        ring.Run(5);
        Assert.Equal([(UnitState.Attack, 7)], foe.StateCommands.Select(command => (command.State, command.IntValue)));

        ring.Play(foe, $$"""
            'plays': { 'clip': 'Idle', 'frames': 90 },
            'tracks': { '{{down}}': [{ 'to': 80, 'downTime': 3, 'changeAnimationTrackName': 'Flinch' }],
              'Flinch': { 'is': 'FigureTrack', 'group': 'Change', 'clips': [{ 'name': 'Hit', 'to': 60 }] } }
            """, frames: 30);
        gauge.Damage(1);
        Assert.Equal(1, ring.RunUntil(() => foe.IsChangeAnimationTrackBind));
        Assert.InRange(ring.RunUntil(() => !foe.IsChangeAnimationTrackBind), 58, 61);
        ring.Run(50);
        gauge.Damage(1);
        ring.Run(2);
        Assert.False(foe.IsChangeAnimationTrackBind);
        Assert.InRange(ring.RunUntil(() => foe.TimelineAnimator.IsPaused), 44, 52);
        Assert.False(gauge.IsBreak);
    }

    [Fact]
    public void A_cancel_effect_plays_when_it_is_cut_off_and_at_its_end_only_if_wished()
    {
        using var ring = new Sparring();
        foreach (var (playFinished, frames, plays) in new[] { ("false", 20, false), ("false", 5, true),
            ("true", 20, true) })
        {
            ring.Hero.Effect!.DestoryAll();
            ring.Play(ring.Hero, $$"""
                'tracks': { 'CanceledEffectTrack': [{ 'to': 10, 'systemEffectId': 10500000000202,
                  'playFinished': {{playFinished}} }] }
                """, frames);
            ring.Hero.TimelineAnimator.Pause();
            Assert.Equal(plays ? 1 : 0, PlayingEffects.Count(id => id == 202));
        }
    }

    [Fact]
    public void Camera_tracks_serve_only_the_played_character_and_leave_the_camera_as_it_was()
    {
        using var ring = new Sparring(sub: Ferrywoman);
        var (camera, lens) =
            (VirtualCameraManager.Instance!, new SceneObject("Lens").Add<Camera>(made => made.Enabled = false));
        var zoom = ring.Read("""
            'tracks': { 'CameraZoomTrack': [{ 'zoom': 0.85 }, { 'zoom': 0.3 }], 'CameraFramingTrack': [{}],
              'CameraTargetWeightTrack': [{ 'weight': 0.25 }], 'ShakeTrack': [{ 'gain': 3 }] }
            """);
        var friend = ring.Battle.Party[1].ActiveMember.Ctrl!;
        friend.VisibleBehaviourTreeUpdate(false);
        ring.Play(friend, zoom, frames: 3);
        Assert.Equal(camera.DefaultZoom, camera.Zoom, 0.001);
        ring.Play(ring.Hero, zoom, frames: 3);
        Assert.Equal((1.15f, 0.25f), (MathF.Round(camera.Zoom, 3), camera.GetConstraintWeight(1)));
        Assert.Equal(3, ring.Hero.ImpulseSource!.AmplitudeGain);
        ring.RunUntil(() => ring.Hero.TimelineAnimator.IsPaused);
        Assert.Equal(camera.DefaultZoom, camera.Zoom, 0.001);

        var flare = SceneObject.CreateRect("Flare").Add<Image>();
        var player = ring.Hero.TimelineAnimator.AddAnimation("Ramps", ring.Read("""
            'tracks': { 'A': { 'clips': [
              { 'is': 'PerspectiveCameraZoomPlayableAsset', 'source': 'lens', 'startFOV': 60, 'endFOV': 40 },
              { 'is': 'OrthographicCameraZoomPlayableAsset', 'source': 'lens', 'startSize': 1, 'endSize': 3 },
              { 'is': 'LensFlarePlayableAsset', 'source': 'flare', 'endAlpha': 1 }] }, 'VirtualCameraTrackEx': [] }
            """)).Player;
        player.SetReference("lens", lens);
        player.SetReference("flare", flare);
        player.Evaluate(0.5);
        Assert.Equal((50, 5, 0.5f), (lens.FieldOfView, lens.OrthographicSize, flare.Color.A));
        lens.IsOrthographic = true;
        player.Evaluate(0.25);
        Assert.Equal((50, 2.5f), (lens.FieldOfView, lens.OrthographicSize));
    }

    [Fact]
    public void A_clip_plays_the_nested_timeline_that_fits_the_unit()
    {
        using var ring = new Sparring();
        var (hero, said) = (ring.Hero, ring.Hear<BattleMessageEvent>());
        foreach (var name in new[] { "A", "B" })
            hero.TimelineAnimator.AddAnimation(name,
                ring.Read($"'markers': [{{ 'is': 'MessageBarSignal', 'message': '{name}' }}]"));
        hero.SetStateCommand(UnitState.UseSkill, false, 2, 0, default);
        hero.MagicSpecialLevel = 3;
        (string Asset, string Fields, string Heard)[] cases =
        [
            ("SubTimeline", "'subTimeline': 'B'", "B"),
            ("Skill", Entries("'slotId': 1", "'slotId': 2"), "B"),
            ("Skill", Entries("'slotId': 1", "'slotId': 3"), ""),
            ("MagicSpecial", Entries("'level': 1", "'level': 3"), "B"),
            ("UnitId", Entries($"'unitId': {Lamplighter}", $"'identityId': {hero.IdentityId}"), "B"),
            ("UnitId", Entries("'unitId': 1", $"'unitId': {Lamplighter}"), "B"),
            ("AttributeType", Entries("'attributeType': 'Fire'", "'attributeType': 'Light'"), "B"),
            ("AttributeType", Entries("'attributeType': 'Fire'", "'attributeType': 'Dark'"), "A"),
        ];
        foreach (var (asset, fields, heard) in cases)
        {
            said.Clear();
            ring.Play(hero,
                $"'tracks': {{ 'SubTimelineTrack': [{{ 'is': '{asset}PlayableAsset', 'from': 3, {fields} }}] }}", 20);
            Assert.Equal(heard, string.Concat(said.Select(message => message.Message)));
        }

        static string Entries(string a, string b) =>
            $"'subTimelines': [{{ {a}, 'subTimeline': 'A' }}, {{ {b}, 'subTimeline': 'B' }}]";
    }
}
