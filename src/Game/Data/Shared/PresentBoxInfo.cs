namespace Tarnel.Models;

/// <summary>What the present box has just handed out.</summary>
public sealed class PresentBoxInfo
{
    public List<RewardInfo> PresentBoxs { get; set; } = [];
    public bool IsFailed { get; set; }
    public ModelEquipment? equipment { get; set; }

    /// <summary>The first of them; setting it leaves no other.</summary>
    public RewardInfo PresentBox
    {
        get => PresentBoxs[0];
        set => PresentBoxs = [value];
    }
}

/// <summary>What the dialogs that tell of received presents are opened with.</summary>
public sealed class PresentBoxConfig
{
    public Action? OnRemoveModal { get; set; }
    public PresentBoxInfo PresentBoxInfo { get; set; } = new();
}
