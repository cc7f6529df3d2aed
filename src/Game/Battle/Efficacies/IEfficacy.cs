namespace Tarnel.Battle;

/// <summary>One effect that lies on one unit, for a time or without limit.</summary>
public interface IEfficacy
{
    /// <summary>That of its row: efficacies with equal ids replace and remove each other.</summary>
    long EfficacyId { get; }
    [Spare] EfficacyCategory EfficacyCategory { get; }
    UnitController Controller { set; }

    /// <summary>Seconds; 0 is without limit, and below 0 it lasts one step.</summary>
    float Duration { get; }
    float Elapsed { get; set; }
    float Remain { get; }
    bool IsUnlimited { get; }
    float Value { get; }

    /// <summary>A passive skill gave it: one who ends efficacies by their id doesn't end this one.</summary>
    bool IsKept { get; set; }

    /// <summary>Whether it keeps working while its unit is off the field.</summary>
    bool InactiveUpdate { get; }

    void OnEnter();
    void OnExit();

    /// <param name="paused">Its unit is off the field.</param>
    void OnStay(bool paused);
    void OnPause();
    void OnResume();
}

public interface IStatusEfficacy : IEfficacy
{
    bool EnableEffect { get; }
    bool EnableIcon { get; }
    bool EnableSound { get; }
    EfficacyStatusType StatusType { get; }
    EfficacyValueType ValueType { get; }
    EfficacyBufType BufType { get; }
    int GroupId { get; }
    int SlotId { get; }
    int ValueInt { get; }
    long EffectId { get; }
}

public interface IAilmentEfficacy : IEfficacy
{
    EfficacyAilmentType AilmentType { get; }

    /// <summary>The ailments that keep it away and that end it when they come.</summary>
    IReadOnlyList<EfficacyAilmentType> IgnoreAilmentTypes { get; }

    /// <summary>Of several of a type, only the one with the greatest works.</summary>
    float CompareValue { get; }
    float Rate { get; }
    int DurabilityDamage { get; }
    bool IsFirst { set; }
    bool IsLast { set; }
    UnitController? Sender { get; }
}

public interface ICommonEfficacy : IEfficacy
{
    EfficacyCommonType CommonType { get; }

    void OnDamage();
}

/// <summary>A common efficacy that can lie in a place, for whoever stands there.</summary>
public interface ITriggerEfficacy
{
    bool IsPlacementEfficacy { get; }
    UnitController? Sender { get; }

    void OnEnterTrigger(UnitController? sender);
    void OnExitTrigger();
}
