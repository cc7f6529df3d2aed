using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>Finds out what must be downloaded and whether there is room; the player confirms the size.</summary>
public sealed class AssetDownloadPrepareState : BootState<UIDownloadConfirmModal>
{
    public const long MinFreeSpaceSize = 100 * 1024 * 1024;

    [Field] private readonly StateLink nextState = null!, skipDownloadState = null!;

    [Inject] private readonly TutorialRepository _tutorials = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlags = null!;
    [Inject] private readonly AssetDownloaderBridge _downloader = null!;
    [Inject] private readonly Storage _storage = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private readonly LoadUIStateModule<UIGenericModal> _noticeLoader = new();

    protected override IStateModule[] Modules => [.. base.Modules, _noticeLoader];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await WithNotice(CheckAsync(visit), visit);
        var missing = _downloader.DownloadRequests;
        var total = missing.GetTotalDownloadSize();
        if (missing.Count == 0) await SettleSkippedOpeningAsync().WaitAsync(visit);

        if (missing.Count == 0 && _tutorialFlags.IsTutorialDownloadCompleted()) Follow(skipDownloadState);
        else if (total == 0) Follow(nextState);
        else if (HasRoomFor(total)) AskToDownload();
        else await TellOfFullDiskAsync(visit);
    }

    private async Task CheckAsync(CancellationToken visit)
    {
        await _tutorials.LoadAsync().WaitAsync(visit);
        _startup.SetTutorialSkipAvailableKey(true);
        await _tutorialFlags.ChangeResuspendStatus().WaitAsync(visit);
        using (new CatalogWatch()) await _downloader.LoadRemoteCatalogAsync().WaitAsync(visit);
        _downloader.CheckDownloadRequest();
    }

    /// <summary>Says what is going on, unless it is over before anybody could read that.</summary>
    private async Task WithNotice(Task work, CancellationToken visit)
    {
        const double Unnoticed = 0.3;
        if (await Task.WhenAny(work, Wait.RealSeconds(Unnoticed, visit)) != work && !visit.IsCancellationRequested)
        {
            var notice = UIViewPool.AddView<UIGenericModal>(_noticeLoader.asset, OverTheCover);
            notice.view.Initialize(UIGenericModal.CreateEntity(
                Translate("Other.DataDownloadConfirm"), Translate("Other.DataDownloadContentsConfirming"),
                buttonLayout: UIGenericModal.ButtonLayout.HIDE_BUTTON));
            await work.Settled();
            notice.view.OutWithAnimation(notice.Destroy);
        }
        await work;
    }

    private async Task SettleSkippedOpeningAsync()
    {
        if (!SkipPrologueTutorialFlag.IsSkip || !_startup.GetForcedTutorial()) return;
        await _tutorialFlags.SaveTutorialDownloadCompleted();
        await _tutorialFlags.ReadAllTutorial();
        _startup.SetForcedTutorial(false);
    }

    private bool HasRoomFor(long total)
    {
        var free = _storage.GetStorageFreeSpace();
        DefaultLogger.Log($"Total: {total}");
        DefaultLogger.Log($"Storage: {free}");
        return free >= total + MinFreeSpaceSize;
    }

    private void AskToDownload() => CreateView(OverTheCover).Initialize(new()
    {
        title = Translate("Other.DataDownloadConfirm"),
        downloadSize = Math.Max(1, (int)_downloader.GetTotalDownloadSizeMB()),
        okButton = { onClick = () => Follow(nextState) },
    });

    private async Task TellOfFullDiskAsync(CancellationToken visit)
    {
        await _dialogs.TellAsync(
            "Other.DownloadFailed", "Other.DownloadFailedDueToCapacityShortage", "General.OK", visit);
        GoToTitle();
    }
}
