/*
 * Names the numbers for missions, bingo sheets, titles, achievements and invitations. Most of
 * these lists start with None, but TitleTrophyType and InviteType start with a real choice, so
 * there a default value can't be told from a chosen one.
 */
namespace Tarnel.Master;

public enum MissionCategory : uint { None, Normal, Daily, Event, Beginner, Bingo, EventBingo }

/// <summary>
/// A family of missions isn't one run of numbers: QuestClear to QuestClearIdentity are 6 to 10, but
/// QuestClearTimeRank is 25 and QuestClearMemoryGem comes near the end, so a test by range would
/// miss some. The weapon type, rarity, attribute and identity variants are 7 to 10 for QuestClear
/// and 13 to 16 for QuestChapterClear, in the same order.
/// </summary>
public enum MissionType : uint
{
    None, LoginCount, UserRank, TalkAtHome, CheckAnnouncement, QuestEpisodeClear, QuestClear, QuestClearWeaponType,
    QuestClearRarity, QuestClearAttribute, QuestClearIdentity, QuestChapterClear, QuestChapterClearSinglePlay,
    QuestChapterClearWeaponType, QuestChapterClearRarity, QuestChapterClearAttribute, QuestChapterClearIdentity,
    QuestChapterClearTimeRank, QuestChapterClearAutoPlay, QuestChapterClearTimeRankAutoPlay, BattleEnemyDefeat,
    RankingHighScore, EventPoint, RankingRank, QuestBoostItem, QuestClearTimeRank, QuestClearSupporter, BattleCombo,
    BattleSkill, BattleSpecialAttack, QuestChapterClearNoDamage, QuestChapterNoDown, QuestChapterNoSkill,
    QuestChapterNoSpecialAttack, BattleMaxCombo, QuestChapterMaxCombo, QuestChapterBattleTime,
    QuestChapterEnemyDefeat, QuestChapterSpecialAttack, QuestChapterSkill, QuestChapterMultiPlay, QuestMultiPlay,
    MultiChat, MultiAchievement, CharacterColletion, CharacterWeaponType, CharacterRarity, CharacterAttribute,
    CharacterIdentity, EquipmentAll, EquipmentSeries, EquipmentAccessorySeries, MemoryGemColletion, RefineEquipment,
    RefineEquipmentType, RefineEquipmentSeries, EquipmentLevel, EquipmentRarityLevel, EquipmentIdLevel,
    RefineEquipmentRarity, RefineCharacterWithItem, RefineCharacterWeaponType, RefineCharacterRarity,
    RefineCharacterAttribute, RefineCharacterIdentity, RefineAumraBoard, RefineAumraBoardCharacter, EvolveCharacter,
    EvolveCharacterIdentity, LimitBreakCharacter, LimitBreakCharacterIdentity, AwakeCharacter,
    AwakeCharacterIdentity, RefineMemoryGem, RefineMemoryGemId, LimitBreakMemoryGem, LimitBreakMemoryGemId,
    MemoryGemLevel, MemoryGemRarityLevel, MemoryGemIdLevel, WeaponLevelWeaponType, WeaponLevelTotal,
    LinkLevelIdentity, LinkLevel, LinkLevelTotal, ExtendEquipment, EquipmentCollection, EquipmentTypeCollection,
    EquipmentLevelCollection, EquipmentSeriesCollection, EquipmentRarityCollection, LotteryCount, FriendCount,
    MigarationCode, MissionClear, QuestEpisodeTypeClear, QuestClearMemoryGem, RefineAumraBoardRarity,
    EvolveCharacterRarity, EquipmentSeriesEfficacy, BridgeToken, QuestChapterClearPartyMemberCount,
    EquipmentResetCount, PointAddTotalQuantity, ReachAbyssTopFloor,
}

public enum MissionUnlockingType : uint { None, OtherMissionComplete }

/// <summary>
/// The quest screens don't follow the order of QuestEpisodeType: Training, Hard and Event are 2, 3
/// and 4 there, but 16, 17 and 15 here, so no single offset leads from one to the other.
/// </summary>
public enum MissionTransitionState : uint
{
    None, Home, Quest, QuestEpisode, QuestChapter, Multi, EquipmentRefine, CharacterRefine, AumraBoardRefine,
    CharacterEvolve, CharacterLimitBreak, CharacterAwake, MemoryGemRefine, MemoryGemLimitBreak, Lottery, QuestEvent,
    QuestTraining, QuestHard, Friend, MultiEpisode,
}

/// <summary>
/// Event and Beginner are 1 and 2 here but 3 and 4 in MissionCategory.
/// </summary>
public enum BingoSheetCategory : uint { None, Event, Beginner, Comeback, Campaign }

public enum TitleTrophyType : uint { Bronze, Silver, Gold }

/// <summary>
/// NoDamage is 10 here but 14 in QuestMissionType, so the shared name allows no cast.
/// </summary>
public enum Achievement : uint
{
    None, BestAttacker, BestHealer, BestTank, WeakPointSniper, AilmentMaster, MinionHunter, ComboMaster,
    SpecialAttackMaster, BestSupporter, NoDamage,
}

public enum InviteType : uint { Sender, Receiver }

public enum InviteConditionType : uint { None, MainStory }
