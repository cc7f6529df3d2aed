namespace VkoUI;

/// <summary>The floors of a tower, the highest on top. Its record and its events count them from the bottom.</summary>
public sealed partial class XIUITowerQuestCollection : FloorList
{
    [Field] private readonly XIUITowerQuestCellVirtualScrollView _cells;

    public override void OnSet()
    {
        var focus = Flip(entity.focusedIndex);
        _scalingScrollRect.startIndex = entity.cells is [_, .., { isPlayable: false }] ? 1 : 0;
        _cells.Set([.. Enumerable.Reverse(entity.cells)]);
        Adopt(_cells, focus);
        MoveWall(focus);
        Cursor.SetVisible(entity.cells is not []);
    }

    protected override float GetMoveHeight(int place) =>
        Flip(place) > 0 ? -Travel(entity.cells[Flip(place)].floorNumber, entity.floorMax) : 0;

    protected override void OnConfirm(int index) => entity.onClickFocusedCell?.Invoke(Flip(index));
    protected override void OnRefused(int index) => entity.onClickLockedCell?.Invoke(Flip(index));
    protected override void OnRest(int index) => entity.onScrollEnd?.Invoke(entity.focusedIndex = Flip(index));

    protected override void OnLongTap(int index)
    {
        if (entity.cells[Flip(index)].isPlayable) entity.onLongTapCell?.Invoke(Flip(index));
    }

    private int Flip(int index) => Math.Max(0, entity.cells.Length - 1 - index);

    public partial class Entity
    {
        public XIUITowerQuestCell.Entity[] cells = [];
        public int focusedIndex, floorMax;
        public Action<int>? onClickFocusedCell, onClickLockedCell, onLongTapCell, onScrollEnd;
    }
}
