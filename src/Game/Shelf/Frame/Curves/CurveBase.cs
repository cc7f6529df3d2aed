namespace Tarnel;

/// <summary>Turns control points into a line of many short pieces.</summary>
public abstract class CurveBase : Component
{
    public event EventHandler? ValueChanged;

    [Field] public bool Closed { get; set; }

    /// <summary>How many pieces are wanted. Evaluating writes back how many there are.</summary>
    [Field] public int DividedCount { get; set; } = 100;

    [Field] public Vector3[] Points { get; protected set; } = [];

    /// <summary>From each point to the next.</summary>
    protected int SegmentCount => Closed ? Points.Length : Points.Length - 1;

    /// <summary>Works out anew what follows from its fields; call it after changing them.</summary>
    public virtual void OnValidate() => ValueChanged?.Invoke(this, EventArgs.Empty);

    public virtual void SetPoints(Vector3[] points) => Points = points;

    public abstract Vector3[] Evaluate();

    protected override void OnCreate() => OnValidate();

    protected void NeedPoints(int fewest) => Need(Points.Length >= fewest, "必要な数の点が設定されていません。");

    protected static void Need(bool condition, string otherwise)
    {
        if (!condition) throw new InvalidOperationException(otherwise);
    }

    /// <summary>The point of that number, counted around where it is out of range.</summary>
    protected Vector3 Around(int index) => Points[(index + Points.Length) % Points.Length];

    protected Vector3[] Corners() => Closed ? [.. Points, Points[0]] : [.. Points];

    /// <summary>Gives all segments the same number of pieces, and answers with that number.</summary>
    protected int Divide(int segments)
    {
        var each = Math.Max(1, DividedCount / segments);
        DividedCount = each * segments;
        return each;
    }

    /// <param name="point">The point of a segment at a share of it.</param>
    protected Vector3[] Sample(int segments, Func<int, float, Vector3> point)
    {
        var each = Divide(segments);
        var line = new Vector3[DividedCount + 1];
        for (var i = 0; i < DividedCount; i++) line[i] = point(i / each, i % each * (1f / each));
        line[^1] = point(segments - 1, 1);
        return line;
    }
}
