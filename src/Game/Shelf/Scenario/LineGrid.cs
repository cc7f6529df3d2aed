namespace Tarnel;

/// <summary>Lines around so many cells of one unit, from its origin to the right and up.</summary>
public sealed class LineGrid : Graphic
{
    [Field] public Vector2 size { get; set => Set(ref field, value); }
    [Field] public float lineSize { get; set => Set(ref field, value); }

    public override void Build(MeshBuilder mesh)
    {
        for (var x = 0; x <= size.X; x++) mesh.AddQuad(new Rect(x, 0, lineSize, size.Y), default, Color);
        for (var y = 0; y <= size.Y; y++)
            mesh.AddQuad(new Rect(0, y - lineSize, size.X + lineSize, lineSize), default, Color);
    }
}
