using System.Numerics;
using Tarnel.Battle;
using Tarnel.Master;
using static Tarnel.Tests.Battle.Sparring;

namespace Tarnel.Tests.Battle;

public sealed class BulletTests
{
    private const long Arrow = 10200000000001, Kite = 10200000000002, Bolt = 10200000000104, Parcel = 10200000000172;

    private static BulletSpawner Spawner => BulletSpawner.Instance!;

    [Fact]
    public void A_shot_is_mirrored_aimed_within_its_cone_and_homes_by_its_degrees_a_frame()
    {
        using var ring = new Sparring(Archer);
        ring.Game.Await(Spawner.Load([Bolt]));
        var mark = new SceneObject("Mark").Transform;
        foreach (var (facing, target, speed) in new (Direction, Vector3, Vector3)[]
        {
            (Direction.Right, new(4, 0, 3), new(17.6f, 0, 13.2f)),
            (Direction.Right, new(3, 0, 4.5f), new(22, 0, 0)),
            (Direction.Left, new(-4, 9, -3), new(-17.6f, 0, -13.2f)),
            (Direction.Left, new(4, 0, 3), new(-22, 0, 0)),
        })
        {
            ring.Hero.SetDirection(facing);
            mark.Position = target;
            Near(speed, Shoot(ring, Arrow, new(0, 5, 0), mark).Speed);
        }

        mark.Position = new(0, 5, 50);
        var bolt = Shoot(ring, Bolt, new(0, 5, 0), mark);
        ring.Run(10);
        Near(9 * new Vector3(-MathF.Cos(float.DegreesToRadians(40)), 0, MathF.Sin(float.DegreesToRadians(40))),
            bolt.Speed);
        Assert.InRange(ring.RunUntil(() => !bolt.IsInUse), 74, 76);
    }

    [Fact]
    public void A_lob_marks_where_it_lands_and_a_sign_threatens_until_the_end()
    {
        using var ring = new Sparring(Courier);
        // From 1.4 m at 6 m/s against 20 m/s², it lands after 0.78 s, 3.51 m on.
        var parcel = Spawner.Spawn(Parcel, ring.Hero, new(0, 1.4f, -3), null, default)!;
        (parcel.HasImpactPointEffect, parcel.ImpactPointEffectScale) = (true, new(0.5f));
        parcel.Shot(default);
        ring.Run(10);
        Near(new(3.51f, 0, -3), parcel.ImpactPointEffectPosition);
        Assert.Same(parcel, Spawner.FindDangerImpactPointBullet(new(5.6f, 0, -3)));
        Assert.Null(Spawner.FindDangerImpactPointBullet(new(5.7f, 0, -3)));
        Assert.Null(Spawner.FindDangerGroundAttackBullet(parcel.Position));
        ring.RunUntil(() => parcel.State == BulletController.BulletState.Ground);
        ring.Run(2);
        Assert.Null(Spawner.FindDangerImpactPointBullet(parcel.Position));
        Assert.Same(parcel,
            Spawner.FindDangerGroundAttackBullet(parcel.Position + Vector3.UnitX * 3)?.BulletController);

        Spawner.ForceFinishAll();
        ring.Signal(ring.Hero, "BulletToTarget", $$"""
            'bulletId': {{Parcel}}, 'targetCount': 2, 'offset': [0, 5, 0], 'delayTime': 1, 'hasTargetSign': true,
            'targetSignScale': [0.1, 1, 0.1], 'targetSignDuration': 0.1
            """);
        ring.Run(30);
        Assert.Equal(ring.Row.Take(2).Select(enemy => enemy.Position + new Vector3(0, 5, 0)),
            Spawner.Bullets.Select(b => b.Position));
        Assert.NotNull(Spawner.FindDangerTargetSignBullet(ring.Foe.Position));
        Spawner.ForceFinishAll();
        Assert.Null(Spawner.FindDangerTargetSignBullet(ring.Foe.Position));
    }

    /// <summary>Several marks in one place would look like one, and strike once each.</summary>
    [Fact]
    public void Those_who_stand_together_share_a_bullet()
    {
        using var ring = new Sparring(Courier);
        ring.Row[1].SetPosition(ring.Foe.Position + Vector3.UnitX);
        ring.Row[2].SetPosition(ring.Foe.Position + 3 * Vector3.UnitX);
        ring.Signal(ring.Hero, "BulletToTarget",
            $"'bulletId': {Parcel}, 'targetCount': 3, 'apart': 1.8, 'offset': [0, 5, 0], 'delayTime': 1");
        Assert.Equal([ring.Foe.Position.X, ring.Row[2].Position.X], Spawner.Bullets.Select(bullet => bullet.Position.X));
        Spawner.ForceFinishAll();
    }

    [Fact]
    public void Every_bullet_of_the_table_ends_whatever_it_meets()
    {
        using var ring = new Sparring(Archer);
        ring.Game.Await(Spawner.LoadAll());
        var hits = 0;
        ring.Foe.OnDamage = _ => hits++;
        foreach (var id in BattleMaster.Instance.MasterBulletContainer.DataList.Select(row => row.MasterBulletId))
        {
            var bullet = Shoot(ring, id, ring.Hero.Position + new Vector3(0.6f, 1, 0), ring.Foe.ColliderCenterTransform);
            ring.RunUntil(() => !bullet.IsInUse, mostFrames: 1200);
        }
        Assert.InRange(hits, 20, 200);
    }

    [Fact]
    public void One_that_hits_two_at_once_goes_back_to_its_pool_once_and_a_hit_may_fire_another()
    {
        using var ring = new Sparring(Archer);
        ring.Row[1].SetPosition(ring.Foe.Position);
        var arrow = Shoot(ring, Arrow, new(0, 0.5f, 0));
        ring.RunUntil(() => !arrow.IsInUse);
        Assert.All(ring.Row.Take(2), enemy => Assert.True(Lost(enemy) > 0));
        var made = Spawner.BulletPoolMap[Arrow].Count;
        Assert.Equal(made + 1,
            Enumerable.Range(0, made + 1).Select(_ => Shoot(ring, Arrow, new(0, 9, 0))).Distinct().Count());

        Spawner.ForceFinishAll();
        arrow = Shoot(ring, Arrow, new(0, 0.5f, 0));
        ring.Play(arrow, $$"""
            'tracks': { 'HitTrack': [{ 'attackId': 10101001 }],
              'HitCallBulletTrack': [{ 'shot': { 'bulletId': {{Arrow}} } }] }
            """);
        ring.RunUntil(() => !arrow.IsInUse);
        Near(ring.Foe.Position, Assert.Single(Spawner.Bullets).Position, within: 0.5f);
    }

    [Fact]
    public void Whom_a_shot_fells_counts_for_the_archer()
    {
        using var ring = new Sparring(Archer);
        var room = new TestRoom(master: 1);
        Roomnet.CurrentRoom = room;
        ring.Foe.Parameters.Current.StatusData.Hp = 1;
        Shoot(ring, Arrow, new(0, 0.5f, 0));
        ring.RunUntil(() => ring.Foe.IsDead);
        Assert.Contains($"Achievement 1,{(int)Achievement.MinionHunter},1", room.Sent);
        Roomnet.CurrentRoom = null;
    }

    [Fact]
    public void A_thrown_weapon_comes_home_every_time_and_no_bullet_needs_its_owner()
    {
        using var ring = new Sparring(Courier);
        var weapon = ring.Hero.EquipmentController!.Weapons.Single().Object;
        for (var round = 0; round <= Spawner.BulletPoolMap[Kite].Count; round++)
        {
            ring.Signal(ring.Hero, "Bullet",
                "'bulletLabel': 'BulletLabel1', 'offset': [0.6, 1, 0], 'equipmentFollowbullet': true");
            Assert.False(weapon.IsActive);
            Assert.Single(Assert.Single(Spawner.Bullets).EquipmentTransformObject!.Children);
            Assert.InRange(ring.RunUntil(() => weapon.IsActive), 30, 50);
        }

        var owner = ring.Row[^1];
        Spawner.Spawn(Parcel, owner, ring.Hero.Position + Vector3.UnitY, ring.Hero.Transform, default)!.Shot(default,
            delay: 0.5f);
        ring.Play(owner, """
            'tracks': { 'HitTrack': [{ 'attackId': 10101001 }], 'SuperArmorTrack': [{}], 'PredictionTrack': [{}] }
            """, frames: 3);
        owner.Object.DestroyNow();
        ring.Run(2);
        Assert.Empty(Spawner.Bullets);
    }

    private static BulletController Shoot(Sparring ring, long id, Vector3 from, Transform? target = null)
    {
        var bullet = Spawner.Spawn(id, ring.Hero, from, target, default)!;
        bullet.Shot(default);
        return bullet;
    }
}
