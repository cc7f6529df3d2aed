/*
 * Serves 16-bit samples straight from the bytes of a wave file, or from a copy of samples handed
 * over in memory. Both public constructors build a Header, whose rate, channels and length the
 * base class checks before anything can be read. ReadHeader walks the chunks of the file, takes
 * the format from one and stops at the first one with samples.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Tarnel.Engine.Sound;

/// <summary>Sixteen-bit samples as they lie in a wave file.</summary>
internal sealed class WaveClip : SoundClip
{
    /// <summary>
    /// For a file this is a window into the caller's array, which must therefore stay unchanged
    /// while the clip is in use.
    /// </summary>
    private readonly ReadOnlyMemory<byte> _samples;

    public WaveClip(byte[] file) : this(ReadHeader(file)) { }

    public WaveClip(ReadOnlySpan<short> samples, int channels, int rate)
        : this(new Header(rate, channels, MemoryMarshal.AsBytes(samples).ToArray())) { }

    /// <summary>
    /// Two bytes a sample: 10 bytes in stereo make 2 frames, and the rest is never counted.
    /// </summary>
    private WaveClip(Header header)
        : base(header.Rate, header.Channels, header.Samples.Length / (2 * header.Channels)) =>
        _samples = header.Samples;

    /// <summary>
    /// The start counts frames but the length of the target counts samples, so only the start is
    /// multiplied by the channels.
    /// </summary>
    public override void Read(long start, Span<short> into) =>
        MemoryMarshal.Cast<byte, short>(_samples.Span).Slice((int)start * Channels, into.Length).CopyTo(into);

    private static Header ReadHeader(ReadOnlyMemory<byte> memory)
    {
        var file = memory.Span;
        if (file.Length < 12 || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVE"u8))
            throw new FormatException("The file is neither a wave nor a QOA sound");
        // The rate of 0 makes the base constructor refuse a file whose samples come before its
        // format.
        var header = new Header(0, 1, default);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var name = file.Slice(at, 4);
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            var body = at + 8;
            // Compared with what is left instead of adding to the position, which a huge size
            // could overflow.
            if (size < 0 || size > file.Length - body) throw new FormatException("The wave file is cut off");
            if (name.SequenceEqual("fmt "u8)) header = ReadFormat(file.Slice(body, size));
            if (name.SequenceEqual("data"u8)) return header with { Samples = memory.Slice(body, size) };
            // Chunks begin at even places.
            at = body + size + (size & 1);
        }
        throw new FormatException("The wave file has no samples");
    }

    private static Header ReadFormat(ReadOnlySpan<byte> format)
    {
        if (format.Length < 16) throw new FormatException("The wave file has no whole format");
        var (kind, channels, bits) = (format[0] | format[1] << 8, format[2], format[14] | format[15] << 8);
        return kind == 1 && bits == 16 && channels > 0
            ? new Header(BinaryPrimitives.ReadInt32LittleEndian(format[4..]), channels, default)
            : throw new FormatException(
                $"A wave file must hold plain 16-bit samples, not {bits}-bit ones of kind {kind}");
    }

    private readonly record struct Header(int Rate, int Channels, ReadOnlyMemory<byte> Samples);
}
