/*
 * Names the entries of each ring menu and ties each set of names to its own image and label table.
 * XIUITopMenuCircleButton holds one table of each kind and casts an entity's plain itemType to the
 * MenuType of the table in use, so the order of the names is what gives the numbers their meaning.
 */
namespace VkoUI;

// The entries of the four ring menus. Their icons and labels stand in parts/XIUITopMenuCircleButton.xml.

public sealed class ShopTopMenuCircleButtonSetting : ImageLabelTableBase<ShopTopMenuCircleButtonSetting.MenuType>
{
    /// <summary>
    /// Equals the number of names in MenuType and has to be kept in step by hand.
    /// </summary>
    public const int MENU_MAX = 4;

    public enum MenuType { HC_EXCHANGE_SHOP, MEMORY_GEM_SELL, LUCRE_SHOP, CHARACTER_SELL }
}

public sealed class RefineTopMenuCircleButtonSetting : ImageLabelTableBase<RefineTopMenuCircleButtonSetting.MenuType>
{
    public const int MENU_MAX = 7;

    /// <summary>
    /// Counted from 0, so item type 2 is CHARACTER_LIMIT_BREAK; a name put in before it would shift
    /// that.
    /// </summary>
    public enum MenuType
    {
        CHARACTER_REFINE, CHARACTER_EVOLUTION, CHARACTER_LIMIT_BREAK, MEMORY_GEM_LIMIT_BREAK, MEMORY_GEM_REFINE,
        CHARACTER_AWAKENING, AUMRA_BOARD_REFINE,
    }
}

public sealed class FormationTopMenuCircleButtonSetting
    : ImageLabelTableBase<FormationTopMenuCircleButtonSetting.MenuType>
{
    public const int MENU_MAX = 7;

    public enum MenuType
    {
        PARTY_FORMATION, SUPPORT_FORMATION, IDENTITY_LIST, EQUIPMENT_COLLECTION, MEMORY_GEM_COLLECTION,
        CHARACTER_COLLECTION, EQUIPMENT_CHANGE,
    }
}

public sealed class BlacksmithTopMenuCircleButtonSetting
    : ImageLabelTableBase<BlacksmithTopMenuCircleButtonSetting.MenuType>
{
    public const int MENU_MAX = 2;

    public enum MenuType { EQUIPMENT_REFINE, EQUIPMENT_SELL_COLLECTION }
}
