namespace Tarnel;

/// <summary>The people whom the player has met. Whom he has looked at, the server learns when he leaves.</summary>
public sealed class IdentityListState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!, identityDetailListState = null!;
    [Field] private readonly GraphTemplate missionRewardReceiveState = null!;

    [Inject] private readonly UserLinkLevelRepository _userLinkLevelRepository = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private readonly ViewModule<UIIdentityListView> _view = new();
    private readonly HashSet<long> _selectedMasterIdentityIds = [];
    private ModelUserLinkLevel[] _people = [];
    private int _selectedIndex;

    private UIIdentityListView View => _view.View;
    private bool HasRewards => _people.Any(person => person.CanItemReceived());

    /// <summary>A person's row, without marks or action.</summary>
    public static XIUIIdentityListItem.Entity CreateItem(ModelUserLinkLevel person) => new()
    {
        nameText = person.IdentityName,
        thumb = person.Thumbnail,
        identityLv = person.CurrentLevel,
        identityPointNum = person.NextLevelRemainingExp(),
        identityPointGauge = person.CurrentLevel < person.MaxLevel
            ? new() { max = person.NextLevelUpMaxExp(), value = person.CurrentExp - person.CurrentLevelRequiredExp() }
            : new() { max = person.MaxExp, value = person.MaxExp },
    };

    protected override IRepository[] Needs => [_userLinkLevelRepository];
    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.items;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _rewardLoader.LoadMasterData().During(visit);
        _selectedMasterIdentityIds.Clear();
        View.Initialize(new UIIdentityListView.Entity
        {
            items = CreateItems(),
            cardImage = LookAtSelected()?.CardPath,
            focusItemIndex = _people is [] ? -1 : _selectedIndex,
            isLockAllReceiveButton = !HasRewards,
            identityRewardButton = { onClick = () => ShowDetails(IdentityRightViewType.REWARD_LIST) },
            personDetailsButton = { onClick = () => ShowDetails(IdentityRightViewType.PERSON_DETAILS) },
            allReceiveButton = { onClick = () => Act(ReceiveAllAsync) },
        });
        View.DoCardImageAnimation();
        await UncoverAsync(() => ConfirmAndLeave(backState), visit);
        await _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialIdentityList, this);
    }

    private XIUIIdentityListItem.Entity[] CreateItems()
    {
        // Materials look like characters, but there is no bond with them.
        _people =
            [.. _userLinkLevelRepository.FindModelUserLinkLevels().Where(one => one.MasterUserLinkLevels is not [])];
        if (_selectedIndex >= _people.Length) _selectedIndex = 0;
        return [.. _people.Select((person, index) =>
        {
            var item = CreateItem(person);
            (item.isNew, item.isSelected) = (!person.CurrentIsConfirmed, index == _selectedIndex);
            item.badge.badgeType = person.CanItemReceived() ? XIUIBadge.BadgeType.EXCLAMATION_MARK : default;
            item.button.onClick = () => Select(index);
            return item;
        })];
    }

    private ModelUserLinkLevel? LookAtSelected()
    {
        if (_people.ElementAtOrDefault(_selectedIndex) is not { } person) return null;
        _selectedMasterIdentityIds.Add(_userInfo.identityDetailsListInfo.MasterIdentityId = person.MasterIdentityId);
        return person;
    }

    private void Select(int index)
    {
        if (index == _selectedIndex) return;
        var (items, before) = (View.entity.items!, _selectedIndex);
        (items[before].isSelected, items[before].isNew, items[index].isSelected) = (false, false, true);
        _selectedIndex = index;
        View.UpdateItemAt(before);
        View.UpdateItemAt(index);
        View.cardImage.Set(LookAtSelected()!.CardPath);
        View.DoCardImageAnimation();
    }

    private void ShowDetails(IdentityRightViewType type)
    {
        _userInfo.identityDetailsListInfo.RightViewType = type;
        ConfirmAndLeave(identityDetailListState);
    }

    private void ConfirmAndLeave(StateLink link) => Act(async visit =>
    {
        if (await ConfirmAsync().During(visit)) await LeaveAsync(link, visit);
    });

    private async Task<bool> ConfirmAsync()
    {
        Struct.LinkLevel[] seen = [.. _userLinkLevelRepository
            .GetsSync(one => !one.CurrentIsConfirmed && _selectedMasterIdentityIds.Contains(one.MasterIdentityId))
            .Select(one => one.UserData with { isConfirmed = true })];
        return seen is [] || await _userService.RequestLinkLevelSetsAsync(seen);
    }

    private async Task ReceiveAllAsync(CancellationToken visit)
    {
        await _userService.RequestLinkLevelReceiveAll().During(visit);
        var rewards = PaidRewards();
        await ConfirmAsync().Settled();
        visit.ThrowIfCancellationRequested();
        View.items.Rebuild(View.entity.items = CreateItems());
        View.UpdateLockAllReceiveButton(!HasRewards);
        if (rewards is not []) OpenWith(missionRewardReceiveState, new MissionRewardReceiveConfig(rewards));
    }

    /// <summary>Those of the levels that the server has marked as received since the list was made.</summary>
    private List<RewardInfo> PaidRewards()
    {
        List<RewardInfo> paid = [];
        var steps = _people.SelectMany(person => person.MasterUserLinkLevels.Where(step =>
            step.Level > person.CurrentReceivedLevel
            && step.Level <= _userLinkLevelRepository.GetSync(person.MasterIdentityId)?.CurrentReceivedLevel));
        foreach (var reward in steps.SelectMany(step => _rewardLoader.LoadRewards(step.MasterRewardGroupId)))
            RewardLoader.Merge(paid, reward);
        return paid;
    }
}
