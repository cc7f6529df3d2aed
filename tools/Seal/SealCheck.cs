using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Xml.Linq;

namespace Tarnel.Seal;

/// <summary>Reads a packed bundle as a Mac will before it opens it. Shares nothing with what wrote the seal.</summary>
internal static class SealCheck
{
    /// <summary>Answers what is wrong.</summary>
    public static List<string> Read(string archive)
    {
        using var packed = ZipFile.OpenRead(archive);
        var bundle = packed.Entries[0].FullName.Split('/')[0];
        var root = $"{bundle}/Contents/";
        var program = "MacOS/" + Path.GetFileNameWithoutExtension(bundle);
        var files = packed.Entries.Where(entry => !entry.FullName.EndsWith('/'))
            .ToDictionary(entry => entry.FullName.Replace(root, ""));
        var problems = new List<string>();
        const string Seal = "_CodeSignature/CodeResources", Description = "Info.plist";
        foreach (var needed in new[] { program, Seal, Description })
        {
            if (!files.ContainsKey(needed)) problems.Add($"{needed} is missing");
        }
        if (problems.Count > 0) return problems;

        if ((files[program].ExternalAttributes >> 16 & 0x49) != 0x49) problems.Add($"{program} can't be started");
        problems.AddRange(ReadSignature(Bytes(files[program]), Bytes(files[Description]), Bytes(files[Seal])).Problems
            .Select(problem => $"{program}: {problem}"));

        using var text = files[Seal].Open();
        var listed = Pairs(Pairs(XDocument.Load(text).Root!.Element("dict")!)["files2"]);
        foreach (var name in listed.Keys.Except(files.Keys)) problems.Add($"{name} is sealed, but missing");
        foreach (var (name, file) in files)
        {
            if (name == program || name == Seal || name == Description) continue;
            if (!listed.TryGetValue(name, out var entry)) problems.Add($"{name} isn't sealed");
            else if (Wrong(Pairs(entry), Bytes(file)) is { } problem) problems.Add($"{name}: {problem}");
        }
        return problems;
    }

    /// <summary>Each page of a program or library is signed, and with it what its signature vouches for.</summary>
    public static (byte[] Identity, List<string> Problems) ReadSignature(byte[] code, params byte[][] bound)
    {
        const int Signature = 0x1d, HashSize = 32;
        var problems = new List<string>();
        var command = 32;
        for (var left = Little(code, 16); left > 0 && Little(code, command) != Signature; left--)
            command += Little(code, command + 4);
        if (Little(code, command) != Signature) return ([], ["isn't signed"]);
        var (start, size) = (Little(code, command + 8), Little(code, command + 12));
        if (start + size != code.Length) problems.Add("the signature isn't its end");

        var directory = code.AsSpan(start + Big(code, start + 16));
        directory = directory[..Big(directory, 4)];
        var (hashes, page) = (Big(directory, 16), 1 << directory[39]);
        if (Big(directory, 32) != start) problems.Add("not all of it is signed");
        for (var i = 0; i < Big(directory, 28); i++)
        {
            var signed = code.AsSpan(i * page, Math.Min(page, start - i * page));
            if (!SHA256.HashData(signed).AsSpan().SequenceEqual(directory.Slice(hashes + i * HashSize, HashSize)))
                problems.Add($"page {i} isn't what was signed");
        }
        // Counted backwards: the description is the first, the seal the third.
        for (var i = 0; i < bound.Length; i++)
        {
            var place = 1 + 2 * i;
            if (Big(directory, 24) < place || !SHA256.HashData(bound[i]).AsSpan()
                    .SequenceEqual(directory.Slice(hashes - place * HashSize, HashSize)))
                problems.Add($"doesn't vouch for {(i == 0 ? "the description" : "the seal")}");
        }
        return (SHA256.HashData(directory)[..20], problems);
    }

    private static string? Wrong(Dictionary<string, XElement> entry, byte[] file)
    {
        if (entry.TryGetValue("hash2", out var hash))
            return Is(hash, SHA256.HashData(file)) ? null : "isn't what was sealed";
        var (identity, problems) = ReadSignature(file);
        return problems.Count > 0 ? problems[0] : Is(entry["cdhash"], identity) ? null : "isn't the library that was sealed";
    }

    private static bool Is(XElement value, byte[] hash) => Convert.FromBase64String(value.Value).AsSpan().SequenceEqual(hash);

    private static Dictionary<string, XElement> Pairs(XElement dictionary) => dictionary.Elements("key")
        .ToDictionary(key => key.Value, key => key.ElementsAfterSelf().First());

    private static byte[] Bytes(ZipArchiveEntry entry)
    {
        var bytes = new byte[entry.Length];
        using var file = entry.Open();
        file.ReadExactly(bytes);
        return bytes;
    }

    private static int Little(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadInt32LittleEndian(from[at..]);
    private static int Big(ReadOnlySpan<byte> from, int at) => BinaryPrimitives.ReadInt32BigEndian(from[at..]);
}
