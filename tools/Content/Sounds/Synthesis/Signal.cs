using System.Numerics;
using System.Runtime.InteropServices;

namespace Tarnel.Content.Sounds;

/// <summary>Arithmetic on runs of samples.</summary>
internal static class Signal
{
    public const int Rate = 48000;

    /// <summary>What has fallen by this power of e, 60 decibels, has died away.</summary>
    public const double DiedAway = 6.908;

    public static int Frames(double seconds) => (int)Math.Round(seconds * Rate);

    public static float Gain(double decibels) => (float)Math.Pow(10, decibels / 20);

    public static double Decibels(double gain) => 20 * Math.Log10(gain);

    /// <summary>Rises from 0 to 1 without a corner at either end.</summary>
    public static float Smooth(float part) => part * part * (3 - 2 * part);

    /// <summary>Adds as much as fits.</summary>
    public static void Add(Span<float> into, ReadOnlySpan<float> samples, float gain)
    {
        var count = Math.Min(into.Length, samples.Length);
        var sums = MemoryMarshal.Cast<float, Vector<float>>(into[..count]);
        var vectors = MemoryMarshal.Cast<float, Vector<float>>(samples[..count]);
        for (var i = 0; i < sums.Length; i++) sums[i] += vectors[i] * gain;
        for (var i = sums.Length * Vector<float>.Count; i < count; i++) into[i] += samples[i] * gain;
    }

    public static void Scale(Span<float> samples, float gain) => Add(samples, samples, gain - 1);

    public static float Peak(ReadOnlySpan<float> samples)
    {
        var peak = 0f;
        foreach (var sample in samples) peak = float.MaxNative(peak, Math.Abs(sample));
        return peak;
    }
}
