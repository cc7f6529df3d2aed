/*
 * Turns effect markers into calls on the acting unit's effects. A marker class joins two choices:
 * its interface says what to do, and its base class says where the id comes from.
 * SystemEffectReceiver serves them all: it asks the marker for the id, then branches on the
 * interface. GrenvoTriggerReceiver stands apart and drives an effect instance found from its own
 * object, by trigger name.
 */
namespace Tarnel.Battle;

// Effects are started, triggered, stopped and destroyed by id. The id is the marker's own, or that of its entry for
// the element unit's slot, or for the element of the character's element attack; without an entry it is 0.

public interface ISystemEffectSignal
{
    long GetEffectId(UnitController unit);
}

public interface ISystemEffectStartSignal : ISystemEffectSignal
{
    /// <summary>Otherwise it ends with the skill that started it.</summary>
    bool StopBySignal { get; }
}

public interface ISystemEffectTriggerSignal : ISystemEffectSignal
{
    string GetTrigger(UnitController unit);
}

public interface ISystemEffectStopSignal : ISystemEffectSignal;

public interface ISystemEffectDestroySignal : ISystemEffectSignal;

/// <summary>A bullet's effects play on its owner.</summary>
public sealed class SystemEffectReceiver : FrameReceiver<ISystemEffectSignal>
{
    public const int StopTriggerId = 32;
    public const float StopDestroyTime = 1;

    protected override void Receive(ISystemEffectSignal signal)
    {
        // An id of 0 ends it here, so a unit without a matching entry is passed over quietly. The
        // marker is asked about the acting unit, so on a bullet it is the owner's slot or
        // attribute that chooses.
        if (Unit.Acting() is not { Effect: { } effects } unit || signal.GetEffectId(unit) is not (not 0 and var id))
            return;
        // No marker here carries two of these interfaces, so the order of the cases doesn't
        // matter. A new kind of marker needs its own case, or it does nothing.
        switch (signal)
        {
            case ISystemEffectStartSignal start:
                // The flag is turned round: StopBySignal left false makes it a timeline effect.
                effects.PlayVfx(id, isTimelineEffect: !start.StopBySignal);
                break;
            case ISystemEffectTriggerSignal trigger:
                effects.TriggerVfx(id, trigger.GetTrigger(unit));
                break;
            // The effect isn't destroyed at once: it gets the stop trigger first, then
            // StopDestroyTime to act on it.
            case ISystemEffectStopSignal:
                effects.TriggerVfx(id, StopTriggerId);
                effects.ReserveDestroyVfx(id, StopDestroyTime);
                break;
            case ISystemEffectDestroySignal:
                effects.DestroyVfx(id);
                break;
        }
    }
}

public abstract class SystemEffectSignal : FrameSignal<SystemEffectReceiver>
{
    [Refers(Referent.Effect)] public long EffectId { get; set; }

    public long GetEffectId(UnitController unit) => EffectId;
}

public sealed class SystemEffectStartSignal : SystemEffectSignal, ISystemEffectStartSignal
{
    [Field] public bool StopBySignal { get; set; }
}

public sealed class SystemEffectTriggerSignal : SystemEffectSignal, ISystemEffectTriggerSignal
{
    [Field] public string Trigger { get; set; } = "";

    public string GetTrigger(UnitController unit) => Trigger;
}

public sealed class SystemEffectStopSignal : SystemEffectSignal, ISystemEffectStopSignal;

public sealed class SystemEffectDestroySignal : SystemEffectSignal, ISystemEffectDestroySignal;

public sealed class EffectEntry
{
    [Field] public int EffectSlot { get; set; }
    [Field] public AttributeType AttributeType { get; set; }
    [Refers(Referent.Effect)] public long EffectId { get; set; }
    [Field] public string Trigger { get; set; } = "";
}

/// <summary>
/// Takes id and trigger from the same entry, so they belong together. All its markers inherit
/// GetTrigger, but the receiver calls it only on those with ISystemEffectTriggerSignal.
/// </summary>
public abstract class ChosenEffectSignal : FrameSignal<SystemEffectReceiver>
{
    public long GetEffectId(UnitController unit) => EntryOf(unit)?.EffectId ?? 0;
    public string GetTrigger(UnitController unit) => EntryOf(unit)?.Trigger ?? "";

    protected abstract EffectEntry? EntryOf(UnitController unit);
}

public abstract class ElementEffectSignal : ChosenEffectSignal
{
    [Field] public List<EffectEntry> ElementEffects { get; set; } = [];

    /// <summary>
    /// The first entry with the slot wins. With entries for slots 1 and 2, a unit in slot 2 gets
    /// the second; slot 3, or a unit that is no ElementUnitController, finds none and so ends with
    /// id 0.
    /// </summary>
    protected override EffectEntry? EntryOf(UnitController unit) =>
        ElementEffects.Find(entry => entry.EffectSlot == (unit as ElementUnitController)?.EffectSlot);
}

public sealed class ElementEffectStartSignal : ElementEffectSignal, ISystemEffectStartSignal
{
    [Field] public bool StopBySignal { get; set; }
}

public sealed class ElementEffectTriggerSignal : ElementEffectSignal, ISystemEffectTriggerSignal;

public sealed class ElementEffectStopSignal : ElementEffectSignal, ISystemEffectStopSignal;

public sealed class ElementEffectDestroySignal : ElementEffectSignal, ISystemEffectDestroySignal;

public abstract class MagicSpecialEffectSignal : ChosenEffectSignal
{
    [Field] public List<EffectEntry> AttributeTypeEffects { get; set; } = [];

    /// <summary>
    /// For a unit that is no character the attribute compared with is null, which equals no entry.
    /// </summary>
    protected override EffectEntry? EntryOf(UnitController unit) =>
        AttributeTypeEffects.Find(entry =>
            entry.AttributeType == (unit as CharacterUnitController)?.MagicSpecialAttribute);
}

public sealed class MagicSpecialEffectStartSignal : MagicSpecialEffectSignal, ISystemEffectStartSignal
{
    [Field] public bool StopBySignal { get; set; }
}

public sealed class MagicSpecialEffectTriggerSignal : MagicSpecialEffectSignal, ISystemEffectTriggerSignal;

public sealed class MagicSpecialEffectStopSignal : MagicSpecialEffectSignal, ISystemEffectStopSignal;

public sealed class MagicSpecialEffectDestroySignal : MagicSpecialEffectSignal, ISystemEffectDestroySignal;

/// <summary>Fires a trigger of the effect that its track is "on", which begins to play if it doesn't yet.</summary>
public sealed class GrenvoTriggerSignal : FrameSignal<GrenvoTriggerReceiver>
{
    [Field] public string TriggerName { get; set; } = "";
}

public sealed class GrenvoTriggerReceiver : FrameReceiver<GrenvoTriggerSignal>
{
    /// <summary>
    /// Looked up again at each use until one is found, then kept.
    /// </summary>
    private KVFXInstance? Instance => field ??= KVFXInstance.In(Object);

    protected override void Receive(GrenvoTriggerSignal signal)
    {
        // IndexOf gives -1 for an unknown name. Only positions from 1 up are kicked, so the name
        // at position 0 does nothing either.
        if (Instance is null || Array.IndexOf(Instance.TriggerName, signal.TriggerName) is not (> 0 and var number))
            return;
        // Play comes first, so that the trigger reaches an effect that is running.
        if (!Instance.IsPlaying) Instance.Play();
        Instance.KickTrigger(number);
    }
}
