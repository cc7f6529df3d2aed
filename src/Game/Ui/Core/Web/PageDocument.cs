using System.Text;
using System.Text.RegularExpressions;
using AngleSharp.Dom;
using AngleSharp.Html.Dom;
using AngleSharp.Html.Parser;

namespace VkoUI;

public enum PageBlockKind { Title, Heading, Paragraph, ListItem, TableHead, TableRow, Rule }

/// <summary>A stretch of a text's markup that leads somewhere.</summary>
public sealed record PageLink(int From, int To, string Address);

public sealed record PageText(string Markup, IReadOnlyList<PageLink> Links);

/// <param name="Cells">One text, or those of a table's row; a list item's first one is its mark.</param>
/// <param name="Anchors">The names by which links lead here.</param>
/// <param name="Depth">How many lists it lies in.</param>
public sealed record PageBlock(PageBlockKind Kind, PageText[] Cells, string[] Anchors, int Depth = 0);

/// <summary>Reads a web page as a column of blocks. Scripts, styles and pictures are passed over.</summary>
public sealed partial class PageDocument
{
    private const int MostBlocks = 2000, Deepest = 64;

    private readonly List<PageBlock> _blocks = [];
    private readonly List<string> _anchors = [];
    private readonly List<PageLink> _links = [];
    private readonly StringBuilder _text = new();
    private string? _mark;
    private int _lists;

    public static IReadOnlyList<PageBlock> Parse(string html)
    {
        var document = new PageDocument();
        using var page = new HtmlParser().ParseDocument(html);
        if (page.Body is { } body) document.ReadBlocks(body, PageBlockKind.Paragraph, 0);
        return document._blocks;
    }

    private void ReadBlocks(INode parent, PageBlockKind kind, int depth)
    {
        EndBlock(PageBlockKind.Paragraph);
        foreach (var node in parent.ChildNodes) Read(node, depth + 1);
        EndBlock(kind);
    }

    private void Read(INode node, int depth)
    {
        if (depth > Deepest || _blocks.Count >= MostBlocks) return;
        if (node is IText text) Append(text.Data);
        if (node is not IElement element) return;
        if (element.LocalName is "script" or "style" or "template" or "iframe" or "object") return;
        if (!IsInline(element)) EndBlock(PageBlockKind.Paragraph);
        NoteAnchor(element);
        switch (element.LocalName)
        {
            case var _ when IsInline(element): ReadInline(element, depth); break;
            case "h1": ReadBlocks(element, PageBlockKind.Title, depth); break;
            case "h2" or "h3" or "h4" or "h5" or "h6": ReadBlocks(element, PageBlockKind.Heading, depth); break;
            case "hr": Add(PageBlockKind.Rule, []); break;
            case "ul" or "ol": ReadList(element, depth); break;
            case "tr": ReadRow(element, depth); break;
            default: ReadBlocks(element, PageBlockKind.Paragraph, depth); break;
        }
    }

    private static bool IsInline(IElement element) =>
        element.LocalName is "a" or "b" or "strong" or "i" or "em" or "u" or "br" or "span" or "small" or "code";

    private void NoteAnchor(IElement element)
    {
        if (element.GetAttribute("id") is { } id) _anchors.Add(id);
        if (element is IHtmlAnchorElement && element.GetAttribute("name") is { } name) _anchors.Add(name);
    }

    private void ReadInline(INode node, int depth)
    {
        if (node is IText text) Append(text.Data);
        if (node is not IElement { LocalName: not ("script" or "style") } element || depth > Deepest) return;
        var address = element.LocalName == "a" ? element.GetAttribute("href") : null;
        var (open, close) = element.LocalName switch
        {
            "a" when address is not null => ("<color=#A8431A><u>", "</u></color>"),
            "b" or "strong" => ("<b>", "</b>"),
            "code" => ("<b><nobr>", "</nobr></b>"),
            "i" or "em" => ("<i>", "</i>"),
            "br" => ("\n", ""),
            _ => ("", ""),
        };
        var from = _text.Append(open).Length;
        foreach (var child in element.ChildNodes) ReadInline(child, depth + 1);
        if (address is not null) _links.Add(new(from, _text.Length, address));
        _text.Append(close);
    }

    private void ReadList(IElement list, int depth)
    {
        _lists++;
        foreach (var (index, item) in list.Children.Index())
        {
            _mark = list.LocalName == "ol" ? $"{index + 1}." : "•";
            Read(item, depth + 1);
        }
        (_mark, _lists) = (null, _lists - 1);
    }

    private void ReadRow(IElement row, int depth)
    {
        var cells = row.Children.Select(cell =>
        {
            ReadInline(cell, depth + 1);
            return TakeText();
        }).ToArray();
        var isHead = row.Children.All(cell => cell.LocalName == "th");
        if (cells.Length > 0) Add(isHead ? PageBlockKind.TableHead : PageBlockKind.TableRow, cells);
    }

    // A tag right after a page's own "<" keeps that from beginning one.
    private void Append(string text)
    {
        text = Spaces().Replace(text, " ").Replace("<", "<<nobr></nobr>");
        _text.Append(_text.Length == 0 || _text[^1] is ' ' or '\n' ? text.TrimStart(' ') : text);
    }

    private void EndBlock(PageBlockKind kind)
    {
        var text = TakeText();
        if (text.Markup == "") return;
        if (_lists == 0) Add(kind, [text]);
        else Add(PageBlockKind.ListItem, [new(_mark ?? "", []), text]);
        _mark = null;
    }

    private PageText TakeText()
    {
        var text = new PageText(_text.ToString().TrimEnd(), [.. _links]);
        _text.Clear();
        _links.Clear();
        return text;
    }

    private void Add(PageBlockKind kind, PageText[] cells)
    {
        _blocks.Add(new(kind, cells, [.. _anchors], _lists));
        _anchors.Clear();
    }

    [GeneratedRegex(@"[ \t\r\n]+")]
    private static partial Regex Spaces();
}
