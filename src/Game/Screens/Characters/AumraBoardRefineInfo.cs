namespace Tarnel;

/// <summary>An unlock on the Aumra board, as the character's screen shares it with its modals.</summary>
public sealed class AumraBoardRefineInfo
{
    public enum ViewBulkRewardType { Status, Skill }

    public List<long> MasterAumraBoardPanelIds { get; } = [];
    public ViewBulkRewardType ViewRewardType { get; set; }
    public int PossessionGemAmount { get; set; }

    /// <summary>One for each item of each panel: an item can occur several times.</summary>
    public List<UnlockMaterialCell> UnlockMaterialCells { get; } = [];

    /// <summary>Whether the result shows the statuses first and then the skills.</summary>
    public bool IsShowAllViews { get; set; }

    /// <summary>Whether missing items are paid with gems.</summary>
    public bool IsUseGem { get; set; }

    /// <param name="requiredGemAmount">For each item that is missing.</param>
    public sealed record UnlockMaterialCell(
        long masterAumraBoardItemId, string thumb, bool isEnoughAmount, int possessionAmount, int requiredAmount,
        int requiredGemAmount);
}
