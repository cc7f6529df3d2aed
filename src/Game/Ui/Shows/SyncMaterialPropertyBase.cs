namespace Pelk.Animation;

/// <summary>
/// Gives the graphic beside it a material, and copies its own fields into that after the animation of each frame: clips
/// move fields, not a material's values.
/// </summary>
public abstract class SyncMaterialPropertyBase : Component, ILateUpdate
{
    public enum BlendMode { NONE, ALPHA_BLEND, ADDITIVE, SCREEN, MULTIPLE }

    /// <summary>The scale and shift of a texture that leave it as it is.</summary>
    protected static readonly Vector4 Whole = new(1, 1, 0, 0);

    private Graphic? _graphic;

    /// <summary>Several on one object write into the same.</summary>
    protected Material? Material => _graphic?.Material;

    public bool IsExistMaterial() => Material is not null;
    public bool IsHide() => _graphic?.Color.A == 0 || Transform.LocalScale is { X: 0 } or { Y: 0 };

    /// <summary>The function "shade" with its own uniforms, after all that <see cref="UIShaders"/> offers.</summary>
    protected abstract string Shade { get; }

    public void LateUpdate()
    {
        if (!IsExistMaterial() || IsHide()) return;
        Material!.SetTime(Object);
        Set("_MainTex", (_graphic as Image)?.Sprite);
        SyncProperty();
    }

    protected abstract void SyncProperty();

    protected override void OnCreate()
    {
        if ((_graphic = Get<Graphic>()) is null) UILogger.Log("rendererまたはgraphicが存在しません:" + Object.Name);
        else _graphic.Material ??= UIShaders.Create(Shade);
        LateUpdate();
    }

    protected void Set(string name, float value) => Material!.Set(name, value);
    protected void Set(string name, bool keyword) => Material!.Set(name, keyword ? 1 : 0);
    protected void Set(string name, Color value) => Material!.Set(name, value);
    protected void Set(string name, Vector4 value) => Material!.Set(name, value);
    protected void Set(string name, Sprite? picture) => Material!.SetSprite(name, picture);

    /// <summary>
    /// Adding, which a screen does too, is the usual blend with no opacity, which is the shader's to give.
    /// </summary>
    protected void UpdateBlendMode(BlendMode mode)
    {
        Material!.Blend = mode == BlendMode.MULTIPLE ? Blend.Multiply : Blend.Alpha;
        Set("_DstBlend", mode is BlendMode.ADDITIVE or BlendMode.SCREEN ? 1 : 10);
    }
}

/// <summary>Lets a clip colour a card that is put below it later.</summary>
public sealed class SyncPropertySkeletonColor : Component, ILateUpdate
{
    private CardEffectManager? _card;

    [Field] public Color SkeletonColor { get; set; } = Color.White;
    [Field] public bool LightweightMode { get; set; }

    public void LateUpdate()
    {
        if (!_card.Exists() && (_card = Object.GetBelow<CardEffectManager>().FirstOrDefault()) is null) return;
        (_card.Color, _card.LightWeightMode) = (SkeletonColor, LightweightMode);
        _card.UpdateColor();
    }
}
