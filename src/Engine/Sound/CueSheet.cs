namespace Tarnel.Engine.Sound;

/// <summary>Named sounds that are delivered and loaded together.</summary>
public sealed class CueSheet(IReadOnlyList<Cue> cues)
{
    public const string Extension = ".acb";

    private readonly Dictionary<string, Cue> _cues =
        cues.SelectMany(cue => cue.Names, (cue, name) => (name, cue)).ToDictionary();

    public IReadOnlyList<Cue> Cues => cues;

    private static ReadOnlySpan<byte> Signature => "cue2"u8;

    /// <summary>Where the sheet of that name lies: with the music, the effects or the voices.</summary>
    public static string AddressOf(string sheet)
    {
        var folder = sheet.Split('_', 2) is [var kind and ("bgm" or "se"), _] ? kind.ToUpperInvariant() : "Voice";
        return $"Sound/{folder}/{sheet}/{sheet}";
    }

    /// <summary>Fails with a <see cref="FormatException"/> when the file is cut off or of another kind.</summary>
    public static CueSheet Read(byte[] file)
    {
        if (!file.AsSpan().StartsWith(Signature)) throw new FormatException("The file is no cue sheet");
        using var reader = new BinaryReader(new MemoryStream(file));
        reader.BaseStream.Position = Signature.Length;
        try
        {
            var cues = new List<Cue>();
            for (var left = reader.ReadInt32(); left > 0; left--) cues.Add(ReadCue(reader));
            return new CueSheet(cues);
        }
        catch (IOException e)
        {
            throw new FormatException("The cue sheet is cut off", e);
        }
    }

    public Cue? Find(string name) => _cues.GetValueOrDefault(name);

    public byte[] Write()
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Signature);
        writer.Write(cues.Count);
        foreach (var cue in Cues)
        {
            writer.Write(string.Join(' ', cue.Names));
            writer.Write(cue.Category);
            writer.Write(cue.LoopStart ?? -1);
            writer.Write(cue.Vary);
            writer.Write(cue.File.Length);
            writer.Write(cue.File);
        }
        return file.ToArray();
    }

    private static Cue ReadCue(BinaryReader reader)
    {
        var (names, category) = (reader.ReadString().Split(' '), reader.ReadString());
        var (loopStart, vary, size) = (reader.ReadInt32(), reader.ReadSingle(), reader.ReadInt32());
        if (size < 0 || size > reader.BaseStream.Length - reader.BaseStream.Position) throw new EndOfStreamException();
        return new Cue(names, category, reader.ReadBytes(size), loopStart < 0 ? null : loopStart, vary);
    }
}
