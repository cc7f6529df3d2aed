namespace Tarnel;

/// <summary>What the list of characters is opened for.</summary>
public sealed class CharacterSelectionConfig
{
    public enum CharacterSelectionType { Detail, Refine, AumraBoardRefine, LimitBreak, Support, Favorite }

    public CharacterSelectionType SelectionType { get; set; }
    public string? CurrentSupportCharacterId { get; set; }
    public Func<Task>? OnChangedSupportCharacter { get; set; }

    /// <summary>Any but NONE locks the filter to that element.</summary>
    public UIConstant.AttributeType CurrentSupportAttribute { get; set; }

    /// <summary>The present favourite.</summary>
    public long SelectedMasterCharacterId { get; set; }
}
