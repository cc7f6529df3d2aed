/*
 * Scores as ranking lists show them, with the player and the party behind each. RankingScore is
 * the common row: RankingResult and QuestFinishRanking carry it once for the player and as an
 * array for those around him. Its party leads through slots to characters and memory gems, given
 * by kind, rarity and level and not by string id, so another player's line-up can be shown without
 * his own rows.
 */
namespace Tarnel.ApiSchema.Struct;

public sealed record RankingScore
{
    public int rank;
    public long masterQuestEpisodeId, masterQuestChapterId;
    public int groupId, totalScore, scorePoint, clearBonusPoint, timeBonusPoint, enemyTotalDamage;
    public int characterTotalDamage, clearTime;
    public RankingScoreParty? party;
    public UserProfile? userProfile;
}

/// <summary>How a round has ended for a player: his place, and who stood before and behind him.</summary>
public sealed record RankingResult
{
    /// <summary>When it began.</summary>
    public long round;

    public RankingScore? rankingScore;
    public RankingScore[]? aroundRankingScores;
}

/// <summary>
/// These members also stand in RankingScore, with no common base, so a new part of the score has to
/// be added to both.
/// </summary>
public sealed record RankingScoreDetail
{
    public int totalScore, scorePoint, clearBonusPoint, timeBonusPoint, enemyTotalDamage;
    public int characterTotalDamage;
}

public sealed record RankingScoreParty { public RankingScorePartySlot[]? slots; }

public sealed record RankingScorePartySlot
{
    public RankingScorePartySlotCharacter? mainCharacter;
    public RankingScorePartySlotMemoryGem? mainMemoryGem;
    public RankingScorePartySlotCharacter? subCharacter;
    public RankingScorePartySlotMemoryGem? subMemoryGem;
}

public sealed record RankingScorePartySlotCharacter { public long masterCharacterId; public int rarity, level; }

public sealed record RankingScorePartySlotMemoryGem { public long masterMemoryGemId; public int rarity, level; }
