/*
 * Checks for each place that some quest in it is open when the tutorial step opens it. Check finds
 * the tutorial row of the step, collects the chapters that must have been cleared by then, and
 * looks for a chapter that one of them unlocks and whose episode is of the place's kind. A place
 * without a tutorial row or without episodes is passed over.
 */
using Tarnel.Master;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Content.Tables.Rules;

/// <summary>A place of quests that opens has a quest that can be played: what opens the two stands in two tables.</summary>
internal static class FeatureRules
{
    private static readonly (MasterTutorialIds Step, Func<SourceRow, bool> IsEpisode)[] s_places =
    [
        (DoneTutorialAumraBoardStart, IsOf(QuestEpisodeType.Training)),
        (DoneTutorialEquipmentDropDungeonUnlocked, IsOf(QuestEpisodeType.EquipmentDungeon)),
        (DoneTutorialEventUnlocked, IsOf(QuestEpisodeType.Event)),
        (DoneTutorialTowerUnlocked, row => row.Enum<QuestHardType>("HardType") == QuestHardType.Tower),
        (DoneTutorialAbyssUnlocked, row => row.Enum<QuestHardType>("HardType") == QuestHardType.Abyss),
    ];

    public static IEnumerable<Problem> Check(TableSet tables)
    {
        // Ids must be unique here, as ToDictionary throws on a second one.
        var chapters = tables["MasterQuestChapter"].ToDictionary(row => row.Id);
        foreach (var (step, isEpisode) in s_places)
        {
            if (tables["MasterTutorial"].Find(row => row.Id == (long)step) is not { } opener) continue;
            // The 0 stands in the set from the start, so chapters that need none before them count
            // as open, and the walk back ends there. If chapter 5 needs 3 and 3 needs 0, the set
            // becomes 0, 5, 3. A circle ends it too, since Add refuses an id it already has.
            var (last, cleared) = (opener.Number("MasterQuestChapterId"), new HashSet<long> { 0 });
            // Whoever has cleared a chapter has cleared what opened it.
            for (var id = last; cleared.Add(id);) id = chapters.GetValueOrDefault(id)?.Number("ChapterUnlockValue") ?? 0;
            var episodes = tables["MasterQuestEpisode"].Where(isEpisode).Select(row => row.Id).ToHashSet();
            // Both conditions have to hold for the same chapter: an open chapter of another kind
            // doesn't help.
            if (episodes.Count > 0 && !chapters.Values.Any(chapter => cleared.Contains(chapter.Number("ChapterUnlockValue"))
                && episodes.Contains(chapter.Number("MasterQuestEpisodeId"))))
                yield return opener.Problem($"chapter {last} opens {step}, and no quest there can be played by then");
        }
    }

    private static Func<SourceRow, bool> IsOf(QuestEpisodeType type) =>
        row => row.Enum<QuestEpisodeType>("EpisodeType") == type;
}
