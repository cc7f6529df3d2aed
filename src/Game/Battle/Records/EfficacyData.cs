namespace Tarnel.Battle;

/// <summary>What a skill or an item does: ten slots, each with its target; an empty slot has no data.</summary>
public sealed class EfficacyGroupData
{
    public long Id;
    public List<(EfficacyTarget Target, EfficacyGroupCategoryData? Data)> EfficacyList = [];

    /// <summary>Whether an ally must be chosen for it.</summary>
    public bool NeedsSelect() => Aims(EfficacyTarget.SelectAllyActive) || IsTargetMyPartyOnly();

    /// <summary>Whether it gives back HP, MP or charge points, which a party takes along to the next stage.</summary>
    public bool Restores => EfficacyList.Exists(static slot => slot.Data?.CommonEfficacyData?.Type is
        EfficacyCommonType.RecoveryHp or EfficacyCommonType.RecoveryMp or EfficacyCommonType.AddChargePoint);

    public bool IsTargetMyPartyOnly() => Aims(EfficacyTarget.SelectAllyMyPartyActive);
    public EfficacyGroupData Clone() => new() { Id = Id, EfficacyList = [.. EfficacyList] };

    private bool Aims(EfficacyTarget target)
    {
        foreach (var slot in EfficacyList)
        {
            if (slot.Target == target) return true;
        }
        return false;
    }
}

/// <summary>One efficacy. Only the reference of its category is set, and not even that if its row is missing.</summary>
public sealed class EfficacyGroupCategoryData()
{
    public EfficacyCategory Category;
    public CommonEfficacyData? CommonEfficacyData;
    public StatusEfficacyData? StatusEfficacyData;
    public AilmentEfficacyData? AilmentEfficacyData;

    public EfficacyGroupCategoryData(CommonEfficacyData? data) : this() =>
        (Category, CommonEfficacyData) = (EfficacyCategory.Common, data);

    public EfficacyGroupCategoryData(StatusEfficacyData? data) : this() =>
        (Category, StatusEfficacyData) = (EfficacyCategory.Status, data);

    public EfficacyGroupCategoryData(AilmentEfficacyData? data) : this() =>
        (Category, AilmentEfficacyData) = (EfficacyCategory.Ailment, data);

    /// <summary>That of its row; 0 where that is missing.</summary>
    public long EfficacyId => CommonEfficacyData?.Id ?? StatusEfficacyData?.Id ?? AilmentEfficacyData?.Id ?? 0;

    public float Duration =>
        CommonEfficacyData?.Duration ?? StatusEfficacyData?.Duration ?? AilmentEfficacyData?.Duration ?? 0;

    public EfficacyGroupCategoryData Clone() => (EfficacyGroupCategoryData)MemberwiseClone();
}

public sealed class CommonEfficacyData
{
    public long Id;
    public EfficacyCommonType Type;
    public float Duration;
    public int[] IntValues = new int[10];
    public float[] FloatValues = new float[10];
    public long[] LongValues = new long[10];

    public CommonEfficacyData Clone()
    {
        var copy = (CommonEfficacyData)MemberwiseClone();
        (copy.IntValues, copy.FloatValues, copy.LongValues) = ([.. IntValues], [.. FloatValues], [.. LongValues]);
        return copy;
    }
}

public sealed class StatusEfficacyData
{
    public long Id;
    public EfficacyStatusType Type;
    public EfficacyValueType ValueType;
    public int GroupId, SlotId, Value;
    public float Duration;
    public bool EnableEffect = true, EnableSound = true, EnableIcon = true;

    public void DisableVisibility() => EnableEffect = EnableSound = EnableIcon = false;
    public StatusEfficacyData Clone() => (StatusEfficacyData)MemberwiseClone();
}

public sealed class AilmentEfficacyData
{
    public long Id;
    public EfficacyAilmentType Type;

    /// <summary>The chance to inflict it, in ten-thousandths.</summary>
    public int Rate;

    public int DurabilityDamage;
    public float Duration;
    public int[] IntValues = new int[10];
    public float[] FloatValues = new float[10];

    public AilmentEfficacyData Clone()
    {
        var copy = (AilmentEfficacyData)MemberwiseClone();
        (copy.IntValues, copy.FloatValues) = ([.. IntValues], [.. FloatValues]);
        return copy;
    }
}

/// <summary>What a piece of equipment adds for the whole battle.</summary>
public sealed class EquipmentEfficacyData
{
    public EfficacyTarget EfficacyTarget;
    public StatusEfficacyData StatusEfficacyData = new();

    public EquipmentEfficacyData Clone() => (EquipmentEfficacyData)MemberwiseClone();
}
