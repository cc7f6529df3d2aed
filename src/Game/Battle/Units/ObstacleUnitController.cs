namespace Tarnel.Battle;

/// <summary>
/// Something on the field that only the plain blows of characters hit. The gimmick that owns it gives it its data and
/// takes its HP.
/// </summary>
public sealed class ObstacleUnitController : UnitController
{
    private ObstacleGimmick? Gimmick => field ??= Get<ObstacleGimmick>();

    public override bool IsObstacle => true;

    /// <summary>Whether blows do nothing to it now, as to a lever that has turned.</summary>
    public bool IsDone => Gimmick is { IsHittable: false };

    public override bool AddDamage(IDamage damage)
    {
        if (damage is not Damage { AttackGroup: AttackGroup.Normal, AttackSource.IsCharacter: true }) return false;
        base.AddDamage(damage);
        if (this.IsDead) this.SetTargetMarker(false);
        return true;
    }

    public override ISoundHandler? PlaySe(string cueName, bool ignoreVolumeOffset) =>
        PlayInPlace(cueName, IsPaused ? 0 : 1);

    protected internal override string BodySeCueName => "BTL_BODY_WOOD";

    protected override void OnUnitInitialize()
    {
        IgnoreStageWall = true;
        base.OnUnitInitialize();
        var data = HasParameters ? Parameters.Current : new UnitData { StatusData = { Hp = 1 } };
        SetUnitData(UnitType.UNIT_OBSTACLE, data, isBoss: false, isIgnoreDown: false);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        this.UpdateHitDamageCollection();
    }

    protected override void OnPostUpdate() => ForgetFrame();

    protected override void OnLateUpdate()
    {
        UpdatePrevPosition();
        CollisionCollection.Clear();
    }
}
