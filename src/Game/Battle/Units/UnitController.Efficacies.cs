namespace Tarnel.Battle;

/// <param name="relay">It was not added here: the player who owns the unit must be told to.</param>
public delegate void EfficacyAdded(EfficacyCategory category, long efficacyId, bool enableEffect, bool enableSound,
    bool enableIcon, bool relay, UnitController? sender);

public delegate void EfficacyUpdated(EfficacyCategory category, EfficacyCommonType type, int value, bool enableEffect,
    bool enableSound, bool enableNumber, UnitController? sender);

// Where buffs, ailments and recoveries enter a unit; its three controllers keep and step them.
public abstract partial class UnitController
{
    public EfficacyAdded? OnEfficacyAdded { get; set; }
    public EfficacyUpdated? OnEfficacyUpdated { get; set; }
    public Action<EfficacyAilmentType>? OnAilmentEfficacyRemoved { get; set; }

    public virtual void ClearEfficacyGroup()
    {
        CommonEfficacyController?.Clear();
        StatusEfficacyController?.Clear();
        AilmentEfficacyController?.Clear();
    }
}
