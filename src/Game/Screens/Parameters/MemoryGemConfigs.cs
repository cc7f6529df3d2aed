namespace Tarnel;

/// <summary>What the list of memory gems is opened for.</summary>
public sealed class MemoryGemSelectionConfig
{
    public enum MemoryGemSelectionType { Detail, Refine, LimitBreak, Support }

    public MemoryGemSelectionType SelectionType { get; set; }
    public string? CurrentSupportCharacterId { get; set; }
    public string? CurrentSupportMemoryGemId { get; set; }

    /// <summary>It is given the id of the chosen gem.</summary>
    public Func<string, Task>? OnChangedSupportMemoryGem { get; set; }
}

public class MemoryGemDetailConfig
{
    public string? MemoryGemId { get; set; }
    [Spare] public bool DisplayStory { get; set; } = true;
    public bool DisplayRefine { get; set; } = true;
    public bool DisplayLimitBreak { get; set; } = true;

    /// <summary>2 is the details, 3 refining, 4 the limit break. The screen keeps its tab here.</summary>
    public int TabNumber { get; set; } = 2;
}

/// <summary>For the screen of a gem that is opened from within the screen of another.</summary>
public sealed class MemoryGemDetailSubConfig : MemoryGemDetailConfig;

/// <summary>A gem that the player doesn't own.</summary>
public sealed class MemoryGemDetailPreviewConfig
{
    public long SelectedMasterMemoryGemId { get; set; }
}
