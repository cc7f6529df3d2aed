/*
 * Judges passive skills from the tables and the battle settings, without playing a battle. Check
 * chains four passes: conditions that exclude each other, skills that nothing refers to,
 * conditions without a Rate, and the rules that chapters lay on a battle. For the last, EffectsOf
 * unfolds a chapter's rules into single effects, FaultOf judges each alone, and Places then
 * compares them in pairs. ConditionsOf drops conditions of type Invalid, so that the comparisons
 * see only real ones.
 */
using System.Globalization;
using Tarnel.Master;
using static Tarnel.Master.PassiveSkillConditionType;
using Ailment = Tarnel.Master.EfficacyAilmentType;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// Passive skills that nobody has or that could never set in, and rules of places that keep a quest from being won as
/// it asks.
/// </summary>
internal static class PassiveRules
{
    /// <summary>
    /// The value that stands for one whole: an IntValue1 of 500 is a share of 0.05, and a status
    /// factor of 10000 changes nothing.
    /// </summary>
    private const float Whole = 10000;

    /// <summary>What nobody can do without.</summary>
    private static readonly EfficacyStatusType[] s_vital =
        [EfficacyStatusType.Hp, EfficacyStatusType.PhysicalAttack, EfficacyStatusType.AllDamage];

    /// <summary>
    /// Ailments under which nobody can act. They are a fault of their own only when they have no
    /// Duration.
    /// </summary>
    private static readonly Ailment[] s_disabling = [Ailment.Sleep, Ailment.Stun, Ailment.Blackout];

    /// <summary>One efficacy of a chapter's rule, with the conditions under which it comes.</summary>
    private sealed record Effect(long Rule, List<SourceRow> Conditions, EfficacyCategory Category, SourceRow Row);

    /// <summary>
    /// The source is the folder in which Owned looks for battle/BattleSettings.json. ExceptBy works
    /// on a set of ids, so an unowned id that stands twice is reported once.
    /// </summary>
    public static IEnumerable<Problem> Check(TableSet tables, string source) =>
        tables["MasterPassiveSkill"].SelectMany(skill => Contradictions(skill, ConditionsOf(tables, skill)))
            .Concat(tables["MasterPassiveSkill"].ExceptBy(Owned(tables, source), skill => skill.Id)
                .Select(skill => skill.Problem("nobody has it")))
            .Concat(tables["MasterPassiveSkillCondition"].Where(row => TypeOf(row) != Invalid && row.Number("Rate") <= 0)
                .Select(row => row.Problem("it never counts without a Rate")))
            .Concat(tables["MasterQuestChapter"].SelectMany(chapter => Places(tables, chapter)));

    /// <summary>Those of people, things and places, of boards and efficacies, and of kinds of weapons.</summary>
    private static IEnumerable<long> Owned(TableSet tables, string source)
    {
        // The file may be absent; then only the tables count. Columns and fields are found by
        // parts of their names, so a new reference is seen only if it keeps to "PassiveSkillId" in
        // tables or ends with "PassiveId" in the settings. The skill table is left out, lest a
        // skill count as its own owner.
        var settings = Path.Combine(source, "battle", "BattleSettings.json");
        return
        [
            .. tables.All.Where(row => row.Table.Name != "MasterPassiveSkill").SelectMany(row => row.Values.Keys
                .Where(column => column.Contains("PassiveSkillId", StringComparison.Ordinal)).Select(row.Number)),
            .. tables["MasterEfficacyCommon"]
                .Where(row => row.Enum<EfficacyCommonType>("EfficacyCommonType") == EfficacyCommonType.PassiveSkill)
                .Select(row => row.Number("LongValue1")),
            .. tables["MasterAumraBoardPanel"]
                .Where(row => row.Enum<AumraBoardRewardType>("RewardType") == AumraBoardRewardType.PassiveSkill)
                .Select(row => row.Number("RewardValue")),
            .. File.Exists(settings)
                ? JsonSource.Read(settings).Fields
                    .Where(field => field.Name.EndsWith("PassiveId", StringComparison.Ordinal))
                    .Select(field => (long)field.Value.Value)
                : [],
        ];
    }

    /// <summary>
    /// Goes through every pair in both orders, and each condition with itself.
    /// </summary>
    private static IEnumerable<Problem> Contradictions(SourceRow skill, List<SourceRow> conditions) =>
        from first in conditions
        from second in conditions
        where ExcludeEachOther(first, second)
        select skill.Problem($"its conditions {TypeOf(first)} and {TypeOf(second)} never hold together");

    /// <summary>
    /// Because each pair arrives in both orders, an arm may match only one of them, or the problem
    /// is reported twice. That is why two attribute conditions are compared by id. A status below
    /// 3000 and the same status above 5000 exclude each other, since 3000 is less than 5000; the
    /// other way round there is room between them.
    /// </summary>
    private static bool ExcludeEachOther(SourceRow first, SourceRow second) => (TypeOf(first), TypeOf(second)) switch
    {
        (InField, SubCharacter) or (Targeted, NotTargeted) => true,
        // Who has fallen hears of nothing else.
        (Dead, var other) => other != Dead,
        (LimitedAttributeType, LimitedAttributeType) => first.Id < second.Id && Which(first) != Which(second),
        (LowerStatusType, HigherStatusType) =>
            Which(first) == Which(second) && first.Number("IntValue2") < second.Number("IntValue2"),
        _ => false,
    };

    private static IEnumerable<Problem> Places(TableSet tables, SourceRow chapter)
    {
        // Kept as a list, since it is walked once for the single faults and again for the pairs.
        var effects = EffectsOf(tables, chapter).ToList();
        var missions = tables.Find(
                "MasterQuestMission", "MasterQuestMissionGroupId", chapter.Number("MasterQuestMissionGroupId"))
            .Select(row => row.Enum<QuestMissionType>("MissionType")).ToHashSet();
        var ranks = tables.Find("MasterQuestTimeRank", "MasterQuestTimeRankId", chapter.Number("MasterQuestTimeRankId"));
        // Without a time rank this is 0, and no effect can then be found to kill too early.
        var needed = ranks.FirstOrDefault()?.Number("RankSTime") ?? 0;
        foreach (var effect in effects)
        {
            if (FaultOf(effect, missions, needed, chapter.Number("PartyType") != 0) is { } fault)
                yield return chapter.Problem($"its rule {effect.Rule} {fault}");
        }
        // Skip(i + 1) gives each pair once: effects 0, 1 and 2 make (0, 1), (0, 2) and (1, 2).
        foreach (var (first, second) in effects.SelectMany((one, i) => effects.Skip(i + 1).Select(two => (one, two))))
        {
            // The product is below 0 only if one raises and the other lowers; effects that are no
            // status have direction 0 and drop out. The conditions must match in the same order
            // too, because effects under different conditions need not meet.
            if (Direction(first) * Direction(second) < 0 && first.Conditions.SequenceEqual(second.Conditions)
                && StatusOf(first.Row) == StatusOf(second.Row))
            {
                yield return chapter.Problem(
                    $"its rules {first.Rule} and {second.Rule} contradict each other: one raises {StatusOf(first.Row)}, "
                    + "the other lowers it");
            }
        }
    }

    /// <summary>
    /// Returns the end of a sentence that starts with the rule's id, or null if nothing is wrong.
    /// Only the first fault found is told.
    /// </summary>
    private static string? FaultOf(Effect effect, HashSet<QuestMissionType> missions, long needed, bool isLeadersOnly)
    {
        // A Duration of 0 means that the effect doesn't end.
        var (row, lasts) = (effect.Row, effect.Row.Number("Duration") == 0);
        if (isLeadersOnly && effect.Conditions.Exists(condition => TypeOf(condition) == SubCharacter))
            return "is for those who wait, and nobody waits there";
        // The order of the arms matters: a disabling ailment without end must come before the arm
        // for ailments in general, which would otherwise claim it or let it pass. A lasting factor
        // of 5000 on a vital status goes through, while a factor of 0 leaves nothing and is
        // reported.
        return effect.Category switch
        {
            EfficacyCategory.Status when lasts && s_vital.Contains(StatusOf(row)) && Direction(effect) < 0
                && row.Number("Value") <= 0 => $"leaves nobody any {StatusOf(row)}",
            EfficacyCategory.Ailment when lasts && s_disabling.Contains(AilmentOf(row)) =>
                $"keeps everybody from acting for good: {AilmentOf(row)} has no Duration",
            EfficacyCategory.Ailment when missions.Contains(QuestMissionType.NotAbnormalStatus) =>
                "brings an ailment, and a mission counts them",
            EfficacyCategory.Common when row.Enum<EfficacyCommonType>("EfficacyCommonType") == EfficacyCommonType.Damage =>
                missions.Contains(QuestMissionType.NoDamage) ? "hurts, and a mission counts all damage"
                : SecondsToLive(effect) is var seconds && seconds < needed
                    ? $"fells everybody after {seconds:0} s, and the quest takes {needed} at best" : null,
            _ => null,
        };
    }

    /// <summary>
    /// Reckons how long full health lasts if each hit takes the same share and nobody heals. An
    /// IntValue1 of 500 every 5 seconds is 5 / 0.05, so 100 seconds, which is a fault if the best
    /// rank takes 120. A share of 1 or more fells at the first hit.
    /// </summary>
    private static float SecondsToLive(Effect effect)
    {
        var share = effect.Row.Number("IntValue1") / Whole;
        // The longest interval counts, as all conditions must be met; without conditions it is 0.
        var interval = effect.Conditions.Select(condition => Seconds(condition, "FloatValue1")).DefaultIfEmpty().Max();
        // With no interval or no share the time can't be reckoned, and MaxValue keeps it from
        // being reported.
        return share >= 1 ? interval : interval > 0 && share > 0 ? interval / share : float.MaxValue;
    }

    /// <summary>
    /// The category in each entry completes the name of the table in which its id is looked up, so
    /// Status leads to MasterEfficacyStatus. An entry with id 0 ends before that name is used.
    /// </summary>
    private static IEnumerable<Effect> EffectsOf(TableSet tables, SourceRow chapter) =>
        from column in new[] { "MasterPassiveSkillId", "MasterPassiveSkillId2", "MasterPassiveSkillId3" }
        from rule in Rows(tables, "MasterPassiveSkill", chapter.Number(column))
        from efficacies in Rows(tables, "MasterEfficacyGroup", rule.Number("MasterEfficacyGroupId"))
        from place in Enumerable.Range(1, 10)
        let category = efficacies.Enum<EfficacyCategory>($"EfficacyCategory{place}")
        from row in Rows(tables, $"MasterEfficacy{category}", efficacies.Number($"MasterEfficacyId{place}"))
        select new Effect(rule.Id, ConditionsOf(tables, rule), category, row);

    /// <summary>
    /// The rows stay in the order of their places, which Places relies on when it compares two
    /// lists.
    /// </summary>
    private static List<SourceRow> ConditionsOf(TableSet tables, SourceRow skill) =>
    [
        .. Enumerable.Range(1, 3)
            .SelectMany(place => Rows(
                tables, "MasterPassiveSkillCondition", skill.Number($"MasterPassiveSkillConditionId{place}")))
            .Where(condition => TypeOf(condition) != Invalid),
    ];

    /// <summary>
    /// An id of 0 means that nothing is named. It is caught first, so the table name need not exist
    /// in that case.
    /// </summary>
    private static IEnumerable<SourceRow> Rows(TableSet tables, string table, long id) =>
        id == 0 ? [] : tables.Find(table, MasterTables.All[table].IdColumn, id);

    /// <summary>Above 0 where a status rises, below where it falls.</summary>
    private static int Direction(Effect effect) =>
        effect.Category != EfficacyCategory.Status ? 0
        : effect.Row.Enum<EfficacyValueType>("EfficacyValueType") == EfficacyValueType.Direct
            ? Math.Sign(effect.Row.Number("Value"))
            : Math.Sign(effect.Row.Number("Value") - Whole);

    /// <summary>
    /// Number gives whole numbers only, so the value is read directly to keep its fraction. A
    /// column that isn't written counts as 0.
    /// </summary>
    private static float Seconds(SourceRow row, string column) =>
        Convert.ToSingle(row.Values.GetValueOrDefault(column, 0f), CultureInfo.InvariantCulture);

    /// <summary>
    /// The attribute or status that a condition is about; conditions are compared only by it and
    /// their limits.
    /// </summary>
    private static long Which(SourceRow condition) => condition.Number("IntValue1");
    private static PassiveSkillConditionType TypeOf(SourceRow condition) =>
        condition.Enum<PassiveSkillConditionType>("PassiveSkillConditionType");

    private static EfficacyStatusType StatusOf(SourceRow row) => row.Enum<EfficacyStatusType>("EfficacyStatusType");
    private static Ailment AilmentOf(SourceRow row) => row.Enum<Ailment>("EfficacyAilmentType");
}
