using System.Text.Json;
using Tarnel.Master;
using Tarnel.Master.Writing;

namespace Tarnel.Tests;

/// <summary>Master tables written in a test: lists of rows by table name, enumerations as numbers or names.</summary>
/// <param name="others">Gives the tables that aren't named; without it they are empty.</param>
class TableRows(string rows, TableSettings settings, IContentSource? others = null) : IContentSource
{
    private readonly Dictionary<string, Dictionary<string, JsonElement>[]> _tables =
        JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, JsonElement>[]>>(rows)!;

    public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
    {
        var table = MasterTables.All.Values.SingleOrDefault(
            t => MasterAddressableAssetAddressResolver.ToAddress(t.Name) == address);
        var written = _tables.GetValueOrDefault(table?.Name ?? "");
        if (written is null && others is not null) return others.ReadAsync(address, cancellation);
        var bytes = TableWriter.Write(table!, [.. (written ?? []).Select(row =>
            row.ToDictionary(cell => cell.Key, cell => Value(cell.Value, table!.Column(cell.Key)?.Type)))]);
        return Task.FromResult(Cryptograph.Encrypt(bytes, settings.TablePassword));
    }

    private static object Value(JsonElement value, string? type) => value.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.Number => value.GetInt64(),
        _ when typeof(Masters).Assembly.GetType($"Tarnel.Master.{type}") is { IsEnum: true } members =>
            Enum.Parse(members, value.GetString()!),
        _ => value.GetString()!,
    };
}
