/*
 * Three ways to show the strength that GaussianBlurBase works out. The two camera blurs draw in
 * Apply and may keep a picture in Capture, while ImageGaussianBlur leaves the camera's picture
 * alone and swaps the material of one graphic in Update. ScreenCaptureBlur also steps through a
 * State, which StartBlur sets and Apply moves on.
 */
namespace Tarnel;

/// <summary>Blurs all that its camera has drawn.</summary>
public sealed class CameraGaussianBlur : CaptureGaussianBlurBase
{
    /// <summary>Whether the picture freezes when the strength has stopped changing.</summary>
    [Field] private readonly bool _captureEnabled = false;

    public static CameraGaussianBlur? Find(string name) =>
        World.Current.Scenes.All<CameraGaussianBlur>().FirstOrDefault(blur => blur.Object.Name == name);

    protected override void Apply(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        // While the strength changes, the live picture is blurred anew and an old capture dropped.
        // Once it rests, the first pass fills the capture and later ones only draw it again.
        if (IsPlaying() || !_captureEnabled)
        {
            ReleaseCaptureTexture();
            Blur(painter, picture, to);
            return;
        }
        if (Capture is null) Blur(painter, picture, CreateCaptureTexture(picture));
        painter.Draw(ImagePainter.Unchanged, Capture!.Texture, to);
    }
}

/// <summary>Freezes the picture of its camera and blurs it; a blur to 0 fades back to what goes on.</summary>
public sealed class ScreenCaptureBlur : CaptureGaussianBlurBase
{
    public enum State { PrepareBlurImage, CreateBlurImage, RenderBlurImage, EraseBlurImage }

    private const string Faded = "vec4 shade(vec2 uv) { return texture(picture, uv) * values[0].x; }";

    /// <summary>
    /// Here the state decides when there is an effect, so a strength of 0 must not switch the
    /// component off.
    /// </summary>
    public ScreenCaptureBlur() => autoDisable = false;

    public State state { get; private set; }

    protected override bool HasEffect => state != State.PrepareBlurImage;

    public override void StartBlur(float startBlurScale, float targetBlurScale, float duration, Action? onFinished)
    {
        // Set before the base call, which with a duration of 0 finishes at once and runs the
        // callback; a blur started there would otherwise have its state overwritten.
        state = targetBlurScale > 0 ? State.CreateBlurImage : State.EraseBlurImage;
        base.StartBlur(startBlurScale, targetBlurScale, duration, onFinished);
    }

    protected override void Apply(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        if (Capture is null) painter.Draw(ImagePainter.Unchanged, picture, CreateCaptureTexture(picture));
        var frozen = Capture!;
        if (state == State.EraseBlurImage)
        {
            painter.Draw(ImagePainter.Unchanged, picture, to);
            // The frozen picture lies over the live one and thins out: at a time of 0.25 it still
            // counts 0.75. At the end it counts 0, and OnDisable drops it and resets the state.
            painter.Draw(Faded, frozen.Texture, to, [new Vector4(1 - normalizeTime)], Blend.Alpha);
            if (!IsPlaying()) OnDisable();
        }
        else if (IsPlaying()) Blur(painter, frozen.Texture, to);
        else
        {
            // During the change the capture stays sharp and is blurred afresh for each pass, so
            // blurs don't pile up. At rest it is blurred into itself once, and the new state keeps
            // that from happening again.
            if (state == State.CreateBlurImage) Blur(painter, frozen.Texture, frozen);
            state = State.RenderBlurImage;
            painter.Draw(ImagePainter.Unchanged, frozen.Texture, to);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        state = State.PrepareBlurImage;
    }
}

/// <summary>Blurs one picture on a canvas, through a material.</summary>
public sealed class ImageGaussianBlur : GaussianBlurBase
{
    private const float BaseBlurScale = 3;

    /// <summary>
    /// Nine samples in a square weigh 4 in the middle, 2 at the sides and 1 at the corners, 16
    /// together, hence the division.
    /// </summary>
    private const string Shade = """
        uniform sampler2D _MainTex;
        uniform vec4 _BlurSize;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec4 sum = vec4(0.0);
            for (int i = 0; i < 9; i++)
            {
                vec2 at = vec2(i % 3 - 1, i / 3 - 1);
                sum += texture(_MainTex, uv + at * _BlurSize.xy) * (2.0 - abs(at.x)) * (2.0 - abs(at.y));
            }
            return sum / 16.0 * tint;
        }
        """;

    /// <summary>Whether the strength counts in units of the canvas, not in pixels of the texture.</summary>
    [Field] private readonly bool _userDisplaySize = false;

    private readonly Material _material = new(Shade);
    private Graphic? _image;
    private Material? _originalMaterial;

    protected override bool HasEffect => false;

    /// <summary>None where there is nothing to blur.</summary>
    public static ImageGaussianBlur? CreateImageGaussianBlur(SceneObject root) => root.Get<ImageGaussianBlur>()
        ?? (root.GetBelow<Graphic>().FirstOrDefault() is { } image
        ? root.Add<ImageGaussianBlur>(own => own.SetImage(image)) : null);

    /// <summary>
    /// Remembers the graphic's own material, which OnDisable puts back.
    /// </summary>
    public void SetImage(Graphic? image) => (_image, _originalMaterial) = (image, image?.Material);

    public override void Update()
    {
        base.Update();
        // Checked after the base update, which may have just ended the change and switched this
        // off; setting the material then would undo its restoring.
        if (!Enabled || ((_image as RawImage)?.Texture ?? (_image as Image)?.Sprite?.Texture) is not { } texture)
            return;
        var size = _userDisplaySize ? _image!.Object.Rect.Size : new Vector2(texture.Width, texture.Height);
        // The distance between samples as a share of the picture: strength 1 on a width of 300
        // gives 3 / 300 = 0.01.
        var step = new Vector2(GetBlurScale() * BaseBlurScale) / size;
        _image!.Material = _material.Set("_MainTex", texture).Set("_BlurSize", new Vector4(step, 0, 0));
    }

    protected override void Apply(ImagePainter painter, Texture picture, RenderTarget? to) =>
        painter.Draw(ImagePainter.Unchanged, picture, to);

    /// <summary>
    /// A graphic already given through SetImage goes before the one on this object.
    /// </summary>
    protected override void OnCreate() => SetImage(_image ?? Get<Graphic>());
    protected override void OnDisable() => _image?.Material = _originalMaterial;
}
