namespace Tarnel.Models;

/// <summary>An entry of the present box. What the tables don't know of it stays empty.</summary>
public sealed class UserGift(Struct.Gift row, string reason)
{
    public Struct.Gift gift => row;
    public string GiftId => row.giftId ?? "";
    public long ItemId => row.itemId;
    public int Count => row.itemCount;
    public RewardType Type => (RewardType)row.rewardType;

    /// <summary>Why it was given.</summary>
    public string Reason => reason;

    public string Name { get; set; } = "";

    /// <summary>For a title, the name of its trophy.</summary>
    public string IconPath { get; set; } = "";

    /// <summary>A character's title, in brackets.</summary>
    public string Title { get; set; } = "";

    /// <summary>A title's passive skill.</summary>
    public string Description { get; set; } = "";

    public AttributeType Attribute { get; set; }
    public Rarity Rarity { get; set; }

    /// <summary>What a fixed piece of equipment is.</summary>
    public long MasterEquipmentId { get; set; }

    /// <summary>Whole days that were left when the entry was made; -1 for a gift that waits for ever.</summary>
    public int RemainDays { get; } = row.expiredAt < 1
        ? -1
        : (int)((row.expiredAt - DateTimeService.CurrentUnixTime()) / DateTimeService.SECONDS_DAY);

    public bool IsEquipment => Type is RewardType.Equipment or RewardType.FixedEquipment;

    /// <summary>Whether more room for it can be bought when it doesn't fit.</summary>
    public bool IsExpansion => Type is RewardType.Character or RewardType.MemoryGem;

    public UIConstant.ThumbnailAssetType ThumbnailAssetType() => Type switch
    {
        RewardType.LotteryEquipment => UIConstant.ThumbnailAssetType.ITEM,
        RewardType.Stamp => UIConstant.ThumbnailAssetType.STAMP,
        RewardType.Title => UIConstant.ThumbnailAssetType.TITLE,
        _ => UIConstantConverter.ConvertToThumbnailAssetType(Type),
    };

    public override string ToString() => $"{Name} x{Count}";
}
