namespace VkoUI;

/// <summary>What the whole ring menu, its circle and each entry share: an animation to come and go by.</summary>
public abstract class UITopMenuCircleLayer<TSelf, TAnimation> : Component, INeedsParts
    where TSelf : UITopMenuCircleLayer<TSelf, TAnimation>
    where TAnimation : UITopMenuCircleAnimation, new()
{
    private bool _isInitialize;

    public Action<TSelf>? onStart { get; set; }
    public Action<TSelf>? onFinishedIn { get; set; }
    public Action<TSelf>? onFinishedOut { get; set; }

    public bool isAnimation => Animation.isAnimation;

    internal TAnimation Animation => field ??= Object.GetOrAdd<TAnimation>();

    public void Initialize()
    {
        if (_isInitialize) return;
        _isInitialize = true;
        Animation.Initialize(true);
        Animation.onFinishedIn += () => onFinishedIn?.Invoke((TSelf)this);
        Animation.onFinishedOut += () => onFinishedOut?.Invoke((TSelf)this);
    }

    /// <summary>Hides it at once, ready to come in.</summary>
    public void ResetAnimation() => Initialized().Wait();

    /// <summary>Shows it at once.</summary>
    public void StartInLoopAnimation() => Initialized().InLoop();

    public void StartInAnimation()
    {
        if (!isAnimation) Initialized().In();
    }

    public void StartOutAnimation()
    {
        if (!isAnimation) Initialized().Out();
    }

    protected override void OnStart()
    {
        Initialize();
        onStart?.Invoke((TSelf)this);
    }

    private TAnimation Initialized()
    {
        Initialize();
        return Animation;
    }
}
