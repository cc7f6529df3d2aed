using static VkoUI.UIBattleConstant;

namespace Tarnel.Battle;

/// <summary>The pause menu. Only a battle that is played alone stands still meanwhile.</summary>
public sealed class BattleMainMenuState : ModalState<UIBattleMenuModal>
{
    [Field] private readonly StateLink _toFailedState = null!, _toRetryState = null!;
    [Field] private readonly GraphTemplate _guestListState = null!;
    [Inject] private readonly MessageRepository _messages = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly UserSettingsService _userSettingsService = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly UIGenericModalStateFactory _genericModals = null!;
    private UserQuestChapter? _userQuestChapter;

    private QuestInfo Quest => _userInfo.currentQuestInfo;
    private UserSettings Settings => _userSettingsService.Get();

    private static IEnumerable<XIUIBattleAdditionalEffectList> EffectLists =>
        World.Current.Scenes.All<XIUIBattleAdditionalEffectList>();

    protected override IRepository[] Needs => [_messages, _userStatusRepository];
    protected override IStateModule[] Modules => [.. base.Modules, new LoadChapterModule(this)];

    protected override void OnStateBegin()
    {
        BattleManager.Instance?.DisablePauseMenuOpen = true;
        PauseGameForSingle(true);
        base.OnStateBegin();
    }

    protected override void Show()
    {
        var entity = CreateEntity();
        FillSettings(entity);
        SetCallback(entity);
        view.Initialize(entity);
        var hasSupporter = _userInfo.currentPartyInfo.questFriendSupporterInfo.isSupportUserId;
        if (hasSupporter) view.challengeAgainButton.isLock = true;
        view.challengeAgainButton.uiButton.onRefusedClick = hasSupporter
            ? () => _genericModals.Tell(this, "General.Notice", "Quest.Result.SupporterOnce", "General.Close")
            : null;
        // Nobody throws away a quest that is won.
        if (BattleManager.Instance is { IsLastWave: true, IsWin: true })
            view.retiredButton.isLock = view.challengeAgainButton.isLock = true;
        view.AddInAnimationFinishCallBack(() => SoundManager.Instance.StopSe());
        if (!Quest.IsAbyss) WatchStamina(view, Object.Lifetime).Forget("The pause menu's stamina");
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (World.IsClosing) return;
        _userSettingsService.Save(Settings);
        Settings.ApplyToBattle();
        PauseGameForSingle(false);
        BattleManager.Instance?.DisablePauseMenuOpen = false;
    }

    private void PauseGameForSingle(bool paused)
    {
        if (Quest.gameMode != GameMode.SINGLE) return;
        BattleManager.Instance?.TimeControl(paused);
        foreach (var icons in EffectLists)
        {
            if (paused) icons.Pause();
            else icons.Resume();
        }
    }

    private UIBattleMenuModal.Entity CreateEntity()
    {
        var chapter = _userQuestChapter;
        var ranks = chapter?.masterQuestTimeRank;
        return new()
        {
            isMulti = Quest.gameMode == GameMode.MULTI,
            isLotteryTrial = Quest.gameMode == GameMode.LOTTERY_TRIAL,
            isHost = Roomnet.IsMasterClient,
            questContentType =
                Quest.IsAbyss ? UIQuestConstant.QuestContentType.ABYSS : UIQuestConstant.QuestContentType.NORMAL,
            questTitle = Quest.selectedChapter?.Name,
            chapter = chapter is null ? new() : XIUIQuestChapter.EntityOf(chapter),
            difficulty = chapter?.DifficultyForUI ?? default,
            recommendCombatPower = chapter?.RecommendCombatPower ?? 0,
            recommendCombatPowerReachedCount = chapter?.RecommendCombatPowerReachedCount ?? 0,
            questMissionList = chapter?.questMissions.Select(mission => new XIUIBattleMenuQuestMission.Entity
            {
                description = mission.description, achieveIcon = mission.isCleared ? 1 : 0,
                standing = mission.isCleared ? "" : Describe(mission, chapter),
            }).ToArray(),
            clearTime =
            {
                conditionS = _messages.GetMessage("Quest.ClearRankConditionTimeLeft", ranks?.RankSTime ?? 0),
                conditionA = _messages.GetMessage("Quest.ClearRankConditionTimeLeft", ranks?.RankATime ?? 0),
                conditionB = _messages.GetMessage("Quest.ClearRankConditionTimeLeft", ranks?.RankBTime ?? 0),
                conditionC = _messages.GetMessage("Quest.ClearRankConditionTimeOver", ranks?.RankBTime ?? 0),
            },
            dropItemScrollView =
            [
                .. _rewardLoader.LoadChestRewards(BattleManager.Instance?.BattleResultData.TreasureChestIds ?? [])
                    .Concat(_questDomainService.GetDropItemMasterRewardGroupIds(Quest.CapturedQuestDropIds())
                        .SelectMany(group => _rewardLoader.LoadRewards(group)))
                    .Select(found => found.ToThumbnailEntity()),
            ],
        };
    }

    private string Describe(UserQuestMission mission, UserQuestChapter chapter)
    {
        if (BattleManager.Instance is not { } battle) return "";
        var (state, count, wanted) = GoalStanding.Of(
            mission.masterMission, chapter, battle, Quest, _userInfo.currentPartyInfo, _masters);
        return state == GoalState.Open && wanted > 0
            ? _messages.GetMessage("BattleHud.Goal.Count", count, wanted)
            : _messages.GetMessage($"BattleHud.Goal.{state}");
    }

    private void FillSettings(UIBattleMenuModal.Entity entity)
    {
        var settings = Settings;
        entity.slider = new()
        {
            value = settings.BattleCameraZoomValue, maxValue = 100, onPress = settings.SetBattleCameraZoomValue,
        };
        entity.isCameraPosition = settings.IsBattleCameraPositionFree();
        entity.isSpecialAttackCutIn = settings.BattleSpecialAttackCutIn;
        entity.isElementAttackCutIn = settings.BattleElementAttackCutIn;
        entity.isAttackByTapScreen = settings.AttackByTapScreen;
    }

    private void SetCallback(UIBattleMenuModal.Entity entity)
    {
        entity.onCameraPositionSwitch =
            isFree => Settings.BattleCameraPosition = isFree ? BattleCameraPosition.Free : BattleCameraPosition.Auto;
        entity.onSpecialAttackCutInSwitch = isOn => Settings.BattleSpecialAttackCutIn = isOn;
        entity.onElementAttackCutInSwitch = isOn => Settings.BattleElementAttackCutIn = isOn;
        entity.onAttackByTapScreenSwitch = isOn => Settings.AttackByTapScreen = isOn;
        entity.closeButton.onClick = entity.modal_window.onClickBackground = WhileIdle(Exit);
        entity.resetButton.onClick = () =>
        {
            Settings.ResetBattleSettings();
            FillSettings(entity);
            view.SetReset(entity);
        };
        if (_guestListState is not null) entity.guestListButton.onClick = () => Open(_guestListState);
        entity.retiredButton.onClick =
            WhileIdle(() => Ask(_messages.GetMessage("Quest.RetireTo", _messages.GetMessage(WayOut)), Retire));
        entity.challengeAgainButton.onClick =
            WhileIdle(() => Ask("Quest.RetryConfirm", () => Act(RetryAsync)));
    }

    /// <summary>Once the server has been asked for a new run, this one can't go on or end otherwise.</summary>
    private Action WhileIdle(Action action) => () =>
    {
        if (!IsActing) action();
    };

    /// <summary>What the screen is called to which giving up leads. Nobody can give up a trial of the lantern's.</summary>
    private string WayOut => Quest.gameMode == GameMode.MULTI ? "Feature.Multi"
        : Quest.IsQuestTower ? "Feature.Tower"
        : Quest.IsAbyss ? "Feature.Abyss"
        : "Feature.Quest";

    private void Ask(string question, Action onYes) =>
        _genericModals.Ask(this, "General.Confirm", question, WhileIdle(onYes));

    private void Retire()
    {
        BattleMainContinueState.LeaveRoom(Quest, _userInfo.currentUIInfo);
        if (BattleManager.Instance is { } battle)
        {
            Quest.Keep(battle.BattleResultData);
            Quest.BattleResultData.Enemies = [.. Quest.GetQuestAllEnemies()];
            Quest.BattleResultData.ConsumeBattleItems = battle.GetConsumeBattleItems(isWin: false);
        }
        Follow(_toFailedState);
    }

    /// <summary>A request that fails has said why, and leaves the menu open.</summary>
    private async Task RetryAsync(CancellationToken visit)
    {
        await _questDomainService.RequestQuestRetryAsync(isNoStaminaCost: true);
        visit.ThrowIfCancellationRequested();
        foreach (var icons in EffectLists) icons.Reset();
        EventDispatcher.I.RaiseEvent(new BattleEnableActionEvent());
        Follow(_toRetryState);
    }

    /// <summary>Beginning again from here costs nothing, so the button shows the same before and after.</summary>
    private async Task WatchStamina(UIBattleMenuModal modal, CancellationToken visit)
    {
        var (type, button) =
            (Quest.selectedEpisode?.StaminaType ?? StaminaType.Normal, modal.entity.challengeAgainButton);
        button.staminaIcon = type == StaminaType.Event ? UIConstant.StaminaType.SP : UIConstant.StaminaType.AP;
        while (_userStatusRepository.GetSync(0) is { } status)
        {
            button.SetStamina(status.GetStamina(type), cost: 0);
            modal.challengeAgainButton.Set(button);
            await Wait.RealSeconds(1, visit);
        }
    }

    private sealed class LoadChapterModule(BattleMainMenuState menu) : LoadingStateModule
    {
        protected override async Task LoadAsync()
        {
            await menu._rewardLoader.LoadMasterData();
            menu._userQuestChapter = await menu._questDomainService.GetChapter(menu.Quest.masterQuestChapterId);
        }
    }
}
