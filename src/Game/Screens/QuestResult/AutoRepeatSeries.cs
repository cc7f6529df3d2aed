namespace Tarnel;

/// <summary>The rules of auto repeat: whether a series goes on, and how its next run is paid.</summary>
public sealed class AutoRepeatSeries(
    UserInfo userInfo, UserStatusRepository status, ItemRepository items, EquipmentRepository equipment,
    QuestChapterRepository chapters, QuestCampaignRepository campaigns, UserQuestEpisodeTicketRepository tickets,
    DefineValueRepository defines, UserService userService, DateTimeService dateTime)
{
    /// <summary>What must be loaded.</summary>
    public IRepository[] Repositories => [status, items, equipment, chapters, campaigns, tickets, defines];

    /// <summary>Of one run of the selected chapter.</summary>
    public int Cost => campaigns.GetConsumeStamina(Quest.selectedChapter!);

    /// <summary>What the player lets the next run of a series take, be it dearer by now.</summary>
    public int NextPrice => Math.Min(Cost, userInfo.autoRepeatInfo.MostStamina);

    public UserStamina Gauge => status.GetUserStatus().GetStamina(StaminaType);
    public bool HasTooMuchEquipment => equipment.GetsSync().Count > status.GetUserStatus().GetLimitEquipmentHasCount();

    /// <summary>Says that no tries are left; null while there are some.</summary>
    public string? UsedUpLabel => Ticket is { CanPlay: false } ticket ? ticket.UsedUpLabel : null;

    /// <summary>What restores the selected kind of stamina, also where none is left.</summary>
    public UserItem[] RecoveryItems =>
        [.. items.GetsSync(item => item.IsStaminaItemToType(StaminaType)).OrderBy(item => item.MasterId)];

    /// <summary>What is free, after a loss, outlasts the key that opened the chapter.</summary>
    public bool CanPlayAgain(bool isFree) => isFree ? Chapter.IsActive : !Chapter.HasEnded;

    /// <summary>
    /// The label of what keeps another run from beginning now; null for nothing. Each run is paid, also after a loss, so
    /// none begins on a new day, of which the player hears only when he has seen what the others have brought.
    /// </summary>
    public string? Obstacle => !CanPlayAgain(isFree: false) ? "Quest.ExpiredRelease"
        : dateTime.IsDateChanged() ? "Quest.Repeat.NewDay"
        : UsedUpLabel;

    private QuestInfo Quest => userInfo.currentQuestInfo;
    private UserQuestChapter Chapter => chapters.Require(Quest.masterQuestChapterId);

    /// <summary>Null where the tries aren't counted, or none has been made yet.</summary>
    private UserQuestEpisodeTicket? Ticket => IsLimited ? tickets.GetSync(Chapter.MasterQuestEpisodeId) : null;

    private bool IsLimited =>
        Chapter is { ChapterCategory: QuestChapterCategory.Limited, masterEpisode.DefaultPlayCount: > 0 };

    private int TriesLeft => !IsLimited ? int.MaxValue
        : Ticket?.RemainingPlayCount ?? Chapter.masterEpisode.DefaultPlayCount;

    private StaminaType StaminaType => userInfo.SelectedRecoverStaminaType;
    private AutoRepeatInfo.RecoverItemInfo Recovery => userInfo.AutoRepeatRecoverItemInfo;

    private UserItem? UsableItem =>
        Recovery.UseRecoveryItemEnable && items.GetSync(Recovery.RecoveryItemId) is { Quantity: > 0, Value: > 0 } item
            ? item
            : null;

    /// <summary>How many runs the tries that are left and the stamina allow.</summary>
    /// <param name="item">What restores the stamina between them.</param>
    public int CountRuns(UserItem? item)
    {
        var mostItems = Math.Min(
            item?.Quantity ?? 0, defines.GetMaxRecoveryCount(StaminaType) - Gauge.RecoveryCountByItem);
        var stamina = Gauge.Quantity + Math.Max(0L, mostItems) * (item?.Value ?? 0);
        return (int)Math.Min(TriesLeft, Cost > 0 ? stamina / Cost : int.MaxValue);
    }

    /// <summary>Counts a finished run, and ends the series where it can't or shouldn't go on.</summary>
    public void Count(AutoRepeatRun run, bool hasReachedLevelMax)
    {
        var series = userInfo.autoRepeatInfo;
        Quest.AutoRepeatRuns.Add(run);
        series.RepeatCount++;
        series.EndedBy = FindEnd(run, hasReachedLevelMax);
        series.IsLast = series.EndedBy is not null;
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

    /// <summary>
    /// Null while the series goes on; empty where it ends as the player wished, or a window of its own tells him why.
    /// </summary>
    private string? FindEnd(AutoRepeatRun run, bool hasReachedLevelMax)
    {
        var series = userInfo.autoRepeatInfo;
        if (Quest.AutoRepeatPlay != AutoRepeatPlayCondition.Ongoing || HasTooMuchEquipment) return "";
        if (series.RepeatCountEnable && series.RepeatCount >= series.RepeatNum) return "";
        return Obstacle
            ?? (CountRuns(UsableItem) < 1 ? "Quest.StaminaShortageWarning"
                : !series.ContinueQuestFailed && !run.IsCleared ? "Quest.Repeat.EndsByLoss"
                : !series.ContinueLevelMax && hasReachedLevelMax ? "Quest.Repeat.EndsAtLevelMax"
                : null);
    }
}
