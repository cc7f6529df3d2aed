/*
 * Holds the colours that code sets on texts directly, and the format strings that put colour and
 * size into the text itself as tags. GetFormat lets a caller choose among the level formats by an
 * enum value instead of by the string. Some colours exist in both forms, once as bytes and once as
 * hex digits within a format, and nothing ties the two together.
 */
namespace VkoUI;

/// <summary>Colours and formats that views give their texts from code.</summary>
public static class UIDesignConstant
{
    /// <summary>
    /// Fields are static readonly because a Color cannot be a constant.
    /// </summary>
    public static class FontColor
    {
        public static readonly Color DEFAULT_WHITE = Color.White;
        public static readonly Color DEFAULT_BLOWN = Color.FromBytes(62, 43, 27);
        /// <summary>
        /// The same green as #00B211 in LEVEL_MAX_TO_HIGH_COLOR: 178 is B2 and 17 is 11 in hex.
        /// Change both together.
        /// </summary>
        [Spare] public static readonly Color POSTIVE = Color.FromBytes(0, 178, 17);
        public static readonly Color NEGATIVE = Color.FromBytes(182, 2, 2);
        public static readonly Color EXTRA = Color.FromBytes(209, 158, 114);
        public static readonly Color DISABLE = Color.FromBytes(85, 85, 85);
        public static readonly Color DISABLE_BUTTON_LABEL = Color.FromBytes(181, 181, 181);
        /// <summary>
        /// Equals #049400, which the formats with LOW_COLOR in their names spell out: 4 is 04 and
        /// 148 is 94 in hex.
        /// </summary>
        public static readonly Color POSITIVE2 = Color.FromBytes(4, 148, 0);
        public static readonly Color AP_STAMINA_VALUE_COLOR = Color.FromBytes(255, 220, 86);
        public static readonly Color SP_STAMINA_VALUE_COLOR = Color.FromBytes(127, 199, 255);
        public static readonly Color POSITIVE_HIGH_COLOR = Color.FromBytes(87, 255, 87);
        public static readonly Color SET_OPTION_ACTIVE_COLOR = Color.FromBytes(43, 122, 255);
        public static readonly Color SET_OPTION_INACTIVE_COLOR = Color.FromBytes(97, 97, 97);
        public static readonly Color NEGATIVE2 = Color.FromBytes(242, 41, 41);
    }

    public static class StyleFormat
    {
        /// <summary>
        /// With 12 and 80 it reads 12/80, the slash and the 80 at 80 percent of the size. The
        /// variants below keep this layout and colour one of the two numbers, never the slash.
        /// </summary>
        public const string LEVEL = "{0}<size=80%>/{1}</size>";
        public const string LEVEL_LOW_COLOR = "<color=#049400>{0}</color><size=80%>/{1}</size>";
        public const string LEVEL_MAX_TO_HIGH_COLOR = "{0}<size=80%>/<color=#00B211>{1}</color></size>";
        public const string LEVEL_MAX_LOW_COLOR = "{0}<size=80%>/<color=#049400>{1}</color></size>";
        public const string AMOUNTS = "{0}/{1}";
        /// <summary>
        /// The colour comes from a style looked up by its name, not from FontColor, so a change
        /// there does not reach it. Only the first number is coloured.
        /// </summary>
        public const string OVER_BASE_AMOUNTS = "<style=\"Positive\">{0}</style>/{1}";
        public const string NOT_ENOUGH_AMOUNTS = "<style=\"Negative\">{0}</style>/{1}";
        [Spare] public const string NEGATIVE_COLOR = "<style=\"Negative\">{0}</style>";
        /// <summary>
        /// The part #,0 groups the digits by thousands and still writes a 0 for zero. It works on
        /// numbers only; text passed in stays as it is.
        /// </summary>
        [Spare] public const string NEGATIVE_COLOR_NUM = "<style=\"Negative\">{0:#,0}</style>";
        [Spare] public const string POSITIVE_COLOR = "<style=\"Positive\">{0}</style>";
        [Spare] public const string POSITIVE_COLOR_NUM = "<style=\"Positive\">{0:#,0}</style>";
        [Spare] public const string POSITIVE_LOW_COLOR = "<color=#049400>{0}</color>";
        [Spare] public const string POSITIVE_LOW_COLOR_NUM = "<color=#049400>{0:#,0}</color>";
        [Spare] public const string QUEST_LEVEL = "<color=#FFCC00>Lv.{0}</color>";

        /// <summary>
        /// Each member but NONE bears the name of the constant that it selects. A new one also
        /// needs its own arm in GetFormat, or it falls to the default there.
        /// </summary>
        public enum Type { NONE, LEVEL, LEVEL_LOW_COLOR, LEVEL_MAX_TO_HIGH_COLOR, LEVEL_MAX_LOW_COLOR }

        public static string GetFormat(Type type) => type switch
        {
            Type.LEVEL => LEVEL,
            Type.LEVEL_LOW_COLOR => LEVEL_LOW_COLOR,
            Type.LEVEL_MAX_TO_HIGH_COLOR => LEVEL_MAX_TO_HIGH_COLOR,
            Type.LEVEL_MAX_LOW_COLOR => LEVEL_MAX_LOW_COLOR,
            _ => "",
        };
    }
}
