/*
 * Finds out what the tables can give a player and reports what is needed but never given. Given
 * turns reward groups and single rewards into a set of pairs of type and item id. Check builds one
 * such set from sources that can be used again and again, and a wider one that adds what comes
 * only once. The rows of UsedUp must be in the first, those of Kept in the second.
 */
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Whatever battles and growth use can be earned: what is used up, again and again.</summary>
internal static class MaterialRules
{
    /// <summary>
    /// The rows of all these tables are looked up under the one reward type Item.
    /// </summary>
    private static readonly string[] s_itemTables =
    [
        "MasterCharacterExpItem", "MasterCharacterAwakeItem", "MasterStatusWaterItem", "MasterEquipmentExpItem",
        "MasterEquipmentModificationItem", "MasterMemoryGemExpItem", "MasterBattleItem",
    ];

    public static IEnumerable<Problem> Check(TableSet tables)
    {
        // The sale lottery names single reward rows and not groups, so its ids go in as the third
        // argument.
        var steady = Given(tables, SteadyGroups(tables), Numbers(tables["MasterSellItemLottery"], "MasterRewardId"));
        foreach (var (type, row) in UsedUp(tables).Where(need => !steady.Contains((need.Type, need.Row.Id))))
            yield return row.Problem($"no drop, clear, sale or lasting exchange gives this {type}");

        var once = Given(tables, Numbers(tables["MasterExchangeItem"], "MasterRewardGroupId")
            .Concat(Numbers(tables["MasterQuestChapter"], "FirstClearMasterRewardGroupId"))
            .Concat(Numbers(tables["MasterMission"], "MasterRewardGroupId"))
            .Concat(Numbers(tables["MasterUserLinkLevel"], "MasterRewardGroupId")), []);
        // What comes again and again also comes once. Without this, a weapon that only drops in
        // battle would be reported.
        once.UnionWith(steady);
        foreach (var (type, row) in Kept(tables).Where(need => !once.Contains((need.Type, need.Row.Id))))
            yield return row.Problem($"no quest, mission, bond or exchange gives this {type}");
    }

    private static IEnumerable<long> SteadyGroups(TableSet tables)
    {
        // An exchange lasts if it has no limit or if its limit is reset. With a limit of 3 and
        // ExchangeResetType 0 it runs out, and counts only in the wider set of Check.
        var lasting = tables["MasterExchangeItem"]
            .Where(row => row.Number("ExchangeLimitCount") == 0 || row.Number("ExchangeResetType") != 0);
        var battles = tables["MasterQuestChapter"]
            .Where(row => row.Enum<QuestChapterType>("ChapterType") != QuestChapterType.Story);
        // A drop with a Rate of 0 never falls, so it doesn't count as a source.
        return Numbers(tables["MasterQuestDrop"].Where(row => row.Number("Rate") > 0), "MasterRewardGroupId")
            .Concat(Numbers(battles, "ClearMasterRewardGroupId"))
            .Concat(Numbers(lasting, "MasterRewardGroupId"));
    }

    private static IEnumerable<(RewardType Type, SourceRow Row)> UsedUp(TableSet tables)
    {
        var characters = tables["MasterCharacter"].Where(row =>
            row.Enum<CharacterType>(
                "CharacterType") is CharacterType.EvolveMaterial or CharacterType.LimitBreakMaterial);
        var gems = tables["MasterMemoryGem"]
            .Where(row => row.Enum<MemoryGemType>("MemoryGemType") == MemoryGemType.Material);
        return As(RewardType.Item, s_itemTables.SelectMany(name => tables[name]).Concat(BoardItems(tables)))
            .Concat(As(RewardType.Character, characters)).Concat(As(RewardType.MemoryGem, gems));
    }

    // The items of an element that nobody has are not asked for.
    private static IEnumerable<SourceRow> BoardItems(TableSet tables)
    {
        // Only the elements of characters who have a board; the others would ask for items that
        // nobody can use.
        var elements =
            Numbers(tables["MasterCharacter"].Where(row => row.Number("MasterAumraBoardId") != 0), "Attribute");
        // Element 0 is always added, whoever has a board. With elements 2 and 5 in use, three
        // elements at three grades ask for up to nine items.
        var asked = elements.Append(0)
            .SelectMany(element => Enumerable.Range(1, 3).Select(grade => AumraBoardRules.ItemOf((int)element, grade)))
            .ToHashSet();
        return tables["MasterAumraBoardItem"].Where(row => asked.Contains(row.Id));
    }

    /// <summary>
    /// Weapons that belong to an identity are left out, so only those with MasterIdentityId 0 must
    /// be given by something.
    /// </summary>
    private static IEnumerable<(RewardType Type, SourceRow Row)> Kept(TableSet tables) =>
        As(RewardType.Weapon, tables["MasterWeapon"].Where(row => row.Number("MasterIdentityId") == 0))
            .Concat(As(RewardType.Costume, tables["MasterCostume"]));

    /// <summary>
    /// A reward counts if its group or its own id is named. The type is part of the result because
    /// ids alone don't tell a character 5 from a gem 5.
    /// </summary>
    private static HashSet<(RewardType, long)> Given(TableSet tables, IEnumerable<long> groups, IEnumerable<long> ids)
    {
        HashSet<long> givenGroups = [.. groups], givenIds = [.. ids];
        return
        [
            .. from row in tables["MasterReward"]
            where givenGroups.Contains(row.Number("MasterRewardGroupId")) || givenIds.Contains(row.Id)
            select (row.Enum<RewardType>("RewardType"), row.Number("RewardItemId")),
        ];
    }

    private static IEnumerable<long> Numbers(IEnumerable<SourceRow> rows, string column) =>
        rows.Select(row => row.Number(column));

    private static IEnumerable<(RewardType, SourceRow)> As(RewardType type, IEnumerable<SourceRow> rows) =>
        rows.Select(row => (type, row));
}
