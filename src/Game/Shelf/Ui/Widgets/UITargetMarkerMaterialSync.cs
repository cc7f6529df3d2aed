namespace VkoUI;

/// <summary>Gives the image of a marker its picture, tiling and tint, and lets a clip fade the tint.</summary>
public class UITargetMarkerMaterialSync : Component, IAfterAnimation
{
    [Field] private Sprite? _mainTexture = null;
    [Field] private Vector2 _tiling = Vector2.One;
    [Field] private Vector2 _offset = default;
    [Field] private Color _tintColor = Color.White;

    /// <summary>Whether a clip moves <see cref="alpha"/>.</summary>
    [Field] private bool _isAnimation = false;

    [Field] public float alpha { get; set; }

    private Image Renderer => field ??= Object.GetOrAdd<Image>();
    private Material Block => field ??= UIShaders.Create(UIShader.Tint, Renderer);

    public virtual void UpdateProperty() => SetupMaterialProperty();

    public virtual void SetupMaterialProperty()
    {
        if (_mainTexture is not null) Renderer.Sprite = _mainTexture;
        Renderer.Material = Block.SetSprite("_MainTex", Renderer.Sprite).SetTiling("_MainTex", _tiling, _offset)
            .Set("_Color", _tintColor);
    }

    public void SetAlpha(float value) => Block.Set("_Color", _tintColor = _tintColor.WithAlpha(value));

    public void AfterAnimation()
    {
        if (_isAnimation) SetAlpha(alpha);
    }

    protected override void OnCreate() => UpdateProperty();
}
