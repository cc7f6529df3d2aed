using System.Globalization;

namespace Tarnel.Master;

/// <summary>When a mission is done, and what mission points are worth.</summary>
public static class MissionRules
{
    /// <summary>A rank or a time is reached or not; all else is counted.</summary>
    public static int ProgressMax(this MasterMission row) => row.IsReachedFromAbove() ? 1 : row.ConditionValueN;

    public static bool IsReachedFromAbove(this MasterMission row) =>
        row.MissionType is MissionType.RankingRank or MissionType.QuestChapterBattleTime;

    /// <summary>Nothing that a player does counts towards the others.</summary>
    public static bool IsCounted(MissionType type) =>
        type is not (MissionType.None or MissionType.CheckAnnouncement or MissionType.EquipmentSeriesEfficacy);

    /// <summary>The ids of a condition's list. What is no number reads as 0.</summary>
    public static long[] Ids(string? condition) =>
    [
        .. (condition?.Split(',') ?? [])
            .Select(piece => long.TryParse(piece, CultureInfo.InvariantCulture, out var id) ? id : 0),
    ];

    /// <summary>For each level that is gained between two totals of points, the row that pays it.</summary>
    public static IEnumerable<MasterMissionAchievement> LevelsBetween(
        IEnumerable<MasterMissionAchievement> rows, int before, int after) =>
        Levels(rows).Where(level => before < level.TotalPoint && level.TotalPoint <= after).Select(level => level.Row);

    /// <summary>Every level above the first, with the total at which it is reached and the row that pays it.</summary>
    public static IEnumerable<(int Level, int TotalPoint, MasterMissionAchievement Row)> Levels(
        IEnumerable<MasterMissionAchievement> rows)
    {
        var (level, total) = (1, 0);
        foreach (var row in rows.OrderBy(row => row.ToLevel))
        {
            while (level < row.ToLevel) yield return (++level, total += row.RequiredPoint, row);
        }
    }
}
