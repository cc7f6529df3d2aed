/*
 * Names the numbers that describe quests: their episodes and chapters, what unlocks and clears
 * them, and their bonuses, missions and stories. Similar names don't promise equal numbers: Hard
 * is 3 in QuestEpisodeType but 2 in QuestChapterDifficulty and QuestBonusType.
 */
namespace Tarnel.Master;

public enum QuestEpisodeType : uint { None, Main, Training, Hard, Event, Tutorial, LotteryTrial, EquipmentDungeon }

public enum QuestEventType : uint { None, Scenario, Break, Ranking, BossRush }

public enum QuestEpisodePlayCountResetType : uint { None, Daily, Weekly }

public enum QuestChapterCategory : uint { None, Difficulty, Limited }

public enum QuestEpisodeUnlockType : uint { None, EpisodeClear, DayOfWeek, Item }

public enum QuestHardType : uint { Default, Tower, Abyss }

public enum QuestChapterDifficulty : uint { None, Normal, Hard, VeryHard }

public enum QuestChapterType : uint { None, Story, Battle, Exploration }

/// <summary>
/// None to Exploration equal those of QuestChapterType, 0 to 3; Boss and SubStory have no
/// counterpart there.
/// </summary>
public enum QuestChapterCellType : uint { None, Story, Battle, Exploration, Boss, SubStory }

public enum QuestChapterUnlockType : uint { None, ChapterClear, UserRankEqualLess, UserRankEqualMore }

public enum PartyConditionType : uint { None, MainOnly }

/// <summary>
/// KillAllEnemy is 2 here but 1 in StageClearCondition, so the two need a mapping, not a cast.
/// </summary>
public enum ChapterClearCondition : uint { Invalid, ClearLastStage, KillAllEnemy }

/// <summary>
/// These aren't flags: Solo | Multi is 1, which is Multi, and a test for solo play must accept both
/// Solo and SoloAndMulti.
/// </summary>
public enum PlayModeType : uint { Solo, Multi, SoloAndMulti }

public enum StageClearCondition : uint
{
    Invalid, KillAllEnemy, PlayerCharacterHpRatio, BossHpRatio, KillBossEnemy, KillAnyBossEnemy,
}

public enum QuestBonusTargetType : uint { Invalid, Character, MemoryGem }

public enum QuestBonusType : uint { Invalid, Normal, Hard }

public enum QuestMissionType : uint
{
    None, ClearRank, MaxCombo, NotContinue, DeadCharacter, SpecialAttackCount, ElementAttackCount,
    DefeatBossWithElementAttack, CharacterInParty, AttributeInParty, WeaponTypeInParty, CharacterCountInParty,
    NoneSupport, DontUseItem, NoDamage, NotAbnormalStatus, Complete, CompleteTreasureChest,
}

/// <summary>The rank of a clear time; no column holds it.</summary>
public enum QuestTimeRank : uint { Invalid, RankC, RankB, RankA, RankS }

public enum QuestStoryConnectionType : uint
{
    None, BeforeStageStart, AfterStageStart, AfterBossAppear, InterruptBossHp, BeforeStageClear, AfterStageClear,
    AfterResult, Story, SpecificInt,
}

public enum MessageViewType : uint { None, ClearOnce }
