namespace VkoUI;

/// <summary>The ring of all that belongs to parties, before the field.</summary>
public sealed partial class UIFormationTopView : UIClassBase
{
    [Part] public readonly XIUITopMenuCircleSelector circleSelector;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly UIFormationTopViewAnimation _animationController;

    public bool isAnimation => _animationController.isAnimation;

    public void ResetAnimation() => _animationController.Wait();

    public void StartInAnimation()
    {
        if (!isAnimation) _animationController.In();
    }

    public void StartOutAnimation()
    {
        if (!isAnimation) _animationController.Out();
    }

    protected override void OnFirstSet()
    {
        _animationController.Initialize(true);
        _animationController.onFinishedIn += () => entity.onFinishedIn?.Invoke();
        _animationController.onFinishedOut += () => entity.onFinishedOut?.Invoke();
    }

    public partial class Entity
    {
        public Action? onFinishedIn, onFinishedOut;
    }
}

/// <summary>Brings the frame in and then the ring, and takes both out together. Touches pass only in between.</summary>
public sealed class UIFormationTopViewAnimation : UIScriptInOutBase, INeedsParts
{
    [Field] private readonly XIUITopMenuCircleSelector _circleSelector = null!;
    [Field] private readonly UISimpleAnimationController _bgFrameAnimation = null!;
    [Field] private readonly float _waitForInTime = 0.5f;

    private bool _isFramePlaying;

    private bool TakesTouches { set => Object.GetOrAdd<CanvasGroup>().BlocksTouches = value; }

    protected override void OnInitialize(bool isNormalInit)
    {
        _isDisableTransitSameInOut = true;
        _bgFrameAnimation.onCompletedAnimation = () => _isFramePlaying = false;
    }

    protected override void DoWait()
    {
        TakesTouches = false;
        _circleSelector.ResetAnimation();
        _bgFrameAnimation.Play();
    }

    protected override IEnumerator<Yield> DoIn()
    {
        TakesTouches = false;
        if (_waitForInTime > 0) yield return Yield.Seconds(_waitForInTime);
        PlayFrame("in");
        while (_isFramePlaying) yield return Yield.NextFrame;
        _circleSelector.StartInAnimation();
        while (_circleSelector.isAnimation) yield return Yield.NextFrame;
        TakesTouches = true;
        FinishedAnimation();
    }

    protected override IEnumerator<Yield> DoOut()
    {
        TakesTouches = false;
        PlayFrame("out");
        _circleSelector.StartOutAnimation();
        while (_isFramePlaying || _circleSelector.isAnimation) yield return Yield.NextFrame;
        FinishedAnimation();
    }

    private void PlayFrame(string clip)
    {
        _isFramePlaying = true;
        _bgFrameAnimation.Play(clip);
    }
}
