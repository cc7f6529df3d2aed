namespace Tarnel;

// On the device that has the account. The three modals follow each other in "graphs/Menus/DataTransfer".

public sealed class DataTransferTopModalState : ModalState<UIDataTransferTopModal>
{
    [Field] private readonly StateLink setupInputState = null!;
    [Field] private readonly GraphTemplate webViewModalState = null!;

    protected override void Show() => view.Initialize(new UIDataTransferTopModal.Entity
    {
        detailsButton =
            { onClick = () => this.OpenWebModal(webViewModalState, AnnouncementService.GetMigrationDetailUrl) },
        settingButton = { onClick = () => Follow(setupInputState) },
        modal = { onClickBackground = Exit, closeButton = { onClick = Exit } },
    });
}

/// <summary>Has a code issued, and registers the player's password for it.</summary>
public sealed class DataTransferSetupInputModalState : ModalState<UIDataTransferSetupInputModal>
{
    [Field] private readonly StateLink setupResultState = null!;
    [Inject] private readonly AccountMigrationService _migration = null!;

    private string _code = "";

    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(LoadAsync)];

    protected override void Show() => view.Initialize(new UIDataTransferSetupInputModal.Entity
    {
        idText = _code,
        yesButton = { onClick = () => Act(RegisterAsync) },
        noButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    private async Task LoadAsync()
    {
        if ((_code = await _migration.RequestMigrationCodeAsync(token)) == "") throw new OperationCanceledException();
    }

    private async Task RegisterAsync(CancellationToken visit)
    {
        if (!await _migration.RegisterMigrationPasswordAsync(view.GetPassWordText(), visit).During(visit)) return;
        HandOn(new UIDataTransferSetupResultModal.Entity { idText = _code });
        Follow(setupResultState);
    }
}

public sealed class DataTransferSetupResultModalState : ModalState<UIDataTransferSetupResultModal>
{
    protected override void Show()
    {
        var entity = container.Resolve<UIDataTransferSetupResultModal.Entity>();
        entity.okButton.onClick = entity.modal.onClickBackground = Exit;
        view.Initialize(entity);
    }
}
