/*
 * Lists the rooms that a player may join in a virtual scroll view, with a note in their place when
 * there are none. The record decides both: isClosed picks the words of the note, and a missing or
 * empty list brings it up. A cell draws its room's record, using titleName for the trophy as well
 * as for the text beside it, and lets its button be pressed only where canJoin is set.
 */
namespace VkoUI;

/// <summary>The rooms that can be joined now.</summary>
public sealed partial class UIMultiRoomListModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton, findRoomButton;
    [Part] public readonly XIUIMultiRoomCellVirtualScrollView rooms;
    [Field] private readonly TextLabel _emptyRoom;

    public override void OnSet()
    {
        // The words are set even while the note stays hidden, so SetActiveEmptyRoom can bring it
        // up later without choosing them again.
        _emptyRoom.SetTerm(entity.isClosed ? "Multi.Closed" : "Multi.List.Empty");
        // A null list counts as an empty one.
        SetActiveEmptyRoom(entity.rooms is null or []);
    }

    public void SetActiveEmptyRoom(bool isActive) => _emptyRoom.Object.ActiveSelf = isActive;

    public partial class Entity
    {
        /// <summary>Nobody else gets into this game, so there will never be a room.</summary>
        public bool isClosed;
    }
}

public sealed class XIUIMultiRoomCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIMultiRoomCell.Entity, XIUIMultiRoomCell>;

/// <summary>A room: its quest, its host, who may come in and how many have.</summary>
public sealed partial class XIUIMultiRoomCell : XIUICustomBase
{
    [Part] public readonly XIUIText questTitle, userName, message;
    [Part] public readonly XIUIText conditionAutoPlay, conditionLevelLimit, conditionUncleared;
    [Part<int>] public readonly XIUIText joinMembersCount, maxMembersCount, rank, characterLevel, stamina;
    [Part] public readonly XIUICharacterThumbnail character;
    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger staminaIcon;
    [Part] public readonly XIUIButtonExtends button;
    [Field] private readonly UITitleTrophy _titleTrophy;
    [Field] private readonly XIUIText _userTitleName;

    public override void OnSet()
    {
        _titleTrophy.SetTitleData(entity.titleTrophyType, entity.titleName);
        _userTitleName.Set(entity.titleName);
        button.SetEnabled(entity.canJoin);
    }

    public partial class Entity
    {
        public UIConstant.TitleTrophyType titleTrophyType = UIConstant.TitleTrophyType.GOLD;
        public string? titleName;
        public bool canJoin = true;
    }
}
