namespace Tarnel;

// What a screen is told by the one that opens it. The game begins with a default of each, but for the gem shop's.

public enum MultiTopTransitionType { None, Episode }

public sealed class MultiTopStateConfig
{
    /// <summary>With Episode the screen goes straight on to the quests, and sets this back.</summary>
    public MultiTopTransitionType TransitionType { get; set; }
}

public sealed class ShopConfig
{
    public enum TransitionType { ShopTop, Exchange }

    public TransitionType Type { get; set; }
}

public sealed class BingoMissionStateConfig
{
    /// <summary>0 leaves the choice to the screen, which sets this back.</summary>
    public int SelectedGroupId { get; set; }
}

public sealed class CharacterSelectionConfig(CharacterSelectionConfig.CharacterSelectionType selectionType = default)
{
    public enum CharacterSelectionType { Detail, Refine, AumraBoardRefine, LimitBreak, Support, Favorite }

    public CharacterSelectionType SelectionType { get; set; } = selectionType;
}

public sealed class MemoryGemSelectionConfig(MemoryGemSelectionConfig.MemoryGemSelectionType selectionType = default)
{
    public enum MemoryGemSelectionType { Detail, Refine, LimitBreak, Support }

    public MemoryGemSelectionType SelectionType { get; set; } = selectionType;
}

public sealed class HcShopTopStateParam
{
    public ProductType DefaultTab { get; set; }
    public Action? OnUpdateGem { get; set; }
    public Action? OnClose { get; set; }
}

public sealed class HomeLoginAnnouncementModalConfig
{
    /// <summary>Called when the modal is closed without a banner having been tapped.</summary>
    public Action? RemoveModal { get; set; }

    /// <summary>Called with the target of the banner that was tapped.</summary>
    public Action<HomePackTransition, long>? NextState { get; set; }
}
