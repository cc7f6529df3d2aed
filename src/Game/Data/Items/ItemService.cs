namespace Tarnel.Services;

/// <summary>
/// Items to show, and what the player does with those he owns. A negative quantity means "as many as owned".
/// </summary>
public sealed class ItemService(
    ServerRequest server, ItemRepository items, MasterItemResolver resolver, RewardUpdater rewards)
{
    [Spare] public async Task<IEnumerable<UserItem>> GetItemsByCategory(ItemCategory category) =>
        await items.GetItems(category) ?? throw new InvalidOperationException("The player's items can't be loaded");

    [Spare] public Task<UserItem> CreateGem(int quantity) => Create(() => resolver.MasterItemForGem, quantity);
    [Spare] public Task<UserItem> CreateGold(int quantity) => Create(() => resolver.MasterItemForGold, quantity);

    /// <exception cref="MissingRowException">No item has that id.</exception>
    public Task<UserItem> CreateItem(long masterItemId, int quantity) =>
        Create(() => resolver.Require(masterItemId), quantity);

    public async Task RequestItemSellAsync(Struct.Item item)
    {
        var response =
            await server.PostAsync(new Request.Item.Sell { item = item });
        await rewards.UpdateDataAsync(response.reward);
    }

    private async Task<UserItem> Create(Func<IMasterItem> find, int quantity)
    {
        await resolver.LoadAsync();
        var master = find();
        if (quantity < 0) quantity = (await items.Get(master.Id))?.Quantity ?? 0;
        return new UserItem(master.Id, quantity, master);
    }
}
