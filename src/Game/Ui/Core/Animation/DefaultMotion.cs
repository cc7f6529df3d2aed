namespace VkoUI;

/// <summary>
/// How a view without clips comes and goes: it fades, and a node called "window" grows into its place.
/// </summary>
internal sealed class DefaultMotion
{
    private const float InSeconds = 0.2f;
    private const float OutSeconds = 0.13f;
    private const float SmallestWindow = 0.94f;

    private readonly CanvasGroup _veil;
    private readonly Transform? _window;
    private readonly Vector3 _windowScale;
    private Tween _tween;

    public DefaultMotion(UIClassBase view)
    {
        // A second group: the view's own belongs to its handler and its code.
        _ = view.canvasGroup;
        _veil = view.Object.Add<CanvasGroup>();
        _window = view.Object.FindDeep("window")?.Transform;
        _windowScale = _window?.LocalScale ?? Vector3.One;
    }

    public bool IsPlaying => _tween.IsRunning;

    public void Play(bool comesIn)
    {
        _tween.End();
        var from = comesIn ? 0 : _veil.Alpha;
        Show(from);
        _tween = _veil.World.Tweens
            .Run(_veil, from, comesIn ? 1 : 0, comesIn ? InSeconds : OutSeconds, (_, part) => Show(part))
            .With(comesIn ? Ease.CubicOut : Ease.QuadIn);
    }

    /// <summary>Leaves the view as if it had never been moved.</summary>
    public void Reset()
    {
        _tween.End();
        Show(1);
    }

    private void Show(float part)
    {
        _veil.Alpha = part;
        _window?.LocalScale = _windowScale * float.Lerp(SmallestWindow, 1, part);
    }
}
