namespace VkoUI;

/// <summary>Sets the blocks of a page below each other, as copies of the pieces that its document holds.</summary>
public sealed class PageSheet : Component, INeedsParts
{
    private const float Gap = 16, Indent = 44, CellMargin = 16, RowMargin = 8;

    [Field] private readonly TextLabel _title = null!, _heading = null!, _paragraph = null!, _cell = null!;
    [Field] private readonly Image _rule = null!, _band = null!;
    [Field] private readonly Button _link = null!;

    private readonly List<SceneObject> _made = [];
    private readonly Dictionary<string, float> _anchors = [];
    private float _height;
    private int _linkCount;

    /// <summary>Raised with a link's address as the page gives it.</summary>
    public event Action<string>? Followed;

    private float Width => Object.Rect.Size.X;

    /// <summary>How far below the top an anchor is.</summary>
    public float? Find(string anchor) => _anchors.TryGetValue(anchor, out var top) ? top : null;

    public void Show(IReadOnlyList<PageBlock> blocks)
    {
        foreach (var piece in _made) piece.Destroy();
        _made.Clear();
        _anchors.Clear();
        (_height, _linkCount) = (0, 0);
        for (var i = 0; i < blocks.Count;)
        {
            var rows = blocks.Skip(i).TakeWhile(b => b.Kind is PageBlockKind.TableHead or PageBlockKind.TableRow)
                .ToList();
            if (rows.Count > 0) AddTable(rows);
            else Add(blocks[i]);
            i += Math.Max(rows.Count, 1);
        }
        Object.Rect.SetSizeDelaY(_height);
    }

    private void Add(PageBlock block)
    {
        if (block.Kind == PageBlockKind.Heading && _height > 0) _height += Gap;
        NoteAnchors(block);
        var indent = block.Depth * Indent;
        if (block.Kind == PageBlockKind.ListItem) Write(_paragraph, block.Cells[0], indent - Indent + 8, Indent);
        var style = block.Kind switch
        {
            PageBlockKind.Title => _title, PageBlockKind.Heading => _heading, _ => _paragraph,
        };
        if (block.Cells is [.., var text])
            _height += Write(
                style, text, indent, Width - indent) + (style == _paragraph && indent == 0 ? Gap : Gap / 2);
        if (block.Kind is not (PageBlockKind.Title or PageBlockKind.Rule)) return;
        Place(_rule, 0, Width, 4);
        _height += 4 + Gap;
    }

    /// <summary>The columns share the width as their longest texts do.</summary>
    private void AddTable(List<PageBlock> rows)
    {
        var widths = new float[rows.Max(row => row.Cells.Length)];
        foreach (var (column, text) in rows.SelectMany(row => row.Cells.Index()))
            widths[column] = Math.Clamp(_cell.WidthOf(text.Markup) + 3 * CellMargin, widths[column], Width);
        var scale = Width / widths.Sum();
        foreach (var (index, row) in rows.Index())
        {
            NoteAnchors(row);
            var isHead = row.Kind == PageBlockKind.TableHead;
            var band = Place(_band, 0, Width, 0);
            band.Color = _band.Color with { A = _band.Color.A * (isHead ? 3 : index % 2 == 0 ? 1 : 0) };
            var (left, tallest) = (0f, 0f);
            _height += RowMargin;
            foreach (var (column, text) in row.Cells.Index())
            {
                var width = widths[column] * scale;
                tallest = Math.Max(tallest, Write(_cell, text, left + CellMargin, width - 2 * CellMargin, isHead));
                left += width;
            }
            band.Object.Rect.SetSizeDelaY(tallest + 2 * RowMargin);
            _height += tallest + RowMargin;
        }
        _height += Gap;
    }

    private void NoteAnchors(PageBlock block)
    {
        foreach (var anchor in block.Anchors) _anchors.TryAdd(anchor, _height);
    }

    /// <summary>Answers the height that it takes.</summary>
    private float Write(TextLabel style, PageText text, float left, float width, bool isBold = false)
    {
        var label = Place(style, left, width, 0);
        (label.Text, label.Bold) = (text.Markup, label.Bold || isBold);
        var height = label.PreferredHeight(width);
        label.Object.Rect.SetSizeDelaY(height);
        foreach (var link in text.Links) AddLink(label, link);
        return height;
    }

    /// <summary>A button over each line that the link runs through.</summary>
    private void AddLink(TextLabel label, PageLink link)
    {
        var name = $"link{++_linkCount}";
        var letters = label.Layout.Characters.ToArray().Index()
            .Where(letter => letter.Item.Source >= link.From && letter.Item.Source < link.To)
            .Select(letter => label.RectOf(letter.Index));
        foreach (var line in letters.GroupBy(letter => MathF.Round(letter.Center.Y / label.FontSize)))
        {
            var area = Rect.FromCorners(line.First().Min, line.Last().Max);
            var button = _link.Object.Copy(label.Object, active: true);
            (button.Name, button.Rect.SizeDelta) = (name, area.Size);
            button.Rect.AnchoredPosition = area.Center - label.Object.Rect.LocalRect.Center;
            button.Get<Button>()!.Clicked += () => Followed?.Invoke(link.Address);
        }
    }

    private T Place<T>(T piece, float left, float width, float height) where T : Component
    {
        var copy = piece.Object.Copy(Object, active: true);
        copy.Rect.AnchorMin = copy.Rect.AnchorMax = copy.Rect.Pivot = Vector2.UnitY;
        (copy.Rect.AnchoredPosition, copy.Rect.SizeDelta) = (new(left, -_height), new(width, height));
        _made.Add(copy);
        return copy.Get<T>()!;
    }
}
