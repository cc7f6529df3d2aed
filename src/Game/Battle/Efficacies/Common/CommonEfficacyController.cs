/*
 * Keeps a unit's common efficacies and answers questions about them by type. Add lets one in and
 * Remove lets it out, calling its OnEnter or OnExit and raising the status change event; ageing
 * and expiry come from the base class. Held keeps the order of arrival, which decides what FirstOf
 * finds, and the casts to ICommonEfficacy rely on Add refusing others.
 */
namespace Tarnel.Battle;

/// <summary>
/// A unit's heals, cures and the like. A newer one replaces one of the same id, unless it lies in a place.
/// </summary>
public sealed class CommonEfficacyController : EfficacyController
{
    private readonly List<EfficacyCommonType> _efficacyTypes = [];

    [Spare] public static bool IsPlacementEfficacy(IEfficacy efficacy) =>
        efficacy is ITriggerEfficacy { IsPlacementEfficacy: true };

    [Spare] public static void OnExitTrigger(IEfficacy efficacy) => (efficacy as ITriggerEfficacy)?.OnExitTrigger();

    public bool Add(IEfficacy efficacy)
    {
        if (efficacy is not ICommonEfficacy) return false;
        // A placed one that is already held is only entered again: the held one keeps its elapsed
        // time, and the new object is dropped.
        if (HasEfficacy(efficacy.EfficacyId) && efficacy is ITriggerEfficacy { IsPlacementEfficacy: true } placed)
        {
            OnEnterTrigger(efficacy.EfficacyId, placed.Sender);
            return true;
        }
        Remove(efficacy.EfficacyId);
        // Take sets Controller, which OnEnter relies on, so it must come first.
        Take(efficacy);
        efficacy.OnEnter();
        Held.Add(efficacy);
        OnChangeEfficacies();
        return true;
    }

    public override void Remove(IEfficacy efficacy)
    {
        if (efficacy is not ICommonEfficacy) return;
        // OnExit runs without a check that the efficacy is held, so pass only one that is in Held.
        efficacy.OnExit();
        Held.Remove(efficacy);
        OnChangeEfficacies();
    }

    public bool HasEfficacy(EfficacyCommonType type) => FirstOf(type) is not null;

    /// <summary>That of the earliest of a type; 1 without one.</summary>
    public float EfficacyValue(EfficacyCommonType type) => FirstOf(type)?.Value ?? 1;

    /// <summary>The list is used again by the next call.</summary>
    [Spare] public List<EfficacyCommonType> GetEfficacyTypes()
    {
        _efficacyTypes.Clear();
        foreach (var efficacy in Held) _efficacyTypes.Add(((ICommonEfficacy)efficacy).CommonType);
        return _efficacyTypes;
    }

    public void OnDamage()
    {
        // An index loop doesn't throw, as foreach would, if a handler changes Held on the way.
        for (var i = 0; i < Held.Count; i++) ((ICommonEfficacy)Held[i]).OnDamage();
    }

    public void OnEnterTrigger(long id, UnitController? sender)
    {
        foreach (var efficacy in Held)
        {
            if (efficacy.EfficacyId == id) (efficacy as ITriggerEfficacy)?.OnEnterTrigger(sender);
        }
    }

    private IEfficacy? FirstOf(EfficacyCommonType type)
    {
        foreach (var efficacy in Held)
        {
            if (((ICommonEfficacy)efficacy).CommonType == type) return efficacy;
        }
        return null;
    }
}
