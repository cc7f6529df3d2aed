namespace Tarnel.Models;

/// <summary>One character of a published party. The master id 0 marks an empty slot.</summary>
public sealed class MultiCharacterInfo
{
    public long MasterCharacterId;
    public string? CharacterId;
    public string Name = "";
    public string AssetPath = "";
    public List<string> IdleMotions = [];
    public string Thumbnail = "";
    public int Rarity, Level, LimitBreakCount;
    public long MasterWeaponId, MasterCostumeId;
    public OutGameParameters OutGameParameters = new();
    public CharacterStatusInfo CharacterStatusInfo = new();
    public CharacterSkillInfo[] Skills = [new(), new()];
    public CharacterSkillInfo SpecialAttack = new();

    /// <summary>Head, arm, body, necklace, ring, special: not the order of <see cref="EquipmentType"/>.</summary>
    public CharacterEquipmentInfo[] Equipments = [new(), new(), new(), new(), new(), new()];

    public int AttributeType, WeaponType;
    public bool IsAwakening, IsMaxLimitBreakCount;
    public CharacterMemoryGemInfo MemoryGem = new();
    public EfficacyStatusType AccessorySetOptionType, ProtectionSetOptionType;
    public int CombatPower, AttributeMatchBonus;

    /// <summary>For what another player has sent: a list may lack any of its entries.</summary>
    public void FillGaps()
    {
        IdleMotions.RemoveAll(motion => motion is null);
        Skills = Array.ConvertAll(Skills, skill => skill ?? new());
        Equipments = Array.ConvertAll(Equipments, piece => piece ?? new());
    }

    public bool HasProtectionGearBonus => ProtectionSetOptionType != EfficacyStatusType.None;
    public bool HasAccessoryBonus => AccessorySetOptionType != EfficacyStatusType.None;
}

public sealed class CharacterStatusInfo
{
    public int hp, mp, phyAtk, phyDef, magAtk, magDef, luck;
}

public sealed class CharacterSkillInfo
{
    public int Level;
    public string Icon = "";
}

public sealed class CharacterEquipmentInfo
{
    public string Icon = "";
    public EquipmentType EquipmentType;
    [Spare] public long SeriesId;
    public int Level, CurrentRarity;
}

public sealed class CharacterMemoryGemInfo
{
    public string Icon = "";
    public int LimitBreakCount;
    public bool IsMaxLimitBreakCount;
    public int Level, Rarity;
}
