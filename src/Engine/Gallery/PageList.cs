/*
 * Shows one heading for each chapter, with a button for each of its pages. Fill builds the rows,
 * so Mark has nothing to select before it has run. Typing in the search field runs Narrow, which
 * only switches rows and headings on or off. A click on a row or a submitted search raises Chosen;
 * which row is selected changes only through Mark.
 */
using Tarnel.Engine.Content;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery;

/// <summary>The gallery's pages by chapter, narrowed by what is typed above them.</summary>
public sealed class PageList : Component
{
    private readonly List<(SceneObject Heading, List<(PageEntry Entry, Button Row)> Pages)> _chapters = [];

    [Field] private readonly TextField _search = null!;
    [Field] private readonly ScrollArea _pages = null!;
    [Field] private readonly SceneObject _rows = null!;

    public event Action<PageEntry>? Chosen;

    private IEnumerable<(PageEntry Entry, Button Row)> All => _chapters.SelectMany(chapter => chapter.Pages);

    internal void Fill(IEnumerable<PageEntry> entries, AssetStore parts)
    {
        // GroupBy keeps the order in which chapters first appear, so sorted entries give sorted
        // headings.
        foreach (var chapter in entries.GroupBy(entry => entry.Chapter))
        {
            var heading = parts.CreatePart("ChapterRow", _rows, chapter.Key.ToUpperInvariant());
            _chapters.Add((heading, [.. chapter.Select(entry => (entry, AddRow(parts, entry)))]));
        }
        _search.Changed += Narrow;
        _search.Submitted += _ =>
        {
            // With no row left in sight the default tuple has a null Entry, and nothing is chosen.
            if (All.FirstOrDefault(page => page.Row.Object.ActiveSelf).Entry is { } first) Chosen?.Invoke(first);
        };
    }

    internal void Mark(PageEntry shown)
    {
        foreach (var (entry, row) in All)
        {
            row.Selected = entry == shown;
            // A row that the search has hidden is still selected, but not scrolled to.
            if (row.Selected && row.Object.ActiveSelf) _pages.Reveal(row.Object.Rect);
        }
    }

    private Button AddRow(AssetStore parts, PageEntry entry)
    {
        var row = parts.CreatePart("PageRow", _rows, entry.Title).Get<Button>()!;
        // Not the page's own name: a path that begins with that must lead into the page.
        row.Object.Name = "to" + entry.Name;
        row.Clicked += () => Chosen?.Invoke(entry);
        return row;
    }

    private void Narrow(string search)
    {
        foreach (var (heading, pages) in _chapters)
        {
            foreach (var (entry, row) in pages) row.Object.ActiveSelf = entry.Matches(search);
            // Read after the rows were switched, so a chapter without a match loses its heading
            // too.
            heading.ActiveSelf = pages.Exists(page => page.Row.Object.ActiveSelf);
        }
        _pages.NormalizedPosition = new(0, 1);
    }
}
