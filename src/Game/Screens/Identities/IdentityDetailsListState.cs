using static VkoUI.XIUIIdentityDetailsListRewardGroupItem;

namespace Tarnel;

/// <summary>One person. The levels of their bond are received one at a time, in their order.</summary>
public sealed class IdentityDetailsListState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate identityRewardReceiveModal = null!;

    [Inject] private readonly UserLinkLevelRepository _userLinkLevelRepository = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private readonly ViewModule<UIIdentityDetailsListView> _view = new();

    private ModelUserLinkLevel? Person =>
        _userLinkLevelRepository.Models.GetValueOrDefault(_userInfo.identityDetailsListInfo.MasterIdentityId);

    protected override IRepository[] Needs => [_userLinkLevelRepository];
    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _rewardLoader.LoadMasterData().During(visit);
        if (Person is not { } person)
        {
            Follow(backState);
            return;
        }
        var header = IdentityListState.CreateItem(person);
        header.isClickDisable = true;
        _view.View.Initialize(new UIIdentityDetailsListView.Entity
        {
            cardImage = person.CardPath,
            rightViewType = _userInfo.identityDetailsListInfo.RightViewType,
            personDetailsContainer =
            {
                personName = person.IdentityName, personDescriptionText = person.Description, personCvText = person.Cv,
                personSourceText = _messageRepository.GetSeriesName(person.Series),
            },
            rewardContainer =
                { titleText = person.IdentityName, identityInfo = header, rewardGroupItems = CreateGroups(person) },
        });
        await UncoverAsync(() => Leave(backState), visit);
    }

    private Entity[] CreateGroups(ModelUserLinkLevel person) => [.. person.MasterUserLinkLevels.Select(step =>
    {
        XIUIIdentityRewardItem.Entity[] rewards =
            [.. _rewardLoader.LoadRewards(step.MasterRewardGroupId).Select(reward =>
            new XIUIIdentityRewardItem.Entity
                { icon = reward.ToThumbnailEntity(), description = reward.CreateLongName() })];
        var isNext = step.Level <= person.CurrentLevel && step.Level == person.CurrentReceivedLevel + 1;
        return new Entity
        {
            titleText = step.Level,
            rewardItems = rewards,
            state = step.Level <= person.CurrentReceivedLevel ? XIUIIdentityDetailsListRewardGroupItem.State.DISABLE
                : default,
            receiveButtonState = isNext ? default : XIUIIdentityDetailsListRewardGroupItem.State.DISABLE,
            receiveButton = { onClick = () => Act(visit => ReceiveAsync(new(step.Level, rewards), visit)) },
        };
    })];

    private async Task ReceiveAsync(IdentityRewardReceiveModal receipt, CancellationToken visit)
    {
        await _userService.RequestLinkLevelReceive(Person!.MasterIdentityId).During(visit);
        _view.View.rewardContainer.rewardGroupItems.Rebuild(CreateGroups(Person));
        OpenWith(identityRewardReceiveModal, receipt);
    }
}
