/*
 * Reads the JSON texts of one language into a dictionary keyed by table, row id and column. Read
 * walks the files, and Add turns each entry into a SourceText by the folder it is in: labels of
 * messages and stories are resolved to rows, which are made if they don't exist, while other keys
 * carry their id. The TableSet is changed on the way and must be the same for all languages, so
 * that they meet in the same rows. It must already hold the rows of the master files, or a label
 * written there would get a second row.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Tarnel.Master;

namespace Tarnel.Content.Tables;

public sealed record SourceText(string Table, long Id, string Column, string Text, SourceValue Place);

/// <summary>
/// The texts of one language, from content/text/CODE/:
///   MasterName.json      "id.column": the texts of a table's rows
///   messages/*.json      "Area.Label": the short texts that screens ask for; each makes its row of MasterMessage
///   stories/SCRIPT.json  "label": what a story script shows; each makes its row of MasterLuaText
/// </summary>
public sealed class TextSet(TPLanguage.Language language)
{
    private readonly Dictionary<(string Table, long Id, string Column), SourceText> _texts = [];

    public TPLanguage.Language Language { get; } = language;
    public IEnumerable<SourceText> All => _texts.Values;

    public SourceText? Find(string table, long id, string column) => _texts.GetValueOrDefault((table, id, column));

    public static TextSet Read(string folder, TPLanguage.Language language, TableSet tables, List<Problem> problems)
    {
        var set = new TextSet(language);
        var files = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories);
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            // A SourceException drops the rest of its file, while entries added before it stay.
            try
            {
                var name = Path.GetFileNameWithoutExtension(file);
                // Only the folder directly around the file decides, not one further up.
                foreach (var (key, value) in JsonSource.Read(file).Fields)
                    set.Add(Path.GetFileName(Path.GetDirectoryName(file)!), name, key, value, tables);
            }
            catch (SourceException e)
            {
                problems.Add(e.Problem);
            }
        }
        return set;
    }

    private void Add(string folder, string file, string key, SourceValue value, TableSet tables)
    {
        var text = folder switch
        {
            "messages" => new("MasterMessage", MessageRow(key, value, tables).Id, "message", value.Text, value),
            "stories" => new("MasterLuaText", StoryRow(file, key, value, tables).Id, "text", value.Text, value),
            _ => RowText(file, key, value),
        };
        if (!_texts.TryAdd((text.Table, text.Id, text.Column), text)) throw value.Error($"'{key}' has a text already");
    }

    /// <summary>
    /// Whether the table, row and column exist is not asked here but in TextRules.
    /// </summary>
    private static SourceText RowText(string table, string key, SourceValue value)
    {
        var dot = key.IndexOf('.');
        // The cut is at the first dot: "12.name" gives 12 and "name". NumberStyles.None refuses
        // signs and blanks, so "-1.name" is an error.
        if (dot < 0 || !long.TryParse(key.AsSpan(0, dot), NumberStyles.None, CultureInfo.InvariantCulture, out var id))
            throw value.Error($"'{key}' is not an id and a column, as in \"12.name\"");
        return new SourceText(table, id, key[(dot + 1)..], value.Text, value);
    }

    private static SourceRow MessageRow(string label, SourceValue value, TableSet tables) =>
        tables["MasterMessage"].Find(row => row.Text("Label") == label)
        ?? AddRow("MasterMessage", label, value, tables, ("Label", label));

    /// <summary>
    /// The same label may occur in several scripts, so both are compared and both go into the
    /// hashed name.
    /// </summary>
    private static SourceRow StoryRow(string script, string label, SourceValue value, TableSet tables) =>
        tables["MasterLuaText"].Find(row => row.Text("LuaScriptFileName") == script && row.Text("Label") == label)
        ?? AddRow("MasterLuaText", $"{script}/{label}", value, tables, ("LuaScriptFileName", script), ("Label", label));

    /// <summary>The id follows from the name, so that it stays when others come and go.</summary>
    private static SourceRow AddRow(
        string table, string name, SourceValue value, TableSet tables, params (string, string)[] columns)
    {
        var row = new SourceRow(MasterTables.All[table], value.File, value.Line);
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(name));
        // The mask keeps the lower 47 bits, so the id is never negative and at most
        // 140,737,488,355,327. The fixed byte order gives the same id on any machine.
        row.Values[row.Table.IdColumn] = BinaryPrimitives.ReadInt64LittleEndian(hash) & 0x7fff_ffff_ffff;
        foreach (var (column, text) in columns) row.Values[column] = text;
        // The row goes straight into the list, where the next language's search finds it. A lookup
        // that TableSet.Find had made earlier for this table would not hold it.
        tables[table].Add(row);
        return row;
    }
}
