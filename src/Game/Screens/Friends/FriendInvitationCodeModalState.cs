namespace Tarnel;

public sealed class FriendInvitationCodeModalState : RequestModalState<UIFriendInvitationCodeModal>
{
    [Inject] private readonly FriendInvitationService _friendInvitationService = null!;

    protected override void Show() => view.Initialize(new UIFriendInvitationCodeModal.Entity
    {
        title = Text("FriendInvitation.Title"),
        inputMessage = Text("FriendInvitation.Input"),
        invitationMessage = Text("FriendInvitation.Invitation"),
        warningMessage = Text("FriendInvitation.Warning"),
        okButton = { onClick = () => Act(RegisterAsync) },
        cancelButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    private async Task RegisterAsync(CancellationToken visit)
    {
        if (await _friendInvitationService.RequestFriendInviteRegisterAsync(view.GetInvitationCode())
            .During(visit) != 0) return;
        await TellAsync("General.Notice", "FriendInvitation.Register.Success");
        Exit();
    }
}
