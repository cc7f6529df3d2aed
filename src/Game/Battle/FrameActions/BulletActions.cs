using System.Numerics;

namespace Tarnel.Battle;

/// <summary>A marker or a clip that fires bullets, which must be loaded before the battle.</summary>
public interface IBullet
{
    IEnumerable<long> BulletIds(UnitController unit);
}

/// <summary>A bullet that is launched in a direction.</summary>
public interface IBulletShot : IBullet
{
    string BulletLabel { get; }
    long BulletId { get; }

    /// <summary>As seen facing right; zero leaves it to the bullet's row.</summary>
    Vector3 Direction { get; }
    bool HasImpactPointEffect { get; }
    Vector3 ImpactPointEffectScale { get; }

    /// <summary>The owner's weapon flies with it.</summary>
    bool EquipmentFollowbullet { get; }

    /// <summary>What its owner won't do until one of its bullets has ended.</summary>
    UnitState[] IgnoreCommandUnitStates { get; }
    bool FromFoot { get; }

    IEnumerable<long> IBullet.BulletIds(UnitController unit) => [UnitLabels.Bullet(unit, BulletLabel, BulletId)];
}

public sealed class BulletSignal : FrameSignal<BulletReceiver>, IBulletShot
{
    [Refers(Referent.BulletLabel)] public string BulletLabel { get; set; } = "";
    [Refers(Referent.Bullet)] public long BulletId { get; set; }
    [Field] public Vector3 Direction { get; set; }
    [Field] public bool HasImpactPointEffect { get; set; }
    [Field] public Vector3 ImpactPointEffectScale { get; set; }
    [Field] public bool EquipmentFollowbullet { get; set; }
    [Field] public UnitState[] IgnoreCommandUnitStates { get; set; } = [];
    [Field] public bool FromFoot { get; set; }

    /// <summary>Where it starts, from the receiver or the feet; x is ahead.</summary>
    [Field] public Vector3 Offset { get; set; }
}

/// <summary>On a bullet's own timeline it fires for that bullet's owner.</summary>
public sealed class BulletReceiver : FrameReceiver<BulletSignal>
{
    [Field] public Transform? StartTransform { get; set; }
    [Field] public bool UseStartPositionDirection { get; set; }

    protected override void Receive(BulletSignal signal)
    {
        if (Unit.Acting() is not { } owner) return;
        var start = signal.FromFoot ? owner.Position : (StartTransform ?? Transform).Position;
        var direction = UseStartPositionDirection ? StartTransform?.Forward : null;
        BulletSpawner.Instance?.Fire(signal, owner, start + signal.Offset.Facing(owner.Direction), direction);
    }
}

/// <summary>Bullets that appear at, or near, the unit's target and those nearest to that.</summary>
public interface IBulletToTargetSignal : IBullet
{
    /// <summary>None where it has nothing for this unit.</summary>
    IBulletToTarget? For(UnitController unit);

    AttributeType AttributeType(UnitController unit);
}

public interface IBulletToTarget
{
    /// <summary>From the point that is aimed at, whichever way the unit faces.</summary>
    Vector3 Offset { get; }
    Vector3 Direction { get; }
    Vector3 SearchLength { get; }

    /// <summary>It flies from where it appears to the point that is aimed at.</summary>
    bool LookAtRoot { get; }
    bool HasTargetSign { get; }
    float TargetSignDuration { get; }
    float TargetTrackingTime { get; }
    Vector3 TargetSignScale { get; }
    float DelayTime { get; }
    int TargetCount { get; }

    long IdFor(UnitController unit);
}

public sealed class BulletToTargetSignal : FrameSignal<BulletToTargetReceiver>, IBulletToTargetSignal, IBulletToTarget
{
    [Refers(Referent.BulletLabel)] public string BulletLabel { get; set; } = "";
    [Refers(Referent.Bullet)] public long BulletId { get; set; }
    [Field] public Vector3 Offset { get; set; }
    [Field] public Vector3 Direction { get; set; }
    [Field] public Vector3 SearchLength { get; set; }
    [Field] public bool LookAtRoot { get; set; }
    [Field] public bool HasTargetSign { get; set; }
    [Field] public float TargetSignDuration { get; set; }
    [Field] public float TargetTrackingTime { get; set; }
    [Field] public Vector3 TargetSignScale { get; set; }
    [Field] public float DelayTime { get; set; }
    [Field] public int TargetCount { get; set; } = 1;

    public long IdFor(UnitController unit) => UnitLabels.Bullet(unit, BulletLabel, BulletId);
    public IEnumerable<long> BulletIds(UnitController unit) => [IdFor(unit)];
    public IBulletToTarget For(UnitController unit) => this;
    public AttributeType AttributeType(UnitController unit) => unit.AttackAttribute();
}

/// <summary>Fires the entry of the element that the character's element attack has.</summary>
public sealed class MagicSpecialBulletToTargetSignal : FrameSignal<BulletToTargetReceiver>, IBulletToTargetSignal
{
    [Field] public List<AttributeTypeBullet> AttributeTypeBullets { get; set; } = [];

    public IEnumerable<long> BulletIds(UnitController unit) => AttributeTypeBullets.Select(entry => entry.BulletId);

    public IBulletToTarget? For(UnitController unit) =>
        unit.IsCharacter ? AttributeTypeBullets.Find(entry => entry.AttributeType == AttributeType(unit)) : null;

    public AttributeType AttributeType(UnitController unit) =>
        (unit as CharacterUnitController)?.MagicSpecialAttribute ?? unit.AttributeType;

    public sealed class AttributeTypeBullet : IBulletToTarget
    {
        [Field] public AttributeType AttributeType { get; set; }
        [Refers(Referent.Bullet)] public long BulletId { get; set; }
        [Field] public Vector3 Offset { get; set; }
        [Field] public Vector3 Direction { get; set; }
        [Field] public Vector3 SearchLength { get; set; }
        [Field] public bool LookAtRoot { get; set; }
        [Field] public bool HasTargetSign { get; set; }
        [Field] public float TargetSignDuration { get; set; }
        [Field] public float TargetTrackingTime { get; set; }
        [Field] public Vector3 TargetSignScale { get; set; }
        [Field] public float DelayTime { get; set; }
        [Field] public int TargetCount { get; set; } = 1;

        public long IdFor(UnitController unit) => BulletId;
    }
}

public sealed class BulletToTargetReceiver : FrameReceiver<IBulletToTargetSignal>
{
    protected override void Receive(IBulletToTargetSignal signal)
    {
        if (Unit.Acting() is not { TargetController: { } first } owner || signal.For(owner) is not { } shot) return;
        IEnumerable<UnitController> targets =
            BattleManager.Instance?.FindNearestTargets(first, Math.Max(1, shot.TargetCount)) ?? [first];
        foreach (var target in targets)
        {
            var aim = SearchLength.Clamp(owner.Position, target.Position, shot.SearchLength);
            var bullet = BulletSpawner.Instance?.Spawn(
                shot.IdFor(owner), owner, aim + shot.Offset, target.Transform, signal.AttributeType(owner));
            if (bullet is null) continue;
            (bullet.HasTargetSign, bullet.TargetSignScale) = (shot.HasTargetSign, shot.TargetSignScale);
            (bullet.TargetSignDurationTime, bullet.TargetTrackingTime) =
                (shot.TargetSignDuration, shot.TargetTrackingTime);
            bullet.TargetSignPosition = target.Position;
            bullet.Shot(shot.LookAtRoot ? -shot.Offset : shot.Direction, shot.DelayTime);
        }
    }
}

/// <summary>On a bullet's timeline: it carries a copy of its owner's weapon.</summary>
public sealed class EquipmentBulletSignal : FrameSignal<EquipmentBulletReceiver>;

public sealed class EquipmentBulletReceiver : FrameReceiver<EquipmentBulletSignal>
{
    protected override void Receive(EquipmentBulletSignal signal)
    {
        if (Unit is BulletController { Owner: { } owner, EquipmentTransformObject: { } carrier })
            owner.Object.GetBelow<EquipmentController>().FirstOrDefault()?.CopyBelow(carrier);
    }
}
