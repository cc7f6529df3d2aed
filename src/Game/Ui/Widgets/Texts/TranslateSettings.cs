/*
 * Three sets of words whose enumeration members double as message labels: the base class joins
 * area and member, so RECEIVE becomes Caption.RECEIVE. Renaming a member therefore changes which
 * message is looked up. Each class offers a shared Default, whose table is filled on construction.
 */
namespace VkoUI;

/// <summary>Captions that views choose among.</summary>
public sealed class TextTranslateSetting() : TranslateSettingBase<TextTranslateSetting.TextType>("Caption")
{
    /// <summary>
    /// No two members may share a value: the base keys a dictionary by them and would throw on the
    /// second.
    /// </summary>
    public enum TextType
    {
        INPUT_PLAYER_NAME, CHANGE_PLAYER_NAME, PERSON_DETAILS, IDENTITY_LEVEL_REWARD_LIST, RECEIVE, RECEIVED,
        SELECT_TARGET_FOR_CHARACTER_EVOLUTION, SELECT_MATERIAL_FOR_CHARACTER_EVOLUTION, SPECIAL_ATTACK, SKILL,
        PASSIVE_SKILL, SUPPORT, CHAPTER_STORY, CHAPTER_BATTLE, CHAPTER_EXPLORATION, CHAPTER_BOSS, CHARACTER,
        MEMORY_GEM, LEADER, PARTY1, MEMBER1, MEMBER2, RANKING_1ST, RANKING_2ND, RANKING_3RD, RANKING_LOWER,
        CHARACTER_SHORT, EQUIPMENT, FILTER, FILTERERED, SELECTED, CHANGE, EQUIPMENT_RESET_INIT_VALUE,
    }

    public static TextTranslateSetting Default { get; } = new();
}

/// <summary>Formats that views choose among.</summary>
public sealed class FormatTextTranslateSetting() : TranslateSettingBase<FormatTextTranslateSetting.TextType>("Format")
{
    public enum TextType
    {
        SET_OPTIONS, CHAPTER, PLUS, MINUS, LEVEL, DOWNLOAD_PROGRESS, PROTECTOR_SET_OPTIONS, ACCESSORY_SET_OPTIONS,
        PARTY, PARAMETER_RATIO,
    }

    public static FormatTextTranslateSetting Default { get; } = new();
}

/// <summary>
/// Keyed by the screen itself, so a new Screen member gets its label, ScreenTitle.MEMBER, without a
/// change here.
/// </summary>
public sealed class ScreenTitleSetting() : TranslateSettingBase<UIScreenConstant.Screen>("ScreenTitle")
{
    public static ScreenTitleSetting Default { get; } = new();
}
