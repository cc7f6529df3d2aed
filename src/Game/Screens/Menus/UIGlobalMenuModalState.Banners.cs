using Tarnel.ApiSchema.Struct.Enum;
using static VkoUI.XIUIGlobalMenuMainFuncBanner;

namespace Tarnel;

// The five ways to play, and the banners of the day.
public sealed partial class UIGlobalMenuModalState
{
    [Inject] private readonly QuestDomainService _quests = null!;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    private UserQuestChapter? ActiveAbyssChapter =>
        _chapters.GetSync(chapter => chapter.QuestEpisode.IsAbyss && chapter.IsActive);

    private void FillFeatureBanners(UIGlobalMenuModal.Entity menu)
    {
        var current = _chapters.GetsSync(chapter => chapter is
            { masterEpisode.EpisodeType: QuestEpisodeType.Main, IsUnlocked: true, IsActive: true }).LastOrDefault();
        menu.questBanner = new()
        {
            button = { onClick = () => GoToEpisode(current?.masterEpisode, UIIndex.QuestTop) },
            badge = NewsOf(QuestEpisodeType.Main, QuestEpisodeType.Training, QuestEpisodeType.EquipmentDungeon),
            extraBadgeType = ExtraBadgeType.QUEST_CHAPTER,
            questChapterNums =
                current is null ? null : [(int)current.masterEpisode.EpisodeNumber, current.ChapterNumber],
        };
        menu.eventBanner = new()
        {
            button = { onClick = OnClickEvent },
            badge = NewsOf(QuestEpisodeType.Event),
            isLock = _locks.IsEventTabLocked(),
            extraBadgeType = !_locks.IsEventTabLocked() && _events.HasActiveRankingEpisode()
                ? ExtraBadgeType.EVENT_RANKING
                : ExtraBadgeType.NONE,
        };
        menu.towerBanner = new()
        {
            button = { onClick = OnClickTower },
            badge = NewsOf(QuestEpisodeType.Hard),
            isLock = _locks.IsTowerLocked(),
        };
        menu.multiBanner = new() { button = { onClick = OnClickMulti }, isLock = _locks.IsMultiLocked() };
        menu.expeditionBanner = new() { button = { onClick = OnClickAbyss }, isLock = _locks.IsAbyssLocked() };
    }

    private XIUIBadge.Entity NewsOf(params QuestEpisodeType[] types) => new()
    {
        badgeType = types.Any(_quests.IsUnConfirmQuest)
            ? XIUIBadge.BadgeType.EXCLAMATION_MARK
            : XIUIBadge.BadgeType.NONE,
    };

    private XIUIGlobalMenuAdBannerCell.Entity[] CreateAdBanners() =>
    [
        .. _banners.Find()
            .Where(banner => !_ignored.IsIgnoreMaster(banner.MasterBannerId, MasterType.MasterHomeGlobalMenuBanner))
            .Select(banner => new XIUIGlobalMenuAdBannerCell.Entity
            {
                image = banner.ImagePath,
                title = banner.TransitionType == HomePackTransition.Invalid
                    ? ""
                    : _messages.GetMessage($"GlobalMenu.Banner.{banner.TransitionType}"),
                button = { onClick = () => OnClickAdBanner(banner) },
            }),
    ];

    private void OnClickAdBanner(ModelBanner banner)
    {
        switch (banner.TransitionType)
        {
            case HomePackTransition.Lottery:
                TransitionTo(UIIndex.Lottery);
                break;
            case HomePackTransition.Shop:
                TransitionTo(UIIndex.ShopTop);
                break;
            case HomePackTransition.Quest when _locks.IsEventTabLocked():
                ShowEventLockModal();
                break;
            case HomePackTransition.Quest:
                GoToEpisode(_chapters.GetSync(banner.TransitionValue)?.masterEpisode);
                break;
            case HomePackTransition.FriendInvitation:
                TransitionTo(UIIndex.FriendInvitationTop);
                break;
        }
    }

    private void OnClickEvent()
    {
        if (_locks.IsEventTabLocked()) ShowEventLockModal();
        else GoToEpisode(FirstEpisode(episode => episode.EpisodeType == QuestEpisodeType.Event));
    }

    private void OnClickMulti()
    {
        if (_locks.IsMultiLocked()) OpenConditionsModal(_locks.EventLockQuest(), "Feature.Multi");
        else TransitionTo(UIIndex.MultiTop);
    }

    private void OnClickTower()
    {
        if (_locks.IsTowerLocked())
        {
            OpenConditionsModal(_locks.TowerLockQuest(), "Feature.Tower");
            return;
        }
        Quest.Select(FirstEpisode(episode => episode.IsTower) ?? Quest.selectedEpisode);
        TransitionTo(UIIndex.Tower);
    }

    private void OnClickAbyss()
    {
        if (ActiveAbyssChapter is not { } chapter) return;
        if (_locks.IsAbyssLocked())
        {
            OpenConditionsModal(_locks.AbyssLockQuest(), "Feature.Abyss");
            return;
        }
        Quest.Select(chapter.masterEpisode);
        TransitionTo(UIIndex.Abyss);
    }

    private void ShowEventLockModal() => OpenConditionsModal(_locks.EventLockQuest(), "Feature.Event");

    private MasterQuestEpisode? FirstEpisode(Func<UserQuestEpisode, bool> fits) =>
        _chapters.GetQuestEpisodesSync().FirstOrDefault(fits)?.masterEpisode;

    /// <summary>Without an episode the quests open where they were left.</summary>
    private void GoToEpisode(MasterQuestEpisode? episode, UIIndex? facility = null)
    {
        if (episode is not null)
        {
            Quest.Select(episode);
            Quest.ClearSelectedChapter();
        }
        TransitionTo(UIIndex.QuestEpisodeSelect, facility);
    }
}
