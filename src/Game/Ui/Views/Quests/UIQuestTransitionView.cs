namespace VkoUI;

/// <summary>The wipe under which the quest screen changes from one of its views to another.</summary>
public sealed partial class UIQuestTransitionView : UIClassBase
{
    [Field] private readonly QuestTransitionAnimationController _transitionAnimationController;

    public override void In() => _transitionAnimationController.Play("In");
    public override void Out() => _transitionAnimationController.Play("Out");

    public void SetInAnimationCallback(Action? callback) =>
        _transitionAnimationController.onCompletedInAnimation = callback;

    [Spare] public void SetNextViewCallback(Action? callback) => _transitionAnimationController.onNextView = callback;

    public void SetOutAnimationFinishCallback(Action? callback) =>
        _transitionAnimationController.onCompletedOutAnimation = callback;

    /// <param name="onNext">Runs while the screen is covered.</param>
    public void Transition(Action? onNext, Action? onEnd = null)
    {
        SetInAnimationCallback(onNext + Out);
        SetOutAnimationFinishCallback(onEnd);
        In();
    }

    /// <summary>Uncovers at once, and calls nobody.</summary>
    public void Reset() => _transitionAnimationController.Play();
}

public sealed class QuestTransitionAnimationController : UISimpleAnimationController
{
    public Action? onCompletedInAnimation { get; set; }
    public Action? onCompletedOutAnimation { get; set; }
    public Action? onNextView { get; set; }

    [ClipEnd("In")] public void OnCompletedInAnimation() => onCompletedInAnimation?.Invoke();
    [ClipEnd("Out")] public void OnCompletedOutAnimation() => onCompletedOutAnimation?.Invoke();
    public void OnShowNextView() => onNextView?.Invoke();
}
