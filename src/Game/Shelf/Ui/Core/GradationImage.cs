namespace VkoUI;

/// <summary>A picture whose edges fade into a second colour.</summary>
public sealed class GradationImage : SpriteGraphic
{
    [Field] public Color GradationColor { get; set => Set(ref field, value); } = Color.White.WithAlpha(0);

    /// <summary>The parts of its size over which it fades: left, bottom, right, top.</summary>
    [Field] public Vector4 Boundary { get; set => Set(ref field, value); } = new(0.2f);

    public override void Build(MeshBuilder mesh)
    {
        ReadOnlySpan<float> columns = [0, Boundary.X, 1 - Boundary.Z, 1];
        ReadOnlySpan<float> rows = [0, Boundary.Y, 1 - Boundary.W, 1];
        mesh.Texture = sprite?.Texture;
        for (var row = 0; row < rows.Length; row++)
        {
            for (var column = 0; column < columns.Length; column++)
            {
                var part = new Vector2(columns[column], rows[row]);
                var isInner = row is 1 or 2 && column is 1 or 2;
                mesh.AddVertex(PlaceAt(part), UvAt(part), isInner ? Color : GradationColor);
            }
        }
        JoinGrid(mesh, 4);
    }
}
