namespace Tarnel.Battle;

public sealed class ItemData
{
    public long Id;
    public string Name = "", Description = "", Icon = "";
    public long EfficacyGroupId;

    public ItemData Clone() => (ItemData)MemberwiseClone();
}

/// <summary>One slot of the pouch.</summary>
public sealed class BattleItemSlotData
{
    /// <summary>From 1.</summary>
    public int SlotId;

    public int Count;

    /// <summary>What was brought and found: the difference to <see cref="Count"/> was used.</summary>
    public int DefaultCount;

    /// <summary>How many of those were found: they become the player's only with the win, and are used first.</summary>
    public int Found;

    public long ItemId;
    public int Limit;

    public ItemData? GetItemData() => BattleMaster.Instance.GetItemData(ItemId);
    public void Use() => Count--;
    [Spare] public void OnChanged(long id) => ItemId = id;
}
