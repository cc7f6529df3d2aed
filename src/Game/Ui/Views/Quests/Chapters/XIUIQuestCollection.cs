/*
 * Ties the snapping list to chapter cells: OnSet hands the cells and the focused index to Adopt,
 * and the overrides pass confirm, long tap and rest on to the entity's callbacks.
 */
namespace VkoUI;

/// <summary>The list of chapters.</summary>
public sealed partial class XIUIQuestCollection : QuestSnapList
{
    [Part] public readonly XIUIQuestCellVirtualScrollView cells;
    [Field] public readonly QuestSelectionCellCursor cursor;

    public override QuestCellCursor Cursor => cursor;

    public override void OnSet() => Adopt(cells, entity.focusedIndex);

    protected override void OnFirstSet()
    {
        base.OnFirstSet();
        // Subscribed once; the entity is read at each scroll, so the current callback is used.
        ScrollStarted += () => entity.onScrollStart?.Invoke();
    }

    protected override void OnConfirm(int index) => entity.onClickFocusedCell?.Invoke(index);
    protected override void OnLongTap(int index) => entity.onLongTapCell?.Invoke(index);
    protected override void OnRest(int index) => entity.onScrollEnd?.Invoke(entity.focusedIndex = index);

    public partial class Entity
    {
        public int focusedIndex;
        public Action<int>? onClickFocusedCell, onLongTapCell, onScrollEnd;
        public Action? onScrollStart;
    }
}
