namespace Tarnel;

[Page(Chapter, "Image passes",
    "What a camera can do to its picture, and a picture of the whole window.",
    Frame = PageFrame.Screen)]
public sealed class ImagePassPage : StudioPage
{
    private ColorPass _color = null!;
    private BlurPass _blur = null!;
    private ZoomBlurPass _zoom = null!;
    private RawImage _photo = null!;
    private RenderTarget? _captured;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("An old memory", "click Sepia"),
        Check("It is sepia", () => _color.Sepia > 0.4f),
        Step("Take a picture", "click Capture"),
        Check("It is shown", () => _photo.IsRunning && _photo.Texture?.Width == (int)World.Screen.Size.X),
    ];

    protected override async Task OnOpenAsync()
    {
        await ShowAsync("Stage", Exhibits.SampleStage);
        (await ShowAsync("Hero", Exhibits.Hero)).Transform.Rotation = Angles.ToRotation(new Vector3(0, 160, 0));
        var camera = View.Camera.Object;
        _color = camera.Add<ColorPass>();
        _blur = camera.Add<BlurPass>(blur => blur.Radius = 0);
        _zoom = camera.Add<ZoomBlurPass>(zoom => zoom.Strength = 0);
        _photo = SceneObject.CreateRect("photo", View.Object).Add<RawImage>(photo => photo.Enabled = false);
        (_photo.Object.Rect.SizeDelta, _photo.Object.Rect.AnchoredPosition) =
            (new Vector2(512, 288), new Vector2(-440, -360));
    }

    protected override void DrawControls(Gui gui)
    {
        _blur.Radius = gui.Slider("Blur", _blur.Radius, 0, 60);
        _zoom.Strength = gui.Slider("Zoom blur", _zoom.Strength, 0, 0.4f);
        _color.Saturation = gui.Slider("Saturation", _color.Saturation, 0, 2);
        _color.Sepia = gui.Slider("Sepia", _color.Sepia, 0, 1);
        _color.Hue = gui.Slider("Hue", _color.Hue, -180, 180);
        _color.Contrast = gui.Slider("Contrast", _color.Contrast, 0, 2);
        _color.Brightness = gui.Slider("Brightness", _color.Brightness, -0.5f, 0.5f);
        _color.Negative = gui.Slider("Negative", _color.Negative, 0, 1);
        gui.Space(12);
        if (gui.Button("Capture")) CaptureAsync().Forget();
    }

    protected override void OnDestroy() => _captured?.Dispose();

    private async Task CaptureAsync()
    {
        await Wait.EndOfFrame(Object.Lifetime);
        var older = _captured;
        _captured = World.Cameras.Capture();
        (_photo.Texture, _photo.Enabled) = (_captured.Texture, true);
        older?.Dispose();
    }
}
