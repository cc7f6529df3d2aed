namespace Tarnel;

/// <summary>The rules of auto repeat: whether a series goes on, and how its next run is paid.</summary>
public sealed class AutoRepeatSeries(
    UserInfo userInfo, UserStatusRepository status, ItemRepository items, EquipmentRepository equipment,
    QuestChapterRepository chapters, QuestCampaignRepository campaigns, UserQuestEpisodeTicketRepository tickets,
    DefineValueRepository defines, UserService userService)
{
    /// <summary>What must be loaded.</summary>
    public IRepository[] Repositories => [status, items, equipment, chapters, campaigns, tickets, defines];

    /// <summary>Of one run of the selected chapter.</summary>
    public int Cost => campaigns.GetConsumeStamina(Quest.selectedChapter!);

    /// <summary>What the player lets the next run of a series take, be it dearer by now.</summary>
    public int NextPrice => Math.Min(Cost, userInfo.autoRepeatInfo.MostStamina);

    public UserStamina Gauge => status.GetUserStatus().GetStamina(StaminaType);
    public bool HasTooMuchEquipment => equipment.GetsSync().Count > status.GetUserStatus().GetLimitEquipmentHasCount();

    public bool HasTicket => Chapter.ChapterCategory != QuestChapterCategory.Limited
        || tickets.GetSync(Chapter.MasterQuestEpisodeId)?.CanPlay != false;

    /// <summary>What restores the selected kind of stamina, also where none is left.</summary>
    public UserItem[] RecoveryItems =>
        [.. items.GetsSync(item => item.IsStaminaItemToType(StaminaType)).OrderBy(item => item.MasterId)];

    /// <summary>What is free, after a loss, outlasts the key that opened the chapter.</summary>
    public bool CanPlayAgain(bool isFree) => isFree ? Chapter.IsActive : !Chapter.HasEnded;

    /// <summary>Each run of a series is paid, also after a loss.</summary>
    public bool CanGoOn => CanPlayAgain(isFree: false);

    private QuestInfo Quest => userInfo.currentQuestInfo;
    private UserQuestChapter Chapter => chapters.Require(Quest.masterQuestChapterId);
    private StaminaType StaminaType => userInfo.SelectedRecoverStaminaType;
    private AutoRepeatInfo.RecoverItemInfo Recovery => userInfo.AutoRepeatRecoverItemInfo;

    private UserItem? UsableItem =>
        Recovery.UseRecoveryItemEnable && items.GetSync(Recovery.RecoveryItemId) is { Quantity: > 0, Value: > 0 } item
            ? item
            : null;

    /// <summary>Counts a finished run, and ends the series where it can't or shouldn't go on.</summary>
    public void Count(AutoRepeatRun run, bool hasReachedLevelMax)
    {
        var series = userInfo.autoRepeatInfo;
        Quest.AutoRepeatRuns.Add(run);
        series.RepeatCount++;
        series.IsLast = !(Quest.AutoRepeatPlay == AutoRepeatPlayCondition.Ongoing
            && CanGoOn && HasTicket && !HasTooMuchEquipment
            && Gauge.Quantity + ((long?)UsableItem?.Quantity * UsableItem?.Value ?? 0) >= Cost
            && (!series.RepeatCountEnable || series.RepeatCount < series.RepeatNum)
            && (series.ContinueQuestFailed || run.IsCleared)
            && (series.ContinueLevelMax || !hasReachedLevelMax));
        if (series.IsLast) Stop();
    }

    public void Stop() => (Quest.AutoRepeatPlay, userInfo.autoRepeatInfo.IsOn) = (AutoRepeatPlayCondition.None, false);

    /// <summary>Spends as few recovery items as cover the next run. False where the stamina can't be had.</summary>
    public async Task<bool> RecoverAsync()
    {
        var lack = NextPrice - Gauge.Quantity;
        if (lack < 1) return true;
        if (UsableItem is not { } item) return false;
        var (needed, today) = ((lack + item.Value - 1) / item.Value, Gauge.RecoveryCountByItem);
        if (needed > item.Quantity || today + needed > defines.GetMaxRecoveryCount(StaminaType)) return false;

        await (StaminaType == StaminaType.Event
            ? userService.RecoverEventStamina(item, needed, today)
            : userService.RecoverStamina(item, needed, today));
        Recovery.RecoveryItemCount += needed;
        Recovery.UseRecoveryItemEnable = UsableItem is not null;
        return true;
    }
}
