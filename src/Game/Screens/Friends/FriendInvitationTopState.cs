namespace Tarnel;

/// <summary>The player's code in the running campaign. Without one he is told so, and led back.</summary>
public sealed class FriendInvitationTopState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate friendInvitationCodeModalState = null!, webViewModalState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;

    [Inject] private readonly InviteRepository _inviteRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly FriendInvitationService _friendInvitationService = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly GameHost _host = null!;

    private readonly ViewModule<UIFriendInvitationView> _view = new();

    protected override IRepository[] Needs => [_inviteRepository, _userStatusRepository];
    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _rewardLoader.LoadMasterData().During(visit);
        if (_inviteRepository.GetSync(one => one.IsActive) is not { } campaign)
        {
            await _dialogs.TellAsync("FriendInvitation.Title", "FriendInvitation.None", "General.OK", visit);
            Follow(backState);
            return;
        }
        var own = await _friendInvitationService.RequestFriendInviteCodeAsync(campaign.MasterInviteId).During(visit);
        _view.View.Initialize(new UIFriendInvitationView.Entity
        {
            invitationCode = own.inviteCode,
            missions =
                [.. campaign.GetSenderRewards().OrderBy(row => row.SortOrder).Select(row => CreateCell(row, own))],
            isDisplayInputCodeButton = campaign.IsValidRegisterAt(_userStatusRepository.GetUserStatus().RegisteredAt),
            inputCodeButton = { onClick = () => Open(friendInvitationCodeModalState) },
            copyButton =
            {
                onClick = () =>
                {
                    World.Input.Clipboard.Text = WriteInvitation(campaign, own.inviteCode);
                    Alert("Other.UserIdCopy", "FriendInvitation.Copied", "General.Close");
                },
            },
            informationButton =
            {
                onClick = () => this.OpenWebModal(
                    webViewModalState, AnnouncementService.GetNoticeUrlByAnnouncementId(campaign.AnnouncementId)),
            },
        });
        await UncoverAsync(() => Leave(backState), visit);
    }

    /// <summary>Only who has a store's address, or a server that is open to others, can say where to come.</summary>
    private string WriteInvitation(ModelInvite campaign, string? code)
    {
        var place = campaign.GetUrl() ?? (_host.HostCode is { } open ? $"Orvane --join {open}" : null);
        return place is null
            ? _messageRepository.GetMessage("FriendInvitation.MessageCodeAlone", code)
            : _messageRepository.GetMessage("FriendInvitation.MessageFormat", place, code);
    }

    private XIUIFriendInvitationAchievementMission.Entity CreateCell(
        MasterInviteCondition condition, Response.Invite.Code own)
    {
        if (_rewardLoader.LoadRewards(condition.MasterRewardGroupId) is not [var reward, ..]) return new();
        var issued =
            own.invites?.FirstOrDefault(one => one.masterInviteConditionId == condition.MasterInviteConditionId);
        return new()
        {
            requirement = condition.Description,
            amount = reward.Quantity,
            progress = [int.CreateSaturating(issued?.rewardIssueCount ?? 0), condition.RewardIssueCount],
            reward = reward.ToThumbnailEntity(
                () => OpenWith(itemDetailsModalState, _rewardLoader.CreateItemDetailsModalEntity(reward, null, true))),
        };
    }
}
