/*
 * Packs 16-bit samples into a byte array: a file header, then pieces that each hold their own
 * header, the state of each channel's predictor and the coded slices. Write lays out the pieces,
 * WritePiece cuts them into slices, and each Scales tries its scales on a slice and replaces the
 * best attempt if it beats it. A channel's predictor runs on from slice to slice and across
 * pieces, so slices must be coded in order.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;
using Tarnel.Engine.Sound;

namespace Tarnel.Content.Sounds;

/// <summary>Packs samples into a QOA file. Each slice is coded in all scales, one in each lane of a vector.</summary>
internal static class QoaWriter
{
    private const int Slice = QoaPredictor.SliceFrames;
    private const int Piece = QoaPredictor.FrameFrames;

    /// <summary>
    /// Each group fills one vector, so the number of scales must be a multiple of its lanes:
    /// Vector's constructor throws on a shorter array.
    /// </summary>
    private static readonly Scales[] AllScales =
        [.. Enumerable.Range(0, QoaPredictor.Scales).Chunk(Vector<int>.Count).Select(scales => new Scales(scales))];

    /// <param name="samples">The channels side by side.</param>
    public static byte[] Write(ReadOnlySpan<short> samples, int channels, int rate)
    {
        var frames = samples.Length / channels;
        var file = new byte[QoaClip.SizeOf(frames, channels)];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), frames);
        var predictors = new Predictor[channels];
        // Weights have 13 bits of fraction, so the last two are -1 and 2 and the guess goes on in
        // a straight line: after 100 and 110 it is 120.
        Array.Fill(predictors, new Predictor(0, 0, 0, 0, 0, 0, -(1 << 13), 1 << 14));
        var at = file.AsSpan(8);
        for (var start = 0; start < frames; start += Piece)
        {
            var count = Math.Min(Piece, frames - start);
            var size = QoaClip.PieceSize(count, channels);
            // The rate must fit in 24 bits, or it would run into the channel count.
            BinaryPrimitives.WriteInt32BigEndian(at, channels << 24 | rate);
            BinaryPrimitives.WriteInt16BigEndian(at[4..], (short)count);
            BinaryPrimitives.WriteUInt16BigEndian(at[6..], (ushort)size);
            WritePiece(samples.Slice(start * channels, count * channels), predictors, at[8..size]);
            at = at[size..];
        }
        return file;
    }

    private static void WritePiece(ReadOnlySpan<short> samples, Predictor[] predictors, Span<byte> at)
    {
        foreach (var (h0, h1, h2, h3, w0, w1, w2, w3) in predictors)
        {
            foreach (var value in (ReadOnlySpan<int>)[h0, h1, h2, h3, w0, w1, w2, w3])
            {
                BinaryPrimitives.WriteInt16BigEndian(at, (short)value);
                at = at[2..];
            }
        }
        var channels = predictors.Length;
        Span<int> slice = stackalloc int[Slice];
        for (var start = 0; start < samples.Length; start += Slice * channels)
        {
            for (var channel = 0; channel < channels; channel++, at = at[8..])
            {
                // The last slice is filled up with the last sample.
                for (var i = 0; i < Slice; i++)
                    slice[i] = samples[Math.Min(start + i * channels, samples.Length - channels) + channel];
                var best = new Attempt(float.MaxValue, 0, default);
                // Each scale starts from the same predictor, so the channel's own is replaced only
                // after all were tried.
                foreach (var scales in AllScales) scales.Improve(ref best, slice, predictors[channel]);
                predictors[channel] = best.After;
                BinaryPrimitives.WriteUInt64BigEndian(at, best.Bits);
            }
        }
    }

    /// <summary>The last four samples and their weights.</summary>
    private readonly record struct Predictor(int H0, int H1, int H2, int H3, int W0, int W1, int W2, int W3);

    private readonly record struct Attempt(float Error, ulong Bits, Predictor After);

    /// <summary>Does what the reader's predictor does, for several scales at once.</summary>
    private sealed class Scales(int[] scales)
    {
        // The four sizes that a difference can have.
        private readonly Vector<int> _d0 = Size(scales, 0), _d1 = Size(scales, 1);
        private readonly Vector<int> _d2 = Size(scales, 2), _d3 = Size(scales, 3);

        public void Improve(ref Attempt best, ReadOnlySpan<int> slice, in Predictor before)
        {
            Vector<int> h0 = new(before.H0), h1 = new(before.H1), h2 = new(before.H2), h3 = new(before.H3);
            Vector<int> w0 = new(before.W0), w1 = new(before.W1), w2 = new(before.W2), w3 = new(before.W3);
            Vector<int> codes = default, firstCodes = default;
            var error = Vector<float>.Zero;
            for (var i = 0; i < Slice; i++)
            {
                // Ten codes of three bits take 30 of a lane's 32 bits, so the first half is put
                // aside before it would be shifted out.
                if (i == Slice / 2) (firstCodes, codes) = (codes, default);
                var predicted = (h0 * w0 + h1 * w1 + (h2 * w2 + h3 * w3)) >> 13;
                var wanted = new Vector<int>(slice[i]) - predicted;
                // A comparison gives -1 where it holds.
                var (sign, twice) = (wanted >> 31, Vector.Abs(wanted) << 1);
                // The nearest size is found at the midpoints, doubled to stay in whole numbers.
                // With sizes 1 and 4, a difference of 2 takes 1, as 4 > 5 fails; 3 takes 4, as 6 >
                // 5 holds.
                var over0 = Vector.GreaterThan(twice, _d0 + _d1);
                var over1 = Vector.GreaterThan(twice, _d1 + _d2);
                var over2 = Vector.GreaterThan(twice, _d2 + _d3);
                var size = _d0 + (over0 & (_d1 - _d0)) + ((over1 & (_d2 - _d1)) + (over2 & (_d3 - _d2)));
                var difference = Signed(size, sign);
                // Each midpoint passed adds 2 and a negative sign adds 1: two midpoints and
                // negative give 5.
                codes = (codes << 3) - ((over0 + over1 + over2) << 1) - sign;

                // Each weight moves by the sign of its sample, so this must come before the
                // history shifts.
                var change = difference >> 4;
                (w0, w1) = (w0 + Signed(change, h0 >> 31), w1 + Signed(change, h1 >> 31));
                (w2, w3) = (w2 + Signed(change, h2 >> 31), w3 + Signed(change, h3 >> 31));
                (h0, h1, h2) = (h1, h2, h3);
                // The history takes the decoded sample, not the wanted one, because a reader has
                // only that.
                h3 = Vector.Min(Vector.Max(predicted + difference, new(short.MinValue)), new(short.MaxValue));
                error += Square(new Vector<int>(slice[i]) - h3);
            }
            // Scales that drive the weights out of their sixteen bits are made unattractive.
            var weight = (Square(w0) + Square(w1) + Square(w2) + Square(w3)) / (1 << 18);
            // The starting weights give 256 + 1024 = 1280 and cost nothing. A single weight of
            // 32768 gives 4096, which is 1793 too many, and that is squared for each sample.
            var excess = Vector.MaxNative(weight - new Vector<float>(0x8FF), Vector<float>.Zero);
            error += excess * excess * Slice;

            var lane = 0;
            for (var i = 1; i < scales.Length; i++) lane = error[i] < error[lane] ? i : lane;
            if (error[lane] >= best.Error) return;
            // From the top: four bits of scale, the first ten codes, the last ten, with the
            // earliest sample highest.
            var bits = (ulong)scales[lane] << 60 | (ulong)(uint)firstCodes[lane] << 30 | (uint)codes[lane];
            var after = new Predictor(h0[lane], h1[lane], h2[lane], h3[lane], w0[lane], w1[lane], w2[lane], w3[lane]);
            best = new Attempt(error[lane], bits, after);
        }

        private static Vector<int> Size(int[] scales, int size) =>
            new(Array.ConvertAll(scales, scale => QoaPredictor.Difference(scale, 2 * size)));

        /// <summary>
        /// A sign of -1 flips the bits and adds 1, so 5 becomes -6, then -5; a sign of 0 changes
        /// nothing.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector<int> Signed(Vector<int> value, Vector<int> sign) => (value ^ sign) - sign;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        private static Vector<float> Square(Vector<int> value) =>
            Vector.ConvertToSingle(value) * Vector.ConvertToSingle(value);
    }
}
