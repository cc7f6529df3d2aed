namespace VkoUI;

/// <summary>A tab that is only its button.</summary>
public sealed partial class XIUIQuestTab : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends tabButton;
}
