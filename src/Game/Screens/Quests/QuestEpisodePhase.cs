using static VkoUI.UIBattleConstant;
using static VkoUI.UIQuestConstant;
using QuestEpisodeType = Tarnel.Master.QuestEpisodeType;

namespace Tarnel;

/// <summary>The first phase: the tabs, and the episodes of one of them.</summary>
public sealed partial class QuestEpisodePhase : QuestPhase<UIQuestEpisodeView>
{
    public enum QuestDungeonType
    {
        None, Season1, Season2, Training, Hard, Event, Tutorial, LotteryTrial, EquipmentDungeon,
    }

    private const string Season2ndEpisodeBgName = "Common/background_episode_season02";
    private const long SecondSeasonId = 280001000002;

    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly FeatureLockService _locks = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly Masters _masters = null!;

    private ILookup<QuestDungeonType, UserQuestEpisode> _userQuestEpisodeTable = null!;
    private QuestDungeonType _questDungeonType;
    private UIQuestEpisodeView.Entity _questEntity = null!;

    public override IEnumerable<IRepository> Repositories =>
        [.. base.Repositories, _questChapterRepository, _itemRepository, _missionRepository];

    private UserQuestEpisode[] Episodes => [.. _userQuestEpisodeTable[_questDungeonType]];

    private bool IsSeason2Open => _questChapterRepository.GetQuestEpisodeTableSync(GameMode.SINGLE)
        [QuestEpisodeType.Main].Exists(episode => episode.MasterQuestSeasonId == SecondSeasonId);

    private static QuestDungeonType GetDungeonType(MasterQuestEpisode episode) => episode.EpisodeType switch
    {
        QuestEpisodeType.None => QuestDungeonType.None,
        QuestEpisodeType.Main =>
            episode.MasterQuestSeasonId == SecondSeasonId ? QuestDungeonType.Season2 : QuestDungeonType.Season1,
        var other => (QuestDungeonType)(other + 1),
    };

    private static QuestEpisodeType GetQuestEpisodeType(QuestDungeonType type) =>
        type <= QuestDungeonType.Season1 ? (QuestEpisodeType)type : (QuestEpisodeType)(type - 1);

    /// <summary>Chooses the tab: that of the selected episode, or the latest season.</summary>
    public void QuestEpisodeInitialize()
    {
        CreateTabTables();
        var latest = IsSeason2Open ? QuestDungeonType.Season2 : QuestDungeonType.Season1;
        var keepsTab = !Quest.isNewSeasonReleased && QuestInfo.CanShowEpisode(Quest.selectedEpisode);
        Quest.isNewSeasonReleased = false;
        _questEntity = CreateEpisodeEntity();
        FocusButtons(latest);
        FocusButtons(Has(QuestDungeonType.Training) ? QuestDungeonType.Training : QuestDungeonType.EquipmentDungeon);
        SetEpisodeCells(keepsTab ? GetDungeonType(Quest.selectedEpisode!) : latest);
    }

    /// <summary>Lists anew what may be played now.</summary>
    public void Refresh()
    {
        CreateTabTables();
        SetEpisodeCells(_questDungeonType);
    }

    private void CreateTabTables() => _userQuestEpisodeTable = _questChapterRepository
        .GetQuestEpisodeTableSync(Quest.gameMode).Values.SelectMany(episodes => episodes)
        .ToLookup(episode => GetDungeonType(episode.masterEpisode));

    private bool Has(QuestDungeonType type) => _userQuestEpisodeTable.Contains(type);

    private UIQuestEpisodeView.Entity CreateEpisodeEntity() => new()
    {
        mainTab =
        {
            onClick = () => SwitchTab(_questEntity.focusedMainDungeonType == QuestMainDungeonType.SEASON2
                ? QuestDungeonType.Season2
                : QuestDungeonType.Season1),
        },
        trainingTab =
        {
            onClick = () => SwitchTab(_questEntity.focusedTrainingDungeonType == QuestTrainingDungeonType.EQUIPMENT
                ? QuestDungeonType.EquipmentDungeon
                : QuestDungeonType.Training),
        },
        eventTab = { onClick = () => SwitchTab(QuestDungeonType.Event) },
        hardTab = { onClick = () => SwitchTab(QuestDungeonType.Hard) },
        season1Button = { onClick = () => SwitchTab(QuestDungeonType.Season1) },
        season2Button = { onClick = () => SwitchTab(QuestDungeonType.Season2) },
        materialDungeonButton = { onClick = () => SwitchTab(QuestDungeonType.Training) },
        equipmentDungeonButton = { onClick = () => SwitchTab(QuestDungeonType.EquipmentDungeon) },
        episodeCollection = { onClickFocusedCell = () => Screen.Act(OnClickEpisodeAsync) },
        onEpisodeImageSet = SetEpisodeImage,
    };

    /// <summary>Each tab with two buttons remembers the one that was pressed last.</summary>
    private void FocusButtons(QuestDungeonType type)
    {
        if (type is QuestDungeonType.Season1 or QuestDungeonType.Season2)
            _questEntity.focusedMainDungeonType = (QuestMainDungeonType)(type - QuestDungeonType.Season1);
        else if (type is QuestDungeonType.Training)
            _questEntity.focusedTrainingDungeonType = QuestTrainingDungeonType.MATERIAL;
        else if (type is QuestDungeonType.EquipmentDungeon && Has(type))
            _questEntity.focusedTrainingDungeonType = QuestTrainingDungeonType.EQUIPMENT;
    }

    private void SetEpisodeImage(int index)
    {
        if (Episodes.ElementAtOrDefault(index) is not { } episode) return;
        _questEntity.episodeImage.episodeImage = episode.masterEpisode.EpisodeImagePath;
        _questEntity.episodeImage.eventBannerButton.onClick =
            () => Screen.OpenPage(AnnouncementService.GetEventNoticeUrl(episode.MasterQuestEpisodeId));
    }

    /// <summary>Gives the place of an episode whose release is to be shown first, or -1.</summary>
    public int QuestEpisodeIn(int? released = null)
    {
        Phase = QuestViewType.EpisodeSelect;
        var index = released ?? GetEpisodeReleaseAnimeIndex();
        if (index < 0) ShowEpisodes().In();
        return index;
    }

    private UIQuestEpisodeView ShowEpisodes()
    {
        Screen.Host.PushBackgroundUI(
            _questDungeonType == QuestDungeonType.Season2 ? Season2ndEpisodeBgName : CommonEpisodeBgName);
        UpdateBadge();
        var view = Show();
        view.Set(_questEntity);
        UpdateFeatureLock(view);
        return view;
    }

    private void SwitchTab(QuestDungeonType type) => Screen.Act(visit =>
    {
        SetEpisodeCells(type);
        ShowEpisodes();
        var released = GetQuestEpisodeType(type) == QuestEpisodeType.Main ? GetEpisodeReleaseAnimeIndex() : -1;
        return released < 0 ? Task.CompletedTask : WelcomeToEpisodesAsync(released, visit);
    });

    private void UpdateBadge()
    {
        if (Quest.gameMode != GameMode.SINGLE) return;
        Mark(_questEntity.mainTab, QuestEpisodeType.Main);
        Mark(_questEntity.eventTab, QuestEpisodeType.Event);
        Mark(_questEntity.trainingTab, QuestEpisodeType.Training, QuestEpisodeType.EquipmentDungeon);
        Mark(_questEntity.hardTab, QuestEpisodeType.Hard);

        void Mark(XIUITabButton.Entity tab, params QuestEpisodeType[] types) =>
            SetBadge(tab, types.Any(_questDomainService.IsUnConfirmQuest));
    }

    private void UpdateFeatureLock(UIQuestEpisodeView view)
    {
        var (hasMaterials, hasEquipment) = (Has(QuestDungeonType.Training), Has(QuestDungeonType.EquipmentDungeon));
        view.eventTab.isLock = _locks.IsEventTabLocked();
        view.hardTab.isLock = _locks.IsHardTabLocked();
        view.trainingTab.isLock = _locks.IsTrainingTabLocked() || !(hasMaterials || hasEquipment);
        view.eventTab.uiButton.onRefusedClick =
            () => Screen.TellOpening(_locks.EventLockQuest(), "Feature.Event");
        view.hardTab.uiButton.onRefusedClick =
            () => Screen.TellOpening(_locks.HardLockQuest(), "Feature.HardQuest");
        view.trainingTab.uiButton.onRefusedClick =
            () => Screen.TellOpening(_locks.TrainingTabLockQuest(), "Feature.TrainingDungeon");
        view.season2Button.isLock = !IsSeason2Open;

        // Nothing is to be chosen where there is only one.
        view.season1Button.Object.ActiveSelf = view.season2Button.Object.ActiveSelf =
            _masters.QuestSeason.Find(SecondSeasonId) is not null;
        (view.materialDungeonButton.isLock, view.equipmentDungeonButton.isLock) = (!hasMaterials, !hasEquipment);
    }

    private async Task OnClickEpisodeAsync(CancellationToken visit)
    {
        var episode = Episodes[View.episodeCollection.GetCurrentCellIndex()];
        if (!episode.HasActiveChapter)
        {
            await Screen.ShowQuestExpiredReleaseModal(visit);
            Refresh();
            ShowEpisodes();
            return;
        }

        if (ConditionOf(episode) == EpisodeCondition.EXPIRED)
        {
            await QuestEpisodeItemUnLock(episode, visit);
            return;
        }

        Quest.Select(episode.masterEpisode);
        if (episode.IsTower) await Screen.LeaveAsync(Screen.towerState, visit);
        else if (episode.IsAbyss) await Screen.LeaveAsync(Screen.abyssState, visit);
        else await Screen.ShowQuestSelection(visit);
    }

    private async Task QuestEpisodeItemUnLock(UserQuestEpisode episode, CancellationToken visit)
    {
        if (KeyOf(episode) is not { } key) return;
        if (key.Quantity < 1)
        {
            await TellAsync("General.Warning", Text("Quest.DontHaveEpisodeUnlockItem", key.Name), visit);
            return;
        }

        var question = Text("Quest.EpisodeUnlockWithItemConfirm", key.Name);
        if (!await Screen.AskAsync("General.Confirm", question, visit)) return;
        await _questDomainService.EpisodeItemUnLock(episode.MasterQuestEpisodeId).During(visit);
        CreateTabTables();
        OnUpdateEpisodeExpired();
    }
}
