using System.IO.Compression;

namespace Tarnel.Engine.Content;

/// <summary>An open bundle: a ZIP file that is what its catalogue says it is.</summary>
public sealed class Bundle : IDisposable
{
    // Equal content gives equal files, so that what didn't change isn't delivered again.
    private static readonly DateTimeOffset NoTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private static int _openCount;

    private readonly ZipArchive _archive;

    private Bundle(ZipArchive archive)
    {
        _archive = archive;
        Interlocked.Increment(ref _openCount);
    }

    /// <summary>How many the program has open.</summary>
    public static int OpenCount => _openCount;

    /// <summary>
    /// Fails with an <see cref="InvalidDataException"/> when the file is missing, cut, changed or another.
    /// </summary>
    public static Bundle Open(string path, BundleInfo info)
    {
        FileStream? file = null;
        try
        {
            file = HeldFile.Try(() => new FileStream(
                path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, 1 << 16));
            if (file.Length != info.Size) throw new InvalidDataException($"it has {file.Length} of {info.Size} bytes");
            if (BundleDigest.Of(file.SafeFileHandle) != info.Digest)
                throw new InvalidDataException("its digest differs");
            return new Bundle(new ZipArchive(file));
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            file?.Dispose();
            // No IOException: that would tell loaders that an address doesn't exist.
            throw new InvalidDataException($"The bundle {info.Name} is refused: {e.Message}", e);
        }
    }

    /// <summary>Writes a bundle into a folder, under its internal id.</summary>
    /// <param name="comment">Makes it differ from a bundle of the same files.</param>
    public static BundleInfo Write(
        string folder, string name, IReadOnlyList<string> files, Func<string, byte[]> read, string comment = "")
    {
        Directory.CreateDirectory(folder);
        var unfinished = Path.Combine(folder, name + ".new");
        BundleInfo info;
        using (var file = File.Create(unfinished, 1 << 16))
        {
            Pack(file, files.Select(address => (address, read(address))), comment);
            file.Flush();
            info = new BundleInfo(name, file.Length, BundleDigest.Of(file.SafeFileHandle), files);
        }
        WholeFile.Replace(Path.Combine(folder, info.InternalId), unfinished);
        return info;
    }

    /// <param name="file">Spelt as the catalogue has it.</param>
    public byte[] Read(string file) => Unpack(_archive, file);

    public void Dispose()
    {
        _archive.Dispose();
        Interlocked.Decrement(ref _openCount);
    }

    private static void Pack(Stream into, IEnumerable<(string Name, byte[] Bytes)> files, string comment)
    {
        using var archive = new ZipArchive(into, ZipArchiveMode.Create, leaveOpen: true) { Comment = comment };
        foreach (var (name, bytes) in files)
        {
            // Pictures and sounds are compressed already, and documents are read more often than delivered.
            var entry = archive.CreateEntry(name, CompressionLevel.NoCompression);
            entry.LastWriteTime = NoTime;
            using var stream = entry.Open();
            stream.Write(bytes);
        }
    }

    private static byte[] Unpack(ZipArchive archive, string name)
    {
        var entry = archive.GetEntry(name) ?? throw new InvalidDataException($"{name} is not in its bundle");
        if (entry.Length != entry.CompressedLength) throw new InvalidDataException($"{name} is compressed");
        using var stream = entry.Open();
        var bytes = GC.AllocateUninitializedArray<byte>((int)entry.Length);
        stream.ReadExactly(bytes);
        return bytes;
    }
}
