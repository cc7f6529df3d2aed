namespace Tarnel.Models;

/// <summary>
/// A card of three by three missions. Lines are paid by their count, whichever cells they run through.
/// </summary>
/// <param name="BeforeBingoLineCount">The lines before the last update; after a load, the same as now.</param>
public sealed record ModelBingoMission(
    MasterBingoMissionSheet Master, IReadOnlyList<MasterBingoMissionCell> Cells, ModelRelease Release,
    int BingoLineCount, int BeforeBingoLineCount)
{
    public const int MaxBingoLineCount = 8;

    public long MasterBingoMissionSheetId => Master.MasterBingoMissionSheetId;
    public BingoSheetCategory BingoSheetCategory => Master.BingoSheetCategory;
    public int GroupId => Master.GroupId;

    /// <summary>The sheets of a group are played in this order.</summary>
    public int Index => Master.Index;

    public int NextIndex => Index + 1;
    public string? BannerPath => Master.BannerPath;
    public long CompleteRewardGroupId => Master.CompleteRewardGroupId;

    public IReadOnlyList<long> BingoLineRewardGroupIds { get; } = Master.LineRewardGroupIds();

    /// <summary>Row by row.</summary>
    public IReadOnlyList<long> MissionIds { get; } = [.. Cells.Select(cell => cell.MasterMissionId)];

    public bool IsActive => Release.IsActive();
    public bool IsCompleted => BingoLineCount >= MaxBingoLineCount;
    public long NextBingoLineRewardGroupId =>
        IsCompleted ? CompleteRewardGroupId : BingoLineRewardGroupIds[BingoLineCount];

    public string CloseAtText() => Release.CloseAtText();

    /// <param name="cellPosition">From 1 to 9.</param>
    [Spare] public long GetMissionId(int cellPosition) =>
        Cells.FirstOrDefault(cell => cell.Position == cellPosition)?.MasterMissionId ?? 0;

    public override string ToString() => $"{BingoLineCount} lines";
}
