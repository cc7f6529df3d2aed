/*
 * Shows long lists that put their records into a few reused cells. The preview fills a list, a
 * grid and a strip, then scrolls them by wheel, by SetFocus and by dragging. Since a cell's number
 * says nothing of its record, the operations compare cell0 with the record it should hold after
 * each move.
 */
namespace VkoUI;

public sealed partial class UISampleScroll : UIClassBase
{
    [Part] public readonly XIUIButton btnClose;
    [Part] public readonly XIUISampleScrollItemVirtualScrollView scrollView;
    [Part] public readonly XIUISamplePartsVirtualScrollView grid, strip;
}

public sealed partial class XIUISampleScrollItem : XIUICustomBase
{
    [Part] public readonly XIUIButton button;
    [Part] public readonly XIUIText title;
    [Part<UIConstant.WeaponType>] public readonly XIUIImageChanger iconWeaponType;
    [Part] public readonly XIUIVisible iconNew;
}

public sealed class XIUISampleScrollItemVirtualScrollView
    : XIUIVirtualScrollView<XIUISampleScrollItem.Entity, XIUISampleScrollItem>;

public sealed class XIUISamplePartsVirtualScrollView : XIUIVirtualScrollView<XIUISampleParts.Entity, XIUISampleParts>;

public sealed class UISampleScrollTestController : SamplePreview<UISampleScroll, UISampleScroll.Entity>
{
    protected override string About => "Lists of any length with a handful of cells.";

    /// <summary>
    /// After SetFocus(24) the first cell holds record 24, so a press on cell0 must log
    /// scrollView[24]. The grid has 10,000 records, the last being 9999, and must reach it with
    /// fewer than 50 cells. The strip is pulled by 300 but needs only more than 200 to pass.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Turn the wheel", "scrolldown scrollView 12"),
        Step("The first cell has a later record", "expect scrollView/cell0/title \"JAVELIN No. 16\""),
        Step("Go to record 24", () => view.scrollView.SetFocus(24)),
        Step("Press it", "click scrollView/cell0/button"),
        CheckLogged("scrollView[24]"),
        Step("Go to the end of the grid", () => view.grid.SetFocus(9999)),
        Check("It needs few cells", () => view.grid.listItems is { Count: < 50 } cells
            && cells.Any(cell => cell.dataIndex == 9999)),
        Drag("Pull the strip", () => view.strip.Object.Rect, new Vector2(-300, 0)),
        Check("It has moved", () => view.strip.scrollPositionX > 200),
    ];

    protected override UISampleScroll.Entity CreateEntity() => new()
    {
        scrollView = CreateTable<XIUISampleScrollItem.Entity>(200, (i, row) =>
        {
            // Set before the title, which reads it. The types run from 1 to 11 and repeat: record
            // 16 gives 16 % 11 + 1 = 6, which is the JAVELIN that the second step expects. The new
            // mark falls on records 0, 5, 10 and so on.
            row.iconWeaponType = (UIConstant.WeaponType)(i % 11 + 1);
            (row.title, row.iconNew) = ($"{row.iconWeaponType} No. {i}", i % 5 == 0);
        }),
        grid = CreateTable<XIUISampleParts.Entity>(10_000, Fill),
        strip = CreateTable<XIUISampleParts.Entity>(30, Fill),
    };

    private void Fill(int index, XIUISampleParts.Entity tile) =>
        (tile.thumb, tile.label) = (GetRotationRepeatPath("ImageAssets/Thumb/Item/{0}"), $"{index}");
}
