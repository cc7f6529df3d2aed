namespace Tarnel.Engine.Tweens;

/// <summary>
/// A point of a hand-drawn curve with its slopes before and after it; an infinite slope makes a step.
/// </summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A curve drawn by hand: smooth between its keys, level before the first and after the last.</summary>
public sealed class KeyCurve
{
    private readonly CurveKey[] _keys;

    public KeyCurve(params IEnumerable<CurveKey> keys)
    {
        _keys = [.. keys.OrderBy(key => key.Time)];
        if (_keys.Length == 0) throw new ArgumentException("A curve needs at least one key.", nameof(keys));
    }

    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>The time of the last key.</summary>
    public float End => _keys[^1].Time;

    /// <summary>From 0 to 1 in a line.</summary>
    public static KeyCurve Straight() => new(new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1));

    /// <summary>From 0 to 1, leaving and arriving gently.</summary>
    public static KeyCurve Smooth() => new(new CurveKey(0, 0), new CurveKey(1, 1));

    public float At(float time)
    {
        if (time <= _keys[0].Time) return _keys[0].Value;
        if (time >= End) return _keys[^1].Value;
        var (low, high) = (0, _keys.Length - 1);
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (_keys[middle].Time <= time) low = middle;
            else high = middle;
        }
        return Between(_keys[low], _keys[high], time);
    }

    private static float Between(in CurveKey a, in CurveKey b, float time)
    {
        if (float.IsInfinity(a.Out) || float.IsInfinity(b.In)) return a.Value;
        var length = b.Time - a.Time;
        var t = (time - a.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.Out
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.In;
    }
}
