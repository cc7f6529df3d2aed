/*
 * Plays timeline signals on units in a sparring ring and checks what they change: places, states,
 * battle rules, summons, effects, messages and other animators. A signal is given by name with its
 * fields as text through ring.Signal, or within a whole timeline through ring.Play. Several tests
 * are sequences in which one signal prepares the ground for the next, so the order of their rows
 * matters. The first two tests need no ring and check the geometry of search lengths and outlines
 * alone.
 */
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Rigs;
using Tarnel.Master;
using static Tarnel.Tests.Battle.Sparring;

namespace Tarnel.Tests.Battle;

public sealed class SignalTests
{
    /// <summary>
    /// The offset shrinks as a whole, so its direction stays. For (8, 2) within halves of 2 the
    /// factor is 2 / 8 = 0.25, which gives (2, 0.5). Both halves at 0 mean no limit, as in the
    /// first row, but a single 0 can pull the target onto the unit, as in the last.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 0, 0, 5, 0)]
    [InlineData(1, -1, 2, 2, 1, -1)]
    [InlineData(8, 2, 2, 2, 2, 0.5)]
    [InlineData(-1, -6, 2, 3, -0.5, -3)]
    [InlineData(4, 4, 2, 2, 2, 2)]
    [InlineData(3, 1, 0, 2, 0, 0)]
    public void A_target_beyond_the_search_length_is_pulled_back_onto_its_border(
        float x, float z, float halfX, float halfZ, float toX, float toZ)
    {
        var unit = new Vector3(10, 0, 20);
        Near(new(toX, 0, toZ), SearchLength.Clamp(unit, unit + new Vector3(x, 0, z), new(halfX, 0, halfZ)) - unit);
    }

    [Fact]
    public void The_outline_of_two_triangles_is_a_chain_that_a_line_crosses_twice()
    {
        Vector3[] square = [new(0, 0, 0), new(2, 0, 0), new(2, 0, 2), new(0, 0, 2)];
        // The triangles 0-1-2 and 3-0-2 share the edge 0-2, which therefore drops out of the
        // boundary.
        var outline = EdgeHelper.SortEdges(EdgeHelper.FindBoundary(EdgeHelper.GetEdges([0, 1, 2, 3, 0, 2])));
        Assert.Equal([0, 1, 2, 3], outline.Select(edge => edge.V1));
        Assert.True(EdgeHelper.FindIntersections(square, outline, new(-1, 0, 1), new(2, 0, 1), out var points, out _));
        // The crossings come in the order of the outline, edge 1-2 at x = 2 before edge 3-0 at x =
        // 0, and not in the order along the line.
        Assert.Equal([new(2, 0, 1), new(0, 0, 1)], points);
    }

    [Fact]
    public void Signals_place_and_set_the_unit()
    {
        using var ring = new Sparring();
        var (hero, foe) = (ring.Hero, ring.Foe);
        // PartsIndex gives each object its part, so showing part 2 hides A and leaves B and C.
        var parts = new SceneObject("Parts", foe.Object).Add(new PartsSwitcher
        {
            PartsObjects = [new("A"), new("B"), new("C")], PartsIndex = [0, 2, 2],
        });
        foe.Initialize();
        foe.SetTargetObject(hero);
        hero.UseCollision = false;
        ring.Row.Skip(1).ToList().ForEach(other => other.SetPosition(new(-6, 0, 2)));
        (string Signal, string Fields, Vector3 To)[] moves =
        [
            ("Warp", "'offsetPosition': [1, 0, 1]", new(2, 0, 1)),
            ("Warp", "'useTarget': true, 'offsetPosition': [-1.5, 0, 0]", new(-3.5f, 0, 0)),
            ("Warp", "'useTarget': true, 'searchLength': [1, 0, 1], 'offsetPosition': [0, 2, 0]", new(2, 2, 0)),
            ("Warp", "'offsetPosition': [0, 2, 0], 'keepPositionY': true", new(3, 0, 0)),
            ("Warp", "'isStageBeginPos': true", ring.Battle.FindBattleEnemyData(foe.Object)!.SpawnPosition),
            ("Move", "'forward': 500, 'up': 250", new(2.5f, 0.25f, 0)),
            ("Land", "'offsetY': 1", new(3, 1, 0)),
        ];
        // Each move starts again from (3, 0, 0) with the foe facing left: 500 forward leads to x =
        // 2.5, and an offset of 1 to x = 2. With a search length of 1 the warp to the target stops
        // at x = 2 too.
        foreach (var (signal, fields, to) in moves)
        {
            foe.SetPosition(new(3, 0, 0));
            ring.Signal(foe, signal, fields);
            Near(to, foe.Position);
        }

        // A low value and a recorded hit, without which KnockBackStay and ClearHit would have
        // nothing to change.
        foe.Parameters.Current.DurabilityData.Knockback = 1;
        foe.AddHit(hero);
        (string Signal, string Fields, Func<bool> Holds)[] states =
        [
            ("Gravity", "'useGravity': true", () => foe.UseGravity),
            ("DisableMove", "", () => foe.DisableMove),
            ("SuperArmor", "'isSuperArmor': true", () => foe.SuperArmor),
            ("KnockBackStay", "", () => foe.Parameters.Current.DurabilityData.Knockback > 1),
            ("SwitchDirection", "", () => foe.Direction == Direction.Right),
            ("AutoDirection", "", () => foe.Direction == Direction.Left),
            ("ClearHit", "", () => !foe.IsHitted(hero)),
            ("SwitchParts", "'showPartsId': 2",
                () => parts.PartsObjects is [{ ActiveSelf: false }, { ActiveSelf: true }, { ActiveSelf: true }]),
            ("SwitchParts", "'showAllParts': true", () => parts.PartsObjects[0].ActiveSelf),
            ("EfficacyGroup", "'efficacyGroupId': 106", () => foe.StatusEfficacyController.HasEfficacy(106)),
            ("SpecificMessage", "'message': 'HIDE_STATUS'", () => !foe.StatusVisible),
            ("ZoomBlur", "",
                () => World.Current.Cameras.Main!.Get<ZoomBlurPass>() is { Strength: > 0.09f and <= 0.1f }),
            ("CameraZoom", "'orthoSize': 2.2, 'duration': 0.01",
                () => VirtualCameraManager.Instance!.Zoom is > 1.13f and < 1.14f),
            ("Shake", "'gain': 2", () => foe.Object.GetBelow<ImpulseSource>().Any(source => source.AmplitudeGain == 2)),
        ];
        // Each state must be absent before its signal, so some rows build on earlier ones:
        // AutoDirection can turn the foe left only after SwitchDirection turned it right, and
        // showAllParts needs A to be hidden.
        foreach (var (signal, fields, holds) in states)
        {
            Assert.False(holds(), $"{signal} before");
            ring.Signal(foe, signal, fields);
            Assert.True(holds(), signal);
        }
    }

    [Fact]
    public void An_enemys_signals_change_the_rules_of_the_battle()
    {
        using var ring = new Sparring(sub: Ferrywoman);
        var (foe, twin) = (ring.Foe, ring.Row[1]);
        foreach (var enemy in new[] { foe, twin })
            ring.Battle.FindBattleEnemyData(enemy.Object)!.StageEnemyData.enemySyncGroupId = 4;
        foe.Parameters.OnDamage(77);
        // Neither the foe nor its twin is in group 5, so the twin loses nothing. Group 4 then
        // carries the loss of 77 over to it and leaves the third enemy unhurt.
        ring.Signal(foe, "HpSync", "'targetGroupId': 5");
        Assert.Equal(0, Lost(twin));
        ring.Signal(foe, "HpSync", "'targetGroupId': 4");
        Assert.Equal([77, 77, 0], ring.Row.Take(3).Select(Lost));

        var team = ring.Hero.BattleTeamData!.TeamId;
        foe.ClearAllHateAmountList();
        foe.AddHateAmount(team, 1000);
        ring.Signal(foe, "HateEvent", "'hateEventType': 'DOWN_ALL'");
        Assert.Equal(1000 - ring.Battle.BattleSettings.HateDownAmount, foe.GetHateAmountList()[team]);
        ring.Signal(foe, "HateEvent", "'hateEventType': 'RESET_ALL'");
        // A reset may remove the team's entry or set it to 0; both read as 0 here.
        Assert.Equal(0, foe.GetHateAmountList().GetValueOrDefault(team));

        ring.Signal(foe, "ChangeBossPriority", "'changePriority': 3");
        Assert.Equal(3, foe.CurrentBossPriority - foe.BossPriority);

        // ToArray takes the rates now; a lazy query would read them only after the signal and
        // compare the new rates with themselves.
        var rates = Enum.GetValues<AttributeType>().Select(foe.GetAttributeTypeDamageRate).ToArray();
        ring.Signal(foe, "EnemyDamageRate", "'enemyDamageRateId': 4");
        Assert.NotEqual(rates, Enum.GetValues<AttributeType>().Select(foe.GetAttributeTypeDamageRate));

        ring.Signal(foe, "ForceAttack", "'masterAttackId': 10101001");
        Assert.Equal([true, false, true, true],
            ring.Battle.Members.Select(member => member.CurrentHp < member.Ctrl!.Parameters.MaxHp));
    }

    [Fact]
    public void Summons_come_by_priority_or_by_lot_and_no_more_often_than_they_may()
    {
        using var ring = new Sparring(isScripted: false);
        ring.Foe.VisibleBehaviourTreeUpdate(false);
        var waiting = ring.Battle.Enemies.Where(enemy => enemy.Ctrl != ring.Foe).Take(2).ToList();
        Hide(0, new() { groupId = 1, priority = 2, lotteryWeight = 5 });
        Hide(1, new() { groupId = 1, priority = 1 });
        // Without the lottery the lower priority number goes first, and only one enemy comes when
        // no number is given.
        ring.Signal(ring.Foe, "SummonEnemy", "'enemyGroupId': 1");
        Assert.Equal([false, true], waiting.Select(enemy => enemy.IsActive));
        // The enemy has to finish appearing before it is hidden and made ready for the next calls.
        ring.RunUntil(() => waiting[1].Ctrl!.UnitState != UnitState.Appear);

        Hide(1, new() { groupId = 1 });
        waiting[1].StageEnemyData.DefeatCount = 1;
        ring.Signal(ring.Foe, "SummonEnemy", "'enemyGroupId': 1, 'useLottery': true");
        ring.Signal(ring.Foe, "SummonEnemy", "'enemyGroupId': 1, 'spawnNum': 9");
        // The lot brought the first enemy, the only one with a weight. Even a call for nine
        // doesn't bring the second, which counts as defeated once.
        Assert.Equal([true, false], waiting.Select(enemy => enemy.IsActive));

        void Hide(int index, SummonEnemyData summon) =>
            (waiting[index].StageEnemyData.summonData, waiting[index].StageEnemyData.IsAppeared,
                waiting[index].Ctrl!.Object.ActiveSelf) =
                (summon, false, false);
    }

    [Fact]
    public void Each_family_of_effect_signals_starts_triggers_stops_and_destroys_its_own_entry()
    {
        const string Charge = "'effectId': 10500000000360, 'trigger': 'Release'";
        using var ring = new Sparring();
        var hero = ring.Hero;
        // Selects the Fire entry in the MagicSpecial row below. There, as in the Element row, the
        // first entry names effect 1, so a wrong choice would not play the effect that ends in
        // 360.
        hero.MagicSpecialAttribute = AttributeType.Fire;
        ring.Signal(hero, "Element", "'attributeType': 'Light', 'position': [2, 1, 0]");
        var spirit = hero.MagicSpecialElementUnitController!;
        ring.Run(200);
        Near(new(0, 1, 0), spirit.Position);
        ring.Signal(hero, "ElementLoopStop");
        Assert.InRange(ring.RunUntil(() => spirit.Owner is null), 15, 25);
        hero.UseSkillSlotId = 1;
        ring.Signal(hero, "SkillElement");
        // The loop stop released the first spirit, so the variable takes the one that SkillElement
        // brought.
        Assert.Same(hero, (spirit = hero.MagicSpecialElementUnitController!).Owner);
        spirit.AutoDisable = false;

        (string Family, UnitController Unit, string Fields)[] families =
        [
            ("System", hero, "'effectId': 10500000000360"),
            ("MagicSpecial", hero,
                $"'attributeTypeEffects': [{{ 'effectId': 1 }}, {{ 'attributeType': 'Fire', {Charge} }}]"),
            ("Element", spirit, $"'elementEffects': [{{ 'effectSlot': 1, 'effectId': 1 }}, {{ {Charge} }}]"),
        ];
        foreach (var (family, unit, fields) in families)
        {
            ring.Signal(unit, $"{family}EffectStart", fields);
            var effect = VfxManager.Instance!.Playing.Last(vfx => vfx.VfxData.MasterEffectId % 1000 == 360)
                .VfxInstance!;
            // The System fields name only the effect, so the trigger is supplied here; the other
            // families carry it in their entry.
            ring.Signal(unit, $"{family}EffectTrigger", family == "System" ? Charge : fields);
            Assert.True(effect.IsKickedTrigger(Array.IndexOf(effect.TriggerName, "Release")), family);
            // Destroying removes the effect at once, while stopping, tried below after a fresh
            // start, lets it linger for 55 to 62 frames.
            ring.Signal(unit, $"{family}EffectDestroy", fields);
            Assert.DoesNotContain(360, PlayingEffects);
            ring.Signal(unit, $"{family}EffectStart", fields);
            ring.Signal(unit, $"{family}EffectStop", fields);
            Assert.InRange(ring.RunUntil(() => !PlayingEffects.Contains(360)), 55, 62);
        }

        // The track finds this copy by the name Glow. It is stopped first, so that it plays again
        // only when the signal names a trigger that the effect has.
        var glow = hero.PlayVfx(10500000000360)!.VfxInstance!.Object.Copy(hero.Object);
        glow.Name = "Glow";
        glow.Get<KVFXInstance>()!.Stop();
        foreach (var (trigger, plays) in new[] { ("Nothing", false), ("Release", true) })
        {
            ring.Play(hero, $$"""
                'tracks': { 'A': { 'on': 'Glow',
                  'markers': [{ 'is': 'GrenvoTriggerSignal', 'triggerName': '{{trigger}}' }] } }
                """, frames: 1);
            Assert.Equal(plays, glow.Get<KVFXInstance>()!.IsPlaying);
        }
    }

    [Fact]
    public void Signals_jump_start_other_animators_and_speak()
    {
        using var ring = new Sparring();
        var (hero, foe, said) = (ring.Hero, ring.Foe, ring.Hear<BattleMessageEvent>());
        var twice = ring.Read("""
            'markers': [{ 'is': 'MessageBarSignal', 'at': 10 },
              { 'is': 'GoToFrameSignal', 'at': 20, 'frame': 5, 'loopLimit': true, 'loopCount': 2,
                'applyRootMotion': true }]
            """);
        ring.Play(foe, twice, frames: 120);
        // The message at 10 is passed once on the way and once after each of the two jumps from 20
        // back to 5, so three times. On the hero the same timeline speaks only once: 3 + 1 = 4.
        Assert.Equal(3, said.Count);
        ring.Play(hero, twice, frames: 120);
        Assert.Equal(4, said.Count);

        ring.Signal(foe, "MessageBar", "'messageId': 303130001, 'messageType': 'ENEMY_SKILL'");
        Assert.Contains(foe.GetName(), said[^1].Message);
        var events = ring.Hear<BattleUIEvent>();
        ring.Signal(foe, "BattleUI", "'eventData': { 'type': 'UI_FADE_IN', 'fadeTime': 2 }");
        Assert.Equal(2, events.Single().FadeTime);

        // Through this receiver the hero's signal starts the animation on the foe's animator and
        // places it where the hero stands.
        hero.TimelineAnimator.Receivers.Add(
            new TimelineAnimatorReceiver { TimelineAnimator = foe.TimelineAnimator, StartTransform = hero.Transform });
        ring.Signal(hero, "TimelineAnimator", "'animationId': 'Battle_Guard'");
        Assert.Equal("Battle_Guard", foe.TimelineAnimator.CurrentAnimation!.Id);
        Near(hero.Position, foe.TimelineAnimator.Animator!.Transform.Position);

        // The voice is checked by its log line, so the logger must be on before the signal runs.
        SoundLogger.GetLogger().Enabled = true;
        using var log = Log.Capture();
        ring.Signal(hero, "Voice", "'cueName': 'BTL_SYS_JUMP'");
        Assert.Contains(log.Lines,
            line => line.Text.EndsWith("Play Voice! cueName:BTL_SYS_JUMP", StringComparison.Ordinal));
    }
}
