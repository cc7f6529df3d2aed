using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;

namespace Tarnel.Master.Descriptions;

/// <summary>One column of a master table. Its place in the list of columns is its field id.</summary>
public sealed class ColumnDescription(
    string type, string name, char mark = ' ', string? row = null, string? group = null)
{
    /// <summary>long, int, float, bool, string, text (localised) or the name of an enumeration.</summary>
    public string Type { get; } = type;
    public string Name { get; } = name;
    /// <summary>The game breaks on a row that leaves the column out or 0.</summary>
    public bool IsRequired { get; } = mark == '!';
    /// <summary>A text that a row may do without.</summary>
    public bool IsOptional { get; } = mark == '?';
    /// <summary>The table whose row the value names, "item" for any item table.</summary>
    public string? Row { get; } = row;
    /// <summary>The table of which the value names a group of rows.</summary>
    public string? Group { get; } = group;

    public bool IsText => Type == "text";
    public bool IsEnum => char.IsUpper(Type[0]);

    /// <summary>The letter that tells the readers how the column is stored.</summary>
    public char Kind => IsEnum ? 'e' : Type == "string" ? 's' : Type == "text" ? 't' : Type[0];

    /// <summary>The name under which a localised column's texts are kept: PhraseBody becomes phrase_body.</summary>
    public string TextKey => Regex.Replace(Name, "(?<!^)([A-Z])", "_$1").ToLowerInvariant();
}

/// <summary>A master table as its .tables file describes it (System.tables tells how).</summary>
public sealed class TableDescription(string name, string[] marks)
{
    private static readonly Regex s_column = new(@"^(\w+?)(?:\{(\d+)\.\.(\d+)\})?([!?])?(?:\s*(>>?)\s*(\w+))?$");

    public string Name { get; } = name;
    public bool IsValue { get; } = marks.Contains("value");
    public bool IsItem { get; } = marks.Contains("item");
    public bool IsOfBattles { get; } = marks.Contains("battle");
    public string IdColumn => Name + "Id";
    public List<ColumnDescription> Columns { get; } = [];
    public List<string> Unique { get; } = [];
    public string? Grouped { get; private set; }

    public ColumnDescription? Column(string name) => Columns.FirstOrDefault(c => c.Name == name);

    public static List<TableDescription> Parse(string file, string content)
    {
        var tables = new List<TableDescription>();
        var lines = content.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].TrimEnd();
            if (line.Length == 0 || line[0] == '#') continue;
            try
            {
                if (line[0] != ' ') tables.Add(Header(line));
                else tables[tables.Count - 1].Add(line.Trim());
            }
            catch (Exception e) when (e is FormatException or ArgumentOutOfRangeException)
            {
                throw new FormatException($"{file}({i + 1}): {e.Message}");
            }
        }
        foreach (var table in tables)
            if (table.Column(table.IdColumn) != null) table.Unique.Insert(0, table.IdColumn);
        return tables;
    }

    private static TableDescription Header(string line)
    {
        var parts = line.Split(':');
        var flags = parts.Length > 1 ? parts[1].Split(',').Select(f => f.Trim()).ToArray() : [];
        if (flags.FirstOrDefault(f => f is not ("value" or "item" or "battle" or "bare")) is { } unknown)
            throw new FormatException($"unknown mark '{unknown}'");
        var table = new TableDescription(parts[0].Trim(), flags);
        if (flags.Contains("bare")) return table;
        table.Columns.Add(new ColumnDescription("string", "ReleaseLabel"));
        table.Columns.Add(new ColumnDescription("long", table.IdColumn, '!'));
        return table;
    }

    private void Add(string line)
    {
        var space = line.IndexOf(' ');
        var (type, rest) = (line.Substring(0, Math.Max(space, 0)), line.Substring(space + 1));
        if (type is "unique" or "grouped")
        {
            if (Column(rest) == null) throw new FormatException($"{Name} has no column '{rest}'");
            if (type == "unique") Unique.Add(rest);
            else Grouped = rest;
            return;
        }
        if (!char.IsUpper(type[0]) && type is not ("long" or "int" or "float" or "bool" or "string" or "text"))
            throw new FormatException($"unknown type '{type}'");
        foreach (var entry in rest.Split(','))
        {
            var match = s_column.Match(entry.Trim());
            if (!match.Success) throw new FormatException($"'{entry.Trim()}' is no column");
            AddColumns(type, match);
        }
    }

    private void AddColumns(string type, Match match)
    {
        var (name, mark) = (match.Groups[1].Value, (match.Groups[4].Value + " ")[0]);
        var (arrow, target) = (match.Groups[5].Value, match.Groups[6].Value);
        var isRange = match.Groups[2].Success;
        var first = isRange ? int.Parse(match.Groups[2].Value, CultureInfo.InvariantCulture) : 0;
        var last = isRange ? int.Parse(match.Groups[3].Value, CultureInfo.InvariantCulture) : 0;
        for (var i = first; i <= last; i++)
        {
            var column = isRange ? name + i.ToString(CultureInfo.InvariantCulture) : name;
            if (Column(column) != null) throw new FormatException($"{Name} has '{column}' twice");
            Columns.Add(new ColumnDescription(
                type, column, mark, arrow == ">" ? target : null, arrow == ">>" ? target : null));
        }
    }
}
