using Tarnel.Master;

namespace Tarnel.Tests.Server;

/// <summary>
/// A small world: what tests count on stands here, so that changes of the real game's rows break none.
/// </summary>
sealed class TestContent(TableSettings settings) : TableRows(Rows, settings)
{
    // Enumerations stand as numbers. Characters: fire, water, fire; the fourth is a material.
    private const string Rows =
        """
        {
          "MasterRelease": [
            { "MasterReleaseId": 1, "ReleaseLabel": "release.default" },
            { "MasterReleaseId": 2, "ReleaseLabel": "over", "CloseAt": "2030/05/01 00:00:00" } ],
          "MasterDefineValue": [
            { "MasterDefineValueId": 1, "DefineName": "STARTING_REWARD_GROUP_ID", "Value": 1 },
            { "MasterDefineValueId": 2, "DefineName": "PARTY_MAX_COUNT", "Value": 3 },
            { "MasterDefineValueId": 3, "DefineName": "PARTY_MULTI_MAX_COUNT", "Value": 2 },
            { "MasterDefineValueId": 4, "DefineName": "character.max_rarity", "Value": 5 },
            { "MasterDefineValueId": 5, "DefineName": "character.max_level_rarity_5", "Value": 80 },
            { "MasterDefineValueId": 6, "DefineName": "CHARACTER_MAX_POSSESSION_COUNT_DEFAULT", "Value": 200 },
            { "MasterDefineValueId": 7, "DefineName": "EQUIPMENT_MAX_POSSESSION_COUNT_DEFAULT", "Value": 300 } ],
          "MasterCharacterLevel": [ { "MasterCharacterLevelId": 1, "Level": 1 } ],
          "MasterUserLevel": [ { "MasterUserLevelId": 1, "Level": 1, "MaxStamina": 40, "MaxStaminaEvent": 20 } ],
          "MasterCharacter": [
            { "MasterCharacterId": 101, "MasterIdentityId": 1, "Rarity": 3, "Attribute": 4, "MasterWeaponId": 201,
              "MasterCharacterStatusId": 1, "CharacterType": 1 },
            { "MasterCharacterId": 102, "MasterIdentityId": 2, "Rarity": 3, "Attribute": 3, "MasterWeaponId": 201,
              "MasterCharacterStatusId": 2, "CharacterType": 1 },
            { "MasterCharacterId": 103, "MasterIdentityId": 1, "Rarity": 4, "Attribute": 4, "MasterWeaponId": 202,
              "MasterCharacterStatusId": 3, "CharacterType": 1 },
            { "MasterCharacterId": 104, "MasterIdentityId": 3, "Rarity": 1, "Attribute": 4, "MasterWeaponId": 202,
              "MasterCharacterStatusId": 3, "CharacterType": 3 } ],
          "MasterCharacterStatus": [
            { "MasterCharacterStatusId": 1, "MinHp": 100, "MaxHp": 1000, "MinPhyAtk": 10, "MaxPhyAtk": 100 },
            { "MasterCharacterStatusId": 2, "MinHp": 200, "MaxHp": 1000, "MinPhyAtk": 20, "MaxPhyAtk": 100 },
            { "MasterCharacterStatusId": 3, "MinHp": 300, "MaxHp": 1000, "MinPhyAtk": 30, "MaxPhyAtk": 100 } ],
          "MasterReward": [
            { "MasterRewardId": 1, "MasterRewardGroupId": 1, "RewardType": 3, "RewardItemId": 101, "Quantity": 1 },
            { "MasterRewardId": 2, "MasterRewardGroupId": 1, "RewardType": 3, "RewardItemId": 102, "Quantity": 1 },
            { "MasterRewardId": 3, "MasterRewardGroupId": 1, "RewardType": 3, "RewardItemId": 103, "Quantity": 1 },
            { "MasterRewardId": 4, "MasterRewardGroupId": 1, "RewardType": 3, "RewardItemId": 104, "Quantity": 1 },
            { "MasterRewardId": 5, "MasterRewardGroupId": 1, "RewardType": 2, "RewardItemId": 301, "Quantity": 5 },
            { "MasterRewardId": 6, "MasterRewardGroupId": 1, "RewardType": 9, "RewardItemId": 401, "Quantity": 1000 },
            { "MasterRewardId": 7, "MasterRewardGroupId": 2, "RewardType": 2, "RewardItemId": 301, "Quantity": 2 },
            { "MasterRewardId": 8, "MasterRewardGroupId": 3, "RewardType": 9, "RewardItemId": 401, "Quantity": 500 },
            { "MasterRewardId": 9, "MasterRewardGroupId": 4, "RewardType": 6, "RewardItemId": 1, "Quantity": 40 },
            { "MasterRewardId": 10, "MasterRewardGroupId": 4, "RewardType": 15, "RewardItemId": 1, "Quantity": 1 } ],
          "MasterLotteryEquipment": [
            { "MasterLotteryEquipmentId": 1, "MasterLotteryEquipmentGroupId": 1, "LotteryEquipmentType": 2,
              "MasterLotteryEquipmentSeriesGroupId": 1, "Rarity": 3, "IsRing": true, "Rate": 3 },
            { "MasterLotteryEquipmentId": 2, "MasterLotteryEquipmentGroupId": 1, "LotteryEquipmentType": 1,
              "MasterRewardId": 7, "Rate": 1 },
            { "MasterLotteryEquipmentId": 3, "MasterLotteryEquipmentGroupId": 1, "LotteryEquipmentType": 1,
              "MasterRewardId": 8, "Rate": 0 } ],
          "MasterLotteryEquipmentSeries": [ { "MasterLotteryEquipmentSeriesId": 1,
              "MasterLotteryEquipmentSeriesGroupId": 1, "MasterEquipmentSeriesId": 7 } ],
          "MasterEquipment": [
            { "MasterEquipmentId": 601, "MasterEquipmentSeriesId": 7, "EquipmentType": 5 },
            { "MasterEquipmentId": 602, "MasterEquipmentSeriesId": 7, "EquipmentType": 1 },
            { "MasterEquipmentId": 603, "MasterEquipmentSeriesId": 8, "EquipmentType": 5 } ],
          "MasterEquipmentMainOption": [
            { "MasterEquipmentMainOptionId": 1, "EquipmentType": 5 }, { "MasterEquipmentMainOptionId": 2,
              "EquipmentType": 1 } ],
          "MasterEquipmentSubOptionRate": [
            { "MasterEquipmentSubOptionRateId": 1, "Rarity": 3, "OpenCount": 2, "Rate": 1 } ],
          "MasterEquipmentSubOption": [
            { "MasterEquipmentSubOptionId": 1, "Rarity": 3, "MinValue": 5, "MaxValue": 7 },
            { "MasterEquipmentSubOptionId": 2, "Rarity": 3, "MinValue": 5, "MaxValue": 7 },
            { "MasterEquipmentSubOptionId": 3, "Rarity": 3, "MinValue": 5, "MaxValue": 7 },
            { "MasterEquipmentSubOptionId": 4, "Rarity": 4, "MinValue": 50, "MaxValue": 70 } ],
          "MasterEquipmentLevel": [ { "MasterEquipmentLevelId": 1, "Level": 5, "RequiredExp": 900 } ],
          "MasterFixedEquipment": [
            { "MasterFixedEquipmentId": 1, "MasterEquipmentId": 602, "Rarity": 4, "Level": 5,
              "MasterEquipmentMainOptionId": 2 } ],
          "MasterFixedEquipmentSubOption": [
            { "MasterFixedEquipmentSubOptionId": 1, "MasterFixedEquipmentId": 1, "MasterEquipmentSubOptionId": 4,
              "Value": 60 } ],
          "MasterLoginBonus": [
            { "MasterLoginBonusId": 1, "Laps": 2 },
            { "MasterLoginBonusId": 2, "ReleaseLabel": "over" } ],
          "MasterLoginBonusContent": [
            { "MasterLoginBonusContentId": 2, "MasterLoginBonusId": 1, "Day": 2, "MasterRewardGroupId": 3 },
            { "MasterLoginBonusContentId": 1, "MasterLoginBonusId": 1, "Day": 1, "MasterRewardGroupId": 2 },
            { "MasterLoginBonusContentId": 3, "MasterLoginBonusId": 2, "Day": 1, "MasterRewardGroupId": 3 } ],
          "MasterTutorial": [ { "MasterTutorialId": 14001000900, "MasterRewardGroupId": 2 },
            { "MasterTutorialId": 14001000901, "MasterRewardGroupId": 4 } ],
          "MasterEvent": [
            { "MasterEventId": 1, "MasterQuestEpisodeId": 501 },
            { "MasterEventId": 2, "MasterQuestEpisodeId": 503, "ReleaseLabel": "over" } ]
        }
        """;
}
