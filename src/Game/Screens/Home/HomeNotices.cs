using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

/// <summary>What the player is told on coming home.</summary>
public sealed class HomeNotices : HomePart
{
    [Inject] private readonly PaymentService _paymentService = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly CutOffPurchases _cutOffPurchases = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly QuestChapterRepository _questRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UserStartupStatusRepository _userStartupStatusRepository = null!;
    [Inject] private readonly UIFade _uiFade = null!;
    [Inject] private readonly Leftovers _leftovers = null!;

    public override IEnumerable<IRepository> Repositories =>
        [_pointRepository, _tutorialRepository, _defineValueRepository, _questRepository];

    /// <summary>Nothing comes uninvited on top of something else: the rest waits for the next way home.</summary>
    public async Task ShowAsync(CancellationToken visit)
    {
        var hasBeenTold = userInfo.currentUIInfo.HasBeenTold;
        if (_leftovers.Any)
            await dialogs.Tell(Screen, "General.Confirm", _leftovers.Take(), "General.Close").ClosedAsync(visit);
        if (!hasBeenTold && Screen.homeLoginAnnouncementState is { } pictures
            && _readStateService.ExistsNewImageLoginAnnouncement)
        {
            hasBeenTold = true;
            if (await ShowHomeLoginNotice(pictures, visit) is { } banner)
            {
                Screen.Offers.NextState(banner.Transition, banner.Value);
                return;
            }
        }
        if (Screen.IsLeaving) return;
        hasBeenTold = hasBeenTold || await ShowAnnouncement(visit);
        await CompletePurchasesAsync(visit);
        if (Screen.IsLeaving || hasBeenTold) return;
        if (locks.IsShowAbyssReleaseMessage()) await ShowAbyssReleaseModal(visit);
        else TryShowStoreReview();
    }

    /// <summary>Shows the new pictures; gives the target of the one that is tapped, if any.</summary>
    private Task<(HomePackTransition Transition, long Value)?> ShowHomeLoginNotice(
        GraphTemplate pictures, CancellationToken visit)
    {
        var choice = new TaskCompletionSource<(HomePackTransition, long)?>();
        var modal = Screen.OpenModal(pictures, new HomeLoginAnnouncementModalConfig
        {
            NextState = (transition, value) => choice.TrySetResult((transition, value)),
        });
        modal.Ended += () => choice.TrySetResult(null);
        return choice.Task.During(visit);
    }

    /// <summary>The news of the day, or else one notice that the server wants seen. True when there was one.</summary>
    private async Task<bool> ShowAnnouncement(CancellationToken visit)
    {
        var url = userInfo.NeedsDisplayAnnouncement() ? AnnouncementService.GetNoticeUrl : TakeForcedAnnouncement();
        if (url is null) return false;
        await Screen.OpenNews(url).ClosedAsync(visit);
        return true;
    }

    private string? TakeForcedAnnouncement()
    {
        var forced = _readStateService.FetchForceDisplayAnnouncements()
            .Find(notice => notice.ShouldDisplayAnnouncement(ForceDisplayType.Home));
        if (forced is null) return null;
        _readStateService.SetAlreadyReadForceDisplayAnnouncement(forced);
        return AnnouncementService.GetNoticeUrlByAnnouncementId(forced.AnnouncementId);
    }

    private Task ShowAbyssReleaseModal(CancellationToken visit) => dialogs
        .Tell(Screen, "General.Notice", locks.AbyssReleaseMessage().TrimEnd(), "General.Close").ClosedAsync(visit);

    /// <summary>Asks right after the chapter that is meant for it, and from then on after every few quests.</summary>
    private void TryShowStoreReview()
    {
        if (Screen.storeReviewState is null) return;
        var target = _defineValueRepository.GetLong("STORE_REVIEW_TARGET_QUEST_CHAPTER_ID");
        if (_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorialShowStoreReview)) return;
        if (userInfo.lastPlayedQuestChapterId is not { } played || !_questRepository.IsClearedChapter(target)) return;

        userInfo.SetLastPlayed(null);
        if (played == target || _userStartupStatusRepository.StoreReviewCheckCount < 1)
            Screen.Open(Screen.storeReviewState);
        else _userStartupStatusRepository.StoreReviewCheckCount--;
    }

    private async Task CompletePurchasesAsync(CancellationToken visit)
    {
        _paymentService.UpdateHomeGiftBadge = Screen.Menu.UpdateHomeGiftBadge;
        var work = _cutOffPurchases.CompleteAsync();
        _uiFade.SetConnectingVisible(!work.IsCompleted);
        try
        {
            await work.During(visit);
        }
        finally
        {
            _uiFade.SetConnectingVisible(false);
        }
        if (_cutOffPurchases.Dialog is { } result) await result.ClosedAsync(visit);
    }

    public override void OnStateEnd() => _paymentService.UpdateHomeGiftBadge = null;
}
