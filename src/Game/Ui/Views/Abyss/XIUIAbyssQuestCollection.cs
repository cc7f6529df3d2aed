namespace VkoUI;

/// <summary>The way down: an invitation, the floors of a section, or the rest between two sections.</summary>
public sealed partial class XIUIAbyssQuestCollection : FloorList
{
    public enum CollectionDisplayType { BEFORE_CHALLENGE, CHOOSE_CHALLENGE, CHALLENGE_MID_POINT }
    public enum MidPointDisplayType { AVAILABLE_NEXT_CHALLENGE, NO_NEXT_CHALLENGE }

    [Part<CollectionDisplayType>] public readonly XIUIFrame displayType;
    [Part<MidPointDisplayType>] public readonly XIUIFrame midPointContents;
    [Part] public readonly XIUIButtonExtends challengeButton, retreatButton, nextChallengeButton, addButton;
    [Part] public readonly XIUIAbyssQuestCellVirtualScrollView questCells;
    [Part] public readonly XIUIText limitCount;

    public bool IsChoosing => entity.displayType == CollectionDisplayType.CHOOSE_CHALLENGE;

    public override void OnSet()
    {
        if (IsChoosing) Adopt(questCells, entity.focusedIndex);
        MoveWall(entity.focusedIndex);
    }

    protected override float GetMoveHeight(int place) => Travel(
        (IsChoosing ? entity.questCells?.ElementAtOrDefault(place)?.floorNumber : null) ?? entity.startFloorOffset,
        entity.floorMax);

    protected override void OnConfirm(int index) => entity.onClickFocusedCell?.Invoke(index);
    protected override void OnLongTap(int index) => entity.onLongTapCell?.Invoke(index);
    protected override void OnRest(int index) => entity.onScrollEnd?.Invoke(entity.focusedIndex = index);

    public partial class Entity
    {
        /// <summary>The last floor that is behind the player.</summary>
        public int startFloorOffset;

        public int focusedIndex, floorMax;
        public Action<int>? onClickFocusedCell, onLongTapCell, onScrollEnd;
    }
}
