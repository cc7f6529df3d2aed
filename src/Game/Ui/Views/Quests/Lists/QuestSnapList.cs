namespace VkoUI;

/// <summary>
/// A list that rests on one cell, under a cursor. A tap on another cell scrolls to it, one on that cell confirms it.
/// </summary>
public abstract class QuestSnapList : XIUICustomBase
{
    [Field] protected readonly QuestScalingScrollRect _scalingScrollRect = null!;

    /// <summary>The list begins to move, by whatever hand.</summary>
    public event Action? ScrollStarted;

    /// <summary>It is being dragged; between two cells the position has a fraction.</summary>
    public event Action<float>? Dragged;

    /// <summary>It sets out for the record at which it will rest.</summary>
    public event Action<int>? Heading;

    public event Action<int>? ScrollEnded;

    public abstract QuestCellCursor Cursor { get; }

    protected IEnumerable<QuestListCell> ShownCells =>
        _scalingScrollRect.listItems.Where(cell => cell.Object.ActiveSelf).OrderBy(cell => cell.index);

    public int GetCurrentCellIndex() => _scalingScrollRect.focusedDataIndex;
    public void SetScrollEnabled(bool isEnabled) => _scalingScrollRect.SetScrollEnabled(isEnabled);

    /// <summary>For what a long tap opens: the hand that still holds the cell must not move the list below it.</summary>
    public void AbortDrag() => _scalingScrollRect.AbortDrag();

    /// <summary>Jumps there, and lets the cells slide in.</summary>
    [Spare] public void ScrollTo(int dataIndex)
    {
        JumpTo(dataIndex);
        SlideIn();
    }

    public void SlideIn()
    {
        foreach (var (place, cell) in ShownCells.Index()) cell.SlideIn(place);
    }

    public void HideCells() => SetAlpha(0);
    public void CancelSlideAnimation() => SetAlpha(1);

    // For who moves it from outside, frame by frame.
    public void SyncScrollStart() => _scalingScrollRect.SyncScrollStart();
    public void SyncScrollEnd(int index) => _scalingScrollRect.SyncScrollEnd(index);

    public void SyncScroll(float position) =>
        _scalingScrollRect.SyncScroll(Math.Clamp(position, 0, Math.Max(0, _scalingScrollRect.dataCount - 1)));

    protected abstract void OnConfirm(int index);
    protected abstract void OnRest(int index);
    protected virtual void OnLongTap(int index) { }

    /// <summary>A tap on a cell on which the list never rests.</summary>
    protected virtual void OnRefused(int index) { }

    /// <summary>Takes the cells that the list has made for its present records, and jumps to one.</summary>
    protected void Adopt<TData, TCell>(XIUIVirtualScrollView<TData, TCell> list, int focus) where TCell : QuestListCell
    {
        list.onUpdate = (entry, data) =>
        {
            Cells.Set(entry.item, data);
            (entry.item.index, entry.item.onClickCell) = (entry.dataIndex, Tap);
            entry.item.onLongTapCell = cell => OnLongTap(cell.index);
            entry.item.onUpCell = _scalingScrollRect.ResumeDrag;
            entry.item.SetSelect(entry.dataIndex == GetCurrentCellIndex());
        };
        _scalingScrollRect.cellHeight = list.cellSize.Y + list.spacing.Y;
        _scalingScrollRect.dataCount = list.dataCount;
        _scalingScrollRect.listItems = [.. list.listItems.Select(entry => entry.item)];
        JumpTo(focus);
        list.Refresh();
    }

    protected override void OnFirstSet()
    {
        var scroll = _scalingScrollRect;
        scroll.SetOnBeginDragCallback(BeginMove);
        scroll.SetOnDragCallback(() => Dragged?.Invoke(scroll.scrollPositionY / scroll.cellHeight));
        scroll.SetOnDragEndCallback(_ => Heading?.Invoke(GetCurrentCellIndex()));
        scroll.SetOnScrollEndCallback(_ => Rest());
    }

    private void JumpTo(int dataIndex)
    {
        if (_scalingScrollRect.dataCount == 0) return;
        // A jump takes the place of a glide.
        _scalingScrollRect.isScrolling = false;
        _scalingScrollRect.ScrollTo(dataIndex, isAnimated: false);
    }

    private void SetAlpha(float alpha)
    {
        foreach (var cell in ShownCells) cell.SetAlpha(alpha);
    }

    private void BeginMove()
    {
        CancelSlideAnimation();
        Cursor.Stop();
        ScrollStarted?.Invoke();
    }

    private void Rest()
    {
        var index = GetCurrentCellIndex();
        Cursor.Selected();
        foreach (var cell in ShownCells) cell.SetSelect(cell.index == index);
        ScrollEnded?.Invoke(index);
        OnRest(index);
    }

    private void Tap(QuestListCell cell)
    {
        if (_scalingScrollRect.isScrolling) return;
        if (!cell.CanFocus)
        {
            cell.OnPressed();
            OnRefused(cell.index);
            return;
        }
        if (cell.index != GetCurrentCellIndex())
        {
            UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_CHOICE);
            BeginMove();
            _scalingScrollRect.ScrollTo(cell.index, isAnimated: true);
            Heading?.Invoke(cell.index);
            return;
        }
        cell.OnPressed();
        if (cell.CanConfirm) OnConfirm(cell.index);
    }
}

public sealed class QuestScalingScrollRect : UIScalingScrollRect<QuestListCell>;
