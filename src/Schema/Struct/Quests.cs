/*
 * Rows about quests: progress by chapter, the state of a run, what its end reports, logs of how it
 * was played, and the abyss with its characters and tickets. QuestStatus gathers the enemies and
 * friend supporters of a run. QuestFinishAbyss and QuestFinishRanking wrap the rows that an ending
 * changes, the latter with scores of the type that the rankings use. Nothing here computes or
 * checks a value, so keeping the counts and ids consistent is left to whoever fills the rows.
 */
namespace Tarnel.ApiSchema.Struct;

public sealed record QuestChapter
{
    public long masterQuestChapterId, masterQuestEpisodeId;
    public long[]? clearedMasterQuestMissionIds, masterTreasureChestIds;
    public int playCount, clearCount, clearTime;
    public long expiredAt;
}

public sealed record QuestStatus
{
    public long masterQuestChapterId, masterQuestEpisodeId;
    public int partyId;
    public long[]? boostItemIds;
    public int continueCount;
    public QuestEnemy[]? enemies;
    public QuestFriendSupporter[]? friendSupporters;
    public string? questMultiRoomId, assetHash;
}

public sealed record QuestEpisodeTicket
{
    public long masterQuestEpisodeId;
    public int consumedTicketCount, chargedTicketCount, chargedCount;
    public long lastConsumedAt, lastChargedAt;
}

/// <summary>
/// One row can stand for several appearances, hence two counts and not a flag: appearCount 3 with
/// defeatCount 2 is a valid state.
/// </summary>
public sealed record QuestEnemy
{
    public long enemyId, masterEnemyId, masterQuestDropGroupId;
    public long[]? masterQuestDropIds;
    public int damage;
    public bool isRandom;
    public int appearCount, defeatCount;
}

/// <summary>
/// Brings along what another player's characters wear. The arrays are flat and have to be joined by
/// id: a character whose memoryGemId is "g1" wears the entry of memoryGems with that same id, and
/// equipmentIds leads to equipments likewise.
/// </summary>
public sealed record QuestFriendSupporter
{
    public long userId;
    public int attribute, supportCount;
    public UserStatus? userStatus;
    public Character[]? characters;
    public MemoryGem[]? memoryGems;
    public Equipment[]? equipments;
    public long score;
}

public sealed record QuestPartyCharacter
{
    public string? characterId;
    public long masterCharacterId;
    public int exp, rarity, level;
    public bool isSupport, isLinkLevelUp;
}

public sealed record QuestFinishAbyss { public Abyss? abyss; public AbyssCharacter[]? abyssCharacters; }

public sealed record QuestFinishRanking
{
    public bool isHighScoreUpdated;
    /// <summary>
    /// The rank belongs to the best run, so its score is bestRankingScore, or rankingScore where
    /// that is null. After a best of 1,000, a run of 900 leaves the rank with the 1,000.
    /// </summary>
    public int rank, beforeRank;
    public RankingScore? rankingScore;

    /// <summary>The best run, which has that place; null where it is this one.</summary>
    public RankingScore? bestRankingScore;

    public RankingScore[]? aroundRankingScores;
}

public sealed record QuestOperationLog { public int playMode; public bool isUseSemiAuto, isUseFullAuto, isAutoRepeat; }

public sealed record QuestCharacterLog
{
    public string? characterId;
    public long masterCharacterId;
    public int damage, abnormalStatusCount, deadCount, attackMaxDamage, attackNormalCount;
    public int useSkillCount, useSpecialAttackCount, consumeTotalHp, consumeTotalMp, hp, mp, phyAtk;
    public int phyDef, magAtk, magDef, luck;
}

public sealed record QuestSkillLog { public long skillId; public int count; }

public sealed record QuestStampLog { public long stampId; public int count; }

public sealed record QuestStoryLog { public long storyId; public bool isAuto, isSkip; }

public sealed record Abyss
{
    public long masterAbyssId;
    public bool isChallenging, isSectionStarted;
    public int clearedSectionQuestNumber, bossDamage, questStage;
    public long maxMasterQuestChapterId, cursorMasterQuestChapterId;
    /// <summary>
    /// An int, unlike the long times in AbyssTicket: the JSON reader throws for a number above
    /// 2,147,483,647.
    /// </summary>
    public int abyssStartedAt;
}

/// <summary>
/// Counted by character and abyss together, so one character has a separate useCount in each abyss.
/// </summary>
public sealed record AbyssCharacter
{
    public string? characterId;
    public long masterAbyssId, masterCharacterId;
    public int useCount;
}

public sealed record AbyssTicket
{
    public long masterAbyssId;
    public int challengeCount, recoveryChallengeCount, dailyRecoveryChallengeCount;
    public long lastChallengedAt, lastRecoveredAt;
}

public sealed record EventReport
{
    public long masterEventId;
    public long[]? reportUserIds;
    public long lastReportedAt;
}
