using System.Text.Json;

namespace Tarnel.Tests.Data;

/// <summary>
/// Small tables with round numbers. Character 1 is a fighter with a board, 2 the hero, 3 a limit-break material for
/// all, 4 one made for the fighter, 5 has 3 as its only material, 6 is an evolution material.
/// </summary>
public abstract class GrowthFixture() : DataFixture(Characters + Skills + Equipment + Gems)
{
    private const string Card =
        """
        "MasterIdentityId": 1, "Rarity": 3, "MasterCharacterLevelGroupId": 1, "MasterCharacterStatusId": 1,
        "MasterCharacterAwakingStatusId": 1, "MasterCharacterImageId": 1, "MasterSkillLevelGroupId": 1
        """;

    private const string NoCondition =
        """
        "MasterPassiveSkillConditionId1": 1, "MasterPassiveSkillConditionId2": 1, "MasterPassiveSkillConditionId3": 1
        """;

    private static readonly string Defines = JsonSerializer.Serialize(
        new Dictionary<string, int>
        {
            ["character.max_rarity"] = 5,
            ["character.awake_rarity"] = 6,
            ["character.evolvematerial.max_rarity"] = 4,
            ["character.max_limit_break"] = 5,
            ["character.max_limit_break_up_level"] = 5,
            ["character.max_level_rarity_3"] = 30,
            ["character.max_level_rarity_5"] = 50,
            ["character.max_level_rarity_6"] = 80,
            ["equipment.max_level_rarity_1"] = 2,
            ["equipment.max_level_rarity_3"] = 4,
            ["CHARACTER_AUMRA_BOARD_COMMON_REQUIRED_ITEM_ID"] = 9,
        }.Select(define => new { DefineName = define.Key, define.Value }));

    private static readonly string Levels = JsonSerializer.Serialize(Enumerable.Range(1, 80).Select(level =>
        new { MasterCharacterLevelGroupId = 1, Level = level, RequiredExp = (level - 1) * 100, Price = level }));

    private static readonly string Characters =
        $$"""
        {
          "MasterDefineValue": {{Defines}},
          "MasterCharacterLevel": {{Levels}},
          "MasterCharacter": [
            { "MasterCharacterId": 1, {{Card}}, "CharacterType": 1, "Attribute": 4, "WeaponType": 10,
              "MasterWeaponId": 1, "MasterAumraBoardId": 1, "AssetPath": "Chara/c001/c001.asset",
              "MasterPassiveSkillId1": 1, "MasterPassiveSkillId2": 2, "MasterPassiveSkillId3": 3 },
            { "MasterCharacterId": 2, {{Card}}, "CharacterType": 2, "Attribute": 1, "MasterWeaponId": 1,
              "LimitbreakMaterialCharacterId": 2 },
            { "MasterCharacterId": 3, {{Card}}, "CharacterType": 5, "Attribute": 9 },
            { "MasterCharacterId": 4, {{Card}}, "CharacterType": 5, "LimitbreakTargetCharacterId": 1 },
            { "MasterCharacterId": 5, {{Card}}, "CharacterType": 1, "LimitbreakMaterialCharacterId": 3 },
            { "MasterCharacterId": 6, {{Card}}, "CharacterType": 4 } ],
          "MasterIdentity": [ { "MasterIdentityId": 1 } ],
          "MasterCharacterImage": [ { "MasterCharacterImageId": 1 } ],
          "MasterCharacterStatus": [
            { "MasterCharacterStatusId": 1, {{Seven("Min", 100, 0)}}, {{Seven("Max", 1000, 200)}},
              {{Seven("LimitbreakMax", 1250, 300)}} } ],
          "MasterCharacterAwakingStatus": [ { "MasterCharacterAwakingStatusId": 1, {{Seven("Max", 2000, 400)}} } ],
          "MasterCharacterChargePoint": [ { "Rarity": 3 } ],
          "MasterCharacterSellPrice": [ { "Rarity": 3, "Price": 300 } ],
          "MasterCostume": [ { "MasterCostumeId": 100000000001, "MasterIdentityId": 1, "AssetPath": "Coat" } ],
          "MasterStatusWaterItem": [
            { "MasterStatusWaterItemId": 1, "StatusType": 1, "Value": 10 },
            { "MasterStatusWaterItemId": 2, "StatusType": 2, "Value": 20 } ],
          "MasterAumraBoard": [ { "MasterAumraBoardId": 1, "MasterAumraBoardPanelGroupId": 1 } ],
          "MasterAumraBoardItem": [ { "MasterAumraBoardItemId": 1044001 }, { "MasterAumraBoardItemId": 9 } ],
          "MasterAumraBoardPanel": [
            { "MasterAumraBoardPanelId": 1, "MasterAumraBoardPanelGroupId": 1, "StatusType": 1, "SortOrder": 10,
              "RewardType": 1, "RewardValue": 7, "RequiredItemAmount1": 5, "RequiredItemAmount4": 1 },
            { "MasterAumraBoardPanelId": 2, "MasterAumraBoardPanelGroupId": 1, "StatusType": 1, "SortOrder": 20,
              "RewardType": 8, "RewardValue": 900001, "RequiredLevel": 20 },
            { "MasterAumraBoardPanelId": 3, "MasterAumraBoardPanelGroupId": 1, "StatusType": 1, "SortOrder": 30,
              "RewardType": 1, "RewardValue": 11, "RequiredItemAmount1": 5 },
            { "MasterAumraBoardPanelId": 4, "MasterAumraBoardPanelGroupId": 1, "StatusType": 2, "SortOrder": 20,
              "RewardType": 2, "RewardValue": 3 } ],
          "MasterWeapon": [
            { "MasterWeaponId": 1, "WeaponType": 10, "MasterPassiveSkillId": 1, "CustomWeaponType": 1 },
            { "MasterWeaponId": 2, "WeaponType": 10, "MasterPassiveSkillId": 1, "CustomWeaponType": 1 },
            { "MasterWeaponId": 3, "WeaponType": 10, "MasterIdentityId": 2, "CustomWeaponType": 1 },
            { "MasterWeaponId": 4, "WeaponType": 10 },
            { "MasterWeaponId": 5, "WeaponType": 1, "CustomWeaponType": 1 } ],
          "MasterUserWeaponLevel": [
            { "WeaponType": 10, "Level": 1 },
            { "WeaponType": 10, "Level": 2, "RequiredExp": 100, "AddSkillDamageRate": 500 },
            { "WeaponType": 10, "Level": 3, "RequiredExp": 250, "AddSkillDamageRate": 1000 } ],
          "MasterUserLinkLevel": [
            { "MasterIdentityId": 1, "Level": 1 }, { "MasterIdentityId": 1, "Level": 2, "RequiredExp": 100 },
            { "MasterIdentityId": 1, "Level": 3, "RequiredExp": 300 } ],
          "MasterAbyss": [ { "MasterAbyssId": 1 } ],
          "MasterAbyssEffective": [ { "MasterAbyssId": 1, "MasterCharacterId": 1, "DifferenceValue": 1 } ],
          "MasterBattleItem": [ { "MasterBattleItemId": 5 }, { "MasterBattleItemId": 7 } ],
          "MasterTitle": [ { "MasterTitleId": 1, "TitleTrophyType": 2 } ],
          "MasterEvent": [ { "MasterEventId": 1, "MasterQuestEpisodeId": 1, "IsFullParty": true } ],
        """;

    // Skill 1: HP +0.3 % twice. 2: HP +500 and +300 in one slot, +40 for a time, +9 for an enemy. 3: only in battle.
    private const string Skills =
        $$"""
          "MasterSkillLevel": [
            { "MasterSkillLevelGroupId": 1, "SkillType": 1, "SkillLevel": 1, "SkillId": 1 },
            { "MasterSkillLevelGroupId": 1, "SkillType": 1, "SkillLevel": 2, "SkillId": 2 },
            { "MasterSkillLevelGroupId": 1, "SkillType": 3, "SkillLevel": 1, "SkillId": 1 },
            { "MasterSkillLevelGroupId": 1, "SkillType": 3, "SkillLevel": 2, "SkillId": 2 } ],
          "MasterSkill": [ { "MasterSkillId": 1, "Mp": 12 }, { "MasterSkillId": 2, "Mp": 10 } ],
          "MasterSpecialAtk": [ { "MasterSpecialAtkId": 1 }, { "MasterSpecialAtkId": 2 } ],
          "MasterPassiveSkillCondition": [
            { "MasterPassiveSkillConditionId": 1 },
            { "MasterPassiveSkillConditionId": 2, "PassiveSkillConditionType": 1 } ],
          "MasterPassiveSkill": [
            { "MasterPassiveSkillId": 1, {{NoCondition}}, "MasterEfficacyGroupId": 1 },
            { "MasterPassiveSkillId": 2, {{NoCondition}}, "MasterEfficacyGroupId": 2 },
            { "MasterPassiveSkillId": 3, "MasterPassiveSkillConditionId1": 1, "MasterPassiveSkillConditionId2": 1,
              "MasterPassiveSkillConditionId3": 2, "MasterEfficacyGroupId": 2 } ],
          "MasterEfficacyGroup": [
            { "MasterEfficacyGroupId": 1, "EfficacyTarget1": 1, "EfficacyCategory1": 1, "MasterEfficacyId1": 1,
              "EfficacyTarget10": 4, "EfficacyCategory10": 1, "MasterEfficacyId10": 1 },
            { "MasterEfficacyGroupId": 2, "EfficacyTarget1": 1, "EfficacyCategory1": 1, "MasterEfficacyId1": 2,
              "EfficacyTarget2": 1, "EfficacyCategory2": 1, "MasterEfficacyId2": 3,
              "EfficacyTarget3": 1, "EfficacyCategory3": 1, "MasterEfficacyId3": 4,
              "EfficacyTarget4": 7, "EfficacyCategory4": 1, "MasterEfficacyId4": 5 } ],
          "MasterEfficacyStatus": [
            { "MasterEfficacyStatusId": 1, "EfficacyStatusType": 1, "EfficacyValueType": 2, "Value": 10030 },
            { "MasterEfficacyStatusId": 2, "EfficacyStatusType": 1, "EfficacyValueType": 1, "Value": 500, "Slot": 3 },
            { "MasterEfficacyStatusId": 3, "EfficacyStatusType": 1, "EfficacyValueType": 1, "Value": 300, "Slot": 3 },
            { "MasterEfficacyStatusId": 4, "EfficacyStatusType": 1, "EfficacyValueType": 1, "Value": 40,
              "Duration": 5 },
            { "MasterEfficacyStatusId": 5, "EfficacyStatusType": 1, "EfficacyValueType": 1, "Value": 9 } ],
        """;

    // Pieces 1 to 6 fill the six slots with series 1; 7 is an arm of series 2. Sub option 1 is a ratio, 2 an amount.
    private static readonly string Pieces = JsonSerializer.Serialize(Enumerable.Range(1, 7).Select(id => new
    {
        MasterEquipmentId = id,
        EquipmentType = id == 7 ? 3 : id,
        MasterEquipmentSeriesId = id == 7 ? 2 : 1,
        MasterEquipmentResetGroupId = 1,
    }));

    private static readonly string Equipment =
        $$"""
          "MasterEquipment": {{Pieces}},
          "MasterEquipmentSeries": [
            { "MasterEquipmentSeriesId": 1, "EfficacyTarget": 2, "EfficacyType": 3, "EfficacyValueType": 2,
              "Value": 10250, "MasterEquipmentFilterId": 1 },
            { "MasterEquipmentSeriesId": 2, "MasterEquipmentFilterId": 2 } ],
          "MasterEquipmentMainOption": [
            { "MasterEquipmentMainOptionId": 1, "MainOptionStatusGroupId": 1, "EfficacyType": 3,
              "EfficacyValueType": 1 } ],
          "MasterEquipmentMainOptionStatus": [
            { "GroupId": 1, "Level": 1, "Value": 120 }, { "GroupId": 1, "Level": 2, "Value": 150 } ],
          "MasterEquipmentSubOption": [
            { "MasterEquipmentSubOptionId": 1, "EfficacyType": 3, "EfficacyValueType": 2 },
            { "MasterEquipmentSubOptionId": 2, "EfficacyType": 1, "EfficacyValueType": 1 } ],
          "MasterEquipmentLevel": [
            { "Level": 1, "RefineCost": 10 }, { "Level": 2, "RequiredExp": 100, "RefineCost": 20, "Price": 5 },
            { "Level": 3, "RequiredExp": 300, "RefineCost": 30, "IsGrowSuboption": 1 },
            { "Level": 4, "RequiredExp": 600, "RefineCost": 40 }, { "Level": 5, "RequiredExp": 1000 } ],
          "MasterEquipmentSellPrice": [ { "Rarity": 3, "Price": 70 } ],
          "MasterEquipmentReset": [ { "MasterEquipmentResetGroupId": 1, "Rarity": 3, "RequiredLucreValue": 900 } ],
        """;

    // Gem 1 is plain, 2 a material for all, 3 one made for 4, which takes no other.
    private const string Gem =
        """
        "Rarity": 4, "MasterMemoryGemLevelGroupId": 1, "MasterMemoryGemStatusId": 1
        """;

    private static string Gems =>
        $$"""
          "MasterMemoryGem": [
            { "MasterMemoryGemId": 1, {{Gem}}, "MasterMemoryGemPassiveSkillGroupId1": 1 },
            { "MasterMemoryGemId": 2, {{Gem}}, "MemoryGemType": 1 },
            { "MasterMemoryGemId": 3, {{Gem}}, "MemoryGemType": 1, "LimitbreakTargetMemoryGemId": 4 },
            { "MasterMemoryGemId": 4, {{Gem}}, "LimitbreakMaterialMemoryGemId": 3 } ],
          "MasterMemoryGemLimitBreak": [
            { "Rarity": 4, "MaxLevel": 4 }, { "Rarity": 4, "LimitBreakCount": 1, "MaxLevel": 30 },
            { "Rarity": 4, "LimitBreakCount": 2, "MaxLevel": 50 } ],
          "MasterMemoryGemLevel": [
            { "MasterMemoryGemLevelGroupId": 1, "Level": 1, "RefineCost": 2 },
            { "MasterMemoryGemLevelGroupId": 1, "Level": 2, "RequiredExp": 100, "RefineCost": 3 },
            { "MasterMemoryGemLevelGroupId": 1, "Level": 3, "RequiredExp": 250, "RefineCost": 4 },
            { "MasterMemoryGemLevelGroupId": 1, "Level": 4, "RequiredExp": 450, "RefineCost": 5 } ],
          "MasterMemoryGemSellPrice": [ { "Rarity": 4, "Price": 40 } ],
          "MasterMemoryGemStatus": [
            { "MasterMemoryGemStatusId": 1, {{Seven("Min", 100, 0)}}, {{Seven("Max", 1100, 500)}} } ],
          "MasterMemoryGemRarityStatus": [ { "Rarity": 4, "Level": 20, {{Seven("", 30, 10)}} } ],
          "MasterMemoryGemPassiveSkill": [
            { "GroupId": 1, "MasterPassiveSkillId": 2, "LimitBreakCount": 2 },
            { "GroupId": 1, "MasterPassiveSkillId": 1 } ]
        }
        """;

    protected CharacterRepository Heroes => Loaded<CharacterRepository>();

    /// <summary>The columns of all statuses, no two alike: after HP they count up from the given number.</summary>
    private static string Seven(string prefix, int hp, int from) => string.Join(", ",
        new[] { "Hp", "Mp", "PhyAtk", "PhyDef", "MagAtk", "MagDef", "Luck" }
            .Select((name, place) => $"\"{prefix}{name}\": {(place == 0 ? hp : from + place)}"));

    protected static Struct.Character Character(
        string id = "a", int master = 1, int rarity = 3, int level = 1, int breaks = 0) => new()
    {
        characterId = id, masterCharacterId = master, rarity = rarity, level = level, limitBreakCount = breaks,
        exp = (level - 1) * 100,
    };

    protected static Struct.Equipment Piece(
        string id, int master = 1, int rarity = 3, int level = 1, int ratio = 0) => new()
    {
        equipmentId = id, masterEquipmentId = master, rarity = rarity, level = level, masterEquipmentMainOptionId = 1,
        subOptions = ratio == 0 ? null : [new() { masterEquipmentSubOptionId = 1, value = ratio }],
    };

    protected static Struct.MemoryGem MemoryGem(string id = "g", int master = 1, int level = 1, int breaks = 0) =>
        new() { memoryGemId = id, masterMemoryGemId = master, level = level, limitBreakCount = breaks };

    protected static SortConfig Descending(UIConstant.SortKey key) =>
        new("", key, UIConstant.SortOrder.ORDER_BY_DESCENDING);

    protected ModelCharacter Model(Struct.Character row) => Game.Await(Heroes.CreateUserCharacters([row]))[0]!;
}
