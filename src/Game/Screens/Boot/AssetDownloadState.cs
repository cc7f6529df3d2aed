/*
 * Downloads missing assets while a movie or tips about characters are on screen. RunAsync fills
 * one view entity for either display, shows it and awaits DownloadAsync; failure leads through a
 * dialog to exitState, success to nextState. While _updateProgress is set, OnStateUpdate polls the
 * downloader and moves the bar in the shared _view. With a movie, leaving also waits until it has
 * ended or been skipped. OnStateEnd stops the polling and aborts the operation, so a visit that is
 * cut short leaves no download running.
 */
namespace Tarnel;

/// <summary>Downloads what is missing, behind the people of the story or, the first time, behind the opening.</summary>
public sealed class AssetDownloadState : BootState<UIDownloadView>
{
    /// <summary>
    /// The bar is redrawn only when it lags by this much: at 10 MB, a poll of 10.05 changes nothing
    /// and one of 10.2 does.
    /// </summary>
    private const float SmallestStepMB = 0.1f;

    [Field] private readonly StateLink exitState = null!, nextState = null!;

    [Inject] private readonly CharacterTipsRepository _characterTips = null!;
    [Inject] private readonly TutorialRepository _tutorials = null!;
    [Inject] private readonly DefineValueRepository _defineValues = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlags = null!;
    [Inject] private readonly AssetDownloaderBridge _downloader = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly LogAnalytics _logAnalytics = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private UIDownloadView _view = null!;
    /// <summary>
    /// Set only while DownloadAsync awaits the outcome. OnStateUpdate reads _view without a check,
    /// so this must not be true before RunAsync has created the view.
    /// </summary>
    private bool _updateProgress;

    protected override IRepository[] Needs => [_characterTips, _tutorials, _defineValues];

    protected override async Task RunAsync(CancellationToken visit)
    {
        DeviceSetting.SetSleepTimeout(true);
        var isOpening = !_tutorialFlags.IsTutorialDownloadCompleted();
        var hasMovie = isOpening || EnableDummyDownloadFlag.EnabledDownloadMovie;
        // Remembers an end that comes before anyone waits for it. The skip button and the movie's
        // own end both lead here, so TrySetResult has to tolerate the second one.
        var movieEnd = new TaskCompletionSource();
        var entity = CreateEntity();
        _view = CreateView(OverTheCover);
        _view.Initialize(hasMovie ? WithMovie(entity, () => movieEnd.TrySetResult()) : WithTips(entity));

        // Cancelling the visit ends only this wait. The download itself is stopped by Abort in
        // OnStateEnd.
        if (!await DownloadAsync().WaitAsync(visit))
        {
            await _dialogs.TellAsync(
                "Other.DownloadFailed", "Other.DownloadFailedDescription", "General.OK", visit, isUnasked: true);
            Follow(exitState);
            return;
        }
        // Saved only after a successful download, so the opening plays again after a failure, and
        // before the wait for the movie, so leaving during its remainder doesn't bring it back.
        if (isOpening) await _tutorialFlags.SaveTutorialDownloadCompleted().WaitAsync(visit);
        if (hasMovie)
        {
            // Touch is turned on only once the download is done. If the movie is over by now, the
            // wait below returns at once.
            _view.SetTouchScreenEnabled();
            await movieEnd.Task.WaitAsync(visit);
        }
        Follow(nextState);
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (!_updateProgress) return;
        var downloaded = _downloader.GetCurrentDownloadSizeMB();
        if (downloaded - _view.entity.progressBar.value >= SmallestStepMB) UpdateDownloadedSize(downloaded);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        _updateProgress = false;
        DeviceSetting.SetSleepTimeout(false);
        // Runs at the end of every visit, also after a finished download; Operation may be null.
        _downloader.Operation?.Abort();
    }

    private UIDownloadView.Entity CreateEntity() => new()
    {
        progressBar = { max = _downloader.GetTotalDownloadSizeMB(), value = 0 },
        assetHash = LocalizeTranslator.Translate(
            "General.FromTo", AssetHashManager.PreviousShortAssetHash,
            string.Concat(AssetHashManager.CurrentAssetHash.Take(5))),
    };

    private UIDownloadView.Entity WithMovie(UIDownloadView.Entity entity, Action onEnd)
    {
        SoundManager.Instance.StopBGM();
        entity.displayType = UIDownloadView.DisplayType.MOVIE;
        entity.movie = TitleState.TitleMovie(_defineValues);
        entity.skipButton.onClick = entity.OnMovieEnd = onEnd;
        return entity;
    }

    private UIDownloadView.Entity WithTips(UIDownloadView.Entity entity)
    {
        entity.displayType = UIDownloadView.DisplayType.TIPS;
        // ConvertToTip gives null for a character with a missing row and OfType drops it, so bad
        // data costs one tip and not the screen.
        entity.tips = [.. _characterTips.GetCharacterIds().Select(ConvertToTip).OfType<XIUIDownloadTips.Entity>()];
        return entity;
    }

    private XIUIDownloadTips.Entity? ConvertToTip(long characterId)
    {
        if (_masters.Character.Find(characterId) is { } character
            && _masters.CharacterImage.Find(character.MasterCharacterImageId) is { } image
            && _masters.Identity.Find(character.MasterIdentityId) is { } identity)
        {
            var name = LuaScriptManager.Instance.NameOf(identity);
            return new() { title = name, text = identity.Description, cardPath = image.CardPath };
        }
        DefaultLogger.LogError($"The tip about the character {characterId} is left out: a row is missing");
        return null;
    }

    /// <summary>False where it was given up.</summary>
    private async Task<bool> DownloadAsync()
    {
        _logAnalytics.downloadSizeMb = _downloader.GetTotalDownloadSizeMB();
        _logAnalytics.LogDownloadStart();
        // The result is the error itself and null means success, so a failed download comes back
        // as a value and doesn't throw at the await.
        var outcome = new TaskCompletionSource<Exception?>();
        var operation = _downloader.Download();
        operation.Completed += () => outcome.TrySetResult(null);
        operation.ErrorOccurred += e => outcome.TrySetResult(e);
        _updateProgress = true;
        var failure = await outcome.Task;
        _updateProgress = false;
        if (failure is not null)
        {
            DefaultLogger.LogException(failure);
            return false;
        }

        // Polling skips steps below SmallestStepMB, so a download of 50 MB could stay drawn at
        // 49.95; this fills the bar.
        UpdateDownloadedSize(_view.entity.progressBar.max);
        _logAnalytics.LogDownloadFinish();
        UnloadAllFlag.ShouldDeleteSoundCache = true;
        var cleaning = _downloader.DeleteUnusedAssetAsync();
        await cleaning.Settled();
        // Old files that stay only take room.
        cleaning.Forget("Deleting old bundles");
        return true;
    }

    private void UpdateDownloadedSize(float megabytes)
    {
        // DownloadAsync isn't cancelled with the visit and can get here after the view has gone.
        if (!_view.Exists()) return;
        _view.entity.progressBar.value = megabytes;
        _view.SetProgressBar();
    }
}
