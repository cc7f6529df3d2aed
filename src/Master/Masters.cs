using Tarnel.Engine.Injection;

namespace Tarnel.Master;

/// <summary>
/// Every master table, under its name without "Master": <c>Masters.Character.Find(id)</c>. Together they open in a few
/// milliseconds, so repositories, models and the server's rules take this one object in place of a list of loaders.
/// </summary>
public sealed partial class Masters(Container container) : TableGroup(container)
{
    /// <summary>For the server, whose one operation at a time may wait: a table opens when it is first read.</summary>
    public static Masters OpenedOnDemand(TableReader reader) => new(null!) { OnDemand = reader };

    /// <summary>Every thing that is owned in stacks, wallets too. The ids of these tables don't overlap.</summary>
    public IEnumerable<IMasterItem> Items() =>
    [
        .. BattleItem.DataList, .. BoostItem.DataList, .. StaminaItem.DataList, .. CharacterExpItem.DataList,
        .. MemoryGemExpItem.DataList, .. AumraBoardItem.DataList, .. EquipmentExpItem.DataList,
        .. LotteryTicketItem.DataList, .. LotteryPointItem.DataList, .. CharacterAwakeItem.DataList,
        .. StaminaMaxQuantityUpItem.DataList, .. StatusWaterItem.DataList, .. EquipmentModificationItem.DataList,
        .. CommonItem.DataList, .. Point.DataList,
    ];

    public IMasterItem? FindItem(long id) => Items().FirstOrDefault(item => item.Id == id);

    /// <summary>The id of the first wallet of a kind.</summary>
    public long WalletOf(PointCategory category) =>
        Point.PointCategoryIndexer.Require(category, nameof(MasterPoint)).First().MasterPointId;

    /// <summary>A define value, for models; screens ask its repository.</summary>
    public long Define(string name, long missing = 0) =>
        DefineValue.DefineNameIndexer.TryGetValue(name, out var row) ? row.Value : missing;
}
