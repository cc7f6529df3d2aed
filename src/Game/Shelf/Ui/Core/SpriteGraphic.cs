namespace VkoUI;

/// <summary>A graphic that spreads a picture over a mesh of its own. Without a picture it is plain colour.</summary>
public abstract class SpriteGraphic : Graphic
{
    [Field] public Sprite? sprite { get; set => Set(ref field, value); }

    /// <summary>The point at these fractions of its rectangle.</summary>
    protected Vector2 PlaceAt(Vector2 part) => Object.Rect.LocalRect.Min + part * Object.Rect.Size;

    /// <summary>The texture coordinate at these fractions of its picture.</summary>
    protected Vector2 UvAt(Vector2 part) => sprite is null ? part : sprite.Uv.Min + part * sprite.Uv.Size;

    /// <summary>Joins corners that were added row by row, so many to a row and as many rows.</summary>
    protected static void JoinGrid(MeshBuilder mesh, int side)
    {
        for (var row = 0; row < side - 1; row++)
        {
            for (var column = 0; column < side - 1; column++)
            {
                var (a, b) = (row * side + column, (row + 1) * side + column);

                // Diagonals run towards the middle, so that all four corners look alike.
                var rises = row < side / 2 == column < side / 2;
                mesh.AddTriangle(a, b, rises ? b + 1 : a + 1);
                mesh.AddTriangle(a + 1, b + 1, rises ? a : b);
            }
        }
    }
}
