using static Tarnel.LocalizeTranslator;

namespace Tarnel;

public sealed class FriendInvitationCodeModalState : ModalState<UIFriendInvitationCodeModal>
{
    [Inject] private readonly FriendInvitationService _friendInvitationService = null!;

    protected override void Show() => view.Initialize(new UIFriendInvitationCodeModal.Entity
    {
        title = Translate("FriendInvitation.Title"),
        inputMessage = Translate("FriendInvitation.Input"),
        invitationMessage = Translate("FriendInvitation.Invitation"),
        warningMessage = Translate("FriendInvitation.Warning"),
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
