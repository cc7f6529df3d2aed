namespace VkoUI;

public sealed partial class UISampleDirections : UIClassBase
{
    [Part] public readonly XIUISampleCarouselItemCarouselRect upright;
    [Part] public readonly XIUISampleDynamicSizeVirtualScrollView sideways;
    [Part] public readonly XIUISampleCarouselItemVirtualScrollView rows;
}

public sealed class XIUISampleCarouselItemVirtualScrollView
    : XIUIVirtualScrollView<XIUISampleCarouselItem.Entity, XIUISampleCarouselItem>;

public sealed class UISampleDirectionsTestController : SamplePreview<UISampleDirections, UISampleDirections.Entity>
{
    protected override string About => "Pages that turn upwards, and lists that scroll sideways.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Drag("Push a page up", () => view.upright.Object.Rect, new Vector2(0, 240)),
        Check("The next rests in the middle", () => view.upright is
            { IsOperating: false, CurrentItem: { entity.number: 1, rectTransform.AnchoredPosition.Y: 0 } }),
        Step("Back by the upper arrow", "click upright/leftArrow"),
        Check("It is the first again", () => view.upright.GetCurrentPageIndex() == 0),
        Step("Glide to a far cell", () => view.sideways.SetFocus(20, isAnimated: true)),
        Check("It stands in the middle", () => view.sideways.GetFocusedDataIndex() == 20 && IsInTheMiddle(20)),
        Step("Turn the wheel over the grid", "scrolldown rows 4"),
        Check("It has moved to the left", () => view.rows is { scrollPositionX: > 0, scrollPositionY: 0 }),
    ];

    protected override UISampleDirections.Entity CreateEntity() => new()
    {
        upright = XIUISampleCarouselItem.Samples(4),
        sideways = CreateTable<XIUISampleDynamicSizeCell.Entity>(
            40, (i, cell) => (cell.width, cell.height) = (180 + i % 4 * 50, 160)),
        rows = XIUISampleCarouselItem.Samples(60),
    };

    private bool IsInTheMiddle(int index) => view.sideways.listItems.Any(entry => entry.dataIndex == index
        && Math.Abs(entry.item.Transform.Position.X - view.sideways.Transform.Position.X) < 1);
}
