namespace Tarnel.Models;

/// <summary>All that a screen needs to show one reward. It belongs to the list that it came in.</summary>
public sealed class RewardInfo
{
    /// <summary>The id that the row or gift names; 0 for what a lottery of equipment gave.</summary>
    public long RewardItemId { get; set; }

    /// <summary>The server's id of the very piece, where that is known.</summary>
    public string EquipmentId { get; set; } = "";

    public long MasterEquipmentId { get; set; }

    /// <summary>A character's title, in brackets.</summary>
    public string Title { get; set; } = "";

    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>The name of its picture; for a title, that of its trophy.</summary>
    public string Thumb { get; set; } = "";

    public int Quantity { get; set; }
    public int Rarity { get; set; }
    public int MaxRarity { get; set; }
    public int Attribute { get; set; }
    public int WeaponType { get; set; }
    public int ItemCategory { get; set; }
    public bool Gold { get; set; }
    public bool IsBlackTazloCoin { get; set; }
    public bool IsSold { get; set; }
    public bool IsBonus { get; set; }
    public RewardType RewardType { get; set; }
    public UIConstant.ThumbnailAssetType AssetType { get; set; }

    public RewardInfo Clone() => (RewardInfo)MemberwiseClone();

    public XIUIThumbnail.Entity ToThumbnailEntity(Action? buttonAction = null)
    {
        var entity = new XIUIThumbnail.Entity();
        SetThumbnailEntity(entity, buttonAction);
        return entity;
    }

    /// <summary>Without an action the record keeps the one that it has.</summary>
    public void SetThumbnailEntity(XIUIThumbnail.Entity entity, Action? buttonAction = null)
    {
        (entity.thumb, entity.assetType) = (Thumb, AssetType);
        (entity.rarity, entity.maxRarity) = (Rarity, MaxRarity);
        (entity.attributeIcon, entity.weaponIcon) = (Attribute, WeaponType);
        if (buttonAction is not null) entity.button = new XIUIButton.ActionEntity { onClick = buttonAction };
    }

    public string CreateLongName() => Quantity < 2 ? CreateLongNameWithoutQuantity() : CreateLongNameWithQuantity();
    public string CreateLongNameWithQuantity() =>
        Gold || IsPerson ? CreateLongNameWithoutQuantity() : $"{Name} ×{Amount}";

    /// <summary>Gold is always named with its amount, and with a space where the language has them.</summary>
    public string CreateLongNameWithoutQuantity() =>
        !Gold ? Name : Name is [<= 'z', ..] ? $"{Amount} {Name}" : $"{Amount}{Name}";

    /// <summary>0 for stamina, whose name and picture tell the amount, and for people, who aren't counted.</summary>
    public int GetDisplayQuantity() =>
        RewardType is RewardType.Stamina or RewardType.EventStamina || IsPerson ? 0 : Quantity;

    public override string ToString() => CreateLongNameWithQuantity();

    private bool IsPerson => RewardType == RewardType.Character && Quantity < 2;
    private string Amount => Wording.Culture.Number(Quantity);
}
