using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Tarnel.Seal;

/// <summary>A program or library for macOS and one kind of processor, and the signature at its end.</summary>
internal sealed class MacCode
{
    private const uint Magic = 0xfeedfacf, ForSeveral = 0xcafebabe;
    private const uint SegmentCommand = 0x19, SignatureCommand = 0x1d;
    private const int HeaderSize = 32, CommandCount = 16, CommandSize = 20, ProgramType = 2;
    private const int PageBits = 12, HashSize = 32, DirectoryHead = 88, Info = 1, Requirements = 2, Resources = 3;

    private byte[] _file;

    private MacCode(byte[] file) => _file = file;

    /// <summary>Null for any other file.</summary>
    public static MacCode? Read(string path)
    {
        using var file = File.OpenRead(path);
        var start = new byte[4];
        if (file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) < start.Length) return null;
        if (BinaryPrimitives.ReadUInt32BigEndian(start) == ForSeveral)
            throw new InvalidDataException($"{path} is for several kinds of processors; only one can be sealed");
        return BinaryPrimitives.ReadUInt32LittleEndian(start) == Magic ? new MacCode(File.ReadAllBytes(path)) : null;
    }

    public bool IsSigned => Commands().Any(command => command.Kind == SignatureCommand);

    /// <summary>By this a bundle's seal knows a library.</summary>
    public byte[] Identity
    {
        get
        {
            var signature = SignatureStart;
            var directory = signature + Big(_file, signature + 16);
            return SHA256.HashData(_file.AsSpan(directory, Big(_file, directory + 4)))[..20];
        }
    }

    private int SignatureStart => Little(Commands().First(command => command.Kind == SignatureCommand).At + 8);

    /// <summary>
    /// Signs it as nobody in particular, in place of what signature it has. A bundle's program vouches for the bundle's
    /// description and for the seal.
    /// </summary>
    public void Sign(string name, byte[]? description = null, byte[]? seal = null)
    {
        if (!IsSigned) AddSignatureCommand();
        var start = SignatureStart;
        byte[] requirements = [0xfa, 0xde, 0x0c, 0x01, 0, 0, 0, 12, 0, 0, 0, 0];
        byte[] nobody = [0xfa, 0xde, 0x0b, 0x01, 0, 0, 0, 8];
        byte[]?[] bound = seal is null ? [requirements, description] : [seal, requirements, description];

        var pages = (start + (1 << PageBits) - 1) >> PageBits;
        var hashes = DirectoryHead + name.Length + 1 + bound.Length * HashSize;
        var directory = new byte[hashes + pages * HashSize];
        (int Slot, byte[] Part)[] parts = [(0, directory), (Requirements, requirements), (0x10000, nobody)];
        var size = 12 + parts.Sum(part => 8 + part.Part.Length);
        Resize(start, size);

        WriteHead(directory, name, bound.Length, hashes, start);
        for (var i = 0; i < bound.Length; i++)
        {
            if (bound[i] is { } part) SHA256.HashData(part).CopyTo(directory, hashes - (bound.Length - i) * HashSize);
        }
        for (var page = 0; page < pages; page++)
        {
            var from = page << PageBits;
            SHA256.HashData(_file.AsSpan(from, Math.Min(1 << PageBits, start - from)))
                .CopyTo(directory, hashes + page * HashSize);
        }

        SetBig(_file, start, 0xfade0cc0, (uint)size, (uint)parts.Length);
        var at = 12 + 8 * parts.Length;
        for (var i = 0; i < parts.Length; i++)
        {
            SetBig(_file, start + 12 + 8 * i, (uint)parts[i].Slot, (uint)at);
            parts[i].Part.CopyTo(_file, start + at);
            at += parts[i].Part.Length;
        }
    }

    /// <summary>In place, so that a program stays one that can be started.</summary>
    public void Save(string path)
    {
        using var output = new FileStream(path, FileMode.Truncate, FileAccess.Write);
        output.Write(_file);
    }

    private void WriteHead(byte[] directory, string name, int bound, int hashes, int start)
    {
        const uint Version = 0x20400, ByNobody = 2, Sha256 = 2;
        SetBig(directory, 0, 0xfade0c02, (uint)directory.Length, Version, ByNobody, (uint)hashes, DirectoryHead,
            (uint)bound, (uint)((directory.Length - hashes) / HashSize), (uint)start,
            HashSize << 24 | Sha256 << 16 | PageBits);
        var (_, text) = Commands().First(command => IsSegment(command, "__TEXT"));
        SetBig(directory, 64, 0, (uint)Little(text + 40), 0, (uint)Little(text + 48));
        if (Little(12) == ProgramType) SetBig(directory, 84, 1);
        Encoding.ASCII.GetBytes(name).CopyTo(directory, DirectoryHead);
    }

    /// <summary>Linkers leave room for it.</summary>
    private void AddSignatureCommand()
    {
        const int Size = 16;
        var at = HeaderSize + Little(CommandSize);
        if (_file.AsSpan(at, Size).ContainsAnyExcept((byte)0))
            throw new InvalidDataException("A library has no room for a signature");
        SetLittle(at, (int)SignatureCommand);
        SetLittle(at + 4, Size);
        SetLittle(at + 8, (_file.Length + 15) & ~15);
        SetLittle(CommandCount, Little(CommandCount) + 1);
        SetLittle(CommandSize, Little(CommandSize) + Size);
    }

    /// <summary>The signature ends both the last segment and the file.</summary>
    private void Resize(int start, int size)
    {
        Array.Resize(ref _file, start + size);
        _file.AsSpan(start).Clear();
        SetLittle(Commands().First(command => command.Kind == SignatureCommand).At + 12, size);
        var (_, last) = Commands().First(command => IsSegment(command, "__LINKEDIT"));
        var length = _file.Length - Little(last + 40);
        SetLittle(last + 32, (length + 0x3fff) & ~0x3fff);
        SetLittle(last + 48, length);
    }

    private bool IsSegment((uint Kind, int At) command, string name) =>
        command.Kind == SegmentCommand
            && Encoding.ASCII.GetString(_file, command.At + 8, 16).TrimEnd('\0') == name;

    private IEnumerable<(uint Kind, int At)> Commands()
    {
        var at = HeaderSize;
        for (var left = Little(CommandCount); left > 0; left--)
        {
            yield return ((uint)Little(at), at);
            at += Little(at + 4);
        }
    }

    private int Little(int at) => BinaryPrimitives.ReadInt32LittleEndian(_file.AsSpan(at));
    private void SetLittle(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(_file.AsSpan(at), value);
    private static int Big(byte[] from, int at) => BinaryPrimitives.ReadInt32BigEndian(from.AsSpan(at));

    private static void SetBig(byte[] into, int at, params ReadOnlySpan<uint> values)
    {
        foreach (var value in values)
        {
            BinaryPrimitives.WriteUInt32BigEndian(into.AsSpan(at), value);
            at += 4;
        }
    }
}
