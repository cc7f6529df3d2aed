using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel;

// What the player is told on coming home.
public sealed partial class HomeState
{
    [Field] private readonly GraphTemplate webViewModalState = null!;

    // What the graph names no modal for is passed over.
    [Field] private readonly GraphTemplate? homeLoginAnnouncementState = null, storeReviewState = null;

    [Inject] private readonly PaymentService _paymentService = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly CutOffPurchases _cutOffPurchases = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly UserStartupStatusRepository _userStartupStatusRepository = null!;

    /// <summary>Nothing comes uninvited on top of something else: the rest waits for the next way home.</summary>
    private async Task ShowNoticesAsync(CancellationToken visit)
    {
        var hasBeenTold = _userInfo.currentUIInfo.HasBeenTold;
        if (!hasBeenTold && homeLoginAnnouncementState is not null && _readStateService.ExistsNewImageLoginAnnouncement)
        {
            hasBeenTold = true;
            if (await ShowHomeLoginNotice(visit) is { } banner)
            {
                NextState(banner.Transition, banner.Value);
                return;
            }
        }
        if (_isLeaving) return;
        hasBeenTold = hasBeenTold || await ShowAnnouncement(visit);
        await CompletePurchasesAsync(visit);
        if (_isLeaving || hasBeenTold) return;
        if (_featureLockService.IsShowAbyssReleaseMessage()) await ShowAbyssReleaseModal(visit);
        else TryShowStoreReview();
    }

    /// <summary>Shows the new pictures; gives the target of the one that is tapped, if any.</summary>
    private Task<(HomePackTransition Transition, long Value)?> ShowHomeLoginNotice(CancellationToken visit)
    {
        var choice = new TaskCompletionSource<(HomePackTransition, long)?>();
        var modal = OpenModal(homeLoginAnnouncementState!, new HomeLoginAnnouncementModalConfig
        {
            NextState = (transition, value) => choice.TrySetResult((transition, value)),
        });
        modal.Ended += () => choice.TrySetResult(null);
        return choice.Task.During(visit);
    }

    /// <summary>The news of the day, or else one notice that the server wants seen. True when there was one.</summary>
    private async Task<bool> ShowAnnouncement(CancellationToken visit)
    {
        var url = _userInfo.NeedsDisplayAnnouncement() ? AnnouncementService.GetNoticeUrl : TakeForcedAnnouncement();
        if (url is null) return false;
        await OpenNews(url).ClosedAsync(visit);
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

    private Task ShowAbyssReleaseModal(CancellationToken visit) => _dialogs
        .Tell(this, "General.Notice", _featureLockService.AbyssReleaseMessage(), "General.Close").ClosedAsync(visit);

    /// <summary>Asks right after the chapter that is meant for it, and from then on after every few quests.</summary>
    private void TryShowStoreReview()
    {
        if (storeReviewState is null) return;
        var target = _defineValueRepository.GetLong("STORE_REVIEW_TARGET_QUEST_CHAPTER_ID");
        if (_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorialShowStoreReview)) return;
        if (_userInfo.lastPlayedQuestChapterId is not { } played || !_questRepository.IsClearedChapter(target)) return;

        _userInfo.lastPlayedQuestChapterId = null;
        if (played == target || _userStartupStatusRepository.StoreReviewCheckCount < 1) Open(storeReviewState);
        else _userStartupStatusRepository.StoreReviewCheckCount--;
    }

    private async Task CompletePurchasesAsync(CancellationToken visit)
    {
        _paymentService.UpdateHomeGiftBadge = UpdateHomeGiftBadge;
        var work = _cutOffPurchases.CompleteAsync();
        uiFade.SetConnectingVisible(!work.IsCompleted);
        try
        {
            await work.During(visit);
        }
        finally
        {
            uiFade.SetConnectingVisible(false);
        }
        if (_cutOffPurchases.Dialog is { } result) await result.ClosedAsync(visit);
    }

    private SubStateModule OpenNews(string url) => OpenModal(
        webViewModalState, new WebViewModalConfig { Url = url, Title = _messageRepository.GetMessage("Home.News") });

    /// <summary>Touches are locked from now on; the modal frees them when it has come in.</summary>
    private SubStateModule OpenModal<TConfig>(GraphTemplate modal, TConfig config) where TConfig : class
    {
        uiFade.LockTouch(true);
        return OpenWith(modal, config);
    }
}
