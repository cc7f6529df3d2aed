using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>What the game expects of its data beyond keys and references. Each fault here shows late.</summary>
internal static class GameRules
{
    /// <summary>
    /// A rule runs only if it stands in this list, so a new method must be added here as well. The
    /// order decides only in which order the problems come out.
    /// </summary>
    private static readonly Func<TableSet, IEnumerable<Problem>>[] s_rules =
    [
        FixedRows, Chapters, Floors, DamageRates, EfficacyEntries, SkillSlots, Bullets, Stamps, Rewards, Strategies,
        BingoGroups, Joins, Missions, StaminaItems, Trials,
    ];

    /// <summary>
    /// A rule starts when the enumeration gets to it, so an exception in one keeps the later ones
    /// from running.
    /// </summary>
    public static IEnumerable<Problem> Check(TableSet tables) => s_rules.SelectMany(rule => rule(tables));

    /// <summary>
    /// The default release is asked for even when its table is empty, while enemy 1 is asked for
    /// only once there are enemies at all.
    /// </summary>
    private static IEnumerable<Problem> FixedRows(TableSet tables)
    {
        // A row that doesn't exist has no line of its own, so the file's first line stands in for
        // it.
        Problem Lacks(string table, string what) => new($"{table}.json", 1, what);
        if (!tables["MasterRelease"].Exists(row => row.Text("ReleaseLabel") == "release.default"))
            yield return Lacks("MasterRelease", "'release.default' stands for all rows without a label and must exist");
        if (tables["MasterEnemy"].Count > 0 && !tables.HasRow("MasterEnemy", 1))
            yield return Lacks("MasterEnemy", "enemy 1 takes the place of enemies that can't be built and must exist");
        foreach (var category in new[] { PointCategory.Gem, PointCategory.Gold })
        {
            if (!tables["MasterPoint"].Exists(row => row.Enum<PointCategory>("PointCategory") == category))
                yield return Lacks("MasterPoint", $"the {category} point must exist");
        }
    }

    /// <summary>
    /// The demands on battles hold for chapters of every type but Story; those on the reward groups
    /// hold for story chapters too.
    /// </summary>
    private static IEnumerable<Problem> Chapters(TableSet tables)
    {
        foreach (var row in tables["MasterQuestChapter"])
        {
            if (row.Enum<QuestChapterType>("ChapterType") != QuestChapterType.Story)
            {
                if (row.Number("TimeLimit") <= 0) yield return row.Problem("a battle needs a TimeLimit");
                if (row.Number("MasterQuestStageGroupId") == 0)
                    yield return row.Problem("a battle needs a MasterQuestStageGroupId");
            }
            // Exactly one row must carry the group's id: none and two are both reported. The first
            // clear below is looser, and a group without rows passes there.
            if (Rewards("ClearMasterRewardGroupId") != 1)
                yield return row.Problem("ClearMasterRewardGroupId must name a group of one reward");
            if (Rewards("FirstClearMasterRewardGroupId") > 1)
                yield return row.Problem("FirstClearMasterRewardGroupId names a group of several rewards");

            // Counts the rows of the group that this chapter names in the given column, not the
            // quantity they give.
            int Rewards(string column) =>
                tables.Find("MasterReward", "MasterRewardGroupId", row.Number(column)).Count();
        }
    }

    /// <summary>Whoever climbs changes his party from floor to floor.</summary>
    private static IEnumerable<Problem> Floors(TableSet tables)
    {
        // An episode is a climb if its HardType isn't 0; its chapters are the floors.
        var climbs = tables["MasterQuestEpisode"].Where(row => row.Number("HardType") != 0).Select(row => row.Id).ToList();
        // All climbs share one list, sorted by episode and then by ChapterNum, so that the entry
        // at index - 1 is the floor below as long as both belong to one climb.
        var floors = tables["MasterQuestChapter"].Where(row => climbs.Contains(row.Number("MasterQuestEpisodeId")))
            .OrderBy(row => row.Number("MasterQuestEpisodeId")).ThenBy(row => row.Number("ChapterNum")).ToList();
        foreach (var (index, floor) in floors.Index())
        {
            var asks = Asks(floor).ToList();
            if (asks is []) yield return floor.Problem("a floor has a rule, leaders only, no items or a short time");
            // ChapterNum above 1 keeps the first floor of a climb from being compared with the
            // last floor of the climb sorted before it. One demand in common is enough: "rule 7"
            // and "no items" after a floor with only "no items" is reported.
            if (floor.Number("ChapterNum") > 1 && index > 0 && asks.Intersect(Asks(floors[index - 1])).Any())
                yield return floor.Problem("it asks for the same as the floor before it");
        }
    }

    /// <summary>
    /// The texts serve as keys for comparing two floors. A rule carries its id, so rules 7 and 8
    /// differ, but time limits of 300 and 480 both become "a short time" and count as the same
    /// demand.
    /// </summary>
    private static IEnumerable<string> Asks(SourceRow floor)
    {
        // A limit of 600 is still usual; 599 is short.
        const int Usual = 600;
        if (floor.Number("MasterPassiveSkillId") is var rule and > 0) yield return $"rule {rule}";
        if (floor.Enum<PartyConditionType>("PartyType") == PartyConditionType.MainOnly) yield return "leaders only";
        if (floor.Number("CanUseItem") == 0) yield return "no items";
        if (floor.Number("TimeLimit") < Usual) yield return "a short time";
    }

    /// <summary>
    /// Asks whether the column was written, not what it holds: a written 0 passes, and a missing
    /// one is reported. It goes through every int column of the table, so a new one is covered
    /// without a change here.
    /// </summary>
    private static IEnumerable<Problem> DamageRates(TableSet tables) =>
        from row in tables["MasterEnemyDamageRate"]
        from column in row.Table.Columns
        where column.Type == "int" && !row.Values.ContainsKey(column.Name)
        select row.Problem($"{column.Name} must be written, also when it is 0: 10000 is neutral");

    /// <summary>
    /// The two comparisons are made first and then set against each other, so this is an exclusive
    /// or. Efficacy 12 with target 0 gives true != false and is reported; 0 with 0 is an unused
    /// entry and passes.
    /// </summary>
    private static IEnumerable<Problem> EfficacyEntries(TableSet tables) =>
        from row in tables["MasterEfficacyGroup"]
        from entry in Enumerable.Range(1, 10)
        where row.Number($"MasterEfficacyId{entry}") > 0 != row.Number($"EfficacyTarget{entry}") > 0
        select row.Problem($"entry {entry} needs an efficacy and a target, or neither");

    /// <summary>
    /// Every character needs six rows in his skill level group, slots 1 to 3 at levels 1 and 2, and
    /// gets one problem for each that is lacking. Higher levels are not asked for.
    /// </summary>
    private static IEnumerable<Problem> SkillSlots(TableSet tables) =>
        from character in tables["MasterCharacter"]
        let skills = character.Number("MasterSkillLevelGroupId")
        let rows = tables.Find("MasterSkillLevel", "MasterSkillLevelGroupId", skills).ToList()
        from slot in Enumerable.Range(1, 3)
        from level in Enumerable.Range(1, 2)
        where !rows.Exists(row => row.Number("SkillType") == slot && row.Number("SkillLevel") == level)
        select character.Problem($"its skill levels lack {(SkillNumber)slot} at level {level}");

    /// <summary>
    /// Looks at each bullet twice: whether the bullets it calls exist, and whether the calls come
    /// round to it again.
    /// </summary>
    private static IEnumerable<Problem> Bullets(TableSet tables)
    {
        foreach (var row in tables["MasterBullet"])
        {
            // An id of 0 is let through as no call. A piece that is no number arrives here as -1
            // and is reported like an unknown bullet.
            foreach (var id in Calls(row).Where(id => id != 0 && !tables.HasRow("MasterBullet", id)))
                yield return row.Problem($"CallBulletId names {id}, which is no bullet");
            // Each bullet starts with an empty set, because what was seen on the way from another
            // bullet says nothing about this one.
            if (Fires(tables, row, row.Id, [])) yield return row.Problem("CallBulletId leads back to this bullet");
        }
    }

    /// <summary>
    /// Follows the calls depth first and is true as soon as one names the starting bullet. The set
    /// is shared by the whole search, so each id is followed once and a loop elsewhere can't
    /// recurse for ever. With 1 calling 2, 2 calling 3 and 3 calling 2, the search from 1 stops at
    /// the second 2 and is false, while those from 2 and 3 are true.
    /// </summary>
    private static bool Fires(TableSet tables, SourceRow from, long bullet, HashSet<long> seen) =>
        Calls(from).Any(id => id == bullet || (seen.Add(id)
            && tables.Find("MasterBullet", "MasterBulletId", id).Any(next => Fires(tables, next, bullet, seen))));

    /// <summary>
    /// "5/6" gives 5 and 6, and a missing or empty text gives nothing. "5/x" gives 5 and -1, so
    /// that a typing error shows up as an unknown bullet instead of vanishing.
    /// </summary>
    private static IEnumerable<long> Calls(SourceRow bullet) =>
        (bullet.Text("CallBulletId") ?? "").Split('/', StringSplitOptions.RemoveEmptyEntries)
            .Select(piece => long.TryParse(piece, out var id) ? id : -1);

    /// <summary>
    /// The text is read as a number, written again with leading zeros and compared. "7" comes back
    /// as "007" and is reported, as is a text with a space before its digits; a missing image
    /// becomes "" and fails to parse.
    /// </summary>
    private static IEnumerable<Problem> Stamps(TableSet tables) =>
        from row in tables["MasterMultiStamp"]
        let image = row.Text("StampImage") ?? ""
        where !int.TryParse(image, out var number) || number.ToString("000") != image
        select row.Problem($"StampImage '{image}' must be a number of three digits: co-op battles send only that");

    /// <summary>
    /// Rows of type None may leave the Quantity at 0; with any other type, 0 or less is reported.
    /// </summary>
    private static IEnumerable<Problem> Rewards(TableSet tables) =>
        from row in tables["MasterReward"]
        where row.Enum<RewardType>("RewardType") != RewardType.None && row.Number("Quantity") <= 0
        select row.Problem("a reward needs a Quantity");

    /// <summary>Whoever joins with a first clear comes no other way: a copy is no friend who has joined.</summary>
    private static IEnumerable<Problem> Joins(TableSet tables)
    {
        // Maps a character's id to his MasterIdentityId, so that two characters of one identity
        // count as the same person. Characters of other types are left out and later read as
        // person 0, which means nobody. Two rows with the same id would make ToDictionary throw.
        var people = tables["MasterCharacter"]
            .Where(row => row.Enum<CharacterType>(
                "CharacterType") is CharacterType.Playable or CharacterType.MainCharacter)
            .ToDictionary(row => row.Id, row => row.Number("MasterIdentityId"));
        // The lottery's type is read as a plain number and cast to RewardType, so that prizes can
        // be told apart by the same enum as rewards.
        var prizes = tables["MasterLotteryReward"]
            .Where(row => (RewardType)row.Number("LotteryRewardType") == RewardType.Character)
            .Select(row => (Row: row, Person: people.GetValueOrDefault(row.Number("LotteryRewardId"))));
        // Every row that hands out a person, from rewards and lottery alike, grouped by person.
        // Person 0 is dropped, so looking it up below finds nothing.
        var all = tables["MasterReward"].Where(row => row.Enum<RewardType>("RewardType") == RewardType.Character)
            .Select(row => (Row: row, Person: people.GetValueOrDefault(row.Number("RewardItemId"))))
            .Concat(prizes).Where(way => way.Person != 0).ToLookup(way => way.Person, way => way.Row);
        // A second way is another row for the same person or, failing that, another chapter with
        // the same first clear group. The latter needs its own search: if chapters 3 and 4 both
        // name group 9, there is only one reward row, and the lookup can't show that it is given
        // twice.
        return
            from chapter in tables["MasterQuestChapter"]
            from reward in tables.Find(
                "MasterReward", "MasterRewardGroupId", chapter.Number("FirstClearMasterRewardGroupId"))
            where reward.Enum<RewardType>("RewardType") == RewardType.Character
            let person = people.GetValueOrDefault(reward.Number("RewardItemId"))
            let other = all[person].FirstOrDefault(row => row != reward) ?? tables["MasterQuestChapter"].Find(again =>
                person != 0 && again != chapter && again.Number("FirstClearMasterRewardGroupId")
                    == reward.Number("MasterRewardGroupId"))
            where other is not null
            select reward.Problem($"this person joins with chapter {chapter.Id}, and comes a second time by "
                + $"{other.File}({other.Line})");
    }

    /// <summary>A shop's trial battle is fought by those whom one can draw there.</summary>
    private static IEnumerable<Problem> Trials(TableSet tables) =>
        from party in tables["MasterLotteryTrialParty"]
        let prizes = (
            from draw in tables.Find("MasterLottery", "MasterLotteryShopId", party.Number("MasterLotteryShopId"))
            from rate in tables.Find(
                "MasterLotteryRate", "MasterLotteryRateGroupId", draw.Number("MasterLotteryRateGroupId"))
            from prize in tables.Find(
                "MasterLotteryReward", "MasterLotteryRewardGroupId", rate.Number("MasterLotteryRewardGroupId"))
            select prize.Number("LotteryRewardId")).ToHashSet()
        from place in (string[])["Main1", "Main2", "Main3", "Sub1", "Sub2", "Sub3"]
        let lent = party.Number("MasterCharacterId" + place)
        where lent != 0 && !prizes.Contains(lent)
        select party.Problem($"MasterCharacterId{place} lends {lent}, whom the shop doesn't have");

    /// <summary>
    /// Asks for at least one row in each category, not for one per character.
    /// </summary>
    private static IEnumerable<Problem> Strategies(TableSet tables)
    {
        var rows = tables["MasterCharacterStrategy"];
        // Without characters nobody needs an option, so the table may then be empty.
        if (tables["MasterCharacter"].Count == 0) yield break;
        // GetValues sorts by value, so Skip(1) leaves out the lowest member. A member added above
        // it is asked for at once.
        foreach (var category in Enum.GetValues<StrategyCategory>().Skip(1))
        {
            if (!rows.Exists(row => row.Enum<StrategyCategory>("Category") == category))
                yield return new Problem("MasterCharacterStrategy.json", 1, $"characters need a {category} option");
        }
    }

    /// <summary>
    /// MissionRules.IsCounted alone decides here, so a new mission type is reported until it is
    /// counted there.
    /// </summary>
    private static IEnumerable<Problem> Missions(TableSet tables) =>
        from row in tables["MasterMission"]
        let type = row.Enum<MissionType>("MissionType")
        where !MissionRules.IsCounted(type)
        select row.Problem($"nothing that a player does counts towards a mission of type {type}");

    /// <summary>A gauge's items are offered in the order of their ids, as small, middle and large.</summary>
    private static IEnumerable<Problem> StaminaItems(TableSet tables) =>
        from row in tables["MasterStaminaItem"]
        where tables["MasterStaminaItem"].Exists(before => before.Id < row.Id
            && before.Enum<StaminaType>("StaminaType") == row.Enum<StaminaType>("StaminaType")
            && before.Number("EfficacyValueType") == row.Number("EfficacyValueType")
            && before.Number("Value") >= row.Number("Value"))
        select row.Problem("it must give more than a smaller item of its gauge");

    /// <summary>
    /// A group id of 0 means that the episode has no bingo. Otherwise one sheet with that GroupId
    /// is enough.
    /// </summary>
    private static IEnumerable<Problem> BingoGroups(TableSet tables) =>
        from row in tables["MasterQuestEpisode"]
        let sheets = row.Number("BingoMissionGroupId")
        where sheets != 0 && !tables.Find("MasterBingoMissionSheet", "GroupId", sheets).Any()
        select row.Problem($"BingoMissionGroupId names group {sheets}, of which there is no sheet");
}
