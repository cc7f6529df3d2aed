/*
 * Fills a row of the episode list and plays its change from locked to open. OnSet writes the
 * number or sign, the badge and the state, then leaves the lock to UpdateCondition. For a release,
 * PrepareReleasedChapterAnimation puts the row back to its locked look and keeps a callback, and
 * ReleasedChapterAnimation starts the clip. The clip calls OnUpdateCell to show the true
 * condition, and its end runs the callback.
 */
using static VkoUI.UIQuestConstant;
using QuestEpisodeType = VkoUI.UIQuestConstant.QuestEpisodeType;

namespace VkoUI;

public sealed partial class XIUIQuestEpisodeCell : QuestListCell
{
    [Part<int>] public readonly XIUIText episodeNumber, missionRewardAmount;
    [Part] public readonly XIUIText title, closeAt, achievedNumber, campaign, dailyEvent, missionName, requires;
    [Part] public readonly XIUILoadAssetImage missionRewardIcon;
    [Field] private readonly XIUIImageChanger _kind;
    [Field] private readonly XIUIFrame _questState;
    [Field] private readonly SceneObject _contents, _requirements, _badge, _clearMissionReward;

    /// <summary>Among the signs of the kinds of episodes.</summary>
    private const int AbyssSign = 5, RankingSign = 6;

    private Action? _onReleased;

    /// <summary>One that has run out can be opened again with its key.</summary>
    public override bool CanConfirm => entity.episodeCondition != EpisodeCondition.UN_SATISFIED;

    public override void OnSet()
    {
        episodeNumber.Object.ActiveSelf = entity.episodeType == QuestEpisodeType.MAIN;
        _kind.Object.ActiveSelf = !episodeNumber.Object.ActiveSelf;
        // The flags outrank the type: an episode with both flags gets sign 5, one with only
        // isRanking gets 6, and one with neither gets the number of its type.
        _kind.Set(entity.isAbyss ? AbyssSign : entity.isRanking ? RankingSign : (int)entity.episodeType);
        _questState.Set(entity.questState);
        (_badge.ActiveSelf, _clearMissionReward.ActiveSelf) = (entity.hasNotification, entity.hasMissionReward);
        QuestLabels.HideEmpty(closeAt, achievedNumber, campaign, dailyEvent);
        UpdateCondition();
    }

    public void UpdateCondition()
    {
        // SetEnable writes isLocked, which the next line reads, so the order counts. The contents
        // are switched on again there because a prepared release hides them.
        SetEnable(entity.episodeCondition is EpisodeCondition.SATISFIED or EpisodeCondition.OPENED);
        (_requirements.ActiveSelf, _contents.ActiveSelf) = (isLocked, true);
    }

    public override void SetScale(float scale) => _container.LocalScale = new Vector3(scale);

    /// <summary>Shows it as it was while locked, until it is released.</summary>
    public void PrepareReleasedChapterAnimation(Action onCompleted) =>
        (_contents.ActiveSelf, _requirements.ActiveSelf, _onReleased) = (false, true, onCompleted);

    public void ReleasedChapterAnimation()
    {
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_QUEST_OPEN);
        Clips.Play("Release");
    }

    /// <summary>For the clip, at the height of its flash.</summary>
    public void OnUpdateCell() => UpdateCondition();

    /// <summary>
    /// The callback is taken out before it runs, so a clip that ends again without a new
    /// preparation calls nothing.
    /// </summary>
    [ClipEnd("Release")]
    public void OnCompletedAnimation() => Interlocked.Exchange(ref _onReleased, null)?.Invoke();

    public partial class Entity
    {
        public QuestEpisodeType episodeType = QuestEpisodeType.MAIN;
        public EpisodeCondition episodeCondition = EpisodeCondition.OPENED;
        public UIQuestConstant.QuestState questState;
        public bool hasNotification, hasMissionReward, isAbyss, isRanking;
    }
}

public sealed class XIUIQuestEpisodeCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIQuestEpisodeCell.Entity, XIUIQuestEpisodeCell>;
