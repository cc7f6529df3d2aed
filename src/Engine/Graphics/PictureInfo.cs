using System.Buffers.Binary;
using System.Text;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Graphics;

/// <summary>
/// What a picture file says about its use. It travels inside the PNG file, as a text named "sprite" that holds JSON
/// such
/// as { "border": [8, 8, 8, 8], "density": 2 }.
/// </summary>
public sealed record PictureInfo
{
    public static readonly PictureInfo Plain = new();

    private const int HeadLength = 8;
    private static readonly byte[] Key = "sprite\0"u8.ToArray();
    private static readonly ValueReader Reader = new ValueReader().With(node => node.Items.Count == 4
        ? new PixelRect(Number(node.Items[0]), Number(node.Items[1]), Number(node.Items[2]), Number(node.Items[3]))
        : throw node.Error("x, y, width and height are expected in brackets"));

    /// <summary>Pixels at the left, bottom, right and top that keep their size when it is stretched.</summary>
    [Field] public Vector4 Border { get; init; }

    /// <summary>Pixels to a unit of layout.</summary>
    [Field] public float Density { get; init; } = 1;

    /// <summary>The pictures of a sheet, in pixels from the upper left; none where the whole is one.</summary>
    [Field] public PixelRect[] Frames { get; init; } = [];

    public static PictureInfo Read(ReadOnlySpan<byte> png, string file)
    {
        for (var at = HeadLength; at + 12 <= png.Length;)
        {
            var length = BinaryPrimitives.ReadInt32BigEndian(png[at..]);
            if (length < 0 || length > png.Length - at - 12) break;
            var data = png.Slice(at + 8, length);
            if (png.Slice(at + 4, 4).SequenceEqual("tEXt"u8) && data.StartsWith(Key))
            {
                return (PictureInfo)Reader.Read(DataNode.Parse(data[Key.Length..], file), typeof(PictureInfo))!;
            }
            at += length + 12;
        }
        return Plain;
    }

    /// <summary>Puts such a text into a PNG file, for the tools that make pictures.</summary>
    public static byte[] Write(byte[] png, string json)
    {
        byte[] chunk = [0, 0, 0, 0, .. "tEXt"u8, .. Key, .. Encoding.ASCII.GetBytes(json), 0, 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(chunk, chunk.Length - 12);
        BinaryPrimitives.WriteUInt32BigEndian(chunk.AsSpan(chunk.Length - 4), Check(chunk.AsSpan(4, chunk.Length - 8)));
        // Behind the header, which always comes first and has one length.
        const int start = HeadLength + 12 + 13;
        return [.. png.AsSpan(0, start), .. chunk, .. png.AsSpan(start)];
    }

    private static int Number(DataNode node) => (int)Reader.Read(node, typeof(int))!;

    /// <summary>The checksum that the format asks for.</summary>
    private static uint Check(ReadOnlySpan<byte> data)
    {
        var sum = uint.MaxValue;
        foreach (var value in data)
        {
            sum ^= value;
            for (var bit = 0; bit < 8; bit++) sum = (sum & 1) != 0 ? 0xEDB88320 ^ sum >> 1 : sum >> 1;
        }
        return ~sum;
    }
}
