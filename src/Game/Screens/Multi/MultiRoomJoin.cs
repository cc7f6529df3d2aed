using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>Joins the room whose number the player has been told. The lobby then leads on.</summary>
public sealed class MultiRoomJoin : ModalState<UIMultiRoomJoinModal>
{
    [Inject] private readonly QuestMultiDomainService _questMultiDomainService = null!;

    protected override void Show()
    {
        var entity = new UIMultiRoomJoinModal.Entity
        {
            joinMessage = Translate("Multi.Join.Message"),
            cancelButton = { onClick = Cancel },
            modal = { onClickBackground = Cancel },
        };
        entity.joinButton.onClick = () => Act(visit => JoinAsync(entity.enteredRoomId, visit));
        view.Initialize(entity);
        if (Roomnet.InRoom) Roomnet.Disconnect();
    }

    private async Task JoinAsync(int number, CancellationToken visit)
    {
        if (await _questMultiDomainService.JoinAsync(number).During(visit) is not null) Exit();
    }
}
