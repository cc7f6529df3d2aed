/*
 * Compares the descriptions of quest missions and passive skills with the data of their rows, one
 * language at a time. Goal and Talent boil a row down to a string, its sense; Misleading then
 * demands that two rows share their text just when they share their sense. Unsaid looks for
 * missions whose amount the text leaves out. Rows without a description in a language are skipped.
 */
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// Goals of quests and talents say what they are: rows with the same data are told in the same words, and others in others.
/// </summary>
internal static class SenseRules
{
    /// <summary>
    /// Left open, so that a place with a format, such as "{0:N0}", is found too.
    /// </summary>
    private const string Number = "{0";

    /// <summary>Their number is no amount: it names somebody or something.</summary>
    private static readonly QuestMissionType[] s_naming =
    [
        QuestMissionType.CharacterInParty, QuestMissionType.AttributeInParty, QuestMissionType.WeaponTypeInParty,
        QuestMissionType.ClearRank, QuestMissionType.Complete,
    ];

    public static IEnumerable<Problem> Check(TableSet tables, IReadOnlyList<TextSet> languages) =>
        languages.SelectMany(texts => Misleading(tables["MasterQuestMission"], texts, Goal)
            .Concat(Misleading(tables["MasterPassiveSkill"], texts, Talent))
            .Concat(Unsaid(tables["MasterQuestMission"], texts)));

    private static IEnumerable<Problem> Misleading(
        List<SourceRow> rows, TextSet texts, Func<SourceRow, string, string> senseOf)
    {
        var told = new List<(SourceText Text, string Sense)>();
        foreach (var row in rows)
        {
            if (Description(row, texts) is not { } text) continue;
            var sense = senseOf(row, text.Text);
            // The comparisons differ when only one of sense and text is equal. If no earlier row
            // is like that, Find gives the default tuple, whose Text is null.
            var other = told.Find(other => other.Sense == sense != (other.Text.Text == text.Text)).Text;
            if (other is not null)
            {
                var fault = other.Text == text.Text ? "means something else in the data" : "means the same in the data";
                yield return Problem(text, $"'{other.Text}' of {other.Id} {fault}");
            }
            told.Add((text, sense));
        }
    }

    /// <summary>
    /// A text with a place shows the value itself, so missions of type 4 with the values 3 and 5
    /// may share it: both give "4 {0". Without a place they give "4 3" and "4 5" and need different
    /// texts.
    /// </summary>
    private static string Goal(SourceRow row, string text) =>
        $"{row.Number("MissionType")} {(text.Contains(Number, StringComparison.Ordinal) ? Number : row.Number("RequiredValue"))}";

    /// <summary>
    /// The id is left out, as it would make each row's sense its own; sorting makes the order in
    /// which cells were read irrelevant.
    /// </summary>
    private static string Talent(SourceRow row, string text) => string.Join(
        ' ', row.Values.Where(cell => cell.Key != row.Table.IdColumn).OrderBy(cell => cell.Key, StringComparer.Ordinal));

    private static IEnumerable<Problem> Unsaid(List<SourceRow> goals, TextSet texts) =>
        from row in goals
        where row.Number("RequiredValue") > 1 && !s_naming.Contains(row.Enum<QuestMissionType>("MissionType"))
        let text = Description(row, texts)
        where text is not null && !text.Text.Contains(Number, StringComparison.Ordinal)
        select Problem(text, $"doesn't say how many: {row.Number("RequiredValue")}");

    private static SourceText? Description(SourceRow row, TextSet texts) => texts.Find(row.Table.Name, row.Id, "description");

    private static Problem Problem(SourceText text, string fault) =>
        new(text.Place.File, text.Place.Line, $"{text.Table} {text.Id}: {fault}");
}
