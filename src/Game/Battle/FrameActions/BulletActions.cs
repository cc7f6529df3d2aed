namespace Tarnel.Battle;

/// <summary>A marker or a clip that fires bullets, which must be loaded before the battle.</summary>
public interface IBullet
{
    IEnumerable<long> BulletIds(UnitController unit);
}

/// <summary>A bullet that is launched in a direction.</summary>
public sealed class BulletSignal : FrameSignal<BulletReceiver>, IBullet
{
    [Refers(Referent.BulletLabel)] public string BulletLabel { get; set; } = "";
    [Refers(Referent.Bullet)] public long BulletId { get; set; }

    /// <summary>As seen facing right; zero leaves it to the bullet's row.</summary>
    [Field] public Vector3 Direction { get; set; }

    [Field] public bool HasImpactPointEffect { get; set; }
    [Field] public Vector3 ImpactPointEffectScale { get; set; }

    /// <summary>The owner's weapon flies with it.</summary>
    [Field] public bool EquipmentFollowbullet { get; set; }

    /// <summary>What its owner won't do until one of its bullets has ended.</summary>
    [Field] public UnitState[] IgnoreCommandUnitStates { get; set; } = [];

    [Field] public bool FromFoot { get; set; }

    /// <summary>Where it starts, from the receiver or the feet; x is ahead.</summary>
    [Field] public Vector3 Offset { get; set; }

    public IEnumerable<long> BulletIds(UnitController unit) => [UnitLabels.Bullet(unit, BulletLabel, BulletId)];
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
public class BulletToTargetSignal : FrameSignal<BulletToTargetReceiver>, IBullet
{
    [Refers(Referent.BulletLabel)] public string BulletLabel { get; set; } = "";
    [Refers(Referent.Bullet)] public long BulletId { get; set; }

    /// <summary>From the point that is aimed at, whichever way the unit faces.</summary>
    [Field] public Vector3 Offset { get; set; }

    [Field] public Vector3 Direction { get; set; }
    [Field] public Vector3 SearchLength { get; set; }

    /// <summary>It flies from where it appears to the point that is aimed at.</summary>
    [Field] public bool LookAtRoot { get; set; }

    [Field] public bool HasTargetSign { get; set; }
    [Field] public float TargetSignDuration { get; set; }
    [Field] public float TargetTrackingTime { get; set; }
    [Field] public Vector3 TargetSignScale { get; set; }
    [Field] public float DelayTime { get; set; }
    [Field] public int TargetCount { get; set; } = 1;

    /// <summary>Metres that its bullets keep between them: whoever stands nearer to one shares it.</summary>
    [Field] public float Apart { get; set; }

    public virtual IEnumerable<long> BulletIds(UnitController unit) =>
        [UnitLabels.Bullet(unit, BulletLabel, BulletId)];

    /// <summary>What it fires for this unit, if anything, and of which element.</summary>
    public virtual (BulletToTargetSignal? Shot, AttributeType Element) For(UnitController unit) =>
        (this, unit.AttackAttribute());
}

/// <summary>Fires the entry of the element that the character's element attack has.</summary>
public sealed class MagicSpecialBulletToTargetSignal : BulletToTargetSignal
{
    [Field] public List<AttributeTypeBullet> AttributeTypeBullets { get; set; } = [];

    public override IEnumerable<long> BulletIds(UnitController unit) =>
        AttributeTypeBullets.Select(entry => entry.BulletId);

    public override (BulletToTargetSignal? Shot, AttributeType Element) For(UnitController unit)
    {
        var element = (unit as CharacterUnitController)?.MagicSpecialAttribute ?? unit.AttributeType;
        return (unit.IsCharacter ? AttributeTypeBullets.Find(entry => entry.AttributeType == element) : null, element);
    }

    public sealed class AttributeTypeBullet : BulletToTargetSignal
    {
        [Field] public AttributeType AttributeType { get; set; }
    }
}

public sealed class BulletToTargetReceiver : FrameReceiver<BulletToTargetSignal>
{
    protected override void Receive(BulletToTargetSignal signal)
    {
        if (Unit.Acting() is not { TargetController: { } first } owner) return;
        if (signal.For(owner) is not ({ } shot, var element)) return;
        IEnumerable<UnitController> targets =
            BattleManager.Instance?.FindNearestTargets(first, Math.Max(1, shot.TargetCount)) ?? [first];
        List<Vector3> places = [];
        foreach (var target in targets)
        {
            if (places.Exists(place => Vector3.Distance(place, target.Position) < shot.Apart)) continue;
            places.Add(target.Position);
            var aim = SearchLength.Clamp(owner.Position, target.Position, shot.SearchLength);
            var id = UnitLabels.Bullet(owner, shot.BulletLabel, shot.BulletId);
            var bullet = BulletSpawner.Instance?.Spawn(id, owner, aim + shot.Offset, target.Transform, element);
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
