namespace Tarnel;

public sealed class FriendSearchResultModalState : ModalState<UIFriendSearchResultModal>
{
    [Inject] private readonly FriendSearchResultModalConfig _config = null!;

    protected override void Show() => view.Initialize(new UIFriendSearchResultModal.Entity
    {
        searchResultInfo = _config.firendListItem,
        cancelButton = { onClick = _config.RemoveSearchResultModal },
        modal = { onClickBackground = _config.RemoveSearchResultModal },
    });
}
