namespace Tarnel.Engine.Figures;

/// <summary>
/// Ground around its origin: level in the middle, with hills beyond. Its colours lie on it in patches.
/// </summary>
public sealed class Terrain : Solid
{
    private const int MostCells = 100;

    public Terrain() => Shadow = false;

    /// <summary>Width and depth.</summary>
    [Field] public Vector2 Size { get; set; } = new(40);

    /// <summary>Metres from one corner to the next.</summary>
    [Field] public float Cell { get; set; } = 2;

    /// <summary>The height of the highest hills; below 0, the depth of hollows.</summary>
    [Field] public float Hills { get; set; }

    /// <summary>Metres from one hill to the next, and from the level middle to the first.</summary>
    [Field] public float Stretch { get; set; } = 12;

    /// <summary>Width and depth of the middle that stays at height 0.</summary>
    [Field] public Vector2 Level { get; set; }

    /// <summary>The height of the ground, in its own space.</summary>
    public float HeightAt(float x, float z)
    {
        var beyond = Vector2.Max(Vector2.Abs(new Vector2(x, z)) - Level / 2, Vector2.Zero).Length();
        var rise = Noise.Smooth(Math.Min(1, beyond / Stretch));
        return Hills * rise * (0.2f + 0.8f * Noise.At(x / Stretch, z / Stretch));
    }

    protected override void Build(Surface surface)
    {
        var (columns, rows) = (CellsIn(Size.X), CellsIn(Size.Y));
        Vector3 PointAt(int column, int row)
        {
            var (x, z) = (Size.X * ((float)column / columns - 0.5f), Size.Y * (0.5f - (float)row / rows));
            var point = new Vector3(x, HeightAt(x, z), z);
            surface.Add(point, Noise.At(x * 2.3f / Stretch + 40, z * 2.3f / Stretch));
            return point;
        }
        surface.AddRings([
            .. Enumerable.Range(0, rows + 1).Select(row =>
                Enumerable.Range(0, columns + 1).Select(column => PointAt(column, row)).ToArray()),
        ]);
    }

    private int CellsIn(float length) => (int)Math.Clamp(MathF.Ceiling(length / Cell), 1, MostCells);
}
