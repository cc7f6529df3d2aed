namespace Tarnel;

// The buttons, and the three ways out. Each is an act, so the first one that is taken is the only one.
public sealed partial class BattleResultState
{
    [Field] private readonly StateLink nextState = null!, backState = null!, retryState = null!;
    [Field] private readonly GraphTemplate equipmentLimitExcessModalState = null!, boostItemModalState = null!;
    [Field] private readonly GraphTemplate battleFailedHintModalState = null!, staminaRecoverConfirmModalState = null!;

    private RootState Root => field ??= Object.GetAbove<RootState>()!;

    /// <summary><see cref="RetryCost"/> as it was last shown.</summary>
    private int _shownRetryCost;

    /// <summary>Trying a lost battle again is free.</summary>
    private int RetryCost => IsWin ? _series.Cost : 0;

    private bool IsPartyStrong => _userInfo.currentPartyInfo.teams.SelectMany(team => team.ValidMembers).ToList()
        is [_, ..] members && members.Average(member => member.CombatPower) >= Quest.selectedChapter!.RecommendCombatPower;

    /// <summary>A lesson begins here, and only its own button leads on. The opening's have ended before.</summary>
    private bool IsLedHome => IsWin && _userInfo.IsTutorialPlaying && _tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial12);

    private UIIndex QuestScreen =>
        Quest.IsQuestTower ? UIIndex.Tower : Quest.IsAbyss ? UIIndex.Abyss : UIIndex.QuestChapterSelect;

    /// <summary>
    /// Whether the quest's own screen comes next, which tells of the goals itself. The opening, a sale, the end of an
    /// event and a key that has run out lead elsewhere.
    /// </summary>
    private bool IsToldAt(UIIndex screen) => screen == QuestScreen && _series.CanPlayAgain(isFree: false)
        && !_userInfo.IsBattleResultEquipmentSell && _tutorialRepository.IsReadAllForcedTutorial();

    private void SetCallback(UIQuestResultView.Entity entity, CancellationToken visit)
    {
        entity.nextButton.onClick = () =>
        {
            if (!IsLedHome) GoTo(QuestScreen, nextState);
        };
        entity.homeButton.onClick = () => GoTo(UIIndex.Home, backState);
        var paid = new BoostItemModalConfig
        {
            PaidItemIds = IsWin ? [] : [.. _userInfo.currentPartyInfo.boostItems.Select(item => item.MasterId)],
        };
        entity.boostItemButton.onClick = () => OpenWith(boostItemModalState, paid).Ended += ShowBoost;
        entity.onCompletedAutoRepeatStream = () => Act(ContinueAutoRepeatAsync);
        entity.retryButton.onClick = TryRetry;
        entity.retryButton.staminaIcon = _userInfo.SelectedRecoverStaminaType == StaminaType.Event
            ? UIConstant.StaminaType.SP
            : UIConstant.StaminaType.AP;
        SetRetryCost(entity.retryButton);
        Guard(WatchStaminaAsync);

        // A series has its own last word, and a hint would stand in the way of its next run. The opening goes its own
        // way, whatever a hint points to. Who was strong enough isn't sent away to grow: he has the quest's own hint.
        if (IsWin || entity.isAutoRepeat || _userInfo.IsTutorialPlaying || IsPartyStrong) return;
        entity.onRequestFailedHintModal = () => OpenWith(battleFailedHintModalState, new BattleFailedHintModal
        {
            OnPositiveButtonCallback = to => GoTo(to, nextState),
            IsRetryFree = View.IsRetryFree,
        });

        void ShowBoost()
        {
            if (!visit.IsCancellationRequested) View.SetBoostItem(_userInfo.currentPartyInfo.EnabledBoostItem);
        }
    }

    private async Task WatchStaminaAsync(CancellationToken visit)
    {
        while (true)
        {
            await Wait.Seconds(1, visit);
            var button = View.entity.retryButton;
            if (button.beforeStamina == _series.Gauge.Quantity && _shownRetryCost == RetryCost) continue;
            SetRetryCost(button);
            View.retryButton.Set(button);
        }
    }

    private void SetRetryCost(XIUIQuestStartButton.Entity button) =>
        button.SetStamina(_series.Gauge, _shownRetryCost = RetryCost);

    private void TryRetry()
    {
        if (IsActing || IsLedHome) return;
        if (!_series.CanPlayAgain(isFree: !IsWin))
            Alert("General.Notice", "Quest.ExpiredRelease", "General.Close", () => GoTo(QuestScreen, nextState));
        else if (_series.Gauge.Quantity < _shownRetryCost) Open(staminaRecoverConfirmModalState);
        else if (_series.HasTooMuchEquipment) ShowEquipmentLimitExcessModal();
        else
        {
            var price = _shownRetryCost;
            Act(async visit =>
            {
                await TellRestAsync(visit);
                await RetryAsync(isNoStaminaCost: !IsWin, price, visit);
            });
        }
    }

    private async Task RetryAsync(bool isNoStaminaCost, int price, CancellationToken visit)
    {
        await UpdatePartyBattleItem().During(visit);
        await _questDomainService.RequestQuestRetryAsync(isNoStaminaCost, price).During(visit);
        await uiFade.CoverAsync(visit);
        Root.nextScenePath = Quest.nextScenePath;
        Follow(retryState);
    }

    private void GoTo(UIIndex screen, StateLink link) => Act(async visit =>
    {
        if (!IsToldAt(screen)) await TellRestAsync(visit);
        _userInfo.currentUIInfo.GoAfterBattle(screen);
        Quest.AutoRepeatResultClear();
        await uiFade.CoverAsync(visit);

        // The server drops what has run out with the next save anyway, so a failure must not keep the player here.
        var saving = UpdatePartyBattleItem();
        saving.Forget("Unpacking used-up battle items");
        await Task.WhenAny(saving).During(visit);
        Follow(link);
    });

    /// <summary>The opening's battles are none of the server's business.</summary>
    private async Task LeaveTutorialAsync(CancellationToken visit)
    {
        BattleDataStore.ClearDataStore();
        Quest.isQuestChapterCleared = true;
        _userInfo.currentUIInfo.GoAfterBattle(UIIndex.QuestChapterSelect);
        await uiFade.CoverAsync(visit);
        Follow(nextState);
    }

    private void ShowEquipmentLimitExcessModal() => OpenWith(
        equipmentLimitExcessModalState,
        new EquipmentLimitExcessModalConfig { TransitionBlacksmithEquipmentSellState = ToEquipmentSale });

    private void ToEquipmentSale()
    {
        _userInfo.SetEquipmentSale(true);
        GoTo(QuestScreen, nextState);
    }
}
