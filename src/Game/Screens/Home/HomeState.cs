namespace Tarnel;

/// <summary>The hub of the game: the hero in the village square, and over it the ways to everywhere else.</summary>
public sealed partial class HomeState : VkoStateBehaviour, IBackKeyScreen
{
    /// <summary>A shorter wait passes behind the cover: a tip that flashes up can't be read.</summary>
    private const double SecondsUntilTips = 1;

    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly HomeDomainService _homeDomainService = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly AndroidBackKeyPresenter _androidBackKeyPresenter = null!;
    [Inject] private readonly UIFrontView _uiFront = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    private readonly ViewModule<UIHomeView> _view = new();
    private readonly HomeSquare _square = new();
    private readonly HomeNotices _notices = new();
    private readonly ViewsAhead _viewsAhead = new();
    private bool _isPreparing;

    /// <summary>While somebody speaks in the square, the key is for that.</summary>
    BackKeyAnswer IBackKeyScreen.BackKeyAnswer => Fadv.FadvFieldObjectHolder.Instance is { IsLockNovelTalk: true }
        ? BackKeyAnswer.None
        : BackKeyAnswer.AskToGoToTitle;

    internal HomeMenu Menu { get; } = new();
    internal HomeOffers Offers { get; } = new();

    internal OutGameState Host => field ??= Object.GetAbove<OutGameState>()!;
    internal UIHomeView View => _view.View;
    internal bool HasView => _view.HasView;

    /// <summary>Whether the player is on his way to another screen.</summary>
    internal bool IsLeaving { get; private set; }

    private RootState Root => field ??= Object.GetAbove<RootState>()!;

    /// <summary>Covers the screen and follows the link. Only the first of a visit counts.</summary>
    /// <param name="place">What the hero stands before when the player comes back.</param>
    /// <param name="prepare">Tells the next screen what to show.</param>
    internal void Leave(StateLink link, UIIndex place = UIIndex.None, Action? prepare = null)
    {
        if (IsLeaving) return;
        IsLeaving = true;
        Guard(async visit =>
        {
            await uiFade.FadeOutAsync(visit);
            _userInfo.currentUIInfo.StandAt(place);
            prepare?.Invoke();
            Follow(link);
        });
    }

    internal SubStateModule OpenNews(string url) => OpenModal(
        webViewModalState, new WebViewModalConfig { Url = url, Title = _messageRepository.GetMessage("Home.News") });

    /// <summary>Touches are locked from now on; the modal frees them when it has come in.</summary>
    internal SubStateModule OpenModal<TConfig>(GraphTemplate modal, TConfig config) where TConfig : class
    {
        uiFade.LockTouch(true);
        return OpenWith(modal, config);
    }

    protected override IRepository[] Needs =>
    [
        _userStatusRepository, container.Resolve<TipsRepository>(), .. Parts.SelectMany(part => part.Repositories),
    ];

    protected override IStateModule[] Modules => [_view, _viewsAhead, .. Parts];

    private HomePart[] Parts => [Menu, Offers, _notices, _square];

    protected override async Task RunAsync(CancellationToken visit)
    {
        // Whoever strays from the opening is led back to its step.
        if (_userInfo.IsTutorialPlaying && !_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial12))
        {
            Host.GoHome();
            return;
        }
        (_isPreparing, IsLeaving) = (true, false);
        _androidBackKeyPresenter.Enable = false;
        Guard(ShowTipsWhenSlowAsync);

        await _homeDomainService.RequestHomeUpdateAsync().During(visit);
        await Task.WhenAll(
            _square.OpenAsync(visit), _featureLockService.Prepare(), _readStateService.Prepare(),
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
        _androidBackKeyPresenter.Enable = true;
        if (World.IsClosing) return;
        if (_isPreparing) Root.CloseLoading();
        _uiFront.touchCover.SetTouchCover(false);
        _square.Close();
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
        screens.StandAt(UIIndex.None);
        screens.GoTo(UIIndex.Home);
    }

    private void ShowView()
    {
        var entity = new UIHomeView.Entity { packItems = Offers.CreatePackItems() };
        Menu.Fill(entity);
        View.Initialize(entity);
        Offers.Watch();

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
        _viewsAhead.MakeAsync(visit).Forget("Making views ahead");
        await Menu.UpdateFeatureUnlock(visit);

        // Whoever sees the village for the first time is shown nothing else.
        if (!_userInfo.IsTutorialPlaying && !isFirstSight) await _notices.ShowAsync(visit);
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
