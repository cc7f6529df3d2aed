using static VkoUI.UIBattleConstant;

namespace Tarnel;

/// <summary>
/// The way into a quest, in three phases: episodes, chapters, sortie. The shared record says which one is shown, so the
/// player comes back to where he was.
/// </summary>
public sealed partial class QuestState : OutGameScreenState
{
    [Field] private readonly StateLink? backState = null, multiTopState = null, towerState = null, abyssState = null;
    [Field] private readonly StateLink? blacksmithEquipmentSellState = null;
    [Field] private readonly GraphTemplate uiWebViewModalState = null!, questDetailModalState = null!;

    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly QuestCampaignRepository _questCampaignRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    private readonly ViewModule<UIQuestEpisodeView> _episodes = new();
    private readonly ViewModule<UIQuestSelectionView> _chapters = new();
    private readonly ViewModule<UIQuestSortiePrepView> _sortie = new();
    private readonly ViewModule<UIQuestTransitionView> _wipe = new();

    private QuestInfo Quest => _userInfo.currentQuestInfo;
    private RootState Root => field ??= Object.GetAbove<RootState>()!;

    private QuestViewType Phase
    {
        get => Quest.CurrentQuestViewType;
        set => Quest.CurrentQuestViewType = value;
    }

    private bool IsInSortie => Phase is QuestViewType.Sortie or QuestViewType.TowerSortie or QuestViewType.AbyssSortie;

    protected override void OnStateAwake()
    {
        _partyModals.Accepts = _ => !IsActing;
        foreach (var module in new IStateModule[] { _episodes, _chapters, _sortie, _wipe, _partyModals })
            AddModule(module);
        AddModule(new LoadRepositoryModule(
            _questChapterRepository, _questCampaignRepository, _itemRepository, _pointRepository, _messageRepository,
            _missionRepository, _tutorialRepository, _userStatusRepository, _userQuestEpisodeTicketRepository,
            _eventRepository, _bingoMissionRepository, _exchangeShopRepository, _equipmentRepository));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        await Task.WhenAll(_rewardLoader.LoadMasterData(), _partyFormationEntityFactory.Initialize()).During(visit);
        if (_userInfo.IsBattleResultEquipmentSell)
        {
            _userInfo.IsBattleResultEquipmentSell = false;
            Follow(blacksmithEquipmentSellState);
            return;
        }

        StackViews();
        visit.Register(World.Messages.Subscribe<PartyFormationCommand>(OnPartyFormationCommand).Dispose);
        visit.Register(World.Messages.Subscribe<OutGameTransition>(OnTransitionRequest).Dispose);
        SoundManager.Instance.PlayQuestBGM((int)Quest.gameMode);
        Host.SetFrontUI(onBack: () => Act(BackAsync));
        var welcome = await ShowPhaseAsync(visit);
        if (Root.IsShowingLoading()) Root.CloseLoading();
        uiFade.FadeIn();
        Act(welcome);
        while (true)
        {
            await Wait.RealSeconds(1).During(visit);
            Tick();
        }
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        QuestSelectionStateEnd();
        DestroyReleaseScene();
    }

    /// <summary>Those that the pool has kept lie wherever they were made.</summary>
    private void StackViews()
    {
        foreach (var view in new UIClassBase[] { _episodes.View, _chapters.View, _sortie.View, _wipe.View })
            view.Object.SiblingIndex = int.MaxValue;
        Show(_wipe).Reset();
        Hide(_episodes);
        Hide(_chapters);
        Hide(_sortie);
    }

    /// <summary>Shows the phase that the record names, or else the episodes, and gives what follows in it.</summary>
    private async Task<Func<CancellationToken, Task>> ShowPhaseAsync(CancellationToken visit)
    {
        QuestEpisodeInitialize();
        var hasChapters = (IsInSortie || Phase == QuestViewType.QuestChapterSelect) && QuestSelectionInitialize();
        var hasEnded = hasChapters && _userQuestChapterList is [];
        if (!hasChapters || hasEnded)
        {
            var released = QuestEpisodeIn();
            return async _ =>
            {
                await WelcomeToEpisodesAsync(released, visit);
                if (hasEnded) await ShowQuestExpiredReleaseModal(visit);
            };
        }

        await LoadBg(visit);
        if (IsInSortie && _userQuestChapterList.Exists(IsSelected))
        {
            await FetchPartiesAsync(visit);
            QuestSortieIn();
            return _ => Task.CompletedTask;
        }

        QuestSelectionIn();
        return WelcomeToChaptersAsync;
    }

    private Task BackAsync(CancellationToken visit) => Phase switch
    {
        QuestViewType.QuestChapterSelect => BackToQuestEpisode(visit),
        QuestViewType.Sortie => BackToChaptersAsync(visit),
        QuestViewType.TowerSortie => LeaveSortieAsync(towerState, visit, QuestViewType.Tower),
        QuestViewType.AbyssSortie => LeaveSortieAsync(abyssState, visit, QuestViewType.Abyss),
        _ => LeaveAsync(IsMultiMode ? multiTopState : backState, visit),
    };

    /// <summary>Follows what time alone changes.</summary>
    private void Tick()
    {
        if (Phase == QuestViewType.EpisodeSelect) OnUpdateEpisodeExpired();
        else if (Phase == QuestViewType.QuestChapterSelect) OnUpdateChapterExpired();
        else if (IsInSortie && !IsActing) UpdateStamina();
    }

    /// <summary>Wipes the screen over, and changes it when that and <paramref name="prepare"/> have ended.</summary>
    private async Task WipeAsync(Task prepare, Action change, CancellationToken visit)
    {
        var wipe = _wipe.View;
        await VisitWaits.Until(covered => { wipe.SetInAnimationCallback(covered); wipe.In(); }, visit);
        await prepare.During(visit);
        change();
        wipe.Out();
    }

    private static T Show<T>(ViewModule<T> module) where T : UIClassBase
    {
        module.View.Object.ActiveSelf = true;
        module.Handler.FadeIn(0);
        return module.View;
    }

    /// <summary>One that is only clear would still draw its previews.</summary>
    private static void Hide<T>(ViewModule<T> module) where T : UIClassBase
    {
        module.Handler.FadeOut(0);
        module.View.Object.ActiveSelf = false;
    }

    /// <summary>What a run takes from the gauge, as it is shown: nothing while the first tutorials last.</summary>
    private int ShownCostOf(MasterQuestChapter chapter) =>
        _tutorialRepository.IsReadAllForcedTutorial() ? _questCampaignRepository.GetConsumeStamina(chapter) : 0;

    private bool IsMultiMode => Quest.gameMode == GameMode.MULTI;

    private string Text(string label, params ReadOnlySpan<object?> args) =>
        args.IsEmpty ? _messageRepository.GetMessage(label) : _messageRepository.GetMessage(label, args);

    /// <summary>Ends when it is closed; without a message, at once.</summary>
    private Task TellAsync(string title, string message, CancellationToken visit) => message == ""
        ? Task.CompletedTask
        : Alert(title, message.TrimEnd(), "General.Close").ClosedAsync(visit);

    private Task ShowQuestExpiredReleaseModal(CancellationToken visit) =>
        TellAsync("General.Notice", Text("Quest.ExpiredRelease"), visit);

    private void OpenPage(string url) => this.OpenWebModal(uiWebViewModalState, url);
}
