/*
 * Builds one banner per announcement and lets the player follow one or close the modal. Every way
 * out, a failed load included, goes through Answer, which runs a single callback of the config and
 * then exits.
 */
namespace Tarnel;

/// <summary>Shows the unread picture announcements over the home screen. They then all count as read.</summary>
public sealed class HomeLoginAnnouncementModalState : ModalState<UIHomeLoginNoticeModal>
{
    [Inject] private readonly HomeLoginAnnouncementModalConfig _config = null!;
    [Inject] private readonly LoginAnnouncementRepository _loginAnnouncementRepository = null!;
    [Inject] private readonly ReleaseRepository _releaseRepository = null!;
    [Inject] private readonly LotteryShopRepository _lotteryShops = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;

    private bool _isAnswered;

    protected override IRepository[] Needs => [_loginAnnouncementRepository, _releaseRepository, _lotteryShops];

    protected override void Show()
    {
        var announcements = _readStateService.FetchImageLoginAnnouncements();
        // Comes after the fetch, which asks for the unread ones. They count as read even if the
        // player follows only one banner.
        _readStateService.SetAlreadyReadAllImageLoginAnnouncement();
        uiFade.FadeOutToBlack(UIConstant.FADE_DURATION);
        view.Initialize(new UIHomeLoginNoticeModal.Entity
        {
            modal = { closeButton = { onClick = Close }, onClickBackground = Close },
            noticeBannerCells = [.. announcements.Select(CreateBannerCell)],
        });
    }

    /// <summary>
    /// Closes as the button would, so the opener still gets its RemoveModal call.
    /// </summary>
    protected override void OnLoadFailed(Exception error) => Close();

    private XIUIHomeLoginNoticeBannerCell.Entity CreateBannerCell(ModelLoginAnnouncement announcement)
    {
        var targets = container.Create<AnnouncementTargets>();
        return new()
        {
            image = announcement.ImagePath,
            title = targets.NameOf(announcement),
            periodInfoText = targets.CloseAtText(announcement),
            button = { onClick = () => Answer(GoToTarget) },
        };

        void GoToTarget() => _config.NextState?.Invoke(announcement.TransitionType, announcement.TargetId);
    }

    private void Close() => Answer(_config.RemoveModal);

    private void Answer(Action? answer)
    {
        // Only the first answer counts. The flag is set before the callback runs, so a second tap,
        // or a Close from within the callback, does nothing. A missing callback still exits.
        if (_isAnswered) return;
        _isAnswered = true;
        answer?.Invoke();
        Exit();
    }
}
