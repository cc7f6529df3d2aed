using static VkoUI.UISoundPlayer.SEList;

namespace VkoUI;

/// <summary>One of the ways to play. A locked one still tells of a tap, so that its screen can say why.</summary>
public sealed partial class XIUIGlobalMenuMainFuncBanner : XIUICustomBase
{
    public enum ExtraBadgeType { NONE, QUEST_CHAPTER, EVENT_RANKING }

    [Part] public readonly XIUIButtonExtends button;
    [Part] private readonly XIUIBadge badge;
    [Field] private readonly XIUITextExtends questChapterNums;
    [Field] private readonly SceneObject _questChapterBadge, _eventRankingBadge;
    [Field] private readonly CanvasGroup _lockCanvasGroup;

    public override void OnSet()
    {
        var (episode, chapter) = entity.questChapterNums is [var first, var second, ..] ? (first, second) : (0, 0);
        var namesChapter = entity.extraBadgeType == ExtraBadgeType.QUEST_CHAPTER;
        _questChapterBadge.ActiveSelf = namesChapter && chapter > 0;
        _eventRankingBadge.ActiveSelf = entity.extraBadgeType == ExtraBadgeType.EVENT_RANKING;
        if (namesChapter)
        {
            var format = FormatTextTranslateSetting.Default.GetText(FormatTextTranslateSetting.TextType.CHAPTER);
            var number = episode > 0 ? $"{episode}-{chapter}" : $"{chapter}";
            questChapterNums.Set(TextFormatUtil.FormatIgnoreErrorFormat(format, number));
        }

        _lockCanvasGroup.Alpha = entity.isLock ? 1 : 0;
        button.uiButton?.SetEnabledSe(entity.isLock ? SYS_TAP_ERROR : SYS_TAP_DECISION);
    }

    public partial class Entity
    {
        /// <summary>The episode's number, then the chapter's.</summary>
        public int[]? questChapterNums;

        public ExtraBadgeType extraBadgeType;
        public bool isLock;
    }
}
