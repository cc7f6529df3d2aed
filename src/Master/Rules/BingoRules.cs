namespace Tarnel.Master;

/// <summary>A sheet has nine cells, counted row by row from 0.</summary>
public static class BingoRules
{
    /// <summary>Rows, columns, and the two diagonals.</summary>
    public static IReadOnlyList<int[]> Lines { get; } =
        [[0, 1, 2], [3, 4, 5], [6, 7, 8], [0, 3, 6], [1, 4, 7], [2, 5, 8], [0, 4, 8], [2, 4, 6]];

    /// <summary>Lines are paid by their count, whichever cells they run through.</summary>
    public static long[] LineRewardGroupIds(this MasterBingoMissionSheet sheet) =>
    [
        sheet.BingoLineRewardGroupId1, sheet.BingoLineRewardGroupId2, sheet.BingoLineRewardGroupId3,
        sheet.BingoLineRewardGroupId4, sheet.BingoLineRewardGroupId5, sheet.BingoLineRewardGroupId6,
        sheet.BingoLineRewardGroupId7, sheet.BingoLineRewardGroupId8,
    ];
}
