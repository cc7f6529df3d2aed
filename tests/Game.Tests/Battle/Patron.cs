/*
 * Spends everything the people given can use, one person after another, through the game's own
 * services. Spend points _id at a person and repeats five steps until a pass achieves nothing;
 * each step acts on whoever _id names and reports whether it did something. The steps get what
 * they lack through Use or Obtain, and both buy through Buy, one exchange at a time. Deeds are
 * collected in _deeds for the summary and for Opened, and items that couldn't be had for the
 * favourite in _missing, so both describe the latest call of Spend.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>
/// Somebody who spends all that he has on those whom he plays, on his favourite first: stars, limit breaks, the board,
/// levels, and at last the awakening. What he lacks he buys, wherever it is sold.
/// </summary>
/// <param name="people">The favourite first.</param>
sealed class Patron(TestGame game, string[] people)
{
    private const int NearTheEnd = 90, MostFrames = 1_000_000;
    /// <summary>
    /// Opened leaves out just this label, so Read must record its deeds under it and no other step
    /// may.
    /// </summary>
    private const string Diary = "diary";

    private readonly List<string> _deeds = [];
    /// <summary>
    /// Filled by Obtain, and only while _id is the favourite. Diaries and names go through Obtain
    /// as well, so their ids can stand here beside those for the board.
    /// </summary>
    private readonly HashSet<long> _missing = [];
    private string _id = people[0];

    /// <summary>What the favourite's board still lacks, and no shop has.</summary>
    public IReadOnlySet<long> Missing => _missing;

    /// <summary>How much was done last time that changes somebody for good: all but levels.</summary>
    public int Opened => _deeds.Count(deed => deed != Diary);

    private ModelCharacter One => Get<CharacterRepository>().GetSync(_id)!;
    private IReadOnlySet<string> Members => Get<PartyMembership>().FindMemberIds();
    private CharacterDomainService Service => Get<CharacterDomainService>();
    private long Name =>
        Get<ItemRepository>().GetsSync(item => item.ItemCategory == ItemCategory.CharacterAwake).First().MasterId;

    private int Gold => Get<PointRepository>().GetGoldSync()!.CurrentQuantity;

    /// <summary>Until nothing more can be had today.</summary>
    /// <returns>How the favourite stands, and what was done for all.</returns>
    public string Spend()
    {
        _deeds.Clear();
        foreach (var id in people)
        {
            _id = id;
            if (id == people[0]) _missing.Clear();
            // The chain stops at the first step that succeeds and the next pass starts again at
            // Evolve, so a level is bought only when no star, break or panel can be had. A step
            // must return true only after it has changed something, or this never ends.
            while (Evolve() || BreakLimit() || OpenPanel() || Read() || Awaken()) { }
        }
        // One follows _id, so without this the summary would describe the last of the people.
        _id = people[0];
        return $"{One.Name} {One.CurrentRarity}* level {One.CurrentLevel}, {One.CurrentLimitBreakCount} breaks, "
            + $"{One.AumraBoardPanelIds.Length} of {One.ModelAumraBoardPanels.Length} panels, "
            + $"{Held(Name)} of {One.Growth.AwakeItemCount} names; "
            + string.Join(", ", _deeds.CountBy(deed => deed).Select(deed => $"{deed.Value} {deed.Key}"));
    }

    /// <summary>
    /// As many spares are needed as he has stars: three to get beyond three.
    /// </summary>
    private bool Evolve()
    {
        var one = One;
        return one.CanEvolve() && Use(one.CurrentRarity, one.Growth.EvolveCost(one.CurrentRarity),
            (row, stars) => CharacterGrowth.IsMaterialForEvolution(one.CurrentRarity, row, stars),
            spares => Service.RequestCharacterEvolveAsync(_id, spares), "star");
    }

    /// <summary>
    /// Waits until he has all his stars, then takes one spare for each break.
    /// </summary>
    private bool BreakLimit()
    {
        var one = One;
        return !one.IsMaxLimitBreakCount && one.CurrentRarity == one.MaxRarity
            && Use(1, one.Growth.LimitBreakCost(1), one.Growth.IsMaterialForLimitBreak,
                spares => Service.RequestCharacterLimitBreakAsync(_id, spares), "limit break");
    }

    /// <param name="cost">In gold, after he has bought what he lacks.</param>
    private bool Use(
        int count, int cost, Func<MasterCharacter, int, bool> isSpare, Func<string[], Task> use, string deed)
    {
        var kinds = Get<Masters>().Character;
        // Spares is evaluated anew on each pass, so a character just bought counts. If the shops
        // run out halfway, those already bought stay for a later attempt.
        while (Spares().Length < count)
        {
            // What a shop sells is judged by the rarity in its master row, while an owned
            // character is judged by the rarity it has now.
            if (!Buy(reward => reward.RewardType == RewardType.Character
                && kinds.Require(reward.RewardItemId) is var row && isSpare(row, (int)row.Rarity))) return false;
        }
        if (Gold < cost) return false;
        var spares = Spares()[..count];
        Await(Get<SpareCharacters>().StripAsync(spares));
        Await(use(spares));
        _deeds.Add(deed);
        return true;

        // Leaves out locked characters, the people themselves and the party's members, since
        // whatever is returned may be used up. True sorts last, so the descending order puts
        // material characters first and others go only when those don't suffice.
        string[] Spares() => [.. Get<CharacterRepository>()
            .GetsSync(other => !other.IsLocked && !people.Union(Members).Contains(other.CharacterId)
                && isSpare(kinds.Require(other.MasterCharacterId), other.CurrentRarity))
            .OrderByDescending(other => other.IsMaterialCharacter()).Select(other => other.CharacterId)];
    }

    /// <summary>
    /// DistinctBy keeps the first locked panel of each status type, and the level is checked only
    /// afterwards. The other way round, a panel could be opened below one whose level is still too
    /// high. If the items for one column can't be had, the next is tried.
    /// </summary>
    private bool OpenPanel()
    {
        var one = One;
        // A column opens from its top.
        foreach (var panel in one.ModelAumraBoardPanels
            .Where(panel => !one.IsAumraBoardPanelUnlocked(panel.MasterAumraBoardPanelId))
            .OrderBy(panel => panel.SortOrder).DistinctBy(panel => panel.StatusType)
            .Where(panel => one.IsAumraBoardPanelUnlockedEnoughRequiredLevel(panel.MasterAumraBoardPanelId)))
        {
            var id = panel.MasterAumraBoardPanelId;
            if (!one.FindRequiredAumraBoardItemList(id).All(need => Obtain(need.Key, need.Value))) continue;
            Await(Service.RequestCharacterAumraBoardRefineAsync(_id, [id], useGem: false));
            _deeds.Add("panel");
            return true;
        }
        return false;
    }

    private bool Read()
    {
        var one = One;
        var diary = Get<ItemRepository>().GetsSync(item => item.ItemCategory == ItemCategory.CharacterExp)
            .MaxBy(item => item.Price)!;
        // At level 89 a diary needs only its own price in gold; from 90 on the cost of the
        // awakening must be left over as well.
        var saved = one.CurrentLevel < NearTheEnd ? 0 : one.Growth.AwakeCost;
        if (one.IsCurrentLvMaxByRarityAndLimitBreak || Gold < saved + diary.Price || !Obtain(diary.MasterId, 1))
            return false;
        Await(Service.RequestCharacterRefineAsync(
            _id, [new Struct.Item { masterItemId = diary.MasterId, quantity = 1 }]));
        _deeds.Add(Diary);
        return true;
    }

    /// <summary>
    /// Gold is looked at last, so the names are collected even while the gold is still short.
    /// </summary>
    private bool Awaken()
    {
        var one = One;
        if (!one.CanAwaken() || !Obtain(Name, one.Growth.AwakeItemCount) || Gold < one.Growth.AwakeCost)
            return false;
        Await(Service.RequestCharacterAwakeAsync(_id));
        _deeds.Add("AWAKENING");
        return true;
    }

    /// <summary>
    /// A count of 0 succeeds without buying. On failure, what was bought on the way is kept.
    /// </summary>
    private bool Obtain(long itemId, int count)
    {
        while (Held(itemId) < count)
        {
            if (Buy(reward => reward.RewardType == RewardType.Item && reward.RewardItemId == itemId)) continue;
            if (_id == people[0]) _missing.Add(itemId);
            return false;
        }
        return true;
    }

    /// <summary>
    /// Takes the first line that fits in the order of the shops, not the cheapest. A line fits if
    /// any reward of its group is wanted, and it is exchanged once, so callers loop and count
    /// again.
    /// </summary>
    private bool Buy(Func<MasterReward, bool> isWanted)
    {
        var rewards = Get<Masters>().Reward.MasterRewardGroupIdIndexer;
        var line = Get<ExchangeShopRepository>().GetsSync().Where(shop => shop.IsActive)
            .SelectMany(shop => shop.ExchangeItems)
            .FirstOrDefault(line => line.CanExchange && line.UnlockTargetExchangeItemId == 0
                && Held(line.ExchangeConsumeItemId) >= line.ExchangeConsumeAmount
                && rewards[(int)line.MasterRewardGroupId].Any(isWanted));
        if (line is null) return false;
        Await(Get<ExchangeShopService>().ExchangeAsync(line.MasterExchangeItemId, 1));
        return true;
    }

    /// <summary>
    /// A price may be in items or in points, so both are looked up; an id found in neither counts
    /// as 0.
    /// </summary>
    private int Held(long id) => Get<ItemRepository>().GetSync(id)?.Quantity
        ?? Get<PointRepository>().GetSync(id)?.CurrentQuantity ?? 0;

    private void Await(Task work) => game.Await(work, MostFrames);
    private T Get<T>() where T : class => game.Get<T>();
}
