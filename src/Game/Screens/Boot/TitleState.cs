using R3;
using WyvSequences;

namespace Tarnel;

/// <summary>Shows the title, and at a tap signs the player in.</summary>
public sealed partial class TitleState : BootState<UITitleView>, IBackKeyScreen
{
    private const string MainScene = "MainScene";
    private const float LeavingDelay = 0.5f;

    [Field] private readonly StateLink nextState = null!, skipDownloadState = null!, unloadAllState = null!;
    [Field] private readonly GraphTemplate movieSkipModalState = null!;
    [Field] private readonly GraphTemplate supportMenuModalState = null!;

    [Inject] private readonly DefineValueRepository _defineValues = null!;
    [Inject] private readonly UserStatusRepository _userStatus = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly TutorialRepository _tutorials = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlags = null!;
    [Inject] private readonly UserInfo _userInfo = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly MessageRepository _messages = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly TemplatesAhead _templates = null!;

    private UITitleView _view = null!;
    private TarnelPrologue? _prologue;
    private SubStateModule? _skipQuestion;
    private bool _isSignedIn;

    BackKeyAnswer IBackKeyScreen.BackKeyAnswer => BackKeyAnswer.AskToQuit;

    /// <summary>The opening in the current language; German and French have the English one.</summary>
    public static XIUIVideoPlayer.Entity TitleMovie(DefineValueRepository defineValues)
    {
        var language = TPLanguage.CurrentLanguage;
        if (language == TPLanguage.German || language == TPLanguage.French) language = TPLanguage.English;
        return new XIUIVideoPlayer.Entity
        {
            videoPath = L10NPathResolver.ToL10NCustomAssetPath("MovieTitle/title_movie.usm", language),
            videoVolume = defineValues.GetVideoVolume("TITLE_MOVIE_VOLUME"),
        };
    }

    /// <summary>Begins a new sign-in, in the place of one that was left waiting.</summary>
    public void OnTapStartWithAgreement()
    {
        if (_isSignedIn) return;
        if (_startup.GetString(TarnelPrologue.DoubleXuidKey) != "")
        {
            SignInErrors.Report(SignInErrors.DoubleXuid, () => { });
            return;
        }
        DefaultLogger.Log("Wyv経由でログイン");
        uiFade.LockTouch(true);
        EndSignIn();
        _prologue = new SceneObject(nameof(TarnelPrologue), Object).Add<TarnelPrologue>();
        _prologue.OnDialogTryAgreement += ShowAgreement;
        _prologue.OnDialogRetryAgreement += _ => OpenWith(agreementRetryModalState, new UIGenericModal.Entity());
        _prologue.OnEndInit += OnEndInit;
        _prologue.reactiveState.Subscribe(OnSignInState).AddTo(_prologue);
    }

    /// <summary>For developers: no server, and every call answered from the content.</summary>
    public void OnTapStartWithoutAgreement() => Guard(async visit =>
    {
        DefaultLogger.Log("Wyvなしでログイン（ダミーモード）");
        ServerRequest.IsDummy = true;
        _userInfo.ChangeQuestMode(UIBattleConstant.GameMode.SINGLE);
        await uiFade.CoverAsync(visit, delay: LeavingDelay / 2);
        Follow(skipDownloadState);
    });

    protected override IRepository[] Needs => [_messages, _defineValues];

    protected override void OnStateBegin()
    {
        if (World.Scenes.Active.Name != MainScene) World.Scenes.Open(MainScene);
        base.OnStateBegin();
        _isSignedIn = false;
        UIViewPool.SetNeedCreateFullCache();
        UIViewPool.ResetLowMemoryMode();
    }

    protected override Task RunAsync(CancellationToken visit)
    {
        _userInfo.currentUIInfo.GoTo(UIIndex.Title);
        container.Resolve<PaymentService>().Initialize();
        AssetHashManager.SetPreviousShortAssetHash(ServerSettings.ShortAssetHash);
        if (SignatureProvider.Instance is null) SignatureProvider.Instantiate();
        _view = CreateView();
        _view.Initialize(new()
        {
            id = SignatureProvider.Instance!.XUID(),
            version = $"ver.{Application.Version} asset: {ServerSettings.ShortAssetHash}",
            isTutorial = _startup.GetForcedTutorial(),
            movie = TitleMovie(_defineValues),
            onClick = OnTapStartWithAgreement,
            supportButton = { onClick = OpenSupport },
            movieButton = { onClick = _view.PlayMovie },
            movieSkipButton = { onClick = AskToSkipMovie },
            onCompletedMovie = EndMovie,
        });
        // The slow dawn is the view's own: the cover would keep taps away meanwhile.
        uiFade.FadeOutToBlack(UIConstant.FADE_DURATION);
        if (_startup.GetForcedTutorial()) SoundManager.Instance.PlayTitleLongBGM();
        else SoundManager.Instance.PlayTitleBGM();
        return Task.CompletedTask;
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        EndSignIn();
    }

    /// <summary>After the cache was cleared the game starts over.</summary>
    private void OpenSupport() => Guard(async visit =>
    {
        await Open(supportMenuModalState).ClosedAsync(visit);
        if (!UnloadAllFlag.ShouldSkipSetup) return;
        await uiFade.CoverAsync(visit);
        Follow(unloadAllState);
    });

    /// <summary>Once: the back key may follow a tap before the question is there.</summary>
    private void AskToSkipMovie()
    {
        if (_skipQuestion is not null) return;
        _skipQuestion = OpenWith(
            movieSkipModalState, new UIGenericModal.Entity { positiveButton = { onClick = _view.PlayAnimation } });
        _skipQuestion.Ended += () => _skipQuestion = null;
    }

    private void EndMovie()
    {
        if (_skipQuestion is not null) RemoveModule(_skipQuestion);
        _view.PlayAnimation();
    }

    // Errors, maintenance, a changed device and a lost authorisation have their dialogs from the sign-in itself.
    private void OnSignInState(Prologue.ID state)
    {
        switch (state)
        {
            case Prologue.ID.WaitTapToStart: _prologue!.TapToStart(); break;
            case Prologue.ID.Restart: uiFade.LockTouch(false); break;
            case Prologue.ID.End: Guard(EnterAsync); break;
        }
    }

    private void EndSignIn()
    {
        if (_prologue.Exists()) _prologue.Object.DestroyNow();
        _prologue = null;
    }

    private async Task EnterAsync(CancellationToken visit)
    {
        _isSignedIn = true;
        if (await _userStatus.Get().WaitAsync(visit) is null) throw new OperationCanceledException();
        // Who is still in the opening doesn't come home yet.
        if (!_startup.GetForcedTutorial()) _templates.LoadAsync().Forget("Loading ahead");
        _view.Out();
        await uiFade.CoverAsync(visit, delay: LeavingDelay);
        PrefsRepository.Store.Flush();
        uiFade.LockTouch(false);
        if (!await _tutorials.LoadAsync().WaitAsync(visit)) throw new OperationCanceledException();

        // The opening may have been played on another device.
        if (_tutorials.IsReadAllForcedTutorial()) _startup.SetForcedTutorial(false);
        var isPastOpening = _tutorialFlags.IsTutorialDownloadCompleted() || SkipPrologueTutorialFlag.IsSkip;
        if (isPastOpening && _startup.HasUnsentLanguageChangeLog())
            await _userService.SendLanguageAsync(TPLanguage.CurrentLanguage).WaitAsync(visit);
        Follow(isPastOpening ? nextState : skipDownloadState);
    }
}
