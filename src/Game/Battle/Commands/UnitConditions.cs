namespace Tarnel.Battle;

// What a unit's trees can ask about it, as the decorator of a node or as a value. Without a unit none holds.

public abstract class UnitDecorator : TreeDecorator
{
    private UnitController? Controller => field ??= Object.GetAbove<UnitController>();

    protected sealed override bool OnConditionCheck() => Controller is { } unit && Holds(unit);

    protected abstract bool Holds(UnitController unit);
}

public abstract class UnitConditionCalculator : TreeCalculator<bool>
{
    private UnitController? Controller => field ??= Object.GetAbove<UnitController>();

    protected sealed override bool OnCalculate() => Controller is { } unit && Holds(unit);

    protected abstract bool Holds(UnitController unit);
}

public sealed class UnitAutoDirectionDecorator : UnitDecorator
{
    protected override bool Holds(UnitController unit) => unit.NeedDirectionToTarget();
}

public sealed class UnitStateDecorator : UnitDecorator
{
    [Field] public UnitState UnitState { get; set; }

    protected override bool Holds(UnitController unit) => unit.UnitState == UnitState;
}

public sealed class UnitStatesDecorator : UnitDecorator
{
    [Field] public List<UnitState> UnitStates { get; set; } = [];

    protected override bool Holds(UnitController unit) => UnitStates.Contains(unit.UnitState);
}

public sealed class UnitStateCommandDecorator : UnitDecorator
{
    [Field] public UnitState UnitState { get; set; }

    protected override bool Holds(UnitController unit) => unit.CurrentStateCommand?.State == UnitState;
}

public sealed class UnitForceChangeStateCommandDecorator : UnitDecorator
{
    protected override bool Holds(UnitController unit) => unit.CurrentStateCommand is { IsForceChange: true };
}

public sealed class UnitHasStateCommandDecorator : UnitDecorator
{
    protected override bool Holds(UnitController unit) => unit.CurrentStateCommand is not null;
}

public sealed class UnitStateAutoDecorator : UnitDecorator
{
    protected override bool Holds(UnitController unit) => unit.CanExecuteStateCommand();
}

public sealed class UnitAutoDirectionCalculator : UnitConditionCalculator
{
    protected override bool Holds(UnitController unit) => unit.NeedDirectionToTarget();
}

public sealed class UnitStateCalculator : UnitConditionCalculator
{
    [Field] public UnitState UnitState { get; set; }

    protected override bool Holds(UnitController unit) => unit.UnitState == UnitState;
}

public sealed class UnitStatesCalculator : UnitConditionCalculator
{
    [Field] public List<UnitState> UnitStates { get; set; } = [];

    protected override bool Holds(UnitController unit) => UnitStates.Contains(unit.UnitState);
}

public sealed class UnitStateCommandCalculator : UnitConditionCalculator
{
    [Field] public UnitState UnitState { get; set; }

    protected override bool Holds(UnitController unit) => unit.CurrentStateCommand?.State == UnitState;
}

public sealed class ForceChangeUnitStateCommandCalculator : UnitConditionCalculator
{
    protected override bool Holds(UnitController unit) => unit.CurrentStateCommand is { IsForceChange: true };
}

public sealed class ControlledConditionCalculator : UnitConditionCalculator
{
    protected override bool Holds(UnitController unit) => unit is CharacterUnitController { IsControlled: true };
}
