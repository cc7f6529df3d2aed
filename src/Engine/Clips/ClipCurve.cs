using System.Numerics;
using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Clips;

/// <summary>A value of up to four numbers at a time, and how it is reached from the one before.</summary>
internal readonly record struct ClipKey(float Time, Vector4 Value, Ease Ease);

/// <summary>Values over time: level before the first and after the last key. Two keys at one time make a jump.</summary>
internal sealed class ClipCurve(ClipKey[] keys)
{
    public float End => keys[^1].Time;

    /// <param name="steps">Whether the value changes at the keys only, as for switches.</param>
    public Vector4 At(float time, bool steps = false)
    {
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Value;
        ref readonly var from = ref keys[next - 1];
        if (steps || next == keys.Length) return from.Value;
        ref readonly var to = ref keys[next];
        return Vector4.Lerp(from.Value, to.Value, to.Ease.At((time - from.Time) / (to.Time - from.Time)));
    }
}
