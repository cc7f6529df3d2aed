namespace Tarnel.Content.Sounds;

/// <summary>How loud a sound is heard, in LUFS: as a whole, and in its loudest fifth of a second.</summary>
internal readonly record struct Loudness(double Mean, double Loudest)
{
    private const int Block = Signal.Rate / 20;
    private const int Window = 4;

    public static Loudness Of(params ReadOnlySpan<ReadOnlyMemory<float>> channels)
    {
        var frames = channels[0].Length;
        var energies = new double[frames / Block + Window];
        foreach (var channel in channels) Weigh(channel.Span, energies);
        var loudest = Enumerable.Range(0, energies.Length - Window + 1).Max(at => energies.Skip(at).Take(Window).Sum());
        return new Loudness(Units(energies.Sum() / frames), Units(loudest / (Window * Block)));
    }

    private static double Units(double power) => 10 * Math.Log10(power + 1e-20) - 0.691;

    /// <summary>The ear misses the lowest notes, and takes all above 1.7 kHz for four decibels more.</summary>
    private static void Weigh(ReadOnlySpan<float> samples, double[] energies)
    {
        var (rumble, shelf) = (new Filter(38.1, 0.5), new Filter(1682, 0.707));
        for (var start = 0; start < samples.Length; start += Block)
        {
            var energy = 0f;
            foreach (var sample in samples.Slice(start, Math.Min(Block, samples.Length - start)))
            {
                var (low, band, high) = shelf.Next(rumble.Next(sample).High);
                var heard = low + 1.259f * band + 1.585f * high;
                energy += heard * heard;
            }
            energies[start / Block] += energy;
        }
    }
}
