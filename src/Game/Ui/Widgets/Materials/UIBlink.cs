namespace VkoUI;

/// <summary>Lets an image that lies over another come and go without end.</summary>
public sealed class UIBlink : Component
{
    /// <summary>The one on its own object, unless the document names another.</summary>
    [Field] private Image? _image;

    /// <summary>Seconds of one way.</summary>
    [Field] private float _duration = 0.5f;
    [Field] private float _from = 0;
    [Field] private float _to = 1;
    [Field] private Ease _easeType = Ease.QuadInOut;
    private Material? _cachedMaterial;
    private Tween _alphaTween;

    public enum BlendMode { AlphaBlend, Additive, Multiply }

    [Field] public BlendMode blendMode { get; set; }

    public Image image => _image ??= Object.GetOrAdd<Image>();

    /// <summary>Also hides the image: whoever plays it raises its renderer's alpha.</summary>
    public void Init()
    {
        _cachedMaterial = UIShaders.Create(UIShader.Blink, image);
        SetBlendMode();
        image.RendererAlpha = 0;
    }

    public void SetBlendMode()
    {
        if (_cachedMaterial is null) return;
        var (source, destination, blend) = blendMode switch
        {
            BlendMode.Additive => (5, 1, Blend.Alpha),
            BlendMode.Multiply => (2, 0, Blend.Multiply),
            _ => (5, 10, Blend.Alpha),
        };
        image.Material = new Material(_cachedMaterial.Set("_SrcBlend", source).Set("_DstBlend", destination))
        {
            Blend = blend,
        };
    }

    public void PlayAnimation()
    {
        if (_cachedMaterial is null) Init();
        ResetAnimation();
        SetAlpha(0);
        _alphaTween = World.Tweens.Run(this, _from, _to, _duration, static (blink, alpha) => blink.SetAlpha(alpha))
            .With(_easeType).Repeat(pingPong: true);
    }

    /// <summary>The image stays as it is at that moment.</summary>
    public void StopAnimation() => _alphaTween.End();

    public void ResetAnimation()
    {
        StopAnimation();
        _alphaTween = default;
    }

    private void SetAlpha(float alpha) => _cachedMaterial?.Set("_Alpha", alpha);
}
