namespace VkoUI;

/// <summary>What the list of supporters lets through.</summary>
public sealed class QuestSupporterFilterConfig
{
    public List<UIConstant.Rarity> Rarities { get; set; } = Filters.AllButNone<UIConstant.Rarity>();
    public List<UIConstant.AttributeType> AttributeTypes { get; set; } = Filters.AllButNone<UIConstant.AttributeType>();
    public List<UIConstant.WeaponType> WeaponTypes { get; set; } = Filters.AllButNone<UIConstant.WeaponType>();
    [Spare] public bool EnableAttributeType { get; set; } = true;

    public bool IsOn(UIConstant.Rarity rarity) => Rarities.Contains(rarity);
    public bool IsOn(UIConstant.AttributeType attribute) => AttributeTypes.Contains(attribute);
    public bool IsOn(UIConstant.WeaponType weaponType) => WeaponTypes.Contains(weaponType);

    /// <summary>For the character a supporter lends. Its own kind of weapon counts, not the one it holds.</summary>
    public bool IsOn(ModelCharacter lent) =>
        Rarities.Lets((UIConstant.Rarity)lent.CurrentRarity)
        && AttributeTypes.Lets((UIConstant.AttributeType)lent.Attribute)
        && WeaponTypes.Lets((UIConstant.WeaponType)lent.DefaultWeaponType);
}
