using static VkoUI.FriendListContentContainerSetting;
using static VkoUI.FriendListTab;

namespace Tarnel;

/// <summary>
/// Friends, applications both ways and strangers. Every entry fetches the rows anew, and so does every tab: others answer
/// while the player looks. It keeps the tab, unless somebody new waits for an answer.
/// </summary>
public sealed partial class FriendListState : OutGameScreenState
{
    public enum SearchType { Recommend, NearRank }

    [Field] private readonly StateLink backState = null!, profileState = null!, invitationState = null!;

    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly UserFriendRepository _userFriendRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly InviteRepository _inviteRepository = null!;
    [Inject] private readonly FriendDomainService _friendDomainService = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;
    [Inject] private readonly Masters _masters = null!;

    private readonly FieldScript _field = FieldScript.Friend();
    private readonly ViewModule<UIFriendListView> _view = new();
    private readonly Dictionary<SearchType, List<UserFriend>> _suggestions = [];
    private List<UserFriend> _received = [], _sent = [];
    private FriendListTab _tabLayout;
    private SearchType _searchType;

    /// <summary>The id that was typed before a look at somebody's profile.</summary>
    private string _searchText = "";

    private int FriendLimit => _userStatusRepository.GetUserStatus().GetCurrentMaxFriendCount();

    private FriendListSortConfig SortConfig =>
        new(_tabLayout, SortButtonLabelType.PLAYER_LV, SortDirectionButtonLabelType.BOTTOM_TO_TOP_ORDER);

    protected override IRepository[] Needs =>
        [_defineValueRepository, _userStatusRepository, _userFriendRepository, _inviteRepository];

    protected override IStateModule[] Modules => [_view];

    protected override IScrolledList MainList =>
        _tabLayout == SEARCH ? _view.View.searchContentContainer.items : _view.View.contentContainer.items;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // The friends last: a stand-in who answers meanwhile is then in one of the lists.
        await FetchAsync(REQUESTING, visit);
        var known = _received.ConvertAll(one => one.FriendUserId);
        await FetchAsync(WAIT_APPROVAL, visit);
        await FetchAsync(FRIEND_LIST, visit);
        if (_received.Exists(one => !known.Contains(one.FriendUserId))) _tabLayout = WAIT_APPROVAL;
        if (_tabLayout == SEARCH) await FetchAsync(SEARCH, visit);

        Host.PushBackgroundUI(CommonBackground);
        await _field.OpenAsync(Host, visit);
        _view.View.Initialize(CreateEntity());
        _view.View.searchContentContainer.SetSearchText(_searchText);
        _searchText = "";
        GoBackToPlace();
        Host.SetFrontUI(onBack: () => Leave(backState, ForgetPlace));
        await uiFade.FadeInAsync(visit);
        await _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialFriend, this);
    }

    protected override void OnStateEnd()
    {
        _field.Close();
        base.OnStateEnd();
    }

    private List<UserFriend> RowsOf(Struct.FriendApplication[] applications) =>
    [
        .. applications.Where(one => one.userProfile is not null)
            .Select(one => new UserFriend(one.userProfile!, _masters, one.applicationId)),
    ];

    private async Task FetchAsync(FriendListTab tab, CancellationToken visit)
    {
        switch (tab)
        {
            case FRIEND_LIST:
                await _friendDomainService.RequestFriendGetsAsync().During(visit);
                break;
            case WAIT_APPROVAL:
                _received = RowsOf(await _friendDomainService.RequestFriendReceivedAsync().During(visit));
                break;
            case REQUESTING:
                _sent = RowsOf(await _friendDomainService.RequestFriendApplicationSentAsync().During(visit));
                break;
            default:
                _suggestions.Clear();
                await FetchSuggestionsAsync(_searchType, visit);
                break;
        }
    }

    private async Task FetchSuggestionsAsync(SearchType type, CancellationToken visit)
    {
        var request = type == SearchType.Recommend
            ? _friendDomainService.RequestFriendRecommendAsync()
            : _friendDomainService.RequestFriendNearRankAsync();
        _suggestions[type] =
            [.. (await request.During(visit)).Select(row => new UserFriend(row, _masters))
                .OrderByDescending(one => one.LoginAt)];
    }

    private void UpdateItems() => _view.View.Set(CreateEntity());

    private UIFriendListView.Entity CreateEntity()
    {
        var rows = _tabLayout switch
        {
            FRIEND_LIST => _userFriendRepository.GetsSync(), WAIT_APPROVAL => _received, REQUESTING => _sent, _ => [],
        };
        return new()
        {
            tabLayout = _tabLayout,
            canInvite = _inviteRepository.GetSync(campaign => campaign.IsActive) is not null,
            invitationButton = { onClick = () => Leave(invitationState) },
            tabFriendListButton = { onClick = () => OnClickTab(FRIEND_LIST) },
            tabWaitApprovalButton =
            {
                onClick = () => OnClickTab(WAIT_APPROVAL),
                badge = new() { badgeType = _received is [] ? default : XIUIBadge.BadgeType.EXCLAMATION_MARK },
            },
            tabRequestingButton = { onClick = () => OnClickTab(REQUESTING) },
            tabSearchButton = { onClick = () => OnClickTab(SEARCH) },
            contentContainer =
            {
                items = [.. Sorted(rows).Select(CreateItem)],
                count = [rows.Count, FriendLimit],
                sortButtonType = SortConfig.SortKey,
                sortDirectionButtonType = SortConfig.SortOrder,
                sortButton = { onClick = Sort },
                sortDirectionButton = { onClick = SwitchSortDirection },
            },
            searchContentContainer =
            {
                items = _tabLayout == SEARCH ? [.. _suggestions[_searchType].Select(CreateItem)] : [],
                isNearRank = _searchType == SearchType.NearRank,
                searchButton = { onClick = () => Act(SearchPlayer) },
                tabRecommendButton = { onClick = () => ShowSearchLayout(SearchType.Recommend) },
                tabNearPlayerButton = { onClick = () => ShowSearchLayout(SearchType.NearRank) },
            },
        };
    }

    private IEnumerable<UserFriend> Sorted(IEnumerable<UserFriend> rows)
    {
        Func<UserFriend, (long, long, long)> key = SortConfig.SortKey == SortButtonLabelType.PLAYER_LV
            ? one => (one.Rank.level, one.LoginAt, one.RegisteredAt)
            : one => (one.LoginAt, one.Rank.level, one.RegisteredAt);
        return SortConfig.SortOrder == SortDirectionButtonLabelType.TOP_TO_BOTTOM_ORDER
            ? rows.OrderBy(key)
            : rows.OrderByDescending(key);
    }

    private XIUIFriendListItem.Entity CreateItem(UserFriend friend)
    {
        var (label, count) = DateTimeService.GetSinceTimeDisplayData(friend.LoginAt);
        return new()
        {
            layout = _tabLayout,
            rankNum = friend.Rank.level,
            userNameText = friend.Name,
            userTitleName = friend.titleName,
            userTitleTrophyType = friend.TitleTrophyTipe,
            lastLoginTimeText = _messageRepository.GetMessage(label, count),
            thumbnail = CreateThumbnail(friend),
            isFriendRequestButtonLocked = _userFriendRepository.Models.ContainsKey(friend.FriendUserId),
            removeFriendButton = { onClick = () => FriendDelete(friend) },
            rejectButton = { onClick = () => RejectFriendRequest(friend) },
            approvalButton = { onClick = () => AcceptFriendRequest(friend) },
            cancelRequestButton = { onClick = () => CancelFriendRequest(friend) },
            friendRequestButton = { onClick = () => FriendRequest(friend) },
        };
    }

    private XIUICharacterThumbnail.Entity CreateThumbnail(UserFriend friend) => new()
    {
        thumb = friend.Thumb ?? _masters.CharacterImage
            .Find(_defineValueRepository.GetLong("CHARACTER_IMAGE_ID_FOR_INVALID_USER_FRIEND"))?.Thumbnail,
        rarity = (int?)friend.Favorite.MasterCharacter?.Rarity ?? 1,
        attributeIcon = (int?)friend.Favorite.MasterCharacter?.Attribute ?? (int)UIConstant.AttributeType.LIGHT,
        button =
        {
            onClick = () => Leave(profileState, () =>
            {
                _searchText = _view.View.searchContentContainer.GetSearchText();
                _userInfo.profileInfo.Show(friend.FriendUserId);
            }),
        },
    };

    /// <summary>The tab changes only once its rows are there.</summary>
    private void OnClickTab(FriendListTab tab) => Act(async visit =>
    {
        if (tab == _tabLayout) return;
        await FetchAsync(tab, visit);
        _tabLayout = tab;
        UpdateItems();
    });

    private void ShowSearchLayout(SearchType type) => Act(async visit =>
    {
        if (type == _searchType) return;
        if (!_suggestions.ContainsKey(type)) await FetchSuggestionsAsync(type, visit);
        _searchType = type;
        UpdateItems();
    });

    private void Sort()
    {
        SortConfig.SortKey = SortConfig.SortKey == default ? SortButtonLabelType.LAST_LOGIN : default;
        UpdateItems();
    }

    private void SwitchSortDirection()
    {
        SortConfig.SortOrder = SortConfig.SortOrder == default ? SortDirectionButtonLabelType.BOTTOM_TO_TOP_ORDER
            : default;
        UpdateItems();
    }
}
