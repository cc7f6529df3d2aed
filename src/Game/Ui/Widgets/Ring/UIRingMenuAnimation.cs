/*
 * Runs the coming and going of a ring menu screen as coroutines over two players, the frame's
 * clips and the circle selector. DoWait resets both, DoIn plays them one after the other, and
 * DoOut starts them together and waits for the slower. Touches are blocked at the start of each
 * step and let through at the end of DoIn.
 */
namespace VkoUI;

/// <summary>Brings the frame in and then the ring, and takes both out together. Touches pass only in between.</summary>
public abstract class UIRingMenuAnimation : UIScriptInOutBase, INeedsParts
{
    [Field] private readonly XIUITopMenuCircleSelector _circleSelector = null!;
    [Field] private readonly UISimpleAnimationController _bgFrameAnimation = null!;
    /// <summary>
    /// In seconds; zero or less starts the frame without a wait.
    /// </summary>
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
        // Raised before Play, so that a clip which completes at once still leaves the flag down
        // and the waiting loops can end.
        _isFramePlaying = true;
        _bgFrameAnimation.Play(clip);
    }
}
