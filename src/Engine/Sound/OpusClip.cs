using System.Buffers.Binary;
using Concentus;

namespace Tarnel.Engine.Sound;

/// <summary>
/// A tune: packets of a fiftieth of a second, after the first, which only leads in. What was decoded lately is kept, for
/// several sources may play it at a short distance from each other.
/// </summary>
internal sealed class OpusClip : SoundClip
{
    public const int PacketRate = 48000, PacketFrames = PacketRate / 50;
    public const int HeaderSize = 12;

    /// <summary>So many packets bring a decoder that jumps to where one is that has been at it all along.</summary>
    public const int LeadPackets = 8;

    private const int KeptPackets = 512;

    private readonly byte[] _file;
    private readonly int[] _packets;
    private readonly (int Number, short[]? Samples)[] _decoded = new (int, short[]?)[KeptPackets];
    private readonly IOpusDecoder _decoder;
    private readonly Lock _decoding = new();
    private int _next;

    // A library that happens to lie on the player's machine is another one than that which was tested.
    static OpusClip() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public OpusClip(byte[] file) : this(file, ReadHeader(file)) { }

    private OpusClip(byte[] file, (int Channels, int Frames) header) : base(PacketRate, header.Channels, header.Frames)
    {
        (_file, _packets) = (file, new int[1 + (header.Frames + PacketFrames - 1) / PacketFrames]);
        var at = HeaderSize;
        foreach (ref var packet in _packets.AsSpan())
        {
            (packet, var size) = (at, SizeAt(at));
            at += 2 + size;
        }
        if (at != file.Length) throw new FormatException("The tune is cut off");
        _decoder = OpusCodecFactory.CreateDecoder(PacketRate, header.Channels);
    }

    public static ReadOnlySpan<byte> Signature => "opus"u8;

    public override void Read(long start, Span<short> into)
    {
        // The device reads on its thread, a level meter on the game's.
        using var only = _decoding.EnterScope();
        while (into.Length > 0)
        {
            var (number, from) = Math.DivRem(start, PacketFrames);
            var samples = Decoded((int)number).AsSpan((int)from * Channels);
            var count = Math.Min(samples.Length, into.Length);
            samples[..count].CopyTo(into);
            into = into[count..];
            start += count / Channels;
        }
    }

    private static (int Channels, int Frames) ReadHeader(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeaderSize) throw new FormatException("The tune is cut off");
        return (BinaryPrimitives.ReadInt32LittleEndian(file[4..]), BinaryPrimitives.ReadInt32LittleEndian(file[8..]));
    }

    private int SizeAt(int at) => at + 2 <= _file.Length
        ? BinaryPrimitives.ReadUInt16LittleEndian(_file.AsSpan(at))
        : throw new FormatException("The tune is cut off");

    private short[] Decoded(int number)
    {
        ref var kept = ref _decoded[number % KeptPackets];
        if (kept.Samples is not null && kept.Number == number) return kept.Samples;
        kept = (number, kept.Samples ?? new short[PacketFrames * Channels]);
        // What leads to a loop's end is what leads to its start, so there the decoder simply goes on.
        var repeats = _next == LoopEnd / PacketFrames && number == LoopStart / PacketFrames;
        if (number != _next && !repeats)
        {
            _decoder.ResetState();
            for (var lead = Math.Max(0, number + 1 - LeadPackets); lead <= number; lead++) Decode(lead, kept.Samples);
        }
        else if (number == 0) Decode(0, kept.Samples);
        Decode(number + 1, kept.Samples);
        _next = number + 1;
        return kept.Samples;
    }

    private void Decode(int packet, short[] into)
    {
        var at = _packets[packet];
        try
        {
            _decoder.Decode(_file.AsSpan(at + 2, SizeAt(at)), into, PacketFrames);
        }
        catch (OpusException)
        {
            // The device's thread has nobody to tell: a damaged packet is silent.
            Array.Clear(into);
        }
    }
}
