namespace VkoUI;

/// <summary>The ring of the seven arts of growth, before the field.</summary>
public sealed partial class UIRefineTopView : UIRingMenuView
{
    [Part] public readonly XIUITopMenuCircleSelector circleSelector;
    [Part] public readonly XIUITutorialData tutorialData;

    protected override void OnFinishedIn() => entity.onFinishedIn?.Invoke();
    protected override void OnFinishedOut() => entity.onFinishedOut?.Invoke();

    public partial class Entity
    {
        public Action? onFinishedIn, onFinishedOut;
    }
}

public sealed class UIRefineTopViewAnimation : UIRingMenuAnimation;
