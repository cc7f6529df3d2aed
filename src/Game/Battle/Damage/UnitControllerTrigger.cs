namespace Tarnel.Battle;

/// <summary>A collider that belongs to the unit above it.</summary>
public abstract class UnitControllerTrigger : Component
{
    public UnitController UnitController { get => field ??= Object.GetAbove<UnitController>()!; private set; }
    public Collider Collider => field ??= Get<Collider>()!;

    [Spare] public void SetUnitController(UnitController unit) => UnitController = unit;
}
