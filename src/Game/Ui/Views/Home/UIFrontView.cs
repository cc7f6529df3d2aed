namespace VkoUI;

/// <summary>What stays in front of every screen of the village: the way back, the menu button and the header.</summary>
public sealed partial class UIFrontView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends backButton, menuButton;
    [Part] public readonly XIUIBadge menuBadge;
    [Part] public readonly XIUIHeader header;
    [Part] public readonly XIUITouchCover touchCover;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly CanvasGroup _buttons;

    public override void In()
    {
        base.In();
        SetTouchEnable(true);
        if (entity.useHeader) PlayHeader(comesIn: true);
        if (entity.useTouchCover) ShowTouchCover();
    }

    public override void Out()
    {
        base.Out();
        SetTouchEnable(false);
        if (entity.useHeader) PlayHeader(comesIn: false);
        if (entity.useTouchCover) HideTouchCover();
    }

    public void ShowHeader() => PlayHeader(comesIn: true);
    public void HideHeader() => PlayHeader(comesIn: false);
    public void ShowTouchCover() => touchCover.In();
    public void HideTouchCover() => touchCover.Out();
    [Spare] public void SetTouchCoverClickCallback(Action? onClick) => entity.touchCover.onClick = onClick;

    /// <summary>Behind, the two buttons lie under the touch cover.</summary>
    public void BringButtonToFront(bool toFront) => _buttons.Object.SiblingIndex = toFront ? int.MaxValue : 0;

    public void SetAsLastSibling() => Object.SiblingIndex = int.MaxValue;

    /// <param name="onBack">Without it there is no way back.</param>
    public void SetFrontUI(bool enableButtons, Action? onBack, bool hearsBackKey = true)
    {
        SetAsLastSibling();
        BringButtonToFront(enableButtons);
        entity.backButton.onClick = onBack;
        backButton.SetEnabled(onBack is not null);
        backButton.Object.Tag = hearsBackKey ? AndroidBackKeyPresenter.LowTag : "";
        backButton.Set(entity.backButton);
    }

    private void PlayHeader(bool comesIn)
    {
        animator?.Play(comesIn ? "HeaderIn" : "HeaderOut");
        _buttons.BlocksTouches = comesIn;
        header.SetTouchEnable(comesIn);
    }

    public partial class Entity
    {
        /// <summary>Whether the header comes and goes with the view.</summary>
        public bool useHeader = true;

        public bool useTouchCover;
    }
}
