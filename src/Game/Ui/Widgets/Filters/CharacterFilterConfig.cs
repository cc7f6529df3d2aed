namespace VkoUI;

/// <summary>What a list of characters lets through: any of the values of a group, in all three groups.</summary>
public sealed class CharacterFilterConfig
{
    public CharacterFilterConfig() => Reset();

    public List<UIConstant.Rarity> Rarities { get; set; } = [];
    public List<UIConstant.AttributeType> AttributeTypes { get; set; } = [];
    public List<UIConstant.WeaponType> WeaponTypes { get; set; } = [];

    /// <summary>Whether the player may change the elements.</summary>
    public bool EnableAttributeType { get; set; }

    /// <summary>Also with nothing ticked in a group, though that lets all through.</summary>
    public bool IsFiltered =>
        Rarities.Lacks(UIConstant.Rarity.RARITY_1, UIConstant.Rarity.RARITY_6)
        || AttributeTypes.Lacks(UIConstant.AttributeType.EARTH, UIConstant.AttributeType.WOOD)
        || WeaponTypes.Lacks(UIConstant.WeaponType.AXE, UIConstant.WeaponType.WHIP);

    /// <summary>Lets all through, also materials, which have no weapon.</summary>
    public void Reset()
    {
        Rarities = Filters.AllButNone<UIConstant.Rarity>();
        AttributeTypes = [.. Enum.GetValues<UIConstant.AttributeType>()];
        WeaponTypes = [.. Enum.GetValues<UIConstant.WeaponType>()];
        EnableAttributeType = true;
    }

    public bool IsOn(UIConstant.Rarity rarity) => Rarities.Contains(rarity);
    public bool IsOn(UIConstant.AttributeType attribute) => AttributeTypes.Contains(attribute);
    public bool IsOn(UIConstant.WeaponType weaponType) => WeaponTypes.Contains(weaponType);
    public bool IsOnOrAllOff(UIConstant.Rarity rarity) => Rarities.Lets(rarity);
    public bool IsOnOrAllOff(UIConstant.AttributeType attribute) => AttributeTypes.Lets(attribute);
    public bool IsOnOrAllOff(UIConstant.WeaponType weaponType) => WeaponTypes.Lets(weaponType);

    public bool IsOn(ModelCharacter character) =>
        IsOnOrAllOff((UIConstant.Rarity)character.CurrentRarity)
        && IsOnOrAllOff((UIConstant.AttributeType)character.Attribute)
        && IsOnOrAllOff((UIConstant.WeaponType)character.EquippedWeaponType);
}
