namespace Tarnel;

/// <summary>The global menu. What it opens lies over it; a jump to another screen ends it with its own.</summary>
public sealed partial class UIGlobalMenuModalState : ModalState<UIGlobalMenuModal>
{
    [Inject] private readonly BannerRepository _banners = null!;
    [Inject] private readonly BingoMissionRepository _bingoMissions = null!;
    [Inject] private readonly QuestChapterRepository _chapters = null!;
    [Inject] private readonly MissionRepository _missions = null!;
    [Inject] private readonly UserGiftRepository _gifts = null!;
    [Inject] private readonly UserLinkLevelRepository _linkLevels = null!;
    [Inject] private readonly UserStatusRepository _status = null!;
    [Inject] private readonly EventRepository _events = null!;
    [Inject] private readonly IgnoreMasterRepository _ignored = null!;
    [Inject] private readonly MessageRepository _messages = null!;
    [Inject] private readonly GiftService _giftService = null!;
    [Inject] private readonly ReadStateService _readState = null!;
    [Inject] private readonly FeatureLockService _locks = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private bool _isTransition;

    protected override bool LeavesAtOnce => _isTransition;

    protected override IRepository[] Needs =>
        [_bingoMissions, _banners, _chapters, _messages, _linkLevels, _status, _events, _ignored];

    protected override IStateModule[] Modules => [.. base.Modules, new LoadBadgesModule(this)];

    protected override void Show()
    {
        var entity = new UIGlobalMenuModal.Entity
        {
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
            adBannerCells = CreateAdBanners(),
            subFuncCells = CreateSubMenus(),
        };
        FillFeatureBanners(entity);
        view.Initialize(entity);
    }

    protected override void OnClosed() =>
        World.Messages.Publish(new OutGameMessage(OutGameMessage.MessageType.CLOSE_GLOBAL_MENU));

    /// <param name="facility">Before which the hero stands when the player comes home again.</param>
    private void TransitionTo(UIIndex index, UIIndex? facility = null)
    {
        if (_isTransition) return;
        _isTransition = true;
        if (facility is { } place) _userInfo.currentUIInfo.StandAt(place);
        World.Messages.Publish(new OutGameTransition(index, _userInfo));
    }

    private void OpenConditionsModal(long masterQuestChapterId, string featureLabel) => _dialogs.Tell(
        this, "General.Notice", _locks.ConditionMessage(masterQuestChapterId, featureLabel), "General.Close");

    /// <summary>What the badges count. The menu is worth having without the number of presents.</summary>
    private sealed class LoadBadgesModule(UIGlobalMenuModalState menu) : LoadingStateModule
    {
        protected override async Task LoadAsync()
        {
            var gifts = menu._gifts.Initialized ? Task.CompletedTask : menu._giftService.RequestGiftGetsAsync();
            gifts.Forget("Counting the presents");
            await menu._readState.Prepare();
            await gifts.Settled();
        }
    }
}
