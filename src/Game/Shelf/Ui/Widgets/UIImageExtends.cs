namespace VkoUI;

/// <summary>An image whose opacity, apart from its colour, documents and clips can set.</summary>
public sealed class UIImageExtends : Image
{
    [Field] public float canvasAlpha { get => RendererAlpha; set => RendererAlpha = value; }

    public void SetCanvasColor(Color value) => Color = value;
}
