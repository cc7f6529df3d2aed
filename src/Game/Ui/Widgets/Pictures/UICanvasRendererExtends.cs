namespace VkoUI;

/// <summary>The opacity of the graphic on its object, apart from its colour, for code and clips to set.</summary>
public sealed class UICanvasRendererExtends : Component
{
    [Field]
    public float alpha
    {
        get;
        set
        {
            field = value;
            renderer?.RendererAlpha = value;
        }
    } = 1;

    public Color color => renderer?.Color ?? Color.White;
    public Graphic? renderer => field ??= Object?.Get<Graphic>();

    public void SetAlpha(float value) => alpha = value;
    [Spare] public void SetColor(Color value) => renderer?.Color = value;

    protected override void OnEnable() => SetAlpha(alpha);
}
