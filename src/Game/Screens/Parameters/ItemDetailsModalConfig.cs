namespace Tarnel;

public enum ItemDetailsLayout { CloseBtnOnly, CloseAndSellBtn, CloseAndUseBtn }

/// <summary>What the dialog that tells about an item or reward is to show, and what its buttons do.</summary>
public sealed class ItemDetailsModalConfig
{
    public long ItemId { get; set; }
    public long MasterEquipmentId { get; set; }
    public string? Thumb { get; set; }
    public UIConstant.ThumbnailAssetType AssetType { get; set; } = UIConstant.ThumbnailAssetType.ITEM;
    public int Rarity { get; set; }
    public int AttributeIcon { get; set; }
    public int WeaponIcon { get; set; }
    public string? Name { get; set; }
    public string? Description { get; set; }
    public Action? RemoveItemDetailsModalState { get; set; }
    public Action? OnSellButtonItemDetailModalState { get; set; }
    public Action<UserItem>? OnUseButtonItemDetailModalState { get; set; }
    public ItemDetailsLayout LayoutType { get; set; }

    /// <summary>Whether it says how many the player owns.</summary>
    public bool ShowAmount { get; set; } = true;
}
