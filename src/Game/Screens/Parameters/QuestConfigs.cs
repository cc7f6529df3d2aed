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

public sealed class RankingChangeModalConfig
{
    public Action? OnClose { get; set; }
    public int Rank { get; set; }
    public int BeforeRank { get; set; }
    public bool IsHalfParty { get; set; }
}

public sealed class RankingRewardConfirmModalConfig
{
    public Action? OnClose { get; set; }
    public RewardInfo[]? RewardInfos { get; set; }
    public string? RankRange { get; set; }
}
