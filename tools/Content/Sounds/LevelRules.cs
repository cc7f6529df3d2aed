namespace Tarnel.Content.Sounds;

/// <summary>What is wrong with a recording that a measurement can tell.</summary>
internal static class LevelRules
{
    /// <summary>Packing and changes of rate add a little to the peaks.</summary>
    private const double HighestPeak = -1;

    /// <summary>Decibels that a moment of a loop may stand above the whole.</summary>
    private const double MostOutburst = 9;
    private const double LatestStart = 0.03;
    private const double Silent = -50;

    public static IEnumerable<Problem> Check(Recording sound) =>
        from fault in Faults(sound)
        let name = sound.Cue.Name
        select new Problem(name.File, name.Line, $"{name.Text} {fault}");

    private static IEnumerable<string> Faults(Recording sound)
    {
        var (category, peak) = (sound.Cue.Category, Signal.Decibels(sound.Peak));
        if (!(peak <= HighestPeak))
            yield return $"clips: its peak is {peak:0.0} dB, above {HighestPeak}; lower it or its sharpest part";
        if (Math.Round(sound.Heard, 1) is var heard && (heard < category.Least || heard > category.Most))
            yield return $"is {heard} LUFS loud; {category.Name} goes from {category.Least} to {category.Most}";
        if (sound.Loudness.Loudest - sound.Heard is var outburst and > MostOutburst)
            yield return $"has a moment that is {outburst:0.0} dB louder than the whole";

        var beginning = ..Math.Min(sound.Left.Length, Signal.Frames(LatestStart));
        var first = Math.Max(Signal.Peak(sound.Left.AsSpan(beginning)), Signal.Peak(sound.Right.AsSpan(beginning)));
        if (sound.LoopStart is null && Signal.Decibels(first) < peak + Silent) yield return "begins with silence";
        if (sound.LoopStart is not { } start) yield break;
        if (Math.Max(Seam(sound.Left, start), Seam(sound.Right, start)) > Signal.Gain(Silent))
            yield return "clicks where it repeats";
    }

    /// <summary>How far what leads to the end differs from what led to the loop's start.</summary>
    private static float Seam(float[] samples, int start) =>
        Enumerable.Range(1, 64).Max(back => Math.Abs(samples[^back] - samples[start - back]));
}
