namespace Tarnel.Models;

/// <summary>A stack of one item. It reads and writes the row that it was given.</summary>
public sealed class UserItem(Struct.Item item, IMasterItem masterItem)
{
    public UserItem(long masterItemId, int quantity, IMasterItem masterItem)
        : this(new Struct.Item { masterItemId = masterItemId, quantity = quantity }, masterItem) { }

    public Struct.Item Item => item;
    public IMasterItem Master => masterItem;
    public int Quantity => item.quantity;

    public long MasterId => masterItem.Id;
    public ItemCategory ItemCategory => masterItem.ItemCategory;
    public string Name => masterItem.Name;
    public string? Icon => masterItem.Icon;
    public int Price => masterItem.Price;
    public int Value => masterItem.Value;
    public int MaxLimit => masterItem.MaxLimit;
    public bool IsItemCollection => masterItem.IsItemCollection;

    /// <summary>That of a boost names its ratio, in per cent.</summary>
    public string Description => masterItem is MasterBoostItem boost
        ? Wording.Format(boost.Description, boost.BoostRatio / 100f)
        : masterItem.Description;

    /// <summary>Sets the quantity, at most to the item's limit. No repository hears of it.</summary>
    public void Update(int quantity) => item.quantity = Math.Min(quantity, MaxLimit);

    public string AmountDisplay(int maxLimit) =>
        Quantity <= maxLimit ? Wording.Culture.Number(Quantity) : Wording.Culture.Number(maxLimit) + "+";

    public bool IsStaminaItemToType(StaminaType staminaType) =>
        masterItem is MasterStaminaItem { ItemCategory: ItemCategory.StaminaRecovery } stamina
        && stamina.StaminaType == staminaType;

    public override string ToString() => $"{Name} x{Quantity}";
}
