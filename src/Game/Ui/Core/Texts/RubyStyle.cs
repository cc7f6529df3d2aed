using System.Globalization;
using System.Text.RegularExpressions;

namespace VkoUI;

/// <summary>
/// Beside a text part: sets the reading of each "{base:reading}" in small letters above its base. A third piece of a
/// mark is the spacing of this reading and all later ones.
/// </summary>
public sealed partial class RubyStyle : Component, ITextMarkup
{
    [Field] public bool useRuby { get; set; } = true;

    /// <summary>Of a reading, in percent.</summary>
    [Field] public float readingSize { get; set; } = 50;

    /// <summary>How far it is raised, in em.</summary>
    [Field] public float voffset { get; set; } = 1;

    [Field] public float cspace { get; set; }

    /// <summary>Without a text part to measure with, every character counts as a square.</summary>
    [Spare]
    public static string GetRubyStyle(string? txt, float size = 50, float voffset = 1, XIUIText? xiuiText = null) =>
        new RubyStyle { readingSize = size, voffset = voffset, cspace = xiuiText?.Get<RubyStyle>()?.cspace ?? 0 }
            .GetRubyText(txt, xiuiText?.Label);

    public string GetRubyText(string? textData, TextLabel? label)
    {
        var isBroken = false;
        return Mark().Replace(textData ?? "", mark =>
        {
            var pieces = mark.Value[1..^1].Split(':');
            isBroken |= pieces.Length > 3;
            if (isBroken) return mark.Value;
            if (pieces is [_, _, var spacing]) TakeSpacing(spacing);
            return Write(pieces[0], pieces[1], label);
        });
    }

    string ITextMarkup.Convert(string text) => useRuby ? GetRubyText(text, Get<XIUIText>()?.Label) : text;

    private void TakeSpacing(string text)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out var spacing)) cspace = spacing;
        else Log.Info("数値に変換できません");
    }

    /// <summary>Steps back to centre the reading, and then on to the end of the base.</summary>
    private string Write(string below, string reading, TextLabel? label)
    {
        var small = Invariant($"<size={readingSize}%><cspace={cspace}px>{reading}</cspace></size>");
        var (baseWidth, readingWidth, unit) = label is null
            ? (Length(below), Length(reading) * readingSize / 100, "em")
            : (Advance(label, below), Advance(label, small), "px");
        var back = (baseWidth + readingWidth) / 2;
        var raised = Invariant($"<voffset={voffset}em>{small}</voffset>");
        var on = back - readingWidth;
        return Invariant($"<nobr>{below}<space={-back:0.##}{unit}>{raised}</nobr><space={on:0.##}{unit}>");
    }

    /// <summary>With the spacing after its last character, which the width of a whole text lacks.</summary>
    private static float Advance(TextLabel label, string text) => label.WidthOf(text + "|") - label.WidthOf("|");

    private static float Length(string text) => Tag().Replace(text, "").Length;

    private static string Invariant(FormattableString text) => FormattableString.Invariant(text);

    [GeneratedRegex("{[^{}]*?:[^}]*?}")]
    private static partial Regex Mark();

    [GeneratedRegex("<[^>]*?>")]
    private static partial Regex Tag();
}
