/*
 * Compares how much gold quests pay for each point of stamina. Check first takes the best rate of
 * the ordinary story as the floor, then walks the harder quests by rising RecommendCombatPower and
 * reports each that pays less than the best so far.
 */
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// Who dares more isn't paid less: beyond the story, gold for a point of stamina never falls where more power is
/// suggested, and never below what the story pays at best.
/// </summary>
internal static class PayRules
{
    public static IEnumerable<Problem> Check(TableSet tables)
    {
        // Only quests that cost stamina are taken, since GoldForAPoint divides by it. The join
        // drops chapters whose episode doesn't exist.
        var quests = (
            from row in tables["MasterQuestChapter"]
            join episode in tables["MasterQuestEpisode"] on row.Number("MasterQuestEpisodeId") equals episode.Id
            where row.Number("ConsumeStamina") > 0
            select (Row: row, Episode: episode)).ToList();
        // Without any story quest the floor is 0.
        var most = quests.Where(quest => TypeOf(quest.Episode) == QuestEpisodeType.Main && !IsBeyondTheStory(quest))
            .Select(quest => GoldForAPoint(quest.Row)).DefaultIfEmpty().Max();
        foreach (var (row, _) in quests.Where(IsBeyondTheStory)
            .OrderBy(quest => quest.Row.Number("RecommendCombatPower")))
        {
            var gold = GoldForAPoint(row);
            if (gold < most)
                yield return row.Problem(
                    $"pays {gold:0} gold for a point of stamina, where an easier quest pays {most:0}");
            // A quest that pays more raises the floor for all after it: from 100, rates of 120,
            // 110 and 130 report only the 110.
            most = Math.Max(most, gold);
        }
    }

    /// <summary>
    /// The event type counts whatever the episode's type is, because it stands outside the
    /// brackets.
    /// </summary>
    private static bool IsBeyondTheStory((SourceRow Row, SourceRow Episode) quest) =>
        TypeOf(quest.Episode) == QuestEpisodeType.Hard
        || (TypeOf(quest.Episode) == QuestEpisodeType.Main
            && quest.Row.Enum<QuestChapterDifficulty>("Difficulty") != QuestChapterDifficulty.Normal)
        || quest.Episode.Enum<QuestEventType>("EventType") is QuestEventType.BossRush or QuestEventType.Break;

    private static QuestEpisodeType TypeOf(SourceRow episode) => episode.Enum<QuestEpisodeType>("EpisodeType");

    /// <summary>
    /// The cast keeps the fraction: 250 gold for 20 stamina is 12.5, not 12.
    /// </summary>
    private static double GoldForAPoint(SourceRow row) =>
        (double)row.Number("RewardGold") / row.Number("ConsumeStamina");
}
