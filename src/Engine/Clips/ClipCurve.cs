using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Clips;

/// <summary>A value of up to four numbers at a time, and how it is reached from the one before.</summary>
/// <param name="Ease">Without one, on a curve that flows through the keys.</param>
internal readonly record struct ClipKey(float Time, Vector4 Value, Ease? Ease);

/// <summary>
/// Values over time: level before the first and after the last key. Two keys at one time make a jump.
/// </summary>
internal sealed class ClipCurve(ClipKey[] keys)
{
    public float End => keys[^1].Time;

    /// <summary>Whether its end joins its beginning.</summary>
    public bool Loops { get; init; }

    private float Delay { get; init; }

    /// <summary>The same with its values multiplied, some seconds later; in a loop, that comes round.</summary>
    public ClipCurve Echo(Vector4 factor, float delay) =>
        new(Array.ConvertAll(keys, key => key with { Value = key.Value * factor })) { Loops = Loops, Delay = delay };

    /// <param name="steps">Whether the value changes at the keys only, as for switches.</param>
    public Vector4 At(float time, bool steps = false)
    {
        time -= Delay;
        if (time < 0 && Loops) time += End;
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Value;
        ref readonly var from = ref keys[next - 1];
        if (steps || next == keys.Length) return from.Value;
        ref readonly var to = ref keys[next];
        var length = to.Time - from.Time;
        var share = (time - from.Time) / length;
        return to.Ease is { } ease
            ? Vector4.Lerp(from.Value, to.Value, ease.At(share))
            : Spline.Between(from.Value, SlopeAt(next - 1) * length, to.Value, SlopeAt(next) * length, share);
    }

    /// <summary>Level where it turns or rests, so that it never goes beyond what its keys say.</summary>
    private Vector4 SlopeAt(int key)
    {
        var last = keys.Length - 1;
        if (!Loops && (key == 0 || key == last)) return Vector4.Zero;
        var (before, after) = (SlopeTo(key == 0 ? last : key), SlopeTo(key == last ? 1 : key + 1));
        var product = before * after;
        return Vector4.ConditionalSelect(
            Vector4.GreaterThan(product, Vector4.Zero), 2 * product / (before + after), Vector4.Zero);
    }

    private Vector4 SlopeTo(int key) => keys[key].Time > keys[key - 1].Time
        ? (keys[key].Value - keys[key - 1].Value) / (keys[key].Time - keys[key - 1].Time)
        : Vector4.Zero;
}
