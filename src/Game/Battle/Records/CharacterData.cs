namespace Tarnel.Battle;

/// <summary>All that a battle knows of one character. Every member of a party has a copy of its own.</summary>
public sealed class CharacterData
{
    public long Id;
    public string Name = "";
    public AttributeType AttributeType;

    /// <summary>The status that its healing grows with.</summary>
    public StatusType RecoveryStatusType;

    public UnitData UnitData = new();
    public float WeaponLevelNormalDamageRate, WeaponLevelSkillDamageRate, WeaponLevelSpecialDamageRate;
    public float UnitRadius;
    public Rarity Rarity;
    public string AssetPath = "", AutoAiAssetPath = "", NpcAiAssetPath = "", RangeAiAssetPath = "";
    public string CardPath = "", Thumbnail = "";
    public SkillData? Skill1, Skill2;
    public SpecialAttackData? SpecialAttack;
    public PassiveSkillData[] PassiveSkills = [];
    public EquipmentEfficacyData[] EquipmentEfficacies = [];
    public string VoiceCueSheet = "", SeCueSheet = "";
    public long IdentityId, SoundId;
    public int SpecialAttackRatio, Skill1Ratio, Skill2Ratio;
    public long DefaultWeaponId;

    public SkillData? GetSkillData(int skillSlotId) => skillSlotId switch { 1 => Skill1, 2 => Skill2, _ => null };

    public CharacterData Clone()
    {
        var copy = (CharacterData)MemberwiseClone();
        copy.UnitData = UnitData.Clone();
        (copy.Skill1, copy.Skill2, copy.SpecialAttack) = (Skill1?.Clone(), Skill2?.Clone(), SpecialAttack?.Clone());
        (copy.PassiveSkills, copy.EquipmentEfficacies) = ([.. PassiveSkills], [.. EquipmentEfficacies]);
        return copy;
    }
}

/// <summary>What skills and special attacks have alike, at one level.</summary>
public abstract class TechniqueData
{
    public long Id;
    public string Name = "", Description = "", AnimationName = "";
    public AttributeType AttributeType;
    public EfficacyGroupData? EfficacyGroupData;
    public int Level;

    protected T Copy<T>() where T : TechniqueData
    {
        var copy = (T)MemberwiseClone();
        copy.EfficacyGroupData = EfficacyGroupData?.Clone();
        return copy;
    }
}

public sealed class SkillData : TechniqueData
{
    public string Icon = "";
    public int Mp;

    public SkillData Clone() => Copy<SkillData>();
}

public sealed class SpecialAttackData : TechniqueData
{
    public int MaxPoint;

    public SpecialAttackData Clone() => Copy<SpecialAttackData>();
}
