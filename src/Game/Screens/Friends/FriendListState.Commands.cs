using System.Globalization;

namespace Tarnel;

// What the rows' buttons do, and the search by id.
public sealed partial class FriendListState
{
    private const string Confirm = "General.Confirm";

    [Field] private readonly GraphTemplate friendSearchResultModalState = null!;

    private SubStateModule? _searchResult;

    private void FriendDelete(UserFriend friend) => Command(
        friend, ("User.FriendRemoveConfirmTitle", "User.FriendRemoveConfirm"),
        () => ("User.FriendRemoveComplete", "User.FriendRemoveCompleteDescription"),
        _ => _friendDomainService.RequestFriendDeleteAsync(friend.FriendUserId));

    private void RejectFriendRequest(UserFriend friend) => Command(
        friend, (Confirm, "User.FriendRequestRejectConfirm"), () => (Confirm, "User.FriendRequestRejectComplete"),
        async _ =>
            await _friendDomainService.RequestFriendApplicationDenyAsync(friend.AppId) && _received.Remove(friend));

    private void CancelFriendRequest(UserFriend friend) => Command(
        friend, (Confirm, "User.FriendRequestCancelConfirm"), () => (Confirm, "User.FriendRequestCanceled"),
        async _ =>
            await _friendDomainService.RequestFriendApplicationDeleteAsync(friend.AppId) && _sent.Remove(friend));

    private void AcceptFriendRequest(UserFriend friend) => Command(
        friend, (Confirm, "User.FriendRequestAcceptConfirm"), () => (Confirm, "User.FriendRequestAcceptComplete"),
        async _ =>
        {
            if (!await _friendDomainService.RequestFriendApplicationApproveAsync(friend.AppId)) return false;
            _received.Remove(friend);
            await _friendDomainService.RequestFriendGetsAsync();
            return true;
        });

    private void FriendRequest(UserFriend friend) => Command(
        friend, (Confirm, "User.FriendRequestConfirm"),
        () => (Confirm, _friendDomainService.LabelAfterAsking(friend.FriendUserId)), async visit =>
        {
            var isFull = _userFriendRepository.Models.Count >= FriendLimit;
            if (isFull) Alert(Confirm, "User.FriendOverLimit");
            if (isFull || !await _friendDomainService.RequestFriendApplyAsync(friend.FriendUserId)) return false;
            foreach (var list in _suggestions.Values) list.RemoveAll(one => one.FriendUserId == friend.FriendUserId);
            await FetchSuggestionsAsync(_searchType, visit);
            _sent = RowsOf(await _friendDomainService.RequestFriendApplicationSentAsync());
            _received.RemoveAll(one => one.FriendUserId == friend.FriendUserId);
            return true;
        });

    /// <summary>Asks, does it and says that it is done. The texts are labels, and may name the other player.</summary>
    private void Command(
        UserFriend friend, (string Title, string Text) question, Func<(string Title, string Text)> done,
        Func<CancellationToken, Task<bool>> work)
    {
        var texts = _messageRepository;
        var name = friend.Name.AsPlain();
        Ask(question.Title, texts.GetMessage(question.Text, name), () => Act(DoAsync));

        async Task DoAsync(CancellationToken visit)
        {
            if (!await work(visit).During(visit)) return;
            MainList.KeepPlace(UpdateItems);
            var (title, text) = done();
            Alert(title, texts.GetMessage(text, name), onRead: CloseSearchResult);
        }
    }

    private async Task SearchPlayer(CancellationToken visit)
    {
        var text = _view.View.searchContentContainer.GetSearchText();
        if (!long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var userId))
            Alert("User.FriendSearchResult", "User.FriendSearchNotFound");
        else if ($"{userId}" == SignatureProvider.Instance?.XUID())
            Alert("Error.Error", $"ServerError.{(int)Struct.Enum.ErrorCode.UserNotFound}", "General.Close");
        else if (await _friendDomainService.RequestFriendSearchAsync(userId)
            .During(visit) is { userProfile: { } found })
        {
            _searchResult = OpenWith(friendSearchResultModalState, new FriendSearchResultModalConfig
            {
                firendListItem = CreateItem(new(found, _masters)), RemoveSearchResultModal = CloseSearchResult,
            });
            _searchResult.Ended += () => _searchResult = null;
        }
    }

    private void CloseSearchResult()
    {
        if (_searchResult is { } open) RemoveModule(open);
        _searchResult = null;
    }
}
