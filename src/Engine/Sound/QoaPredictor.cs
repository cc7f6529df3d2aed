namespace Tarnel.Engine.Sound;

/// <summary>
/// The heart of the QOA format: guesses each sample from the four before it and learns from the difference, of which
/// the file keeps three bits, scaled alike for twenty samples.
/// </summary>
internal struct QoaPredictor
{
    public const int SliceFrames = 20;
    public const int FrameFrames = 256 * SliceFrames;
    public const int Scales = 16;

    private static readonly float[] Steps = [0.75f, -0.75f, 2.5f, -2.5f, 4.5f, -4.5f, 7, -7];

    /// <summary>The differences that the eight codes stand for, for each scale.</summary>
    private static readonly int[] Differences =
    [
        .. Enumerable.Range(0, Scales).SelectMany(scale =>
            Steps.Select(step => (int)MathF.Round(ScaleFactor(scale) * step, MidpointRounding.AwayFromZero))),
    ];

    public Lanes History;
    public Lanes Weights;

    public static int Difference(int scale, int code) => Differences[scale * 8 + code];

    /// <summary>The next twenty samples, with all kept in registers meanwhile.</summary>
    public void Decode(ulong slice, Span<short> into, int stride)
    {
        var differences = Differences.AsSpan((int)(slice >> 60) * 8, 8);
        var (h0, h1, h2, h3) = (History[0], History[1], History[2], History[3]);
        var (w0, w1, w2, w3) = (Weights[0], Weights[1], Weights[2], Weights[3]);
        for (var i = 0; i < SliceFrames; i++, slice <<= 3)
        {
            var difference = differences[(int)(slice >> 57) & 7];
            var sample = ((h0 * w0 + h1 * w1 + h2 * w2 + h3 * w3) >> 13) + difference;
            if (sample != (short)sample) sample = sample < 0 ? short.MinValue : short.MaxValue;
            var change = difference >> 4;
            // The sign as a factor: a branch on it would be guessed wrong half of the time.
            w0 += change * (h0 >> 31 | 1);
            w1 += change * (h1 >> 31 | 1);
            w2 += change * (h2 >> 31 | 1);
            w3 += change * (h3 >> 31 | 1);
            (h0, h1, h2, h3) = (h1, h2, h3, sample);
            into[i * stride] = (short)sample;
        }
        (History[0], History[1], History[2], History[3]) = (h0, h1, h2, h3);
        (Weights[0], Weights[1], Weights[2], Weights[3]) = (w0, w1, w2, w3);
    }

    private static int ScaleFactor(int scale) => (int)MathF.Round(MathF.Pow(scale + 1, 2.75f));

    [System.Runtime.CompilerServices.InlineArray(4)]
    public struct Lanes
    {
        private int _first;
    }
}
