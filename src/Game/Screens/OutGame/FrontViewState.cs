/*
 * Connects the header with the user status and the wallet for as long as this state runs. RunAsync
 * wires the buttons, subscribes to both repositories, fills the header once by calling the
 * handlers itself and then refreshes the status every second. The handlers change the one shared
 * header entity and pass it to the view with Set. Buttons open modals through OpenModal or publish
 * a jump to the profile, and OnStateEnd undoes the subscriptions.
 */
namespace Tarnel;

/// <summary>Keeps the header up to date and answers its buttons, under whichever screen is shown.</summary>
public sealed class FrontViewState : VkoStateBehaviour
{
    [Field] private readonly GraphTemplate globalMenuModalState = null!, hcShopState = null!;
    [Field] private readonly GraphTemplate staminaRecoverSelectTypeState = null!;

    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly MessageRepository _messageRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly PaymentService _paymentService = null!;
    [Inject] private readonly CutOffPurchases _cutOffPurchases = null!;
    [Inject] private readonly UIFrontView _uiFront = null!;
    [Inject] private readonly UserInfo _userInfo = null!;
    [Inject] private readonly MobileNotificationResolver _mobileNotificationResolver = null!;

    private SubStateModule? _globalMenu;

    /// <summary>Set by a screen that answers the menu button itself, and cleared when it leaves.</summary>
    public Action? OnClickMenuButton { get; set; }

    /// <summary>
    /// The same object that Initialize receives; a change to it is passed on by the Set call that
    /// follows.
    /// </summary>
    private XIUIHeader.Entity Header => _uiFront.entity.header;

    public void ShowGlobalMenuModal()
    {
        // Ignores a second request while the menu is open; the Ended handler below clears the
        // field and so allows the next one.
        if (_globalMenu is not null) return;
        _globalMenu = OpenModal(globalMenuModalState);
        _globalMenu.Ended += () => _globalMenu = null;
    }

    [Spare] public void CloseGlobalMenuModal()
    {
        // The field isn't cleared here, because that is left to the Ended handler.
        if (_globalMenu is not null) RemoveModule(_globalMenu);
    }

    protected override IRepository[] Needs =>
        [_defineValueRepository, _messageRepository, _userStatusRepository, _pointRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        var entity = _uiFront.entity;
        entity.menuButton.onClick = OnMenuButton;
        entity.header.staminaButton.onPress = OnStaminaButton;
        entity.header.profileButton.onClick = GoToProfile;
        entity.header.gemButton.onPress =
            () => OpenModal(hcShopState, own => own.BindInstance(new HcShopTopStateParam()));
        entity.useHeader = entity.useTouchCover = false;

        _userStatusRepository.OnModelUpdate += OnUpdateUserStatus;
        _pointRepository.OnModelUpdate += OnUpdatePoint;
        // The events tell only of later changes, so the present values are put in by hand. The
        // null for the earlier status says that there is nothing to compare with.
        OnUpdateUserStatus(null, _userStatusRepository.GetUserStatus());
        OnUpdatePoint(null, _pointRepository.GetGoldSync());
        OnUpdatePoint(null, _pointRepository.GetGemSync());
        _uiFront.Initialize(entity);

        // Without a way back it is the village's emblem.
        _uiFront.backButton.uiButton!.onRefusedClick = GoToProfile;
        _paymentService.Restored = () => _cutOffPurchases.CompleteAsync().Forget("Completing a purchase");

        while (true)
        {
            // The recovery times run down without any model update, so they are redrawn each
            // second. ShowStatus is called directly, since going through OnUpdateUserStatus would
            // also run the notification update every second. The loop has no exit of its own and
            // ends with the visit.
            await Wait.RealSeconds(1).During(visit);
            ShowStatus(_userStatusRepository.GetUserStatus());
        }
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        // Takes back what RunAsync attached, or the service and repositories would go on calling a
        // state that has ended.
        _paymentService.Restored = null;
        _userStatusRepository.OnModelUpdate -= OnUpdateUserStatus;
        _pointRepository.OnModelUpdate -= OnUpdatePoint;
    }

    private void OnUpdateUserStatus(UserStatus? before, UserStatus? status)
    {
        if (status is null) return;
        ShowStatus(status);
        _mobileNotificationResolver.OnUpdateStaminaNotification(before, status);
    }

    private void ShowStatus(UserStatus status)
    {
        var (header, normal, ofEvents) = (Header, status.Stamina, status.EventStamina);
        (header.currentStamina, header.maxStamina) = (normal.Quantity, normal.MaxQuantity);
        header.staminaRecoveryTime = TimeOf(normal, normal.TimeToNextRecover);
        header.staminaFullRecoveryTime = TimeOf(normal, normal.TimeToFullRecover);
        (header.currentEventStamina, header.maxEventStamina) = (ofEvents.Quantity, ofEvents.MaxQuantity);
        header.eventStaminaRecoveryTime = TimeOf(ofEvents, ofEvents.TimeToNextRecover);
        header.eventStaminaFullRecoveryTime = TimeOf(ofEvents, ofEvents.TimeToFullRecover);
        (header.rank, header.rankExp) = (status.Level, status.GetRequiredExpForNext());
        header.rankGauge.max = status.GetMaxRequiredExpForNext();
        header.rankGauge.value = status.GetCurrentLevelExp();
        _uiFront.header.Set(header);
    }

    /// <summary>
    /// A gauge at or above its maximum shows the full label instead of a time: 40 of 40 and 55 of
    /// 40 are both full, 39 of 40 shows the time.
    /// </summary>
    private string TimeOf(UserStamina gauge, string time) =>
        gauge.Quantity < gauge.MaxQuantity ? time : _messageRepository.GetMessage("Home.IsFull");

    private void OnUpdatePoint(ModelPoint? before, ModelPoint? wallet)
    {
        // A null wallet or one of another category matches neither test and leaves without a
        // redraw.
        if (wallet?.PointCategory == PointCategory.Gem)
            Header.gemAmount = AmountOf(wallet, "ITEM_GEM_MAX_DISPLAY_AMOUNT");
        else if (wallet?.PointCategory == PointCategory.Gold)
            Header.lucreAmount = AmountOf(wallet, "ITEM_LUCRE_MAX_DISPLAY_AMOUNT");
        else
            return;
        _uiFront.header.Set(Header);
    }

    private string AmountOf(ModelPoint wallet, string capName)
    {
        // Where the cap isn't defined, the fallback is so high that no int amount exceeds it.
        var cap = _defineValueRepository.GetInt(capName, int.MaxValue);
        // With a cap of 999, an amount of 1200 is shown as 999 with a plus sign, while exactly 999
        // has none.
        var shown = Wording.Culture.Number(Math.Min(wallet.CurrentQuantity, cap));
        return wallet.CurrentQuantity > cap ? shown + "+" : shown;
    }

    private void OnMenuButton()
    {
        // A screen's own handler replaces the global menu instead of adding to it, and during the
        // tutorial neither runs.
        if (_userInfo.IsTutorialPlaying) TutorialLogger.Log("Global Menu Tutorial Lock");
        else (OnClickMenuButton ?? ShowGlobalMenuModal)();
    }

    /// <summary>Where the menu is shut, nobody may leave by the header either.</summary>
    private void GoToProfile()
    {
        if (!_userInfo.IsTutorialPlaying && !_uiFront.menuButton.isLock)
            World.Messages.Publish(new OutGameTransition(UIIndex.Profile, _userInfo));
    }

    private void OnStaminaButton()
    {
        // One gauge with room is enough: 40 of 40 with 3 of 5 event stamina still opens the
        // choice. Only when both are full does the alert appear.
        if (Header.currentStamina < Header.maxStamina || Header.currentEventStamina < Header.maxEventStamina)
        {
            OpenModal(staminaRecoverSelectTypeState);
            return;
        }
        // The alert is opened by the dialog factory and not by OpenModal, so the lock and the
        // closing of the detail are repeated here.
        uiFade.LockTouch(true);
        _uiFront.header.CloseDetail();
        var alert = UIGenericModal.CreateAlertEntity(
            _messageRepository.GetMessage("Quest.StaminaRecoverTitle"),
            _messageRepository.GetMessage("Quest.UnableStaminaRecover"), _messageRepository.Close(), cancelable: true);
        _dialogs.Open(alert, owner: this);
    }

    /// <summary>Touches are locked from the tap on; the modal frees them when it has come in.</summary>
    private SubStateModule OpenModal(GraphTemplate modal, Action<Container>? bind = null)
    {
        uiFade.LockTouch(true);
        _uiFront.header.CloseDetail();
        return Open(modal, bind);
    }
}
