namespace VkoUI;

/// <summary>Lets a flash run round in the image of a marker, behind a mask.</summary>
public sealed class UIRotateMaskMaterialSync : Component, ILateUpdate
{
    [Field] private Sprite? _flashTexture = null;
    [Field] private Sprite? _maskTexture = null;

    /// <summary>Turns a second.</summary>
    [Field] private float _speed = 0;

    /// <summary>Left clear, the flash keeps its own colour.</summary>
    [Field] private Color _effectColor = Color.Clear;

    private Image Renderer => field ??= Object.GetOrAdd<Image>();
    private Material Block => field ??= UIShaders.Create(UIShader.RotateLineEffect, Renderer);

    public void UpdateProperty() => SetupMaterialProperty();

    public void SetupMaterialProperty()
    {
        Block.SetSprite("_MaskTex", _maskTexture).SetSprite("_EffectTex", _flashTexture).Set("_RotationSpeed", _speed);
        if (_effectColor != Color.Clear) Block.Set("_EffectColor", _effectColor);
        Renderer.Material = Block;
    }

    public void LateUpdate() => Block.SetTime(Object);

    protected override void OnCreate() => UpdateProperty();
}
