namespace VkoUI;

/// <summary>The typing of the talk window, and the taps that complete a page and ask for more.</summary>
public sealed partial class XIUIAdvTalkWindow : XIUICustomBase
{
    /// <summary>Seconds for which a page can't be left by the tap that was meant to complete it.</summary>
    private const double SettlingTime = 0.3;

    [Field] public readonly AdvTalkWindowFeedIcon feedIcon;
    [Field] private readonly NormalTypewriterText _typewriter;
    [Field] private readonly UIButton _touchArea;

    private Action? _onTouch;
    private double _completedAt;

    /// <summary>Whether the page has been typed.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>Whether a tap has let the line end.</summary>
    public bool CanNextStep { get; set; }

    public bool statePlay { get; private set; }

    public void SetOnTouchCallback(Action callback) => _onTouch = callback;
    public void Hide() => feedIcon.Out();

    /// <summary>For a talk that has no menu to leave it by.</summary>
    public void LetBackKeyReadOn() => _touchArea.Object.Tag = AndroidBackKeyPresenter.LowTag;

    public void GetPages(string text, List<string> pages) =>
        TextWindowPagingHelper.AppendPage(_typewriter.label, null, text, pages);

    public override void OnSet()
    {
        statePlay = IsComplete = CanNextStep = false;
        _typewriter.First();
        feedIcon.Out();
    }

    public void PlayTypewriter()
    {
        if (statePlay) return;
        statePlay = true;
        _typewriter.Play();
    }

    public void OnCompleteTypewriter()
    {
        (statePlay, IsComplete, _completedAt) = (false, true, World.RealClock.Time);
        feedIcon.In();
    }

    protected override void OnFirstSet()
    {
        _touchArea.onClick += OnTap;
        _typewriter.onComplete = OnCompleteTypewriter;
    }

    private void OnTap()
    {
        if (statePlay)
        {
            _typewriter.Last();
            OnCompleteTypewriter();
            return;
        }
        if (IsComplete && World.RealClock.Time < _completedAt + SettlingTime) return;
        if (feedIcon.IsShow) UISoundPlayer.Play(UISoundPlayer.SEList.EVENT_PAGE_FEED);
        _onTouch?.Invoke();
        feedIcon.Out();
    }
}
