namespace VkoUI;

/// <summary>A picture in its left or upper half, or upper left quarter, and mirrored into the rest.</summary>
public sealed class ReflectImage : SpriteGraphic
{
    public enum Orienrtation { Horizontal, Vertical, Both }

    [Field] public Orienrtation orientation { get; set => Set(ref field, value); }

    public override void Build(MeshBuilder mesh)
    {
        ReadOnlySpan<float> lines = [0, 0.5f, 1];
        mesh.Texture = sprite?.Texture;
        foreach (var y in lines)
        {
            foreach (var x in lines)
            {
                var u = orientation == Orienrtation.Vertical ? x : 1 - Math.Abs(2 * x - 1);
                var v = orientation == Orienrtation.Horizontal ? y : Math.Abs(2 * y - 1);
                mesh.AddVertex(PlaceAt(new Vector2(x, y)), UvAt(new Vector2(u, v)), Color);
            }
        }
        JoinGrid(mesh, 3);
    }
}
