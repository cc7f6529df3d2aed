/*
 * Turns the entries of one source into rows of one table. Read takes them in order, since a
 * "defaults" entry changes what later rows get, and ReadEntry tells the three forms apart. Repeat
 * counts through the ranges and ends in AddRow, which fills a row through Set and Convert. What is
 * wrong travels up as a SourceException to Read, which notes it in the shared list of problems and
 * goes on with the next entry. Rows and defaults stay in the reader between calls, so each source
 * needs its own.
 */
using System.Globalization;
using Tarnel.Master;
using Tarnel.Master.Descriptions;

namespace Tarnel.Content.Tables;

/// <summary>
/// Reads content/master/MasterName.json, a list of
///   { "Column": value, ... }              a row; columns that are left out are 0 or absent
///   { "defaults": { ... } }               columns of all rows after it; "*Rate" stands for all that end so
///   { "for": { "Level": "1..80" }, ... }  one row for each number; "= 20 * Level" counts, "{Level}" in a text is
///                                         replaced; a column called like the number gets it
/// Members of enumerations are written by their names.
/// </summary>
public sealed class RowReader(TableDescription table, List<Problem> problems)
{
    /// <summary>
    /// Shared by all plain rows, so nothing may write to it; Repeat puts its numbers into copies.
    /// </summary>
    private static readonly Dictionary<string, long> s_noNumbers = [];

    private readonly List<SourceRow> _rows = [];
    /// <summary>
    /// Each "defaults" entry replaces the one before as a whole; the two are not merged.
    /// </summary>
    private IReadOnlyList<(string Name, SourceValue Value)> _defaults = [];

    public List<SourceRow> Read(SourceValue source)
    {
        foreach (var entry in source.Items)
        {
            try
            {
                ReadEntry(entry);
            }
            catch (SourceException e)
            {
                // The row that failed is missing from the result, as AddRow adds it last. Rows
                // that a "for" made before the failure stay.
                problems.Add(e.Problem);
            }
        }
        return _rows;
    }

    private void ReadEntry(SourceValue entry)
    {
        var fields = entry.Fields;
        // "defaults" has to be the only field and "for" the first one; elsewhere they are looked
        // up as columns.
        if (fields is [("defaults", var defaults)]) _defaults = defaults.Fields;
        else if (fields is [("for", var ranges), ..]) Repeat(entry, fields.Skip(1).ToList(), ranges.Fields, []);
        else AddRow(entry, fields, s_noNumbers);
    }

    private void Repeat(
        SourceValue entry, List<(string, SourceValue)> fields,
        IReadOnlyList<(string Name, SourceValue Value)> ranges, Dictionary<string, long> numbers)
    {
        // The count of numbers chosen so far is the depth of the recursion. Ranges A "1..2" and B
        // "1..3" give six rows, with B running through 1 to 3 for A = 1 first.
        if (ranges.Count == numbers.Count)
        {
            AddRow(entry, fields, numbers);
            return;
        }
        var (name, range) = ranges[numbers.Count];
        var ends = range.Text.Split("..");
        if (ends.Length != 2 || !long.TryParse(ends[0], out var first) || !long.TryParse(ends[1], out var last))
            throw range.Error("a range like \"1..80\" belongs here");
        // Each step gets its own copy, so that no branch sees the numbers of another. Both ends
        // are included, and "5..4" gives no row.
        for (var i = first; i <= last; i++) Repeat(entry, fields, ranges, new(numbers) { [name] = i });
    }

    private void AddRow(
        SourceValue entry, IReadOnlyList<(string Name, SourceValue Value)> fields, Dictionary<string, long> numbers)
    {
        // What is set later wins: defaults, then the numbers of "for", then the entry's own
        // fields. Defaults are converted anew for each row, so a formula among them counts with
        // that row's numbers.
        var row = new SourceRow(table, entry.File, entry.Line);
        foreach (var (name, value) in _defaults)
            foreach (var column in Matching(name, value)) Set(row, column, value, numbers);
        // A number without a column of its name is no mistake: it may serve formulas and texts
        // only.
        foreach (var (name, number) in numbers)
            if (table.Column(name) is { } column) Set(row, column, entry with { Value = number }, numbers);
        foreach (var (name, value) in fields) Set(row, Column(name, value), value, numbers);
        _rows.Add(row);
    }

    private IEnumerable<ColumnDescription> Matching(string name, SourceValue value) => name.StartsWith('*')
        ? table.Columns.Where(column => column.Name.EndsWith(name[1..], StringComparison.Ordinal))
        : [Column(name, value)];

    private ColumnDescription Column(string name, SourceValue value) => table.Column(name) switch
    {
        null => throw value.Error($"{table.Name} has no column '{name}'"),
        { IsText: true } => throw value.Error($"'{name}' differs by language: write it in content/text"),
        var column => column,
    };

    private static void Set(
        SourceRow row, ColumnDescription column, SourceValue value, Dictionary<string, long> numbers)
    {
        try
        {
            row.Values[column.Name] = Convert(column, value.Value, numbers);
        }
        catch (Exception e) when (e is FormatException or ArithmeticException or InvalidCastException)
        {
            throw value.Error($"'{column.Name}' takes a {column.Type}: {e.Message}");
        }
    }

    private static object Convert(ColumnDescription column, object value, Dictionary<string, long> numbers)
    {
        // Texts come before formulas, so a text that begins with "=" stays as it is.
        if (column.Type == "string")
            return Fill(value as string ?? throw new FormatException($"{value} is no text"), numbers);
        if (value is string formula && formula.StartsWith('=')) value = Formula.Evaluate(formula[1..], numbers);
        if (column.IsEnum) return Member(column.Type, value);
        // The casts unbox, so the value must be exactly a bool or a long: 2.5 in an "int" column
        // throws an InvalidCastException, and 3000000000 an OverflowException. Set reports both. A
        // formula has become a long by now, so "= 7 / 2" gives 3 even in a "float" column.
        return column.Type switch
        {
            "bool" => (bool)value,
            "float" when value is string => throw new FormatException($"'{value}' is no number"),
            "float" => System.Convert.ToSingle(value),
            "int" => checked((int)(long)value),
            _ => (long)value,
        };
    }

    private static string Fill(string text, Dictionary<string, long> numbers)
    {
        foreach (var (name, number) in numbers)
            text = text.Replace($"{{{name}}}", number.ToString(CultureInfo.InvariantCulture));
        return text;
    }

    private static object Member(string type, object value)
    {
        var members = typeof(MasterTables).Assembly.GetType($"Tarnel.Master.{type}")!;
        // IsDefined takes only an exact name, where Enum.Parse alone would also accept "3" or a
        // list with commas.
        if (value is string name && Enum.IsDefined(members, name)) return Enum.Parse(members, name);
        // IsDefined wants the number in the underlying type of the enumeration, so these have to
        // be based on uint.
        if (value is long number && Enum.IsDefined(members, (uint)number)) return Enum.ToObject(members, (uint)number);
        throw new FormatException($"it has no member '{value}'");
    }
}
