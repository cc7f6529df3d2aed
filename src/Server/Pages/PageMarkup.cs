/*
 * Builds one HTML document from a page's text, line by line. ToHtml takes the first line as the
 * title and sends the others through Block, which picks the element, and then Inline, which puts
 * in code, bold and links. A list or table spans several lines, so ToHtml remembers which of them
 * is open until the kind of line changes.
 */
using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Tarnel.Server.Pages;

/// <summary>Turns the plain text that pages are written in into HTML; "content/README.md" has its few signs.</summary>
internal static partial class PageMarkup
{
    private const string Style = """
        body { margin: 0; padding: 3rem 1rem; background: #0e1a2e; font: 1.15rem/1.65 Georgia, serif; }
        main { max-width: 40rem; margin: auto; padding: 2rem 3rem 3rem; background: #f4e6c4; color: #3e2a1a; }
        """;

    /// <param name="query">What links to other pages of ours carry along.</param>
    public static string ToHtml(string text, string language, string query)
    {
        // Encoded before any tag is added, so that a "<" in the text shows as it is while the tags
        // made below stay tags.
        var lines = text.Split('\n', StringSplitOptions.TrimEntries).Select(line => WebUtility.HtmlEncode(line))
            .ToList();
        var body = new StringBuilder();
        var open = "";
        // The added empty line closes a list or table that ends the text.
        foreach (var line in lines.Skip(1).Append(""))
        {
            var group = line.StartsWith("- ") ? "ul" : line.StartsWith('|') ? "table" : "";
            if (open != "" && group != open) body.Append($"</{open}>");
            if (group != "" && group != open) body.Append($"<{group}>");
            body.Append(Inline(Block(line, isFirst: group != open), query));
            open = group;
        }
        return $"""
            <!doctype html>
            <html lang="{language}">
            <meta name="viewport" content="width=device-width">
            <title>{lines[0]}</title>
            <style>{Style}</style>
            <main><h1>{lines[0]}</h1>{body}</main>
            </html>
            """;
    }

    private static string Block(string line, bool isFirst)
    {
        if (line.StartsWith('|'))
        {
            // An empty line between two rows closes the table, so the next row is a heading again.
            var tag = isFirst ? "th" : "td";
            var cells = line.Trim('|').Split('|', StringSplitOptions.TrimEntries);
            return $"<tr>{string.Concat(cells.Select(cell => $"<{tag}>{cell}</{tag}>"))}</tr>";
        }
        if (Heading().Match(line) is { Success: true } heading)
            return $"<h2 id=\"{heading.Groups["anchor"]}\">{heading.Groups["words"]}</h2>";
        return line == "" ? "" : line.StartsWith("- ") ? $"<li>{line[2..]}</li>" : $"<p>{line}</p>";
    }

    private static string Inline(string html, string query) => Link().Replace(Marked(html), link =>
    {
        var parts = link.Groups[2].Value.Split('#', 2);
        // The query has to stand before the "#": "/web/help#fees" with "?language=1" becomes
        // "/web/help?language=1#fees". An address that doesn't start with "/" gets no query.
        var address = parts[0] + (parts[0].StartsWith('/') ? query : "") + (parts.Length > 1 ? $"#{parts[1]}" : "");
        return $"<a href=\"{address}\">{link.Groups[1]}</a>";
    });

    private static string Marked(string html) =>
        Bold().Replace(Code().Replace(html, "<code>$1</code>"), "<b>$1</b>");

    /// <summary>
    /// The words are lazy, so that "# Fees {fees}" gives the words "Fees" and the anchor "fees".
    /// </summary>
    [GeneratedRegex(@"^# (?<words>.*?)( \{(?<anchor>[\w-]+)\})?$")]
    private static partial Regex Heading();

    [GeneratedRegex(@"\[([^\]]+)\]\(([^) ]+)\)")]
    private static partial Regex Link();

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Code();

    [GeneratedRegex(@"\*\*(.+?)\*\*")]
    private static partial Regex Bold();
}
