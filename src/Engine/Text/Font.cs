/*
 * Turns the bytes of a font file into lookups by character and glyph number. Load reads the file,
 * and the constructor finds its tables first, since each later step takes its data from them.
 * Characters go into blocks of glyph numbers, pairs of glyphs into dictionaries, and outlines to
 * CffOutlines. Glyph 0 stands for "none" throughout.
 */
using System.Text;

namespace Tarnel.Engine.Text;

/// <summary>
/// One font file: which glyph shows a character, how wide it is, what it looks like. Lengths are in em. It reads the
/// plain form that the script beside the fonts writes.
/// </summary>
public sealed class Font
{
    private const float Em = 1000;
    /// <summary>
    /// Together they span the characters below 0x40000; 0x1F600, for example, is entry 0 of block
    /// 0x1F6.
    /// </summary>
    private const int BlockLength = 256, Blocks = 0x400;

    /// <summary>
    /// Shared by every block without a glyph, in all fonts, so nothing may ever be written into it.
    /// </summary>
    private static readonly ushort[] NoGlyphs = new ushort[BlockLength];

    // In blocks, for a font has few of all characters. After the last one come none that people write.
    private readonly ushort[][] _glyphs = new ushort[Blocks][];
    private readonly short[] _advances;
    /// <summary>
    /// The key holds the left glyph in its upper 16 bits and the right one in its lower: 5 before 9
    /// is 0x00050009.
    /// </summary>
    private readonly Dictionary<uint, short> _kerning = [];
    private readonly Dictionary<uint, ushort> _joined = [];
    private readonly CffOutlines _outlines;

    private Font(string name, FontReader file)
    {
        Name = name;
        var tables = ReadTables(file);
        if (tables["head"].UShort(18) != Em) throw new InvalidDataException("its em must have 1000 units");
        _advances = ReadAdvances(tables["hhea"], tables["hmtx"], tables["maxp"].UShort(4));
        ReadCharacters(tables["cmap"]);
        if (tables.TryGetValue("kern", out var kern)) ReadKerning(kern);
        if (tables.TryGetValue("join", out var join)) ReadJoined(join);
        _outlines = new CffOutlines(tables["CFF "]);
    }

    public string Name { get; }

    public static Font Load(string path)
    {
        // A missing table or an offset beyond the data surfaces as one of these exceptions and
        // leaves with the path in its message; failures to open the file pass through unchanged.
        try
        {
            return new Font(Path.GetFileNameWithoutExtension(path), new FontReader(File.ReadAllBytes(path)));
        }
        catch (Exception e) when (e is InvalidDataException or KeyNotFoundException or ArgumentException
            or IndexOutOfRangeException)
        {
            throw new InvalidDataException($"{path} is no font that the text engine reads: {e.Message}", e);
        }
    }

    /// <summary>The glyph of a character, or 0 where the font has none.</summary>
    public ushort GlyphOf(int character) =>
        character < Blocks * BlockLength ? _glyphs[character / BlockLength][character % BlockLength] : (ushort)0;

    public float Advance(ushort glyph) => _advances[glyph] / Em;

    public float Kerning(ushort left, ushort right) =>
        _kerning.TryGetValue((uint)left << 16 | right, out var value) ? value / Em : 0;

    /// <summary>The glyph of a letter with a mark that is a character by itself, or 0.</summary>
    public ushort Joined(ushort letter, ushort mark) => _joined.GetValueOrDefault((uint)letter << 16 | mark);

    internal void Draw(ushort glyph, GlyphPath path) => _outlines.Draw(glyph, path);

    public override string ToString() => Name;

    private static Dictionary<string, FontReader> ReadTables(FontReader file)
    {
        var tables = new Dictionary<string, FontReader>();
        for (var i = 0; i < file.UShort(4); i++)
        {
            // The directory follows a header of 12 bytes, 16 bytes to an entry, so the third
            // starts at 44. Offsets count from the start of the file.
            var entry = 12 + i * 16;
            var tag = Encoding.ASCII.GetString(file.Span.Slice(entry, 4));
            tables[tag] = file.Part(file.Int(entry + 8), file.Int(entry + 12));
        }
        return tables;
    }

    private static short[] ReadAdvances(FontReader header, FontReader metrics, int glyphs)
    {
        var count = header.UShort(34);
        var advances = new short[glyphs];
        // Glyphs past the last entry share its width: with 3 entries, glyph 7 reads at byte 8, as
        // glyph 2 does.
        for (var i = 0; i < glyphs; i++) advances[i] = (short)metrics.UShort(Math.Min(i, count - 1) * 4);
        return advances;
    }

    private void ReadCharacters(FontReader cmap)
    {
        // Follows the offset in the first record only; the format of that one table decides.
        var table = cmap.From(cmap.Int(8));
        if (table.UShort(0) != 12) throw new InvalidDataException("its character map must have format 12");
        // Must precede the loop, which tells an untouched block by this reference.
        Array.Fill(_glyphs, NoGlyphs);
        for (var i = 0; i < table.Int(12); i++)
        {
            var group = 16 + i * 12;
            int first = table.Int(group), last = table.Int(group + 4), glyph = table.Int(group + 8);
            // The last character is included: a group from 0x41 with glyph 34 gives 0x43 glyph 36.
            for (var c = first; c <= last; c++)
            {
                ref var block = ref _glyphs[c / BlockLength];
                if (block == NoGlyphs) block = new ushort[BlockLength];
                block[c % BlockLength] = (ushort)(glyph + c - first);
            }
        }
    }

    private void ReadKerning(FontReader kern)
    {
        var count = kern.UShort(10);
        // Both glyph numbers are read at once as four bytes, which yields the very key that
        // Kerning builds.
        for (var i = 0; i < count; i++) _kerning[(uint)kern.Int(18 + i * 6)] = (short)kern.Short(22 + i * 6);
    }

    private void ReadJoined(FontReader join)
    {
        // Without header or count, records of 6 bytes run to the table's end; a repeated pair
        // keeps its last value.
        for (var at = 0; at < join.Span.Length; at += 6) _joined[(uint)join.Int(at)] = (ushort)join.UShort(at + 4);
    }
}
