using PelkKestLib;
using static Tarnel.LocalizeTranslator;

namespace Tarnel;

// On the device that takes an account over. The two modals follow each other in "graphs/Menus/DataTransferRun".

public sealed record DataTransferConfirmResult(MigrationVerifyResult VerifyResult, long UserId, string? Name);

public sealed class DataTransferInputModalState : ModalState<UIDataTransferInputModal>
{
    [Field] private readonly StateLink confirmState = null!;
    [Field] private readonly GraphTemplate webViewModalState = null!;
    [Inject] private readonly AccountMigrationService _migration = null!;

    protected override void Show() => view.Initialize(new UIDataTransferInputModal.Entity
    {
        dataTransferDetailsButton = { onClick = () => ShowPage(AnnouncementService.GetMigrationDetailUrl) },
        cannotTransferButton = { onClick = () => ShowPage(AnnouncementService.GetMigrationFailedUrl) },
        decideButton = { onClick = () => Act(VerifyAsync) },
        cancelButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    private void ShowPage(string url) => this.OpenWebModal(webViewModalState, url);

    private async Task VerifyAsync(CancellationToken visit)
    {
        try
        {
            var verified = await _migration.VerifyMigrationCodeAsync(view.GetIdText(), view.GetPassWordText(), visit);
            if (!await AgreesToRegionAsync(verified)) return;
            var owner = await _migration.RequestMigrationNameAsync(verified).During(visit);
            HandOn(new DataTransferConfirmResult(verified, owner.userId, owner.name));
            Follow(confirmState);
        }
        catch (KestLibException e)
        {
            await TellAsync("Error.AuthorizationError", (PlatformCode)e.ErrorCode switch
            {
                PlatformCode.COMMON_NETWORK_ERROR => "Error.Migration.NoLine",
                PlatformCode.VERIFY_MIGRATION_LOCKED => "Error.Migration.Locked",
                PlatformFailure.CanNotSave => ErrorMessageHelper.FullDisk,
                _ => "Error.Migration.InvalidCode",
            });
        }
    }

    private async Task<bool> AgreesToRegionAsync(MigrationVerifyResult account) =>
        TPRegion.GetRegion(account.sourceRegion) is not { } region || region == TPRegion.CurrentRegion
        || await ConfirmAsync("Other.RegionSelectTitle", Translate(
            "DataTransfer.OtherRegion", Translate(region.MessageDefineName), PlayerClock.DayChange(region)));
}

public sealed class DataTransferConfirmModalState : ModalState<UIDataTransferConfirmModal>
{
    [Inject] private readonly AccountMigrationService _migration = null!;
    [Inject] private readonly ReadStateService _readState = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;

    private DataTransferConfirmResult Account => container.Resolve<DataTransferConfirmResult>();

    protected override void Show() => view.Initialize(new UIDataTransferConfirmModal.Entity
    {
        playerName = Account.Name,
        playerId = Account.UserId,
        hcBalance = Account.VerifyResult.balance.mTotal,
        okButton = { onClick = () => Act(TransferAsync) },
        cancelButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    private async Task TransferAsync(CancellationToken visit)
    {
        // Without a platform id the next sign-in takes whichever account the device has, however far this gets.
        var signer = SignatureProvider.Instance!;
        signer.SetXUID(signer.XUID(), "");
        PrefsRepository.Store.Flush();
        if (await _migration.RequestMigrationAsync(Account.VerifyResult, visit).During(visit) is null) return;

        signer.SetXUID($"{Account.UserId}", "");
        _startup.SetForcedTutorial(false);
        _readState.Reset();
        PrefsRepository.Store.Flush();
        Exit();
        World.Messages.Publish(new OutGameTransition(UIIndex.Title));
    }
}
