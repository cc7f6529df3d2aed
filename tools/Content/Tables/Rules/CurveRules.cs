/*
 * Checks tables whose rows form curves, by the list in s_curves. The public Check splits each
 * table into its curves, and the private one walks through a curve in the order of the source,
 * comparing each row with the one before. Problems are yielded, not thrown, so one bad row doesn't
 * hide the next.
 */
namespace Tarnel.Content.Tables.Rules;

/// <summary>Rows that readers take by their position: one a step, in order, without gaps.</summary>
internal static class CurveRules
{
    /// <param name="Group">Rows of one value form a curve; null: the whole table is one.</param>
    /// <param name="First">The first step.</param>
    /// <param name="Total">Never falls from step to step.</param>
    /// <param name="Gaps">Steps may be left out.</param>
    private sealed record Curve(
        string Table, string? Group, string Step, int First, string? Total = null, bool Gaps = false);

    /// <summary>
    /// A table that isn't listed here isn't checked. Limit breaks count from 0, the other curves
    /// from 1.
    /// </summary>
    private static readonly Curve[] s_curves =
    [
        new("MasterCharacterLevel", "MasterCharacterLevelGroupId", "Level", 1, "RequiredExp"),
        new("MasterCharacterSellPrice", null, "Rarity", 1),
        new("MasterMemoryGemLevel", "MasterMemoryGemLevelGroupId", "Level", 1, "RequiredExp"),
        new("MasterMemoryGemLimitBreak", "Rarity", "LimitBreakCount", 0, "MaxLevel"),
        new("MasterEquipmentLevel", "MasterEquipmentLevelGroupId", "Level", 1, "RequiredExp"),
        new("MasterEquipmentMainOptionStatus", "GroupId", "Level", 1, "Value"),
        new("MasterUserLevel", null, "Level", 1, "RequiredExp"),
        new("MasterUserWeaponLevel", "WeaponType", "Level", 1, "RequiredExp"),
        new("MasterUserLinkLevel", "MasterIdentityId", "Level", 1, "RequiredExp"),
        new("MasterEnemyStatus", "MasterEnemyStatusGroupId", "Level", 1, Gaps: true),
        new("MasterBingoMissionCell", "MasterBingoMissionSheetId", "Position", 1),
        new("MasterLoginBonusContent", "MasterLoginBonusId", "Day", 1),
    ];

    /// <summary>
    /// GroupBy keeps the order of rows within a group, so curves may be interleaved in a table as
    /// long as each is in order itself. Without a group column all rows share the key 0.
    /// </summary>
    public static IEnumerable<Problem> Check(TableSet tables) =>
        from curve in s_curves
        from rows in tables[curve.Table].GroupBy(row => curve.Group == null ? 0 : row.Number(curve.Group))
        from problem in Check(curve, rows)
        select problem;

    private static IEnumerable<Problem> Check(Curve curve, IEnumerable<SourceRow> rows)
    {
        // Starting from the smallest long, the first total can't count as a fall.
        var (next, total) = ((long)curve.First, long.MinValue);
        foreach (var row in rows)
        {
            var step = row.Number(curve.Step);
            // After step 2, step 4 is a problem unless gaps are allowed; a second 2 is one either
            // way.
            if (curve.Gaps ? step < next : step != next)
                yield return row.Problem(
                    $"{curve.Step} is {step} where {next}{(curve.Gaps ? " or more" : "")} comes next");
            if (curve.Total != null && row.Number(curve.Total) < total)
                yield return row.Problem($"{curve.Total} falls from {total} to {row.Number(curve.Total)}");
            // Goes on from the step that was found, not the one expected: 1, 2, 4, 5 is reported
            // once, at 4.
            next = step + 1;
            // The measure is the row before, not the highest so far: 100, 90, 95 is one fall.
            // Equal totals pass.
            total = curve.Total == null ? 0 : row.Number(curve.Total);
        }
    }
}
