/*
 * Keeps a stack for each master item that the resolver lists. The load joins those items with the
 * user payload: wallet items take their quantity from the point repository, the others from the
 * player's rows, or 0 without one. After the load, a change of a wallet reaches its stack through
 * the event subscribed to in the constructor, and UpdateGemAsync sets the gem stack from its two
 * amounts.
 */
namespace Tarnel.Repositories;

/// <summary>One stack for every item of the game, empty ones too. Wallets are mirrored here as items.</summary>
public sealed class ItemRepository : UserRepository<long, Struct.Item, UserItem>
{
    private readonly MasterItemResolver _resolver;
    private readonly PointRepository _points;

    public ItemRepository(MasterItemResolver resolver, PointRepository points)
    {
        (_resolver, _points) = (resolver, points);
        points.OnModelUpdate += Mirror;
    }

    /// <summary>
    /// Rows reads both, so they have to be loaded first.
    /// </summary>
    protected override IEnumerable<IRepository> Needs => [_resolver, _points];

    public Task<IReadOnlyList<UserItem>?> GetBattleItems() => ByValue(ItemCategory.Battle);
    [Spare] public Task<IReadOnlyList<UserItem>?> GetBoostItems() => ByValue(ItemCategory.Boost);
    [Spare] public Task<IReadOnlyList<UserItem>?> GetMemoryGemExpItems() => ByValue(ItemCategory.MemoryGemExp);
    public Task<IEnumerable<UserItem>?> GetItems(ItemCategory category) => Gets(item => item.ItemCategory == category);
    public Task<UserItem?> GetGemItem() => Get(item => item.ItemCategory == ItemCategory.Gem);

    public bool IsCanAwakening(ModelCharacter character, int requiredValue) =>
        GetSync(item => item.ItemCategory == ItemCategory.CharacterAwake) is { } awakener
        && character.IsCanAwakening(awakener, requiredValue);

    /// <summary>
    /// 300 charged and 50 free gems make 350, cut to the item's limit by Update. Nothing happens if
    /// the gem item can't be had.
    /// </summary>
    public async Task UpdateGemAsync(Struct.Gem gem) => (await GetGemItem())?.Update(gem.chargeAmount + gem.freeAmount);

    protected override IEnumerable<Struct.Item> Rows(Response.User.Gets payload)
    {
        // A lookup, unlike a dictionary, takes duplicate ids and gives an empty group for a
        // missing one; the first row of a group counts.
        var owned = (payload.items ?? []).ToLookup(row => row.masterItemId);
        return _resolver.GetsSync().Select(master => master is MasterPoint
            ? new() { masterItemId = master.Id, quantity = _points.GetSync(master.Id)?.CurrentQuantity ?? 0 }
            : owned[master.Id].FirstOrDefault() ?? new() { masterItemId = master.Id });
    }

    protected override UserItem Build(Struct.Item row) => _resolver.GetSync(row.masterItemId) is { } master
        ? new(row, master)
        : throw new MissingRowException("Item [masterItemId]", row.masterItemId);

    protected override long KeyOf(UserItem model) => model.MasterId;

    private async Task<IReadOnlyList<UserItem>?> ByValue(ItemCategory category) =>
        (await GetItems(category))?.OrderBy(item => item.Value).ToList();

    /// <summary>Before the load there is nothing to do: it reads the wallets itself.</summary>
    private void Mirror(ModelPoint? before, ModelPoint? wallet)
    {
        // A null wallet leaves the stack at its last quantity.
        if (wallet is not null) Models.GetValueOrDefault(wallet.MasterPointId)?.Update(wallet.CurrentQuantity);
    }
}
