/*
 * Puts fighters through their moves in a sparring ring, frame by frame, and judges them mainly by
 * the health that the foe or the hero loses. Blows does the counting for the table of fighters: it
 * lines up the enemies, records the damage that reaches the foe while one move runs, and waits for
 * the last bullet. The other tests drive the ring themselves, so the frame counts between an input
 * and a check are part of what they assert.
 */
using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Rehearsal;

namespace Tarnel.Tests.Battle;

public sealed class FighterTests
{
    /// <summary>
    /// How often the chain, each skill and the special hit the nearest enemy, which can't be pushed away.
    /// </summary>
    [Theory]
    [InlineData(600211101001, 3, 4, 1, 4)]
    [InlineData(600211102001, 4, 4, 2, 4)]
    [InlineData(600210201001, 3, 3, 5, 6)]
    [InlineData(600210202001, 3, 1, 1, 3)]
    [InlineData(600210203001, 4, 1, 0, 5)]
    [InlineData(600210204001, 3, 5, 0, 8)]
    [InlineData(600210205001, 5, 2, 1, 7)]
    [InlineData(600210305001, 6, 2, 2, 9)]
    [InlineData(600210306001, 3, 1, 0, 5)]
    [InlineData(600210307001, 4, 2, 1, 6)]
    [InlineData(600210308001, 3, 2, 0, 5)]
    [InlineData(600210309001, 5, 3, 1, 7)]
    public void Each_fighter_lands_the_blows_of_its_own(long characterId, int chain, int first, int second, int special)
    {
        using var ring = new Sparring(characterId, isScripted: false);
        Move[] moves = [Move.Chain, Move.Skill1, Move.Skill2, Move.Special];
        Assert.Equal([chain, first, second, special], moves.Select(move => Blows(ring, move).Count));
        Assert.Equal(3, Blows(ring, Move.Element).Count(blow => blow.AttackGroup == AttackGroup.MagicSpecial));

        // After five moves in the same ring nothing may be left over: no bullet in flight, no
        // armour, no hidden weapon and no changed zoom.
        Assert.Empty(BulletSpawner.Instance!.Bullets);
        Assert.False(ring.Hero.Status.IsSuperArmor);
        Assert.All(ring.Hero.EquipmentController!.Weapons, weapon => Assert.True(weapon.Object.IsActive));
        Assert.Equal(VirtualCameraManager.Instance!.DefaultZoom, VirtualCameraManager.Instance.Zoom, 0.01);
        AssertSecondLevelsAddSomething(ring.Game.Get<Masters>(), characterId, hits: [first, second, special]);
    }

    [Fact]
    public void Each_weapon_type_has_a_swing_of_its_own_that_hits()
    {
        using var ring = new Sparring(isScripted: false);
        var hand = ring.Hero.Object.FindDeep("HandR")!.Transform;
        // The hand is read twelve frames into the attack, relative to the hero and rounded to two
        // decimals, so poses closer than that would count as one swing.
        var swings = Enum.GetValues<WeaponType>().Except([WeaponType.None, WeaponType.Shield]).Select(type =>
        {
            ring.Game.Await(LendWeaponAsync(type));
            Arrange();
            ring.Hero.AddStateCommand(UnitState.Attack);
            ring.Run(12);
            var place = hand.Position - ring.Hero.Position;
            // The attack must be over before the loss is read and the next weapon is lent.
            ring.RunUntil(() => ring.Hero.UnitState != UnitState.Attack);
            // The lamplighter has nothing to shoot.
            var shoots = type is WeaponType.Bow or WeaponType.Boomerang or WeaponType.Javelin;
            Assert.True(shoots || Sparring.Lost(ring.Foe) > 0, $"{type} misses");
            return $"{place:0.00}";
        }).ToList();
        Assert.Equal(11, swings.Distinct().Count());
    }

    [Fact]
    public void A_held_axe_fills_the_gauge_and_whirls_when_it_is_let_go()
    {
        using var ring = new Sparring(600210202001, isScripted: false);
        var move = PerformAsync(Move.Charge);
        // The move is started but not awaited, so these 70 frames pass with the charge still held:
        // the clip with index 1 plays and nothing is hit yet.
        ring.Run(70);
        Assert.Equal((1, 0),
            (ring.Hero.TimelineAnimator.CurrentAnimation!.CurrentClipIndex(), Sparring.Lost(ring.Foe)));
        Assert.True(ring.Battle.GetChargePoint(ring.Hero.Object) > 0);
        ring.Game.Await(move);
        Assert.True(Sparring.Lost(ring.Foe) > 0);
    }

    [Fact]
    public void A_step_dodges_until_shortly_before_it_lands()
    {
        using var ring = new Sparring(isScripted: false);
        ring.Foe.VisibleBehaviourTreeUpdate(false);
        ring.Hero.ButtonStep();
        // The hit track starts at 2 and is given no end, so the attack that misses during the step
        // can still strike in the 12 frames after it.
        ring.Play(ring.Foe, "'tracks': { 'HitTrack': [{ 'from': 2, 'attackId': 10101001, 'radius': 9 }] }", frames: 10);
        Assert.Equal(0, Sparring.Lost(ring.Hero));
        ring.Run(12);
        Assert.True(Sparring.Lost(ring.Hero) > 0);
    }

    [Fact]
    public void The_bells_pool_mends_its_own_side_while_that_stands_in_it()
    {
        using var ring = new Sparring(Sparring.Ferrywoman, isScripted: false);
        ring.Game.Await(PerformAsync(Move.Skill2));
        ring.Foe.Parameters.OnDamage(500);
        ring.Hero.Parameters.SetHpByRatio(0.1f);
        var before = ring.Hero.Parameters.CurrentHp;
        ring.RunUntil(() => ring.Hero.Parameters.CurrentHp > before, 70);

        // Read again after the first healing. The hero then leaves the pool, and 130 frames must
        // change neither this value nor the 500 that the foe lost.
        before = ring.Hero.Parameters.CurrentHp;
        ring.Hero.SetPosition(new(4, 0, -2));
        ring.Run(130);
        Assert.Equal((before, 500), (ring.Hero.Parameters.CurrentHp, Sparring.Lost(ring.Foe)));
    }

    /// <summary>A level's ratio strengthens blows alone: without one, the level must bring more itself.</summary>
    private static void AssertSecondLevelsAddSomething(Masters tables, long characterId, int[] hits)
    {
        var levelsOf = tables.SkillLevel
            .MasterSkillLevelGroupIdIndexer[tables.Character.Require(characterId).MasterSkillLevelGroupId]
            .ToLookup(row => row.SkillType);
        foreach (var (skill, blows) in new[] { SkillNumber.Skill_1, SkillNumber.Skill_2, SkillNumber.Special }.Zip(hits))
        {
            Assert.Distinct(levelsOf[skill].Select(level => level.SkillDiscription));
            // A skill without blows gains nothing from a higher ratio, so its levels must differ
            // in their effects too; for 600210203001 that concerns only Skill_2.
            if (blows == 0) Assert.Distinct(levelsOf[skill].Select(level => level.EfficacyGroupId));
        }
    }

    private static List<IDamage> Blows(Sparring ring, Move move)
    {
        List<IDamage> blows = [];
        foreach (var enemy in Arrange()) enemy.DisableInertiaMove = true;
        // Assigning replaces the handler of the previous move, so each list holds the blows of one
        // move.
        ring.Foe.OnDamage = blows.Add;
        ring.Run(2);
        ring.Game.Await(PerformAsync(move));
        // Bullets may still land after the move itself has ended.
        ring.RunUntil(() => BulletSpawner.Instance!.Bullets.Count == 0);
        ring.Run(2);
        return blows;
    }
}
