/*
 * Zips a bundle and then patches the archive's central directory in place, so that each entry
 * counts as made on Unix and carries file rights, with the right to be started for the bundle's
 * program alone.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Tarnel.Seal;

/// <summary>What players of a Mac download. Its program can be started, whatever system packed it.</summary>
internal static class BundleArchive
{
    private const int Unix = 3, Usual = 0x81a4, Startable = 0x81ed;

    public static void Write(string bundle, string archive)
    {
        // CreateFromDirectory throws if the archive exists.
        File.Delete(archive);
        ZipFile.CreateFromDirectory(bundle, archive, CompressionLevel.Optimal, includeBaseDirectory: true);
        using var file = new FileStream(archive, FileMode.Open, FileAccess.ReadWrite);
        SetRights(file, $"{Path.GetFileName(bundle)}/Contents/{BundleSeal.ProgramOf(bundle)}");
    }

    /// <summary>Windows writes none, and marks each entry as its own, where nobody looks for them.</summary>
    private static void SetRights(FileStream file, string program)
    {
        // The last 22 bytes are the end record only in an archive without a comment, such as the
        // one just made.
        const int EndSize = 22, EntrySize = 46;
        var end = new byte[EndSize];
        file.Seek(-EndSize, SeekOrigin.End);
        file.ReadExactly(end);
        // The end record holds the directory's size at 12 and its start at 16.
        var list = new byte[BinaryPrimitives.ReadInt32LittleEndian(end.AsSpan(12))];
        file.Seek(BinaryPrimitives.ReadUInt32LittleEndian(end.AsSpan(16)), SeekOrigin.Begin);
        file.ReadExactly(list);
        for (var at = 0; at < list.Length;)
        {
            var entry = list.AsSpan(at);
            var length = BinaryPrimitives.ReadInt16LittleEndian(entry[28..]);
            var isProgram = System.Text.Encoding.UTF8.GetString(entry.Slice(EntrySize, length)) == program;
            // Byte 5 names the system that made the entry, and so how the attributes at 38 are
            // read: Unix rights are in their upper half.
            entry[5] = Unix;
            BinaryPrimitives.WriteInt32LittleEndian(entry[38..], (isProgram ? Startable : Usual) << 16);
            // Name, extra field and comment vary in length and follow the 46 fixed bytes.
            at += EntrySize + length + BinaryPrimitives.ReadInt16LittleEndian(entry[30..])
                + BinaryPrimitives.ReadInt16LittleEndian(entry[32..]);
        }
        // No length has changed, so the list fits exactly where it was.
        file.Seek(BinaryPrimitives.ReadUInt32LittleEndian(end.AsSpan(16)), SeekOrigin.Begin);
        file.Write(list);
    }
}
