/*
 * Holds the cells of a row by column name, reads them as numbers, enum values or texts, and makes
 * problems that point to where the row was written.
 */
using System.Globalization;
using Tarnel.Master.Descriptions;

namespace Tarnel.Content.Tables;

/// <summary>One row of a table with the place where it was written.</summary>
public sealed record SourceRow(TableDescription Table, string File, int Line)
{
    public Dictionary<string, object> Values { get; } = [];

    public long Id => Number(Table.IdColumn);

    /// <summary>
    /// An absent cell and a text both give 0, so callers can't tell them from a written 0.
    /// </summary>
    public long Number(string column) => Values.TryGetValue(column, out var value) && value is not string
        ? Convert.ToInt64(value, CultureInfo.InvariantCulture)
        : 0;

    public T Enum<T>(string column) where T : struct, Enum => (T)System.Enum.ToObject(typeof(T), Number(column));

    public string? Text(string column) => Values.GetValueOrDefault(column) as string;

    public Problem Problem(string text) => new(File, Line, $"{Table.Name} {Id}: {text}");
}
