namespace VkoUI;

/// <summary>Fits something to the screen when it is created and whenever its size or safe area changes.</summary>
public class UIResolution : Component, IUpdate
{
    public enum MatchScaler { WIDTH, HEIHGT }

    /// <summary>On by default: a window can be resized.</summary>
    [Field] private readonly bool _checkResolutionUpdate = true;

    private Vector4 _safeMargins;

    [Field] public Vector2 baseResolution { get; private set; } = new(1920, 1080);

    public Vector2 resolution { get; private set; }

    public void ExecuteUpdateWhenMatches()
    {
        var now = (World.Screen.Size, World.Screen.SafeMargins);
        if ((resolution, _safeMargins) == now) return;
        (resolution, _safeMargins) = now;
        OnUpdate();
    }

    /// <summary>The screen's aspect counts in whole numbers: the height leads from twice as wide as high.</summary>
    public MatchScaler MatchCanvasScaler() =>
        baseResolution.X / baseResolution.Y <= MathF.Floor(resolution.X / resolution.Y)
            ? MatchScaler.HEIHGT
            : MatchScaler.WIDTH;

    public void Update()
    {
        if (_checkResolutionUpdate) ExecuteUpdateWhenMatches();
    }

    protected virtual void OnUpdate() { }

    protected override void OnCreate() => ExecuteUpdateWhenMatches();

    protected void FitMovie(AspectFitter? frame) =>
        frame?.Mode = MatchCanvasScaler() == MatchScaler.HEIHGT ? AspectMode.FromHeight : AspectMode.FromWidth;
}
