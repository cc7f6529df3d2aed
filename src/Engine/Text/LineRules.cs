using System.Buffers;

namespace Tarnel.Engine.Text;

/// <summary>
/// Where a line may end: between words, and between Japanese or Chinese characters but for certain marks.
/// </summary>
internal static class LineRules
{
    private const char NoBreakSpace = '\u00A0', NarrowNoBreakSpace = '\u202F', NoBreakHyphen = '\u2011';
    private const char WordJoiner = '\u2060', BreakHere = '\u200B', SoftHyphen = '\u00AD';

    private static readonly SearchValues<char> NotFirst = SearchValues.Create(
        "!%),.:;?]}’”»›°′″‰℃‐–—―…‥‧〜～゠" +
        "、。，．・：；？！％）］｝」』】〕〉》〙〗〟｡､｣･" +
        "ー々〻ゝゞヽヾぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶｧｨｩｪｫｬｭｮｯｰ");

    private static readonly SearchValues<char> NotLast = SearchValues.Create(
        "([{‘“«‹¡¿#$£¥€（［｛「『【〔〈《〘〖〝｢＃＄￥￡");

    private static readonly SearchValues<char> Glue =
        SearchValues.Create([NoBreakSpace, NarrowNoBreakSpace, NoBreakHyphen, WordJoiner]);

    private const string Closing = "、。，．）］｝」』】〕〉》〙〗”’", Opening = "（［｛「『【〔〈《〘〖“‘";

    /// <summary>
    /// Whether two full-width marks meet with the empty half of one between them, which then is left out.
    /// </summary>
    public static bool HasDoubleSpace(int before, int after) =>
        Closing.Contains((char)before) ? Closing.Contains((char)after) || Opening.Contains((char)after)
            : Opening.Contains((char)before) && Opening.Contains((char)after);

    public static bool IsSpace(int code) =>
        code is BreakHere || (code < 0x10000 && char.IsWhiteSpace((char)code) && !Glue.Contains((char)code));

    /// <summary>What stands over or under the letter before it.</summary>
    public static bool IsMark(int code) => code is (>= 0x300 and < 0x370) or 0x3099 or 0x309A;

    /// <summary>Joins, parts or turns what stands around it, or chooses its form.</summary>
    public static bool IsInvisible(int code) => code >= SoftHyphen && code is SoftHyphen or 0x34F or 0x61C or 0xFEFF
        or (>= 0x200B and <= 0x200F) or (>= 0x202A and <= 0x202E) or (>= 0x2060 and <= 0x206F)
        or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0000 and <= 0xE0FFF);

    public static LineStart Between(int before, int after, TextWrap wrap)
    {
        if (IsSpace(after) || Is(NotFirst, after) || Is(NotLast, before)) return LineStart.Never;
        if (IsSpace(before)) return LineStart.Free;
        if (Is(Glue, before) || Is(Glue, after)) return LineStart.Never;
        if (BreaksAnywhere(before) || BreaksAnywhere(after) || wrap == TextWrap.Characters) return LineStart.Free;
        var isHyphenated = before is '–' or '—' or '‐'
            || (before == '-' && after < 0x10000 && char.IsLetter((char)after));
        return isHyphenated ? LineStart.Free : LineStart.IfNeeded;
    }

    // Kana, Chinese characters, full-width forms and the symbols set among them; Korean goes by words.
    private static bool BreaksAnywhere(int code) => code switch
    {
        < 0x2190 => false,
        < 0x2E80 => true,
        >= 0x3130 and < 0x3190 => false,
        >= 0xA960 and < 0xF900 => false,
        _ => true,
    };

    private static bool Is(SearchValues<char> marks, int code) => code < 0x10000 && marks.Contains((char)code);
}
