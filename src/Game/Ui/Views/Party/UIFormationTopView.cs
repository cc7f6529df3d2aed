namespace VkoUI;

/// <summary>The ring of all that belongs to parties, before the field.</summary>
public sealed partial class UIFormationTopView : UIRingMenuView
{
    [Part] public readonly XIUITutorialData tutorialData;
}

public sealed class UIFormationTopViewAnimation : UIRingMenuAnimation;
