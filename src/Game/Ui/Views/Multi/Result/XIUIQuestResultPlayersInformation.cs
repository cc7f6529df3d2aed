/*
 * Lists the players at the end of the result, each with his title, trophy and a button for a
 * friend request. The page is complete as soon as its record is set, so presenting it finishes at
 * once and skipping has nothing to do. When a record changes later, Refresh draws the cells again.
 */
namespace VkoUI;

/// <summary>All who were in the room, each of whom can be asked to be a friend.</summary>
public sealed partial class XIUIQuestResultPlayersInformation : XIUIQuestResultStep
{
    [Part] public readonly XIUIQuestResultPlayerInfoCellList players;
    [Field] private readonly SceneObject _emptyMessage;

    public override void OnSet() => _emptyMessage.ActiveSelf = entity.players is null or [];

    protected override Task PresentAsync(CancellationToken skip) => Task.CompletedTask;
    protected override void ShowEnd() { }
}

public sealed class XIUIQuestResultPlayerInfoCellList
    : XIUIDataListBase<XIUIQuestResultPlayerInfoCell, XIUIQuestResultPlayerInfoCell.Entity>
{
    /// <summary>Shows the present records anew.</summary>
    public void Refresh()
    {
        // Cells without a record are passed over. The others are given the same record again,
        // which brings a changed friendRequestState to the button.
        foreach (var cell in list.Where(cell => cell.HasEntity)) cell.Set(cell.entity);
    }
}

public sealed partial class XIUIQuestResultPlayerInfoCell : XIUICustomBase
{
    [Part] public readonly XIUIText userTitleName, userName, comment;
    [Part<int>] public readonly XIUIText rank, playerNumber;
    [Part] public readonly XIUICharacterThumbnail character;
    [Part] public readonly XIUIFriendRequestButton requestButton;
    [Field] private readonly UITitleTrophy _titleTrophy;

    public override void OnSet()
    {
        _titleTrophy.SetTitleData(entity.titleTrophyType, entity.userTitleName);
        requestButton.UpdateRequestState(entity.friendRequestState);
        // Nobody asks himself to be a friend, so the player's own cell has no button, whatever the
        // request state.
        requestButton.SetActive(!entity.isSelf);
    }

    public partial class Entity
    {
        public UIConstant.TitleTrophyType titleTrophyType = UIConstant.TitleTrophyType.GOLD;
        public UIConstant.FriendRequestState friendRequestState;
        public bool isSelf;
    }
}
