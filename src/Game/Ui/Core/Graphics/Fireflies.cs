namespace VkoUI;

/// <summary>Small lights that drift upwards through its rectangle, each glowing up and dying away.</summary>
public sealed class Fireflies : Graphic, IUpdate
{
    private float _time;

    [Field] public int Count { get; set; } = 24;

    /// <summary>Radius of the largest glow.</summary>
    [Field] public float Glow { get; set; } = 26;

    public void Update()
    {
        _time += Object.Clock.Delta;
        MarkChanged();
    }

    public override void Build(MeshBuilder mesh)
    {
        var area = Object.Rect.LocalRect;
        for (var fly = 0; fly < Count; fly++)
        {
            var size = Glow * float.Lerp(0.35f, 1, Scatter(fly, 0));
            var flights = _time / float.Lerp(6, 11, Scatter(fly, 1)) + Scatter(fly, 2);
            var (flight, spent) = ((int)flights, flights % 1);
            var start = area.Min + area.Size * new Vector2(Scatter(fly, 3 + 2 * flight), Scatter(fly, 4 + 2 * flight));
            var place = start + size * new Vector2(1.5f * MathF.Sin(spent * 7 + fly), spent * 6);
            var light = MathF.Sin(spent * MathF.PI) * (0.8f + 0.2f * MathF.Sin(_time * 4 + fly));
            SparkShapes.AddGlow(mesh, place, size, Color.WithAlpha(Color.A * light * 0.5f));
            SparkShapes.AddGlow(mesh, place, size / 4, Color.Lerp(Color, Color.White, 0.6f).WithAlpha(light));
        }
    }

    /// <summary>From 0 to 1, without a pattern, and the same in every frame.</summary>
    private static float Scatter(int fly, int trait) =>
        Math.Abs(MathF.Sin(fly * 12.9898f + trait * 78.233f) * 4375.85f) % 1;
}
