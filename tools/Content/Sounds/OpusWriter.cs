using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;
using Tarnel.Engine.Sound;

namespace Tarnel.Content.Sounds;

/// <summary>Packs what is long into the packets that <see cref="OpusClip"/> reads.</summary>
internal static class OpusWriter
{
    private const int Piece = 600;

    /// <summary>Multiples of this are where a loop may begin and end.</summary>
    public const int Grain = OpusClip.PacketFrames;

    /// <param name="samples">The channels side by side.</param>
    /// <param name="loopStart">What leads there is also what leads to the end.</param>
    /// <param name="bitRate">Of two channels.</param>
    public static byte[] Write(short[] samples, int channels, int? loopStart, int bitRate = 96_000)
    {
        var frames = samples.Length / channels;
        var packets = new byte[1 + (frames + Grain - 1) / Grain][];
        var pieces = packets.Length / Piece + 1;
        Parallel.For(0, pieces, piece => Encode(samples, channels, loopStart, bitRate, packets, piece * Piece));
        // Coded twice, the same sound is never quite the same.
        if (loopStart is { } start)
        {
            for (var i = 0; i <= OpusClip.LeadPackets; i++) packets[^(i + 1)] = packets[start / Grain - i];
        }

        var file = new byte[OpusClip.HeaderSize + packets.Sum(packet => 2 + packet.Length)];
        OpusClip.Signature.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), channels);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(8), frames);
        var at = OpusClip.HeaderSize;
        foreach (var packet in packets)
        {
            BinaryPrimitives.WriteUInt16LittleEndian(file.AsSpan(at), (ushort)packet.Length);
            packet.CopyTo(file, at + 2);
            at += 2 + packet.Length;
        }
        return file;
    }

    private static void Encode(short[] samples, int channels, int? loopStart, int bitRate, byte[][] packets, int from)
    {
        const OpusApplication Use = OpusApplication.OPUS_APPLICATION_AUDIO;
        using var encoder = OpusCodecFactory.CreateEncoder(Signal.Rate, channels, Use);
        (encoder.Bitrate, encoder.UseVBR, encoder.Complexity) = (bitRate * channels / 2, true, 5);
        (encoder.SignalType, encoder.ForceMode) = (OpusSignal.OPUS_SIGNAL_MUSIC, OpusMode.MODE_CELT_ONLY);
        var (input, output) = (new short[Grain * channels], new byte[4000]);
        for (var packet = Math.Max(0, from - OpusClip.LeadPackets); packet < Math.Min(packets.Length, from + Piece); packet++)
        {
            // A decoder is late by what the encoder looks ahead.
            Copy((packet - 1) * Grain + encoder.Lookahead);
            var size = encoder.Encode(input, Grain, output, output.Length);
            if (packet >= from) packets[packet] = output[..size];
        }

        void Copy(int start)
        {
            var frames = samples.Length / channels;
            for (var i = 0; i < Grain; i++)
            {
                var frame = start + i;
                if (frame >= frames && loopStart is { } again) frame += again - frames;
                for (var channel = 0; channel < channels; channel++)
                {
                    input[i * channels + channel] =
                        frame >= 0 && frame < frames ? samples[frame * channels + channel] : (short)0;
                }
            }
        }
    }
}
