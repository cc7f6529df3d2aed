using System.Buffers.Binary;

namespace Tarnel.Engine.Sound;

/// <summary>An effect in the QOA format: a fifth of a wave file's size, decoded in short pieces as it plays.</summary>
internal sealed class QoaClip : SoundClip
{
    private const int HeaderSize = 8;

    /// <summary>A piece that so many reads have passed over is given up.</summary>
    private const int MostReaders = 64;

    private readonly byte[] _file;
    private readonly List<Piece> _pieces = [];
    private readonly Lock _decoding = new();
    private long _reads;

    public QoaClip(byte[] file) : this(file, ReadHeader(file)) { }

    private QoaClip(byte[] file, (int Rate, int Channels, long Frames) header)
        : base(header.Rate, header.Channels, header.Frames)
    {
        if (file.Length < SizeOf(header.Frames, header.Channels)) throw new FormatException("The QOA file is cut off");
        _file = file;
    }

    /// <summary>The size of a whole file.</summary>
    public static long SizeOf(long frames, int channels)
    {
        var (full, rest) = Math.DivRem(frames, QoaPredictor.FrameFrames);
        return HeaderSize + full * PieceSize(QoaPredictor.FrameFrames, channels)
            + (rest > 0 ? PieceSize((int)rest, channels) : 0);
    }

    /// <summary>The size of a piece of up to 5,120 frames, which can be decoded by itself.</summary>
    public static int PieceSize(int frames, int channels)
    {
        var slices = (frames + QoaPredictor.SliceFrames - 1) / QoaPredictor.SliceFrames;
        return 8 + channels * (16 + 8 * slices);
    }

    public override void Read(long start, Span<short> into)
    {
        // The device reads on its thread, a level meter on the game's.
        using var only = _decoding.EnterScope();
        while (into.Length > 0)
        {
            var (piece, from) = Math.DivRem(start, QoaPredictor.FrameFrames);
            var samples = Decoded(piece).AsSpan((int)from * Channels);
            var count = Math.Min(samples.Length, into.Length);
            samples[..count].CopyTo(into);
            into = into[count..];
            start += count / Channels;
        }
    }

    private static (int Rate, int Channels, long Frames) ReadHeader(ReadOnlySpan<byte> file)
    {
        if (file.Length < 2 * HeaderSize) throw new FormatException("The QOA file is cut off");
        var format = BinaryPrimitives.ReadInt32BigEndian(file[8..]);
        return (format & 0xFFFFFF, format >>> 24, BinaryPrimitives.ReadUInt32BigEndian(file[4..]));
    }

    private void Decode(long piece, short[] into)
    {
        var frames = (int)Math.Min(QoaPredictor.FrameFrames, Frames - piece * QoaPredictor.FrameFrames);
        var at = _file.AsSpan((int)(HeaderSize + piece * PieceSize(QoaPredictor.FrameFrames, Channels)) + 8);
        Span<QoaPredictor> predictors = stackalloc QoaPredictor[Channels];
        foreach (ref var predictor in predictors)
        {
            for (var i = 0; i < 4; i++) predictor.History[i] = BinaryPrimitives.ReadInt16BigEndian(at[(2 * i)..]);
            for (var i = 0; i < 4; i++) predictor.Weights[i] = BinaryPrimitives.ReadInt16BigEndian(at[(8 + 2 * i)..]);
            at = at[16..];
        }
        for (var start = 0; start < frames; start += QoaPredictor.SliceFrames)
        {
            for (var channel = 0; channel < Channels; channel++, at = at[8..])
            {
                var slice = BinaryPrimitives.ReadUInt64BigEndian(at);
                predictors[channel].Decode(slice, into.AsSpan(start * Channels + channel), Channels);
            }
        }
    }

    /// <summary>Several sources may read it, each at its own place: every one keeps the piece that it is in.</summary>
    private short[] Decoded(long number)
    {
        Piece? found = null, oldest = null;
        foreach (var piece in _pieces)
        {
            if (piece.Number == number) found = piece;
            if (oldest is null || piece.LastRead < oldest.LastRead) oldest = piece;
        }
        if (found is null)
        {
            if (oldest is not null && _reads - oldest.LastRead > MostReaders) found = oldest;
            else _pieces.Add(found = new Piece(new short[QoaPredictor.FrameFrames * Channels]));
            Decode(found.Number = number, found.Samples);
        }
        found.LastRead = ++_reads;
        return found.Samples;
    }

    private sealed record Piece(short[] Samples)
    {
        public long Number { get; set; }
        public long LastRead { get; set; }
    }
}
