namespace VkoUI;

/// <summary>Shows an image only where another picture is opaque.</summary>
public class SimpleMask : Component, ILateUpdate
{
    /// <summary>The one on its own object, unless the document names another.</summary>
    [Field] private Image? _image;
    [Field] private Sprite? _maskTexture = null;
    [Field] private Vector2 _mainTexTiling = Vector2.One;
    private Sprite? _masked;

    /// <summary>Shows with the next <see cref="SetMaterial"/>.</summary>
    [Field] public Vector2 MainTexOffset { get; set; }

    protected Material? CachedMaterial { get; private set; }

    protected virtual UIShader Shader => UIShader.SimpleMask;

    public virtual void SetMaterial()
    {
        _image ??= Get<Image>();
        if (_image is null || _maskTexture is null) return;
        _masked = _image.Sprite;
        _image.Material = (CachedMaterial ??= UIShaders.Create(Shader, _image))
            .SetSprite("_MaskTex", _maskTexture)
            .SetSprite("_MainTex", _masked)
            .SetTiling("_MainTex", _mainTexTiling, MainTexOffset);
    }

    public virtual void LateUpdate()
    {
        // A picture that is loaded later lies elsewhere in the atlas.
        if (_image is not null && _image.Sprite != _masked) SetMaterial();
    }

    protected override void OnCreate() => SetMaterial();
}
