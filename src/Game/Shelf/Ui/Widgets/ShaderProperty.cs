namespace VkoUI;

/// <summary>Gives an image a material of its own, which mutators can then change.</summary>
public sealed class ShaderProperty : Component
{
    /// <summary>The one on its own object, unless the document names another.</summary>
    [Field] public Image? baseThumb { get; set; }
    [Field] public UIShader baseShader { get; set; }
    [Field] public Color baseColor { get; set; } = new(0, 0, 1);

    protected override void OnStart()
    {
        baseThumb ??= Get<Image>();
        baseThumb?.Material = UIShaders.Create(baseShader, baseThumb).Set("_Color", baseColor);
    }
}
