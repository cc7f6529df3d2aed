/*
 * Goes through the columns of each row and reports a release label, a group or a row id that is
 * named but not found in the tables.
 */
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Every row that is named exists.</summary>
internal static class ReferenceRules
{
    public static IEnumerable<Problem> Check(TableSet tables) => tables.All.SelectMany(row => Check(tables, row));

    private static IEnumerable<Problem> Check(TableSet tables, SourceRow row)
    {
        foreach (var column in row.Table.Columns)
        {
            var name = column.Name;
            if (name.EndsWith("ReleaseLabel", StringComparison.Ordinal))
            {
                if (row.Text(name) is { Length: > 0 } label
                    && !tables["MasterRelease"].Exists(release => release.Text("ReleaseLabel") == label))
                    yield return row.Problem($"{name} names '{label}', which MasterRelease has not");
                continue;
            }
            // Zero, which Number also gives for an absent cell, names nothing.
            if (column.Type == "string" || row.Number(name) is not (not 0 and var id)) continue;
            // No continue follows: a column with a group is still asked for a target.
            if (column.Group is { } group && !tables.Find(group, MasterTables.All[group].Grouped!, id).Any())
                yield return row.Problem($"{name} names group {id}, of which {group} has no row");
            // The row's numbers go along as a function, so that the target can depend on other
            // columns of the row.
            if (MasterReferences.Target(row.Table, column, row.Number) is not { } target) continue;
            // An item id may be in any of the item tables, while another target names the one
            // table to search.
            if (target == "item" ? !tables.HasItem(id) : !tables.HasRow(target, id))
                yield return row.Problem(
                    $"{name} names {id}, which {(target == "item" ? "no item table has" : $"{target} has not")}");
        }
    }
}
