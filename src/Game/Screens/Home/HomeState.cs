namespace Tarnel;

/// <summary>The hub of the game: the hero in the village square, and over it the ways to everywhere else.</summary>
public sealed partial class HomeState : GuardedState, IBackKeyScreen
{
    /// <summary>A shorter wait passes behind the cover: a tip that flashes up can't be read.</summary>
    private const double SecondsUntilTips = 1;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly HomeDomainService _homeDomainService = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly AndroidBackKeyPresenter _androidBackKeyPresenter = null!;
    [Inject] private readonly UIFrontView _uiFront = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    private readonly LoadUIStateModule<UIHomeView> _viewLoadModule = new();
    private UIViewHandler<UIHomeView>? _viewHandler;
    private bool _isPreparing;

    BackKeyAnswer IBackKeyScreen.BackKeyAnswer => BackKeyAnswer.AskToGoToTitle;

    private RootState Root => field ??= Object.GetAbove<RootState>()!;
    private OutGameState Host => field ??= Object.GetAbove<OutGameState>()!;
    private UIHomeView View => _viewHandler!.view;

    protected override void OnStateAwake()
    {
        AddModule(_viewLoadModule);
        AddModule(new LoadRepositoryModule(
            _bingoMissionRepository, _characterRepository, _homePackRepository, _missionRepository, _pointRepository,
            _questRepository, _userGiftRepository, _userStatusRepository, _tutorialRepository, _defineValueRepository,
            _ignoreMasterRepository, _lotteryShopRepository, container.Resolve<TipsRepository>()));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Whoever strays from the opening is led back to its step.
        if (_userInfo.IsTutorialPlaying && !_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial12))
        {
            Host.GoHome();
            return;
        }
        (_isPreparing, _isLeaving) = (true, false);
        _androidBackKeyPresenter.Enable = false;
        Tarnel.Battle.BattleClocks.Controller.Paused = false;
        Guard(ShowTipsWhenSlowAsync);

        await _homeDomainService.RequestHomeUpdateAsync().During(visit);
        await Task.WhenAll(
            OpenFieldAsync(visit), _featureLockService.Prepare(), _readStateService.Prepare(),
            SoundManager.Instance.PreLoadAsync("se_battle_common")).During(visit);

        var isFirstOfTheDay = _userInfo.currentUIInfo.IsDairyFirstLogin;
        var isFirstSight = _userInfo.currentUIInfo.SelectedIndex == UIIndex.SkipLoginBonusHome;
        _userInfo.currentUIInfo.HasBeenTold |= isFirstOfTheDay;
        ForgetTheWayHere();
        ShowView();
        await View.WaitInAnimation().During(visit);

        _isPreparing = false;
        if (Root.IsShowingLoading()) Root.CloseLoading();
        Guard(_ => WelcomeAsync(isFirstOfTheDay, isFirstSight, visit));
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        _userInfo.currentUIInfo.HasBeenTold = false;
        _paymentService.UpdateHomeGiftBadge = null;
        _ignoreMasterRepository.OnModelsUpdate -= ShowPacks;
        _androidBackKeyPresenter.Enable = true;
        if (World.IsClosing) return;
        if (_isPreparing) Root.CloseLoading();
        UIViewHandler.SafeDestroy(ref _viewHandler);
        _uiFront.touchCover.SetTouchCover(false);
        CloseField();
    }

    private async Task ShowTipsWhenSlowAsync(CancellationToken visit)
    {
        await Wait.RealSeconds(SecondsUntilTips).During(visit);
        if (_isPreparing && !Root.IsShowingLoading()) Root.ShowLoadingRandomTips();
    }

    private void ForgetTheWayHere()
    {
        var (quest, screens) = (_userInfo.currentQuestInfo, _userInfo.currentUIInfo);
        quest.ClearSelectedEpisode();
        quest.ClearSelectedChapter();
        quest.AutoRepeatResultClear();
        screens.IsDairyFirstLogin = false;
        screens.HomeCharacterPositionIndex = UIIndex.None;
        screens.SelectedIndex = UIIndex.Home;
    }

    private void ShowView()
    {
        var entity = new UIHomeView.Entity { packItems = CreatePackItems() };
        SetCallback(entity);
        UpdateFeatureLock(entity);
        UpdateBadge(entity);
        _viewHandler = UIViewPool.AddView<UIHomeView>(_viewLoadModule.asset);
        View.Initialize(entity);
        _ignoreMasterRepository.OnModelsUpdate += ShowPacks;

        _uiFront.SetFrontUI(true, onBack: null);
        _uiFront.header.CloseDetail();
        _uiFront.HideHeader();
    }

    /// <summary>Uncovers the square, lets the menus in, and tells what is new, one thing after the other.</summary>
    private async Task WelcomeAsync(bool isFirstOfTheDay, bool isFirstSight, CancellationToken visit)
    {
        var uncovered = uiFade.FadeInAsync(visit);
        if (isFirstOfTheDay) await PlayHomeInAsync(visit);
        _uiFront.ShowHeader();
        _androidBackKeyPresenter.Enable = true;
        await uncovered;
        MakeViewsAheadAsync(visit).Forget("Making views ahead");
        await UpdateFeatureUnlock(visit);

        // Whoever sees the village for the first time is shown nothing else.
        if (!_userInfo.IsTutorialPlaying && !isFirstSight) await ShowNoticesAsync(visit);
    }

    private async Task PlayHomeInAsync(CancellationToken visit)
    {
        _uiFront.touchCover.SetTouchCover(true);
        View.canvasGroup.Alpha = 0;
        View.SlideOut();
        await VisitWaits.Until(LuaScriptManager.Instance.PlayHomeIn, visit);
        View.canvasGroup.Alpha = 1;
        View.SlideIn();
        _uiFront.touchCover.SetTouchCover(false);
    }
}
