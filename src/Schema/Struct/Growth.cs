/*
 * Rows of what a player raises or wears, carried as JSON by ApiJson. It writes public fields under
 * their own names, so renaming one changes the wire. String ids name a player's own copy and long
 * master ids its kind; costumes and weapons have only the latter. A character and its memory gem
 * or equipment name each other by string id, so a move has to update both ends.
 */
namespace Tarnel.ApiSchema.Struct;

public sealed record Character
{
    public string? characterId;
    public long masterCharacterId;
    public int rarity, exp, level, limitBreakCount;
    public long masterWeaponId, masterCostumeId;
    public long[]? masterAumraBoardPanelIds, masterCharacterStrategyIds;
    public string? memoryGemId;
    public string[]? equipmentIds;
    public CharacterStatusItem[]? statusItems;
    public bool isLocked;
    public long registeredAt;
}

public sealed record CharacterStatusItem { public long masterItemId; public int quantity; }

public sealed record Costume { public long masterCostumeId, registeredAt; }

public sealed record Weapon { public long masterWeaponId; public int registeredAt; }

/// <summary>
/// Keyed by weapon type, not by weapon, so weapons of one type share a level.
/// </summary>
public sealed record WeaponLevel { public int weaponType, exp, level; }

public sealed record LinkLevel
{
    public long masterIdentityId;
    public int exp, level, receivedLevel;
    public bool isConfirmed;
}

/// <summary>
/// Cast registeredAt to uint before widening it: 2,147,483,648 is held as -2,147,483,648, and would
/// stay negative in a long.
/// </summary>
public sealed record MemoryGem
{
    public string? memoryGemId;
    public long masterMemoryGemId;
    public int exp, level, limitBreakCount;
    public string? characterId;
    public bool isLocked;

    /// <summary>Without a sign, for seconds from 2038 on.</summary>
    public int registeredAt;
}

public sealed record Equipment
{
    public string? equipmentId;
    public long masterEquipmentId;
    public int rarity, exp, level;
    public long masterEquipmentMainOptionId;
    public EquipmentSubOption[]? subOptions;
    public string? characterId;
    public bool isLocked;
    public long registeredAt, masterFixedEquipmentId;
}

public sealed record EquipmentSubOption
{
    public long masterEquipmentSubOptionId;
    public int value, valueUpCount;
    public bool isDefault, isHighStatus;
}
