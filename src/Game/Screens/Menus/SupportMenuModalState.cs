using PelkKestLib;
using R3;
using WyvSequences;

namespace Tarnel;

/// <summary>
/// What the title offers before the sign-in: notices, contact, the cache, a transfer, deleting the account.
/// </summary>
public sealed class SupportMenuModalState : ModalState<UISupportMenuModal>
{
    private const string Deletion = "Other.DeleteUserData";
    private const string AlreadyMigrated = "Other.DeleteUserAlreadyMigrated";
    private const string MovedAway = "Other.ForgetMovedUser";
    private const string NotAuthorized = "Other.DeleteUserAuthorizationFailed";

    [Field] private readonly GraphTemplate dataTransferRunState = null!, languageSelectionModalState = null!;
    [Field] private readonly GraphTemplate webViewModalState = null!;

    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly CachedAssetHashRepository _cachedAssetHashRepository = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly GameHost _host = null!;

    private bool _hasMovedAway;

    private bool HasSignedIn => _startup.IsAgreedTermsOfService() && SignatureProvider.Instance!.XUID() != "";

    /// <summary>
    /// Asks ahead whether the player has moved, which decides what he is asked. Nobody waits for the answer.
    /// </summary>
    protected override void OnStateBegin()
    {
        base.OnStateBegin();
        if (!HasSignedIn) return;
        TarnelPrologue.Initialize();
        Common.WyvInitialize();
        Payment.requestActiveDeviceInfo(device => _hasMovedAway = !device.mActive, null);
    }

    protected override void Show() => view.Initialize(new UISupportMenuModal.Entity
    {
        isOverseasVersion = true,
        informButton = { onClick = () => this.OpenWebModal(webViewModalState, AnnouncementService.GetNoticeUrl) },
        contactButton = { onClick = () => Browser.OpenURL(AnnouncementService.GetContactUrl) },
        clearCacheButton = { onClick = () => Act(_ => ClearCacheAsync()) },
        dataTransferButton = { onClick = OpenTransfer },
        removeUserDataButton = { onClick = () => Act(RemoveAccountAsync) },
        selectLanguageButton = { onClick = () => Open(languageSelectionModalState) },
        closeButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    /// <summary>The title sees the flag when the menu closes, and has everything unloaded.</summary>
    private async Task ClearCacheAsync()
    {
        if (!await ConfirmAsync("Other.ClearCache", "Other.ClearCacheConfirm")) return;
        _cachedAssetHashRepository.Reset();
        _cachedAssetHashRepository.Save();
        AddressableManager.ClearCache();
        await TellAsync("Other.ClearCache", "Other.ClearCacheComplete");
        UnloadAllFlag.ShouldSkipSetup = true;
        Exit();
    }

    private void OpenTransfer()
    {
        if (IsActing) return;
        TarnelPrologue.Initialize();
        Common.WyvInitialize();
        Open(dataTransferRunState);
    }

    private async Task RemoveAccountAsync(CancellationToken visit)
    {
        // Who has only agreed to forget his player here deletes nobody, even if the sign-in finds that he hasn't moved.
        var onlyForgets = _hasMovedAway;
        if (!await (onlyForgets ? ConfirmAsync(Deletion, MovedAway) : ConfirmDeletionAsync())) return;
        if (HasSignedIn)
        {
            var refusal = await SignInAsync(visit) ?? (onlyForgets ? NotAuthorized : await DeleteOnServerAsync(visit));
            // Without its key the device can no longer ask for the player's deletion, but it can be freed of him.
            if (refusal == SignInErrors.DoubleXuid) refusal = null;
            if (refusal is null) WipeDevice();
            await Wait.Until(() => !ErrorManager.Instance.IsBusy, visit);
            if (refusal != MovedAway) await TellAsync(Deletion, refusal ?? "Other.DeleteUserDataComplete");
            else if (onlyForgets || await ConfirmAsync(Deletion, MovedAway)) ForgetMovedPlayer();
        }
        World.Messages.Publish(new OutGameTransition(UIIndex.Title));
    }

    /// <summary>Who has a player at home loses less, and may want just that.</summary>
    private async Task<bool> ConfirmDeletionAsync()
    {
        var (first, last) = _host.Traveller is null
            ? ("Other.DeleteUserDataConfirm", "Other.DeleteUserDataFinalConfirm")
            : ("Other.DeleteGuestConfirm", "Other.DeleteGuestFinalConfirm");
        return await ConfirmAsync(Deletion, first) && await ConfirmAsync("Other.DeleteUserDataFinal", last);
    }

    /// <returns>The label of what went wrong, if anything did.</returns>
    private async Task<string?> SignInAsync(CancellationToken visit)
    {
        var outcome = new TaskCompletionSource<string?>();
        var prologue = new SceneObject(nameof(TarnelPrologue), Object).Add<TarnelPrologue>();
        prologue.OnEndInit += () => outcome.TrySetResult(null);
        prologue.OnDialogTryAgreement += _ => outcome.TrySetResult(NotAuthorized);
        prologue.OnDialogTryResetAuthorization += _ => outcome.TrySetResult(NotAuthorized);
        prologue.OnDialogTryMigrateDevice += _ => outcome.TrySetResult(AlreadyMigrated);
        prologue.OnDialogMaintenance += (_, _, _, _) => outcome.TrySetResult(NotAuthorized);
        prologue.OnDialogError += (message, _) => outcome.TrySetResult(message switch
        {
            SignInErrors.MigratedDevice => MovedAway, "InvalidUserStatus" => "Error.InvalidUserStatus",
            SignInErrors.DoubleXuid => message, _ => NotAuthorized,
        });
        prologue.reactiveState.Subscribe(state =>
        {
            if (state == Prologue.ID.WaitTapToStart) prologue.TapToStart();
            if (state == Prologue.ID.Restart) outcome.TrySetResult(NotAuthorized);
        }).AddTo(prologue);
        try
        {
            return await outcome.Task.During(visit);
        }
        finally
        {
            // At once: the end of its wait would else take down the sign of the next one.
            if (prologue.Exists()) prologue.Object.DestroyNow();
        }
    }

    private async Task<string?> DeleteOnServerAsync(CancellationToken visit)
    {
        var code = await _userService.CheckMigrated(visit).During(visit);
        if (code != 0) return code == (int)PlatformCode.COMMON_MIGRATED_DEVICE ? MovedAway : NotAuthorized;
        var deletion = _userService.DeleteUserData();
        await deletion.Settled();
        visit.ThrowIfCancellationRequested();
        return !deletion.IsCanceled && await deletion ? null : "Other.DeleteUserRefused";
    }

    /// <summary>The server hears nothing of it: by its next key it takes this for a new device.</summary>
    private void ForgetMovedPlayer()
    {
        // The key first: where the game ends in between, this can be done again.
        Payment.resetAuthorization();
        WipeDevice();
    }

    /// <summary>Language, region and keyboard stay, so that the next start needn't learn them anew.</summary>
    private void WipeDevice()
    {
        var maySkipTutorial = _startup.GetTutorialSkipAvailable();
        var keyboard = PrefsRepository.Store.GetString(Keyboard.StoreKey);
        PrefsRepository.Store.DeleteAll();
        SkipPrologueTutorialFlag.IsSkip = false;
        _startup.SetSelectedRegion(TPRegion.CurrentRegion.Code);
        _startup.SetSelectedLanguage(TPLanguage.CurrentLanguage.Code);
        _startup.SetTutorialSkipAvailableKey(maySkipTutorial);
        _startup.SetForcedTutorial(true);
        PrefsRepository.Store.SetString(Keyboard.StoreKey, keyboard);
        PrefsRepository.Store.Flush();
    }
}
