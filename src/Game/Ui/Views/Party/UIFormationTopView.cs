namespace VkoUI;

/// <summary>The ring of all that belongs to parties, before the field.</summary>
public sealed partial class UIFormationTopView : UIRingMenuView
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

public sealed class UIFormationTopViewAnimation : UIRingMenuAnimation;
