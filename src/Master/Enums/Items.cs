/*
 * Names the numbers that tell kinds of items, points, equipment and memory gems apart.
 */
namespace Tarnel.Master;

public enum ItemCategory : uint
{
    /// <summary>
    /// Common is 14, then the count jumps to 31 for Gold, which makes Gem 32.
    /// </summary>
    None, Battle, CharacterExp, MemoryGemExp, AumraBoard, EquipmentExp, StaminaRecovery, CharacterAwake,
    LotteryTicket, LotteryPoint, Boost, StaminaMaxQuantityUp, StatusWater, EquipmentReset, Common, Gold = 31, Gem,
}

/// <summary>
/// Gem and Gold are 0 and 1 here but 32 and 31 in ItemCategory, so a cast between them goes wrong.
/// </summary>
public enum PointCategory : uint
{
    Gem, Gold, EventPoint, TowerPoint, MissionPoint, LotteryPointExchange, BlackTazloCoin,
}

public enum ItemBoostType : uint { None, GoldUp, ExpUp, DropUp }

public enum StaminaType : uint { None, Normal, Event }

public enum EquipmentType : uint { None, Head, Body, Arm, Necklace, Ring, Special }

public enum EquipmentEfficacyTarget : uint { None, Self, AllyAll }

public enum MemoryGemType : uint { Default, Material }

/// <summary>
/// Hp to Luck equal those of StatusType, 1 to 7.
/// </summary>
public enum AumraBoardRewardType : uint
{
    None, Hp, Mp, PhysicalAttack, PhysicalDefence, MagicalAttack, MagicalDefence, Luck, PassiveSkill,
}
