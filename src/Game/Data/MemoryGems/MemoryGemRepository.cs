/*
 * Holds the player's memory gems by id and makes the filtered and sorted lists of them. The Find
 * methods work on the gems already loaded; the awaited lists load them first. Sort orders each
 * list except the limit break materials, which have an order of their own, and a caller's rank can
 * be laid over the result. Gems change through the base's updates, through UpdateModelAsyncDiff,
 * which links a new model to the old one, and through Remove.
 */
using static VkoUI.UIConstant;

namespace Tarnel.Repositories;

/// <summary>The player's memory gems. The awaited lists are null when the load is refused.</summary>
public sealed class MemoryGemRepository : UserRepository<string, Struct.MemoryGem, ModelMemoryGem>
{
    /// <summary>A caller's own rank of a gem, lowest first; it decides before the chosen order.</summary>
    public delegate int SortUserMemoryGem(ModelMemoryGem memoryGem);

    public ModelMemoryGem[] Find(SortConfig sort, MemoryGemFilterConfig filter) =>
        [.. Sort(GetsSync(filter.IsEnabled), sort.Order, sort.Key, isLimitBreakCountPrior: false)];

    /// <summary>
    /// Can filter after the sort, as FindAll keeps the order.
    /// </summary>
    public ModelMemoryGem[] FindForCollection(SortConfig sort, MemoryGemFilterConfig filter) =>
        Array.FindAll(Find(sort, filter), gem => !gem.IsMaterialMemoryGem);

    /// <summary>
    /// Only its own material, if the target has one; otherwise copies and general materials. What the player would miss
    /// most stands last.
    /// </summary>
    public ModelMemoryGem[] FindLimitBreakMaterials(ModelMemoryGem target) =>
    [
        .. GetsSync(gem => IsSpare(gem, target) && target.Growth.IsMaterialForLimitBreak(gem.Master))
            .SortedBy(SortOrder.ORDER_BY_ASCENDING, gem => gem.HasGrown || gem.EquippingCharacterId != "" ? 1 : 0,
                gem => gem.CurrentLimitBreakCount, gem => gem.CurrentLevel),
    ];

    [Spare] public async Task<IReadOnlyList<ModelMemoryGem>?> GetOrLoadAsync(
        SortOrder sortOrder, SortKey sortKey, SortUserMemoryGem? sortUserMemoryGem = null) =>
        await LoadAsync() ? Ranked(Sort(GetsSync(), sortOrder, sortKey, false), sortUserMemoryGem) : null;

    [Spare] public async Task<IReadOnlyList<ModelMemoryGem>?> GetOrLoadAsync(
        SortConfig sort, MemoryGemFilterConfig filter, SortUserMemoryGem? sortUserMemoryGem = null) =>
        await LoadAsync() ? Ranked(Find(sort, filter), sortUserMemoryGem) : null;

    /// <summary>
    /// Locked and carried gems stay in unless the filter drops them, since the predicate lets each
    /// gem through.
    /// </summary>
    public Task<IReadOnlyList<ModelMemoryGem>?> GetOrLoadSellAsync(SortConfig sort, MemoryGemFilterConfig filter) =>
        ByLimitBreaksAsync(sort, filter, _ => true);

    /// <summary>Those whose limit can be broken now with a copy of themselves.</summary>
    [Spare] public Task<IReadOnlyList<ModelMemoryGem>?> GetLimitBreakTargetMemoryGems(
        Func<ModelMemoryGem, bool> isPartyMember, SortConfig sort, MemoryGemFilterConfig filter) =>
        ByLimitBreaksAsync(sort, filter, target =>
            !target.IsLimitBreakCountMax && GetsSync().Any(gem => IsMaterial(gem, target, isPartyMember)));

    /// <summary>
    /// The caller chooses the target: whether its limit breaks are already at the maximum is not
    /// checked here.
    /// </summary>
    [Spare] public Task<IReadOnlyList<ModelMemoryGem>?> GetLimitBreakMaterialMemoryGems(
        ModelMemoryGem target,
        Func<ModelMemoryGem, bool> isPartyMember,
        SortConfig sort,
        MemoryGemFilterConfig filter) =>
        ByLimitBreaksAsync(sort, filter, gem => IsMaterial(gem, target, isPartyMember));

    /// <summary>
    /// A null id is looked up as an empty one, since a dictionary takes no null key.
    /// </summary>
    [Spare] public async Task<ModelMemoryGem?> GetByMemoryGemId(string? memoryGemId) =>
        (await GetOrLoadAsync())?.GetValueOrDefault(memoryGemId ?? "");

    /// <summary>
    /// 0 can also mean that the load was refused, not just that the player has no copy.
    /// </summary>
    [Spare] public async Task<int> GetMemoryGemCount(long masterMemoryGemId) =>
        (await Gets(gem => gem.MasterMemoryGemId == masterMemoryGemId))?.Count() ?? 0;

    [Spare]
    public Task<ModelMemoryGem?[]> CreateUserMemoryGems(IEnumerable<Struct.MemoryGem> rows) => CreateEachAsync(rows);

    /// <summary>The new model remembers the one it replaces. A gem that isn't held is logged and left out.</summary>
    public Task<IReadOnlyDictionary<string, ModelMemoryGem>?> UpdateModelAsyncDiff(Struct.MemoryGem after) =>
        UpdateFromAsync([after], row => new(row, Require(row.memoryGemId ?? "")));

    /// <summary>No event tells of it.</summary>
    public void Remove(IEnumerable<string> memoryGemIds) => Forget(memoryGemIds);

    protected override IEnumerable<Struct.MemoryGem> Rows(Response.User.Gets payload) => payload.memoryGems ?? [];
    protected override ModelMemoryGem Build(Struct.MemoryGem row) => new(row, Masters);
    protected override string KeyOf(ModelMemoryGem model) => model.MemoryGemId;

    /// <summary>
    /// The target is itself among the gems searched, so it must be kept from being offered as its
    /// own material.
    /// </summary>
    private static bool IsSpare(ModelMemoryGem gem, ModelMemoryGem target) =>
        !gem.IsLocked && gem.MemoryGemId != target.MemoryGemId;

    /// <summary>
    /// Only a copy with the same master id counts, whereas FindLimitBreakMaterials leaves that to
    /// the target's growth. Party members are ruled out by the caller's test.
    /// </summary>
    private static bool IsMaterial(
        ModelMemoryGem gem, ModelMemoryGem target, Func<ModelMemoryGem, bool> isPartyMember) =>
        IsSpare(gem, target) && gem.MasterMemoryGemId == target.MasterMemoryGemId && !isPartyMember(gem);

    private async Task<IReadOnlyList<ModelMemoryGem>?> ByLimitBreaksAsync(
        SortConfig sort, MemoryGemFilterConfig filter, Func<ModelMemoryGem, bool> keep) =>
        await Gets(filter.IsEnabled) is { } gems
            ? [.. Sort(gems.Where(keep), sort.Order, sort.Key, isLimitBreakCountPrior: true)]
            : null;

    /// <summary>
    /// OrderBy is stable, so gems of equal rank stay in the order that Sort gave them.
    /// </summary>
    private static List<ModelMemoryGem> Ranked(IEnumerable<ModelMemoryGem> gems, SortUserMemoryGem? rank) =>
        [.. rank is null ? gems : gems.OrderBy(rank.Invoke)];

    private static IEnumerable<ModelMemoryGem> Sort(
        IEnumerable<ModelMemoryGem> gems, SortOrder order, SortKey key, bool isLimitBreakCountPrior)
    {
        // Level and the statuses from HP to LUCK share one getter; a key not named here falls back
        // to rarity, which the next sort key then merely repeats.
        Func<ModelMemoryGem, long> primary = key switch
        {
            SortKey.SORT_BY_GET => gem => gem.RegisteredAt,
            SortKey.SORT_BY_LEVEL or (>= SortKey.SORT_BY_HP and <= SortKey.SORT_BY_LUCK) =>
                gem => gem.GetCurrentStatusParamValue(key),
            _ => gem => (long)gem.Rarity,
        };
        // Take two gems alike in the primary key and rarity, one at level 50 with 1 limit break,
        // one at level 10 with 3, in descending order. With limit breaks prior the second leads;
        // otherwise that key is 0 for both and the level puts the first ahead.
        return gems.SortedBy(
            order,
            primary,
            gem => (long)gem.Rarity,
            gem => isLimitBreakCountPrior ? gem.CurrentLimitBreakCount : 0,
            gem => gem.CurrentLevel,
            gem => gem.CurrentLimitBreakCount,
            gem => gem.MasterMemoryGemId);
    }
}
