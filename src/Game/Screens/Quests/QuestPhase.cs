namespace Tarnel;

/// <summary>
/// One of the three steps into a quest, with its view. The ways to the others and out are the <see cref="Screen"/>'s.
/// </summary>
public abstract class QuestPhase<T> : ViewModule<T> where T : UIClassBase
{
    protected const string CommonEpisodeBgName = "Common/background_episode";

    [Inject] protected readonly UserInfo userInfo = null!;
    [Inject] protected readonly MessageRepository messages = null!;
    [Inject] protected readonly QuestCampaignRepository campaigns = null!;
    [Inject] protected readonly EventRepository events = null!;
    [Inject] private readonly TutorialRepository _tutorials = null!;

    /// <summary>What must be loaded before the phase is shown.</summary>
    public virtual IEnumerable<IRepository> Repositories => [messages, campaigns, events, _tutorials];

    protected internal QuestState Screen => (QuestState)parent;
    protected QuestInfo Quest => userInfo.currentQuestInfo;
    protected internal MasterQuestEpisode Episode => Quest.selectedEpisode!;

    protected QuestViewType Phase
    {
        get => Quest.CurrentQuestViewType;
        set => Quest.Show(value);
    }

    protected ModelEvent? RankingEvent =>
        events.GetEventByQuestEpisodeId(Quest.SelectedMasterEpisodeId) is { IsRanking: true } some ? some : null;

    protected bool IsSelected(UserQuestChapter chapter) => chapter.MasterQuestChapterId == Quest.masterQuestChapterId;

    /// <summary>What a run takes from the gauge, as it is shown: nothing while the first tutorials last.</summary>
    protected int ShownCostOf(MasterQuestChapter chapter) =>
        _tutorials.IsReadAllForcedTutorial() ? campaigns.GetConsumeStamina(chapter) : 0;

    protected static void SetBadge(XIUITabButton.Entity tab, bool hasNews) =>
        tab.badge.badgeType = hasNews ? XIUIBadge.BadgeType.EXCLAMATION_MARK : XIUIBadge.BadgeType.NONE;

    protected void ShowEnemyHintModalState(UserQuestChapter? chapter)
    {
        if (chapter is { IsBattleType: true, MasterQuestChapterId: var id })
            Screen.OpenWith(Screen.enemyHintModalState, new EnemyHintModalConfig { MasterQuestChapterId = id });
    }

    protected internal string Text(string label, params ReadOnlySpan<object?> args) =>
        args.IsEmpty ? messages.GetMessage(label) : messages.GetMessage(label, args);

    /// <summary>Ends when it is closed; without a message, at once.</summary>
    protected internal Task TellAsync(string title, string message, CancellationToken visit) => message == ""
        ? Task.CompletedTask
        : Screen.Alert(title, message.TrimEnd(), "General.Close").ClosedAsync(visit);
}
