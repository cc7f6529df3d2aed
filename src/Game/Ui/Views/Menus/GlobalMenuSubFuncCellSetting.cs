/*
 * Gives each entry of the global menu its caption, from the translations under "GlobalMenu", and
 * the path of its icon.
 */
namespace VkoUI;

/// <summary>The caption and the picture of each entry of the global menu.</summary>
public sealed class GlobalMenuSubFuncCellSetting()
    : TranslateSettingBase<GlobalMenuSubFuncCellSetting.ButtonLabelType>("GlobalMenu")
{
    /// <summary>
    /// The names are also data: most icon paths are made from them, so renaming an entry changes
    /// the picture that is looked for.
    /// </summary>
    public enum ButtonLabelType
    {
        HOME, LOTTERY, PARTY, REFINE, SHOP, MISSION, PRESENTBOX, ITEM_COLLECTION, FRIEND, USER_PROFILE, DATA_TRANSFER,
        BATCH_DOWNLOAD, OPTION, ANNOUNCE, CONTACT, HELP, ZRNT_MEMBER_LINK, ETC, LANGUAGE_SETTING, BLACK_SMITH,
        CHARACTER_COLLECTION, SUPPORT_FORMATION, MEMORY_GEM_COLLECTION, IDENTITY_LIST, CHAT_SETTING, BACK_TO_TITLE,

        /// <summary>Its caption is a format for the cell's own text.</summary>
        FREE = 1000,
    }

    public static GlobalMenuSubFuncCellSetting Default { get; } = new();

    public string GetButtonLabel(ButtonLabelType labelType) => GetText(labelType);

    /// <summary>
    /// MISSION becomes "Icon/Menu/mission". FREE and numbers outside the enumeration must be caught
    /// before the last case, as their names would give no such picture.
    /// </summary>
    public string GetIcon(ButtonLabelType labelType) => labelType switch
    {
        ButtonLabelType.BATCH_DOWNLOAD => "Icon/download",
        ButtonLabelType.CHARACTER_COLLECTION => "Icon/Menu/character",
        _ when labelType == ButtonLabelType.FREE || !Enum.IsDefined(labelType) => "Common/lantern",
        _ => $"Icon/Menu/{labelType.ToString().ToLowerInvariant()}",
    };
}
