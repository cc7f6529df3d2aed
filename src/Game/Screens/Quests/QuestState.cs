using static VkoUI.UIBattleConstant;

namespace Tarnel;

/// <summary>
/// The way into a quest, in three phases: episodes, chapters, sortie. Each is a class with its view; here are the ways
/// from one to the next. The shared record says which one is shown, so the player comes back to where he was.
/// </summary>
public sealed partial class QuestState : OutGameScreenState
{
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;

    private readonly QuestEpisodePhase _episodes = new();
    private readonly QuestChapterPhase _chapters = new();
    private readonly QuestSortiePhase _sortie = new();
    private readonly ViewModule<UIQuestTransitionView> _wipe = new();

    /// <summary>Those of the selected episode that may be played now.</summary>
    internal IReadOnlyList<UserQuestChapter> Chapters => _chapters.All;

    internal RootState Root => field ??= Object.GetAbove<RootState>()!;

    internal SceneObject Layers => _wipe.View.Object.Parent!;

    /// <summary>Cancelled when the screen is left.</summary>
    internal CancellationToken Visit => token;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    private QuestViewType Phase
    {
        get => Quest.CurrentQuestViewType;
        set => Quest.Show(value);
    }

    protected override IRepository[] Needs =>
        [.. _episodes.Repositories, .. _chapters.Repositories, .. _sortie.Repositories];

    protected override IStateModule[] Modules => [_episodes, _chapters, _sortie, _wipe, _sortie.PartyModals];

    protected override void OnStateAwake() => _sortie.PartyModals.Accepts = _ => !IsActing;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await Task.WhenAll(_rewardLoader.LoadMasterData(), _partyFormationEntityFactory.Initialize()).During(visit);
        if (_userInfo.IsBattleResultEquipmentSell)
        {
            _userInfo.SetEquipmentSale(false);
            Follow(blacksmithEquipmentSellState);
            return;
        }

        StackViews();
        visit.Register(World.Messages.Subscribe<PartyFormationCommand>(_sortie.OnPartyFormationCommand).Dispose);
        visit.Register(World.Messages.Subscribe<OutGameTransition>(_sortie.OnTransitionRequest).Dispose);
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

    /// <summary>From the selected episode to its chapters.</summary>
    internal async Task ShowQuestSelection(CancellationToken visit)
    {
        _chapters.QuestSelectionInitialize();
        _episodes.View.SetTouchEnable(false);
        await WipeAsync(_chapters.LoadBg(visit), Change, visit);
        await _chapters.WelcomeToChaptersAsync(visit);

        void Change()
        {
            _episodes.Hide();
            _chapters.QuestSelectionIn();
        }
    }

    /// <summary>From the selected chapter to the party.</summary>
    internal async Task ShowSortieAsync(CancellationToken visit)
    {
        _chapters.View.Out();
        await Task.WhenAll(_sortie.FetchPartiesAsync(visit), _chapters.View.WaitOutAnimation()).During(visit);
        _chapters.Hide();
        Phase = QuestViewType.Sortie;
        _sortie.QuestSortieIn();
    }

    /// <param name="released">
    /// The place of an episode whose release is to be shown; without one, the news are asked for it.
    /// </param>
    internal async Task BackToQuestEpisode(CancellationToken visit, int? released = null)
    {
        Quest.ClearFinish();
        Quest.ClearSelectedChapter();
        _chapters.View.SetTouchEnable(false);
        await WipeAsync(Task.CompletedTask, Change, visit);
        await _episodes.WelcomeToEpisodesAsync(released!.Value, visit);

        void Change()
        {
            _chapters.Hide();
            _sortie.Hide();
            _episodes.Refresh();
            released = _episodes.QuestEpisodeIn(released);
        }
    }

    internal async Task ReturnFromEndedQuestAsync(CancellationToken visit)
    {
        await ShowQuestExpiredReleaseModal(visit);
        if (_sortie.IsShown) _sortie.QuestSortieOut();
        await BackToQuestEpisode(visit);
    }

    internal Task LeaveSortieAsync(StateLink link, CancellationToken visit, QuestViewType comesBackTo)
    {
        _sortie.QuestSortieOut();
        return LeaveAsync(link, visit, () => Phase = comesBackTo);
    }

    /// <inheritdoc cref="QuestEpisodePhase.GetEpisodeReleaseAnimeIndex"/>
    internal int GetEpisodeReleaseAnimeIndex() => _episodes.GetEpisodeReleaseAnimeIndex();

    /// <inheritdoc cref="QuestSortiePhase.IsOverEquipmentLimit"/>
    internal bool IsOverEquipmentLimit() => _sortie.IsOverEquipmentLimit();

    internal Task ShowQuestExpiredReleaseModal(CancellationToken visit) =>
        Alert("General.Notice", "Quest.ExpiredRelease", "General.Close").ClosedAsync(visit);

    internal void OpenPage(string url) => this.OpenWebModal(uiWebViewModalState, url);

    internal async Task ShowLoadingAsync(CancellationToken visit)
    {
        await uiFade.CoverAsync(visit);
        await VisitWaits.Until(Root.ShowLoadingRandomTips, visit);
    }

    /// <summary>Undoes <see cref="ShowLoadingAsync"/> where there is nothing to go on to.</summary>
    internal void CloseLoading()
    {
        Root.CloseLoading();
        uiFade.FadeIn();
    }

    /// <summary>Those that the pool has kept lie wherever they were made.</summary>
    private void StackViews()
    {
        foreach (var view in new UIClassBase[] { _episodes.View, _chapters.View, _sortie.View, _wipe.View })
            view.Object.SiblingIndex = int.MaxValue;
        _wipe.Show().Reset();
        _episodes.Hide();
        _chapters.Hide();
        _sortie.Hide();
    }

    /// <summary>Shows the phase that the record names, or else the episodes, and gives what follows in it.</summary>
    private async Task<Func<CancellationToken, Task>> ShowPhaseAsync(CancellationToken visit)
    {
        _episodes.QuestEpisodeInitialize();
        var hasChapters =
            (_sortie.IsShown || Phase == QuestViewType.QuestChapterSelect) && _chapters.QuestSelectionInitialize();
        var hasEnded = hasChapters && Chapters is [];
        if (!hasChapters || hasEnded)
        {
            var released = _episodes.QuestEpisodeIn();
            return async _ =>
            {
                await _episodes.WelcomeToEpisodesAsync(released, visit);
                if (hasEnded) await ShowQuestExpiredReleaseModal(visit);
            };
        }

        await _chapters.LoadBg(visit);
        if (_sortie.IsShown && _sortie.HasChapter)
        {
            await _sortie.FetchPartiesAsync(visit);
            _sortie.QuestSortieIn();
            return _ => Task.CompletedTask;
        }

        _chapters.QuestSelectionIn();
        return _chapters.WelcomeToChaptersAsync;
    }

    private Task BackAsync(CancellationToken visit) => Phase switch
    {
        QuestViewType.QuestChapterSelect => BackToQuestEpisode(visit),
        QuestViewType.Sortie => BackToChaptersAsync(visit),
        QuestViewType.TowerSortie => LeaveSortieAsync(towerState, visit, QuestViewType.Tower),
        QuestViewType.AbyssSortie => LeaveSortieAsync(abyssState, visit, QuestViewType.Abyss),
        _ => LeaveAsync(Quest.gameMode == GameMode.MULTI ? multiTopState : backState, visit),
    };

    private async Task BackToChaptersAsync(CancellationToken visit)
    {
        _sortie.QuestSortieOut();
        _sortie.View.Out();
        await _sortie.View.WaitOutAnimation().During(visit);
        _sortie.Hide();
        _chapters.QuestSelectionIn();
        await _chapters.WelcomeToChaptersAsync(visit);
    }

    /// <summary>Follows what time alone changes.</summary>
    private void Tick()
    {
        if (Phase == QuestViewType.EpisodeSelect) _episodes.OnUpdateEpisodeExpired();
        else if (Phase == QuestViewType.QuestChapterSelect) _chapters.OnUpdateChapterExpired();
        else if (_sortie.IsShown && !IsActing) _sortie.UpdateStamina();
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
}
