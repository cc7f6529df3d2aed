namespace Tarnel.Battle;

// What happens at one frame of an animation is a pair: a signal, the marker with the settings, and its receiver, which
// carries it out. An animator adds the receivers that its timelines need; a template may bring them, with fields set.

public abstract class FrameSignal<TReceiver> : Marker, INeedsOnUnit where TReceiver : Component, new()
{
    public void Prepare(TimelineAnimator animator) =>
        (Track is { On: not "" and var on } ? animator.Object.FindDeep(on) : animator.Receivers)?.GetOrAdd<TReceiver>();
}

/// <summary>Acts at once, inside the timeline's frame.</summary>
public abstract class FrameReceiver<TSignal> : Component, IMarkerReceiver where TSignal : class
{
    protected UnitController? Unit => field ??= Object.GetAbove<UnitController>();

    /// <summary>The player that passed the last marker.</summary>
    protected TimelinePlayer Origin { get; private set; } = null!;

    public void OnNotify(TimelinePlayer origin, Marker notification, object? context)
    {
        if (notification is not TSignal signal) return;
        Origin = origin;
        Receive(signal);
    }

    protected abstract void Receive(TSignal signal);
}

/// <summary>
/// Acts in the unit's next step, as all must that changes the unit. Only characters and enemies have one.
/// </summary>
public abstract class DeferredReceiver<TSignal> : FrameReceiver<TSignal> where TSignal : class
{
    /// <summary>Whether this machine rules the living unit: in a room only the master's does.</summary>
    protected bool Decides => Unit is { IsAlive: true } && (!Roomnet.InRoom || Roomnet.IsMasterClient);

    protected virtual bool Accepts => true;

    protected sealed override void Receive(TSignal signal)
    {
        if (Unit is { } unit && Accepts) unit.AddReceiverAction(new ReceiverAction(() => Exec(signal, unit)));
    }

    protected abstract void Exec(TSignal signal, UnitController unit);
}

/// <summary>Work of a timeline that waits for its unit's next step.</summary>
public sealed class ReceiverAction(Action func)
{
    public void Exec() => func();
}

/// <summary>What markers and clips ask of the unit that plays them.</summary>
public static class TimelineUnits
{
    /// <summary>The element that its hits and bullets have now.</summary>
    public static AttributeType AttackAttribute(this UnitController unit) =>
        unit is CharacterUnitController { UnitState: UnitState.UseSkill } user
            ? user.SkillAttributeType
            : unit.AttributeType;

    /// <summary>Applies a group, with the unit's chosen ally for the efficacies that need one.</summary>
    public static void AddEfficacyGroup(this UnitController unit, long efficacyGroupId)
    {
        if (efficacyGroupId != 0) unit.ApplyEfficacy(efficacyGroupId, unit.AllyTargetController?.SenderId ?? 0);
    }
}
