using Google.FlatBuffers;
using Tarnel.Master;
using Tarnel.Master.Writing;

namespace Tarnel.Tests;

/// <summary>The shipped tables with some cells changed.</summary>
/// <param name="edits">By table, as "MasterQuestChapter"; each is given the cells of a row by column.</param>
sealed class EditedRows(
    IContentSource shipped, TableSettings settings, RowEdits edits) : IContentSource
{
    public async Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
    {
        var bytes = await shipped.ReadAsync(address, cancellation);
        var name = edits.Keys.FirstOrDefault(some => MasterAddressableAssetAddressResolver.ToAddress(some) == address);
        if (name is null) return bytes;
        var table = MasterTables.All.Values.Single(some => some.Name == name);
        dynamic container =
            Activator.CreateInstance(typeof(Masters).Assembly.GetType($"Tarnel.Master.{name}Container")!)!;
        container = container.GetRoot(new ByteBuffer(Cryptograph.Decrypt(bytes, settings.TablePassword)));
        var rows = new List<Dictionary<string, object>>();
        // Texts are kept elsewhere, and joined when they are read.
        foreach (object row in container.DataList)
        {
            var cells = table.Columns.Where(column => "slfbei".Contains(column.Kind))
                .Select(column => (column.Name, Value: row.GetType().GetProperty(column.Name)!.GetValue(row)))
                .Where(cell => cell.Value is not null).ToDictionary(cell => cell.Name, cell => cell.Value!);
            edits[name](cells);
            rows.Add(cells);
        }
        return Cryptograph.Encrypt(TableWriter.Write(table, rows), settings.TablePassword);
    }
}
