/*
 * Builds a whole QOA file in memory: eight bytes of file header, then pieces of at most
 * FrameFrames frames until the samples run out. Each piece stores its own small header and the
 * predictor state of every channel, followed by slices of eight bytes that take turns between the
 * channels. One predictor a channel lives through the whole file, so pieces and slices must be
 * written in playing order. For each slice, every scale is tried on a copy of the predictor, and
 * the state of the winner is carried on.
 */
using System.Buffers.Binary;

namespace Tarnel.Engine.Sound;

/// <summary>Packs samples into a QOA file; the content step does this with music.</summary>
public static class QoaWriter
{
    /// <summary>The code whose difference is nearest, for scaled differences from -8 to 8.</summary>
    private static readonly byte[] Codes = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];

    /// <param name="samples">The channels side by side.</param>
    public static byte[] Write(ReadOnlySpan<short> samples, int channels, int rate)
    {
        // Samples at the end that don't fill a frame are dropped: 7 samples of 2 channels make 3
        // frames.
        var frames = samples.Length / channels;
        var file = new byte[QoaClip.SizeOf(frames, channels)];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), frames);
        var predictors = new QoaPredictor[channels];
        // By reference, so that the weights land in the array and not in a copy; the first two
        // stay 0.
        foreach (ref var predictor in predictors.AsSpan())
        {
            predictor.Weights[2] = -(1 << 13);
            predictor.Weights[3] = 1 << 14;
        }
        var at = file.AsSpan(8);
        for (var start = 0; start < frames; start += QoaPredictor.FrameFrames)
        {
            var count = Math.Min(QoaPredictor.FrameFrames, frames - start);
            var size = QoaClip.PieceSize(count, channels);
            // The channel count takes the top byte and the rate the 24 bits below it: 2 channels
            // at 44100 Hz give 0x0200AC44.
            BinaryPrimitives.WriteInt32BigEndian(at, channels << 24 | rate);
            BinaryPrimitives.WriteInt16BigEndian(at[4..], (short)count);
            BinaryPrimitives.WriteUInt16BigEndian(at[6..], (ushort)size);
            WritePiece(samples.Slice(start * channels, count * channels), predictors, at[8..size]);
            at = at[size..];
        }
        return file;
    }

    private static void WritePiece(ReadOnlySpan<short> samples, Span<QoaPredictor> predictors, Span<byte> at)
    {
        foreach (ref readonly var predictor in predictors)
        {
            for (var i = 0; i < 4; i++) BinaryPrimitives.WriteInt16BigEndian(at[(2 * i)..], (short)predictor.History[i]);
            for (var i = 0; i < 4; i++) BinaryPrimitives.WriteInt16BigEndian(at[(8 + 2 * i)..], (short)predictor.Weights[i]);
            at = at[16..];
        }
        for (var start = 0; start < samples.Length; start += QoaPredictor.SliceFrames * predictors.Length)
        {
            for (var channel = 0; channel < predictors.Length; channel++, at = at[8..])
                BinaryPrimitives.WriteUInt64BigEndian(at, BestSlice(samples[(start + channel)..], predictors.Length, ref predictors[channel]));
        }
    }

    /// <summary>Tries all scales and keeps the one that comes closest.</summary>
    private static ulong BestSlice(ReadOnlySpan<short> samples, int channels, ref QoaPredictor predictor)
    {
        // The error must be strictly smaller to win, so of equally good scales the lowest is kept.
        var (best, leastError, after) = (0ul, long.MaxValue, predictor);
        for (var scale = 0; scale < QoaPredictor.Scales; scale++)
        {
            var attempt = predictor;
            var slice = Slice(samples, channels, scale, ref attempt, out var error);
            if (error < leastError) (best, leastError, after) = (slice, error, attempt);
        }
        predictor = after;
        return best;
    }

    private static ulong Slice(ReadOnlySpan<short> samples, int channels, int scale, ref QoaPredictor predictor, out long error)
    {
        error = 0;
        var slice = (ulong)scale;
        var factor = 1f / QoaPredictor.ScaleFactor(scale);
        for (var i = 0; i < QoaPredictor.SliceFrames; i++)
        {
            slice <<= 3;
            // A short last slice still shifts for its missing frames, which keeps the scale and
            // the real codes at their places.
            if (i * channels >= samples.Length) continue;
            var (sample, predicted) = (samples[i * channels], predictor.Predict());
            var scaled = (int)MathF.Round((sample - predicted) * factor, MidpointRounding.AwayFromZero);
            // A scaled difference of 3 reads index 11 and gives code 2, while -5 reads index 3 and
            // gives code 5.
            var code = Codes[Math.Clamp(scaled, -8, 8) + 8];
            slice |= code;
            // Measured against the sample that Next rebuilds, so the rounding errors of earlier
            // codes count in the later ones.
            long miss = sample - predictor.Next(predicted, scale, code);
            error += miss * miss + Excess(predictor);
        }
        return slice;
    }

    /// <summary>Makes scales unattractive that drive the weights out of their sixteen bits.</summary>
    private static long Excess(in QoaPredictor predictor)
    {
        // The starting weights give 1280 after the shift, below 2303, and cost nothing. A single
        // weight of 32767 gives 4095, an excess of 1792, squared 3211264.
        var sum = 0L;
        for (var i = 0; i < 4; i++) sum += (long)predictor.Weights[i] * predictor.Weights[i];
        var excess = Math.Max(0, (sum >> 18) - 0x8FF);
        return excess * excess;
    }
}
