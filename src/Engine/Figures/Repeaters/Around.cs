namespace Tarnel.Engine.Figures;

/// <summary>Copies in a circle about y, each facing outwards: petals, spokes, the stones of a well.</summary>
public sealed class Around : Repeater
{
    [Field] public int Count { get; set; } = 6;
    [Field] public float Radius { get; set; }

    /// <summary>Degrees from the first to the last, with the front in their middle.</summary>
    [Field] public float Arc { get; set; } = 360;

    protected override IEnumerable<Matrix4x4> Places(Random chance) => Enumerable.Range(0, Count).Select(i =>
    {
        var degrees = Arc >= 360 || Count == 1 ? 360f * i / Count : Arc * ((float)i / (Count - 1) - 0.5f);
        return Matrix4x4.CreateTranslation(0, 0, Radius) * Turned(new Vector3(0, degrees, 0));
    });
}
