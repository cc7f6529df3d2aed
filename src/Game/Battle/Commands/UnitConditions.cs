/*
 * Answers yes-or-no questions about a unit for behaviour trees. OwnerDecorator looks up the owner,
 * and each concrete class puts its one question in Holds. OnConditionCheck serves both uses, as a
 * node's condition and as the value read through ITreeValue, so the two can't disagree.
 */
namespace Tarnel.Battle;

/// <summary>
/// What a tree can ask about whom it belongs to, as the decorator of a node or as a value. Without an owner none holds.
/// </summary>
public abstract class OwnerDecorator<T> : TreeDecorator, ITreeValue<bool> where T : Component
{
    /// <summary>
    /// Once found the owner is kept, but a failed search isn't, so the next check looks again.
    /// </summary>
    private T? Owner => field ??= Object.GetAbove<T>();

    bool ITreeValue<bool>.Value => OnConditionCheck();

    /// <summary>
    /// Sealed, so that Holds gets an owner that isn't null in every subclass.
    /// </summary>
    protected sealed override bool OnConditionCheck() => Owner is { } owner && Holds(owner);

    protected abstract bool Holds(T owner);
}

public abstract class UnitDecorator : OwnerDecorator<UnitController>;

public class UnitAutoDirectionDecorator : UnitDecorator
{
    protected override bool Holds(UnitController unit) => unit.NeedDirectionToTarget();
}

public class UnitStateDecorator : UnitDecorator
{
    [Field] public UnitState UnitState { get; set; }

    protected override bool Holds(UnitController unit) => unit.UnitState == UnitState;
}

public class UnitStatesDecorator : UnitDecorator
{
    /// <summary>
    /// An empty list matches no state.
    /// </summary>
    [Field] public List<UnitState> UnitStates { get; set; } = [];

    protected override bool Holds(UnitController unit) => UnitStates.Contains(unit.UnitState);
}

/// <summary>
/// Asks about the state that the current command wants, which may differ from the one the unit is
/// in. Without a command the left side is null and equals no state.
/// </summary>
public class UnitStateCommandDecorator : UnitDecorator
{
    [Field] public UnitState UnitState { get; set; }

    protected override bool Holds(UnitController unit) => unit.CurrentStateCommand?.State == UnitState;
}

public class UnitForceChangeStateCommandDecorator : UnitDecorator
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

// Trees may name a condition that they use as a value so.
public sealed class UnitAutoDirectionCalculator : UnitAutoDirectionDecorator;
public sealed class UnitStateCalculator : UnitStateDecorator;
public sealed class UnitStatesCalculator : UnitStatesDecorator;
public sealed class UnitStateCommandCalculator : UnitStateCommandDecorator;
public sealed class ForceChangeUnitStateCommandCalculator : UnitForceChangeStateCommandDecorator;

public sealed class ControlledConditionCalculator : UnitDecorator
{
    /// <summary>
    /// Enemies and other units that aren't characters give false.
    /// </summary>
    protected override bool Holds(UnitController unit) => unit is CharacterUnitController { IsControlled: true };
}
