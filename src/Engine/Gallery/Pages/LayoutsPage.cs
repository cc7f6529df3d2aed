/*
 * Lets one slider set the width of a row, a grid and a fitted box, while the steps check that
 * their contents follow. OnCreate fills the grid with 15 tiles, and the checks for two and three
 * rows depend on that number.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Gallery.Pages;

[Page("Interface", "Layouts", "Rows, grids and fitters follow the room that they get, at once.")]
public sealed class LayoutsPage : GalleryPage
{
    [Field] private readonly Slider _room = null!;
    [Field] private readonly RectTransform _row = null!;
    [Field] private readonly RectTransform _grid = null!;
    [Field] private readonly RectTransform _fitted = null!;
    [Field] private readonly RectTransform _one = null!;
    [Field] private readonly RectTransform _two = null!;
    [Field] private readonly RectTransform _note = null!;
    [Field] private readonly RectTransform _picture = null!;

    public override IEnumerable<PageStep> Steps =>
    [
        Check("The grid has two rows", () => GridRows == 2),
        Drag("Take room away", () => _room.Handle!, new(-600, 0)),
        Check("Two shares are twice one", () => Math.Abs(_two.Size.X - 2 * _one.Size.X) < 0.1f),
        Check("The grid has three rows", () => GridRows == 3),
        Check("The note has grown", () => _note.Size.Y > 110),
        Check("The picture kept its shape", () => Math.Abs(_picture.Size.X / _picture.Size.Y - 16f / 9) < 0.01f),
    ];

    /// <summary>
    /// Counts the different heights at which cells stand: 15 tiles make two rows at 8 to a row, and
    /// three at 5 to 7.
    /// </summary>
    private int GridRows => _grid.Object.Children.Select(cell => cell.Rect.AnchoredPosition.Y).Distinct().Count();

    protected override void OnCreate()
    {
        for (var i = 1; i <= 15; i++) AddPart("Tile", _grid.Object, $"{i}");
        _room.Changed += width =>
        {
            // Changes only the width; each height stays as it was.
            foreach (var room in (RectTransform[])[_row, _grid, _fitted])
                room.SizeDelta = room.SizeDelta with { X = width };
        };
    }
}
