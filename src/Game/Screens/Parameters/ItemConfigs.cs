namespace Tarnel;

public sealed class ItemSellConfirmModalConfig
{
    public long ItemId { get; set; }

    /// <summary>It is given how many to sell, and ends with the sale.</summary>
    public Func<int, Task>? OnSellButtonItemSellConfirmModalState { get; set; }
}

public sealed class BoostItemModalConfig
{
    [Spare] public Action? RemoveBoostItemModalState { get; set; }

    /// <summary>What the next run takes along from the lost one, and needn't pay again.</summary>
    public long[] PaidItemIds { get; set; } = [];
}

public sealed class ItemEditModalConfig
{
    public IParty? Party { get; set; }
    public Action? UpdatePartyItem { get; set; }
    public Action? RemoveItemEditModalState { get; set; }
}

/// <summary>The same for the editor that fills the screen.</summary>
public sealed class ItemEditConfig
{
    public int PartyId { get; set; }
    public IParty? Party { get; set; }
    [Spare] public Action? UpdatePartyItem { get; set; }
    [Spare] public Action? RemoveItemEditModalState { get; set; }
}
