using System.Text;
using System.Text.RegularExpressions;
using Tarnel.Engine.Text;

namespace VkoUI;

/// <summary>Cuts a story text into pages of as many whole lines as its window shows, never through a tag.</summary>
public static partial class TextWindowPagingHelper
{
    /// <param name="messageContainer">The part of the window that is seen, where that is less than the label.</param>
    public static void AppendPage(
        TextLabel textComponent, RectTransform? messageContainer, string? text, List<string> pages)
    {
        var layout = new TextLayout(textComponent.World.Texts.Engine);
        var format = textComponent.Format with { Overflow = TextOverflow.Overflow, MinSize = 0 };
        var size = textComponent.Object.Rect.Size;
        var limit = messageContainer?.Size.Y is { } seen && seen <= size.Y ? seen - 2 * (size.Y - seen) : size.Y;

        var rest = text ?? "";
        while (FindCut(layout, format, new Vector2(size.X, limit), rest) is { } cut)
        {
            pages.Add(rest[..cut]);
            rest = OpenMarkup(rest[..cut]) + rest[cut..];
        }
        pages.Add(rest);
    }

    /// <summary>Where the second page begins; nothing where all of the text is one page.</summary>
    private static int? FindCut(TextLayout layout, TextFormat format, Vector2 room, string text)
    {
        var tags = MatchTagInfo.CreateMatchTagInfoList(text);
        layout.Set(Displayed(text, tags), format);
        layout.Arrange(room);
        var fitting = CountFittingLines(layout.Lines, format, room.Y);
        if (fitting == 0 || layout.Lines[fitting - 1].End >= layout.Characters.Length) return null;

        var first = layout.Characters[0].Source;
        var cut = layout.Characters[layout.Lines[fitting - 1].End].Source;
        if (cut <= first) return null;

        // From the displayed text back to the text with its tags.
        var hidden = 0;
        foreach (var tag in tags)
        {
            var start = tag.Index - hidden;
            if (start >= cut) break;
            if (start + tag.DisplayLength > cut)
            {
                // A reading that is longer than a page stays whole all the same.
                var end = tag.Index + tag.MatchValue.Length;
                return start > first ? tag.Index : end < text.Length ? end : null;
            }
            hidden += tag.AdditionalLength;
        }
        return cut + hidden;
    }

    private static int CountFittingLines(ReadOnlySpan<TextLine> lines, TextFormat format, float limit)
    {
        var gap = format.LineSpacing * format.Size / 100 + (format.LineSpacing > 0 ? 0 : format.Size);
        for (var i = 0; i < lines.Length; i++)
        {
            limit -= lines[i].Height + gap;
            if (limit < 0) return i;
        }
        return lines.Length;
    }

    private static string Displayed(string text, List<MatchTagInfo> tags)
    {
        var shown = new StringBuilder();
        var at = 0;
        foreach (var tag in tags)
        {
            shown.Append(text, at, tag.Index - at).Append(tag.ReplacementValue);
            at = tag.Index + tag.MatchValue.Length;
        }
        return shown.Append(text, at, text.Length - at).ToString();
    }

    /// <summary>The markup that a page leaves open, so that a coloured phrase keeps its colour on the next.</summary>
    private static string OpenMarkup(string page)
    {
        var open = new List<Match>();
        foreach (Match tag in Markup().Matches(page))
        {
            var opening = open.FindLastIndex(other => other.Groups["name"].Value == tag.Groups["name"].Value);
            if (!tag.Groups["closes"].Success) open.Add(tag);
            else if (opening >= 0) open.RemoveAt(opening);
        }
        return string.Concat(open);
    }

    [GeneratedRegex("<(?<closes>/)?(?<name>color|alpha|size|style|voffset|cspace|nobr|b|i|u)(=[^<>]*)?>")]
    private static partial Regex Markup();

    /// <summary>A tag in a text, and what is seen of it.</summary>
    public sealed partial record MatchTagInfo(int Index, string MatchValue, string ReplacementValue)
    {
        public const string RubyTagFormatText = "{(?<text>[^}]*?):(?<ruby>[^}]*?)}";

        public int DisplayLength => ReplacementValue.Length;
        public int AdditionalLength => MatchValue.Length - DisplayLength;

        public static MatchTagInfo CreateFromOperationTag(Match m) => new(m.Index, m.Value, "");
        public static MatchTagInfo CreateFromRubyTag(Match m) => new(m.Index, m.Value, m.Groups["text"].Value);

        /// <summary>In the order of the text; none of them overlap.</summary>
        public static List<MatchTagInfo> CreateMatchTagInfoList(string text) =>
        [
            .. AnyTag().Matches(text)
                .Select(m => m.Groups["text"].Success ? CreateFromRubyTag(m) : CreateFromOperationTag(m)),
        ];

        [Spare] public string Replace(string text) => text.Replace(MatchValue, ReplacementValue);

        [GeneratedRegex(OperationTagRegex.pattern + "|" + RubyTagFormatText)]
        private static partial Regex AnyTag();
    }
}
