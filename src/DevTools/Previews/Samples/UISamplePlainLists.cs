/*
 * Shows a virtual list, a plain list and three kinds of carousel in a view built from its class
 * alone. CreateEntity gives them records of different lengths, and the operations press, slide and
 * turn them through the same paths and fields a document's view would have. XIUISampleCellList is
 * shared with the sample of short lists.
 */
namespace VkoUI;

/// <summary>It has no document, nor has the cell of its first list.</summary>
public sealed partial class UISamplePlainLists : UIClassBase
{
    [Part] public readonly XIUISamplePlainRowVirtualScrollView rounds;
    [Part] public readonly XIUISampleCellList lanterns;
    [Part] public readonly XIUISampleCarouselItemCarouselRect pages;
    [Part] public readonly XIUISampleCarouselItemCarouselList slides;
    [Part] public readonly XIUISampleCarouselItemRing ring;
}

public sealed partial class XIUISamplePlainRow : XIUICustomBase
{
    [Part] public readonly XIUIText street;
    [Part<int>] public readonly XIUIText lamps;
    [Part] public readonly XIUIButton walkButton;
}

public sealed class XIUISamplePlainRowVirtualScrollView
    : XIUIVirtualScrollView<XIUISamplePlainRow.Entity, XIUISamplePlainRow>;

public sealed class UISamplePlainListsTestController : SamplePreview<UISamplePlainLists, UISamplePlainLists.Entity>
{
    protected override string About => "Lists and carousels in a view that is shown from its class alone.";

    /// <summary>
    /// The row is pressed before anything scrolls, so cell1 still holds record 1 and the log names
    /// rounds[1]. The ring's check wants a later record and no running tween, so a ring that is
    /// still turning doesn't pass.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Press a row", "click rounds/cell1/walkButton"),
        CheckLogged("rounds[1]"),
        Check("Cells keep their size", () => view.lanterns.list.All(cell => cell.rectTransform.Size.X == 112)),
        Step("Slide on", "click slides/rightArrow"),
        Check("The second slide shows", () => view.slides.currentDataIndex == 1),
        Step("Go down to the ring", "click ring"),
        Drag("Turn it", () => view.ring.Object.Rect, new Vector2(-450, 0)),
        Check("A later record is at the front", () => view.ring is { focusedIndex: > 0, isPlayingTween: false }),
    ];

    protected override UISamplePlainLists.Entity CreateEntity() => new()
    {
        rounds = CreateTable<XIUISamplePlainRow.Entity>(40, (i, row) => (row.street, row.lamps) = ($"Lane {i}", i % 7)),
        lanterns = CreateTable<XIUISampleCell.Entity>(6),
        pages = XIUISampleCarouselItem.Samples(4),
        slides = XIUISampleCarouselItem.Samples(3),
        ring = XIUISampleCarouselItem.Samples(12),
    };
}
