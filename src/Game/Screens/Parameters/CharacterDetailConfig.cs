namespace Tarnel;

/// <summary>Whom the screen of one character shows, and how it begins.</summary>
public sealed class CharacterDetailConfig
{
    public enum ViewType { Detail, MemoryGem, Equipment, DetailOnly }
    public enum TabType { Detail = 1, Refine, AumraBoard, Evolve, StatusWater }
    public enum ListType { Collection, Optional, Single }
    public enum BackType { None, PreviousState }

    public ViewType FirstViewType { get; set; }
    public TabType FirstSelectedTab { get; set; } = TabType.Detail;
    public string? SelectedCharacterId { get; set; }
    public BackType OnBackTransitionType { get; set; }

    /// <summary>Whom the player can swipe through.</summary>
    public ListType SelectedListType { get; set; }

    /// <summary>For the list type Optional; empty ids are skipped.</summary>
    public IReadOnlyList<string?>? OptionalCharacterIds { get; set; }
}
