namespace Tarnel;

public sealed class BingoMissionStateConfig
{
    /// <summary>The screen sets it back to 0, which leaves the choice to the screen.</summary>
    public int SelectedGroupId { get; set; }
}

public sealed class BingoMissionRewardListModalConfig
{
    public long MasterBingoMissionSheetId { get; set; }
}

public sealed class EpBonusCharacterModalConfig
{
    public long MasterQuestEpisodeId { get; set; }
}

/// <param name="LowerModelRankingScore">Null behind the last place.</param>
/// <param name="BeforeRank">The player's own place where nothing changes: that of a round that has ended.</param>
public sealed record RankingChangeModalConfig(
    ModelRankingScore SelfModelRankingScore, ModelRankingScore HigherModelRankingScore,
    ModelRankingScore? LowerModelRankingScore, int BeforeRank, bool IsHalfParty);

public sealed class RankingRewardConfirmModalConfig
{
    public RewardInfo[]? RewardInfos { get; set; }
    public string? RankRange { get; set; }
}
