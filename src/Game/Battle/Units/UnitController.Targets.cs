namespace Tarnel.Battle;

// A target is a unit, or only an object such as an exit. Reach is measured to the edge of a unit's main damage box.
public abstract partial class UnitController
{
    public UnitController? TargetController { get => field.Exists() ? field : null; private set; }
    public SceneObject? TargetObject { get => field.Exists() ? field : null; private set; }

    /// <summary>Whom its AI has chosen to help.</summary>
    public UnitController? AllyTargetController { get; set; }

    /// <summary>Nobody can take it as a target.</summary>
    public bool IgnoreTarget { get; set; }

    public bool DisableTargetSelectSupport { get; set; }

    public virtual void SetTargetObject(UnitController unit)
    {
        if (!unit.Exists()) throw new ArgumentException("[SetTargetObject] set null");
        if (!unit.IgnoreTarget)
        {
            (TargetController, TargetObject) = (unit, unit.Object);
            LockCameraOn(unit.Transform);
        }
        else if (unit == TargetController)
        {
            (TargetController, TargetObject) = (null, null);
        }
    }

    public void SetTargetObject(SceneObject target) => TargetObject = target;

    public virtual void ClearTargetObject()
    {
        (TargetController, TargetObject) = (null, null);
        LockCameraOn(null);
    }

    /// <summary>Where it is seen while it strikes that target; none where any place in reach will do.</summary>
    protected internal virtual Vector3? FindStand(UnitController target) => null;

    /// <summary>The camera frames what the player's character aims at, not what others do.</summary>
    private void LockCameraOn(Transform? target)
    {
        if (IsPlayerCharacter) BattleManager.Instance?.LockFollowCamTarget(target);
    }
}
