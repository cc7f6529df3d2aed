namespace VkoUI;

/// <summary>A carousel of pages that are all written out in its document.</summary>
public sealed class CarouselRect : CarouselRectBase
{
    private RectTransform[] _pages = [];

    protected override float PageLength => _pages.Length > 0 ? _pages[0].Size[Axis] : 0;

    /// <summary>Takes the pages, which are of one size, and puts the first in the middle of their parent.</summary>
    public void Initialize(IEnumerable<RectTransform> pages)
    {
        _pages = [.. pages];
        foreach (var page in _pages)
        {
            Cells.StopLayout(page.Object.Parent!);
            if (page.AnchorMin == page.AnchorMax) page.AnchorMin = page.AnchorMax = page.Pivot = new Vector2(0.5f);
        }
        SetPages(_pages.Length, 0);
    }

    protected override void PlacePages()
    {
        for (var page = 0; page < _pages.Length; page++)
        {
            // In a loop each page stands at that of its places which is nearest.
            var rounds = Loops ? MathF.Round((Position - page) / _pages.Length) : 0;
            _pages[page].AnchoredPosition = ShiftOf(page + rounds * _pages.Length);
        }
    }
}
