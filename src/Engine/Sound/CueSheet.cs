/*
 * Keeps cues under their names and turns them into the bytes of a sheet file and back. Read checks
 * the signature, then has ReadCue and ReadFile take the fields in the order in which Write puts
 * them down, so a change to one side needs the same change to the other. Find looks names up in a
 * dictionary built once with the sheet.
 */
namespace Tarnel.Engine.Sound;

/// <summary>Named sounds that are delivered and loaded together.</summary>
public sealed class CueSheet(IReadOnlyList<Cue> cues)
{
    public const string Extension = ".acb";

    /// <summary>
    /// A cue is entered under each of its names; a name that occurs twice makes ToDictionary throw.
    /// </summary>
    private readonly Dictionary<string, Cue> _cues =
        cues.SelectMany(cue => cue.Names, (cue, name) => (name, cue)).ToDictionary();

    public IReadOnlyList<Cue> Cues => cues;

    private static ReadOnlySpan<byte> Signature => "cue3"u8;

    /// <summary>Where the sheet of that name lies: with the music, the effects or the voices.</summary>
    public static string AddressOf(string sheet)
    {
        // "bgm_town_day" splits into "bgm" and "town_day" and lies in Sound/BGM; a bare "bgm" has
        // no second part and goes to Voice.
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
        var sheet = new MemoryStream();
        using var writer = new BinaryWriter(sheet);
        writer.Write(Signature);
        writer.Write(cues.Count);
        foreach (var cue in Cues)
        {
            // Reading splits at spaces again, so a name must hold none.
            writer.Write(string.Join(' ', cue.Names));
            writer.Write(cue.Category);
            // 0 is a valid start, so -1 marks a cue without a loop; ReadCue takes any negative
            // number that way.
            writer.Write(cue.LoopStart ?? -1);
            writer.Write(cue.Vary);
            writer.Write((byte)cue.Takes.Length);
            foreach (var file in cue.Takes)
            {
                writer.Write(file.Length);
                writer.Write(file);
            }
        }
        return sheet.ToArray();
    }

    private static Cue ReadCue(BinaryReader reader)
    {
        var (names, category) = (reader.ReadString().Split(' '), reader.ReadString());
        var (loopStart, vary, takes) = (reader.ReadInt32(), reader.ReadSingle(), new byte[reader.ReadByte()][]);
        // This is an IOException, so Read turns it into its FormatException.
        if (takes.Length == 0) throw new EndOfStreamException();
        for (var i = 0; i < takes.Length; i++) takes[i] = ReadFile(reader);
        return new Cue(names, category, takes, loopStart < 0 ? null : loopStart, vary);
    }

    private static byte[] ReadFile(BinaryReader reader)
    {
        var size = reader.ReadInt32();
        // Checked first, since at the end of the stream ReadBytes returns a shorter array instead
        // of failing.
        if (size < 0 || size > reader.BaseStream.Length - reader.BaseStream.Position) throw new EndOfStreamException();
        return reader.ReadBytes(size);
    }
}
