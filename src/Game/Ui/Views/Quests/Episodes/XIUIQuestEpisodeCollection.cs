/*
 * Binds the snapping list to episode cells: OnSet hands the cells and the starting index to Adopt,
 * and the base calls back on taps and rests.
 */
namespace VkoUI;

public sealed partial class XIUIQuestEpisodeCollection : QuestSnapList
{
    [Part] public readonly XIUIQuestEpisodeCellVirtualScrollView cells;
    [Field] public readonly QuestCellCursor cursor;

    public override QuestCellCursor Cursor => cursor;

    public override void OnSet() => Adopt(cells, entity.focusedIndex);

    /// <summary>Null while that record is out of sight.</summary>
    public XIUIQuestEpisodeCell? CellAt(int dataIndex) =>
        ShownCells.FirstOrDefault(cell => cell.index == dataIndex) as XIUIQuestEpisodeCell;

    protected override void OnConfirm(int index) => entity.onClickFocusedCell?.Invoke();
    /// <summary>
    /// The index is stored in the entity before the callback runs, so a reader of focusedIndex
    /// finds the cell now at rest.
    /// </summary>
    protected override void OnRest(int index) => entity.onScrollEnd?.Invoke(entity.focusedIndex = index);

    public partial class Entity
    {
        public int focusedIndex;
        public Action? onClickFocusedCell;
        public Action<int>? onScrollEnd;
    }
}
