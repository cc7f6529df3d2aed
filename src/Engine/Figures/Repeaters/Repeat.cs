namespace Tarnel.Engine.Figures;

/// <summary>Copies in a row: a fence, stairs, ribs.</summary>
public sealed class Repeat : Repeater
{
    [Field] public int Count { get; set; } = 2;

    /// <summary>From each copy to the next: the way, the degrees and what its size is multiplied by.</summary>
    [Field] public Vector3 Step { get; set; }
    [Field] public Vector3 Turn { get; set; }
    [Field] public float Grow { get; set; } = 1;

    protected override IEnumerable<Matrix4x4> Places(Random chance) => Enumerable.Range(0, Count).Select(i =>
        Matrix4x4.CreateScale(MathF.Pow(Grow, i)) * Turned(Turn * i) * Matrix4x4.CreateTranslation(Step * i));
}
