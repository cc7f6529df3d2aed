using Tarnel.Engine.Figures;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>
/// Shows a place of its own inside a view: what stands below <see cref="Stage"/>, seen by <see cref="Camera"/>, with as
/// many pixels as it has on the screen. No other camera sees that place.
/// </summary>
public sealed class SceneView : Graphic
{
    /// <summary>Before every camera whose canvases may show it.</summary>
    private const float CameraDepth = -1000;

    private const int MostPixels = 4096;

    private IDisposable? _step;
    private RenderTarget? _target;

    /// <summary>At what part of those pixels it is drawn.</summary>
    public float Resolution { get; set; } = 1;

    /// <summary>It is switched on and off with this graphic, and goes with it.</summary>
    public SceneObject Stage => field ??= CreateStage();

    public Camera Camera => field ??= new SceneObject("Camera", Stage).Add<Camera>(camera =>
        (camera.Depth, camera.Background, camera.Enabled) = (CameraDepth, Color.Clear, false));

    /// <summary>All that lies under a pointer's position.</summary>
    public Ray RayAt(Vector2 position)
    {
        var area = Object.Rect.LocalRect;
        return Camera.ScreenToRay((Object.Rect.FromPicture(position) - area.Min) / area.Size * Camera.PixelSize);
    }

    public override void Build(MeshBuilder mesh)
    {
        if (_target is null) return;
        mesh.Texture = _target.Texture;
        mesh.AddQuad(Object.Rect.LocalRect, new Rect(0, 0, 1, 1), Color);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Stage.ActiveSelf = true;
        _step = World.On(FramePhase.Layout, FitTexture);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _step?.Dispose();
        if (Stage.Exists()) Stage.ActiveSelf = false;
    }

    protected override void OnDestroy() => _target?.Dispose();

    private SceneObject CreateStage()
    {
        var stage = new SceneObject(Object.Name + "Stage") { ActiveSelf = IsRunning, Clock = Object.Clock };
        stage.MoveTo(World.Scenes.Lasting);
        Object.Lifetime.Register(stage.DestroyNow);
        stage.Add<Booth>();
        return stage;
    }

    /// <summary>
    /// By the canvas's scale alone, so that a view that pops up doesn't ask for a new texture each frame.
    /// </summary>
    private void FitTexture()
    {
        var pixels = Object.Rect.LocalRect.Size * (Object.GetAbove<Canvas>()?.ScaleFactor ?? 1) * Resolution;
        var (width, height) = (Math.Clamp((int)pixels.X, 1, MostPixels), Math.Clamp((int)pixels.Y, 1, MostPixels));
        if (_target?.Width == width && _target.Height == height) return;
        _target?.Dispose();
        Camera.Target = _target = World.Graphics.CreateTarget(width, height, depth: true);
        Camera.Enabled = true;
        MarkChanged();
    }
}
