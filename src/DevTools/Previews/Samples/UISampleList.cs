/*
 * Shows two short lists beside scroll areas that move a dial's hand or scroll together. The
 * preview swaps the records through Fill and Set, and OnSet then fits the entrance animation to
 * the new number of cells. The list grows and shrinks with its records, while slots keeps its four
 * cells.
 */
namespace VkoUI;

public sealed partial class UISampleList : UIClassBase
{
    [Part] public readonly XIUISampleCellList list, slots;
    [Field] public readonly ScrollArea hours, minutes;
    [Field] public readonly MultiScrollController both;
    [Field] private readonly DialScrollController _dial;
    [Field] private readonly RectTransform _hand;

    public override void OnSet()
    {
        // The routine list is sized before the cells register by index, and again at every set,
        // since Fill changes the number of cells. A cell of this list needs a ClipPlayer.
        var entrance = list.Get<ScrollItemAnimationController>()!;
        entrance.SetRoutineList(list.list.Length);
        foreach (var (index, cell) in list.list.Index()) entrance.SetItemAnimation(cell.Get<ClipPlayer>()!, index);
    }

    protected override void OnFirstSet()
    {
        // Puts the hand at its start before anything scrolls. Later a position.Y of 1 gives the
        // same dial position 0, and a Y of 0.25 gives 0.75.
        _hand.AnchoredPosition = _dial.GetPosition(0);
        hours.Scrolled += position => _hand.AnchoredPosition = _dial.GetPosition(1 - position.Y);
    }
}

public sealed partial class XIUISampleCell : XIUICustomBase;

public sealed class XIUISampleCellList : XIUIDataListBase<XIUISampleCell, XIUISampleCell.Entity>;

public sealed class UISampleListTestController : SamplePreview<UISampleList, UISampleList.Entity>
{
    protected override string About => "Short lists with a cell for each record, and helpers for scrolling.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Fewer records", () => Fill(2)),
        Step("Cells go", "gone list/cell2"),
        Step("More records", () => Fill(12)),
        Check("Only the variable list grows", () => view.list.list.Length == 12 && view.slots.list.Length == 4),
        Drag("Pull both columns", () => view.both.Object.Rect, new Vector2(0, 120)),
        Check("Both have moved", () => view.hours.NormalizedPosition.Y < 1 && view.minutes.NormalizedPosition.Y < 1),
    ];

    protected override UISampleList.Entity CreateEntity() =>
        new() { list = CreateTable<XIUISampleCell.Entity>(10), slots = CreateTable<XIUISampleCell.Entity>(3) };

    private void Fill(int count)
    {
        // Both lists get the same array. With 12 records list has 12 cells and slots still 4; with
        // 2, cell2 of list goes.
        entity.list = entity.slots = CreateTable<XIUISampleCell.Entity>(count);
        Set();
    }
}
