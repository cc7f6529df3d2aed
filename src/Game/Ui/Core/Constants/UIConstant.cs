/*
 * Gathers the enums and limits that records of views are written in, apart from those of quests.
 * Enums that mirror a master table take each number from the table's own member, so a plain cast
 * carries a value across; the others count from 0 in the order written. UIConstantConverter builds
 * on both kinds: it casts the mirrored ones, and for some of the rest it reckons with the distance
 * between members. The order of members is therefore part of what this class promises, not a
 * matter of taste.
 */
using Table = Tarnel.Master;

namespace VkoUI;

/// <summary>
/// The values that records of views carry. Where a master table has the same ones, these are made from its own, so that
/// one turns into the other.
/// </summary>
public static partial class UIConstant
{
    /// <summary>
    /// Constants are copied into the code that uses them when it is compiled, so after a change
    /// every assembly that reads them must be built again.
    /// </summary>
    public const int CHARACTER_MAX_RARITY = 6;
    public const int EQUIPMENT_MAX_RARITY = 5;
    public const int MEMORY_GEM_MAX_RARITY = 4;
    public const float FADE_DURATION = 0.1f;
    public const float LONG_PRESS_TIME = 0.3f;

    /// <summary>
    /// Within this class the bare name WeaponType means this enum, so the table's enum of the same
    /// name is reached through the alias. A weapon added to the table needs a member here too: a
    /// cast of its number would give a value without a name, and no error.
    /// </summary>
    public enum WeaponType
    {
        NONE = (int)Table.WeaponType.None, AXE = (int)Table.WeaponType.Axe,
        BOOMERANG = (int)Table.WeaponType.Boomerang, BOW = (int)Table.WeaponType.Bow,
        FLAIL = (int)Table.WeaponType.Flail, GLOVE = (int)Table.WeaponType.Glove,
        JAVELIN = (int)Table.WeaponType.Javelin, KNIFE = (int)Table.WeaponType.Knife,
        LANCE = (int)Table.WeaponType.Lance, STAFF = (int)Table.WeaponType.Staff, SWORD = (int)Table.WeaponType.Sword,
        WHIP = (int)Table.WeaponType.Whip,
    }

    public enum AttributeType
    {
        NONE = (int)Table.AttributeType.None, EARTH = (int)Table.AttributeType.Earth,
        WIND = (int)Table.AttributeType.Wind, WATER = (int)Table.AttributeType.Water,
        FIRE = (int)Table.AttributeType.Fire, DARK = (int)Table.AttributeType.Dark,
        LIGHT = (int)Table.AttributeType.Light, MOON = (int)Table.AttributeType.Moon,
        WOOD = (int)Table.AttributeType.Wood, ALL = (int)Table.AttributeType.All,
    }

    /// <summary>
    /// From here on, enums without table numbers are numbered by place. A member put in the middle
    /// shifts those after it, which matters wherever a number is kept or cast.
    /// </summary>
    public enum AttackCategory { BLOW, SLASH, THRUST, MAGIC }
    public enum UnitType { MAIN, SUB1, SUB2 }
    /// <summary>
    /// Stands one ahead of TitleRank because of NONE: SILVER is 2 here and 1 there.
    /// ConvertToTitleTrophyType adds the rank to BRONZE, so both must keep the same order.
    /// </summary>
    public enum TitleTrophyType { NONE, BRONZE, SILVER, GOLD }
    public enum TitleRank { BRONZE, SILVER, GOLD }

    public enum StatusType
    {
        NONE = (int)Table.StatusType.None, HP = (int)Table.StatusType.Hp, MP = (int)Table.StatusType.Mp,
        PHYSICAL_ATTACK = (int)Table.StatusType.PhysicalAttack,
        PHYSICAL_DEFENCE = (int)Table.StatusType.PhysicalDefence, MAGIC_ATTACK = (int)Table.StatusType.MagicalAttack,
        /// <summary>
        /// LEVEL has no number from the table; it gets that of LUCK plus one and must stay behind
        /// it. ConvertToStatusType returns it for sort keys that name no status.
        /// </summary>
        MAGIC_DEFENCE = (int)Table.StatusType.MagicalDefence, LUCK = (int)Table.StatusType.Luck, LEVEL,
    }

    public enum EquipmentType
    {
        NONE = (int)Table.EquipmentType.None, HEAD = (int)Table.EquipmentType.Head,
        BODY = (int)Table.EquipmentType.Body, ARM = (int)Table.EquipmentType.Arm,
        NECKLACE = (int)Table.EquipmentType.Necklace, RING = (int)Table.EquipmentType.Ring,
        SPECIAL = (int)Table.EquipmentType.Special,
    }

    public enum FriendRequestState { NONE, REQUESTED, FRIEND }
    /// <summary>
    /// A new kind of reward shows up as ITEM until ConvertToThumbnailAssetType has a case for it.
    /// That method has none that gives STAMP or TITLE.
    /// </summary>
    public enum ThumbnailAssetType { GEM, ITEM, CHARACTER, MEMORY_GEM, EQUIPMENT, WEAPON, COSTUME, POINT, STAMP, TITLE }

    public enum ThumbnailOverlay
    {
        NONE, REMOVE, DISABLED, ORGANIZED, EXPEDITION, LV_MAX, CHANGE, AUMRA_BOARD_ALL_CLEARED, SELECTED,
        NOT_ABLE_SORTIE,
    }

    /// <summary>
    /// The seven keys from SORT_BY_HP (4) to SORT_BY_LUCK (10) must stay together and in the order
    /// of HP to LUCK in StatusType, since the converter turns one into the other by their distance
    /// from the first.
    /// </summary>
    public enum SortKey
    {
        SORT_BY_RARITY, SORT_BY_LEVEL, SORT_BY_ATTRIBUTE, SORT_BY_GET, SORT_BY_HP, SORT_BY_MP,
        SORT_BY_PHYSICAL_ATTACK, SORT_BY_PHYSICAL_DEFENCE, SORT_BY_MAGIC_ATTACK, SORT_BY_MAGIC_DEFENCE,
        SORT_BY_LUCK, SORT_BY_MATERIAL, SORT_BY_SET_OPTION, SORT_BY_KIND,
    }

    public enum SortOrder { ORDER_BY_ASCENDING, ORDER_BY_DESCENDING }
    public enum StaminaType { AP, SP }

    public enum Rarity
    {
        NONE = (int)Table.Rarity.None, RARITY_1 = (int)Table.Rarity.Rarity_1, RARITY_2 = (int)Table.Rarity.Rarity_2,
        RARITY_3 = (int)Table.Rarity.Rarity_3, RARITY_4 = (int)Table.Rarity.Rarity_4,
        RARITY_5 = (int)Table.Rarity.Rarity_5, RARITY_6 = (int)Table.Rarity.Rarity_6,
    }

    /// <summary>
    /// The numbers are written out and leave gaps, so the order does not decide them; a cast from
    /// 1, 2 or 4 meets no named member.
    /// </summary>
    public enum MasterRarityType { NONE = 0, MEMORY_GEM = 3, EQUIPMENT = 5, CHARACTER = 6 }
    public enum RefineSuccess { NORMAL, GREAT, RESET }
    public enum EfficacyValueType { NONE, DIRECT, RATE }

    /// <summary>
    /// The elements stand in two different orders. From EARTH_NORMAL_DAMAGE (8) each has three
    /// members, normal, skill and special, with EARTH first; from DARK_DAMAGE_UP (34) each has one,
    /// with DARK first. An offset for an element in one run does not fit the other.
    /// </summary>
    public enum EquipmentOptionEfficacyType
    {
        NONE, HP, MP, PHYSICAL_ATTACK, PHYSICAL_DEFENCE, MAGICAL_ATTACK, MAGICAL_DEFENCE, LUCK, EARTH_NORMAL_DAMAGE,
        EARTH_SKILL_DAMAGE, EARTH_SPECIAL_DAMAGE, WIND_NORMAL_DAMAGE, WIND_SKILL_DAMAGE, WIND_SPECIAL_DAMAGE,
        WATER_NORMAL_DAMAGE, WATER_SKILL_DAMAGE, WATER_SPECIAL_DAMAGE, FIRE_NORMAL_DAMAGE, FIRE_SKILL_DAMAGE,
        FIRE_SPECIAL_DAMAGE, DARK_NORMAL_DAMAGE, DARK_SKILL_DAMAGE, DARK_SPECIAL_DAMAGE, LIGHT_NORMAL_DAMAGE,
        LIGHT_SKILL_DAMAGE, LIGHT_SPECIAL_DAMAGE, MOON_NORMAL_DAMAGE, MOON_SKILL_DAMAGE, MOON_SPECIAL_DAMAGE,
        WOOD_NORMAL_DAMAGE, WOOD_SKILL_DAMAGE, WOOD_SPECIAL_DAMAGE, RECOVERY_HP_UP, AILMENT_RATIO_UP,
        DARK_DAMAGE_UP, EARTH_DAMAGE_UP, FIRE_DAMAGE_UP, LIGHT_DAMAGE_UP, MOON_DAMAGE_UP, WATER_DAMAGE_UP,
        WIND_DAMAGE_UP, WOOD_DAMAGE_UP, MP_BUFF,
    }

    public enum BattleHint { CHARACTER_REFINE, EVOLUTION, AUMRA_BOARD, QUEST, EQUIPEMNT_REFINE, PARTY }
    public enum StoreReviewImage { QUESTION_IMAGE, NORMAL_IMAGE, ENJOY_IMAGE }
    public enum PartyFormationType { TRIO, SEXTET }
    public enum CombatPowerCondition { STAY, UP, DOWN }
    public enum CharacterSellItem { NONE, STATUS_WATER, BLACK_TAZLO_COIN }
}
