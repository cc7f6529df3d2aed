namespace VkoUI;

/// <summary>The ring of the seven arts of growth, before the field.</summary>
public sealed partial class UIRefineTopView : UIRingMenuView
{
    [Part] public readonly XIUITutorialData tutorialData;
}

public sealed class UIRefineTopViewAnimation : UIRingMenuAnimation;
