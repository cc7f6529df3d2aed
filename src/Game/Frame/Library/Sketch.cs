namespace Tarnel;

/// <summary>A graphic that code draws with lines and shapes; mark it as changed to have it drawn anew.</summary>
public sealed class Sketch : Graphic
{
    private readonly UtilDraw2D _pen = new();

    public Action<UtilDraw2D>? Drawing { get; set => Set(ref field, value); }

    public override void Build(MeshBuilder mesh)
    {
        _pen.Begin(mesh, Object.Rect.LocalRect);
        Drawing?.Invoke(_pen);
        _pen.End();
    }
}
