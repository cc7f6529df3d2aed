namespace Tarnel.Engine.Figures;

/// <summary>Copies strewn over an area, turned and sized by chance: grass, stones, a wood.</summary>
public sealed class Scatter : Repeater
{
    private const int Tries = 30;

    public Scatter() => (Spin, Vary, Shade) = (new Vector3(0, 180, 0), 0.25f, 0.1f);

    [Field] public int Count { get; set; } = 10;

    /// <summary>Width and depth, around its origin.</summary>
    [Field] public Vector2 Area { get; set; } = new(10);

    /// <summary>Width and depth of a middle that stays empty.</summary>
    [Field] public Vector2 Clearing { get; set; }

    /// <summary>The least distance between copies; where there is no more room, there are fewer.</summary>
    [Field] public float Apart { get; set; }

    protected override IEnumerable<Matrix4x4> Places(Random chance)
    {
        List<Vector2> taken = [];
        for (var i = 0; i < Count * Tries && taken.Count < Count; i++)
        {
            var place = new Vector2(Spread(chance), Spread(chance)) * Area / 2;
            if (MathF.Abs(place.X) < Clearing.X / 2 && MathF.Abs(place.Y) < Clearing.Y / 2) continue;
            if (Apart <= 0 || !taken.Exists(other => Vector2.Distance(other, place) < Apart)) taken.Add(place);
        }
        return taken.Select(place => Matrix4x4.CreateTranslation(place.X, 0, place.Y));
    }
}
