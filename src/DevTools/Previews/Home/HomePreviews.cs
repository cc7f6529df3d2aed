/*
 * Tries out the home screen, the front layer with its header and touch cover, and the field
 * balloon. Handlers write to the log, and CheckLogged steps then look for the same text, which
 * ties each expected string to the place that logs it. On the home screen, badge and tutorial
 * changes are written to the menu entries' entities and shown by setting the whole view again,
 * while enabling and disabling acts on the buttons themselves.
 */
using static VkoUI.XIUIBadge;
using static VkoUI.XIUIHomeMenuItem;

namespace VkoUI;

internal sealed class UIHomeViewTestController : VkoUITestControllerInOutBase<UIHomeView, UIHomeView.Entity>
{
    /// <summary>
    /// Paired by position with view.Entries, so the order here must follow the order there. One
    /// text stands twice, so the log cannot tell those two entries apart.
    /// </summary>
    private static readonly string[] Labels =
    [
        "お知らせ", "フレンド", "ミッション", "プレゼントボックス", "ニコニコ", "編成", "鍛冶屋", "強化", "強化", "ガチャ", "ショップ",
        "マルチ", "クエスト",
    ];

    /// <summary>
    /// All entries are locked before the single unlocks are awaited, so that Unlock has something
    /// to open. The check then reads the controller's entity, not the view, to see that the new
    /// state has reached the data.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap an offer", "click packItems/cell0/button"),
        CheckLogged("パックアイテムタップ"),
        Step("Count on all", () => SetBadge(BadgeType.VALUE, 120)),
        Step("Mark all", () => SetBadge(BadgeType.EXCLAMATION_MARK, 0)),
        Step("Lock all", () => SetTutorialState(TutorialState.LOCK)),
        Step("Tap a locked entry", "click quest/button"),
        CheckLogged("クエスト"),
        Await("Unlock the blacksmith", () => view.equipment.Unlock()),
        Await("Unlock the errands", () => view.mission.Unlock()),
        Await("Unlock co-op play", () => view.multiPlay.Unlock()),
        Check("They are open", () => entity.multiPlay.tutorialState == TutorialState.COMPLETED),
        Step("Open all", () => SetTutorialState(TutorialState.COMPLETED)),
        Step("Disable all", () => SetButtonEnabled(false)),
        Step("Enable all", () => SetButtonEnabled(true)),
    ];

    /// <summary>
    /// The seven offers cover the label and expiry cases by index.
    /// </summary>
    protected override UIHomeView.Entity CreateEntity() => new()
    {
        packItems = CreateTable<XIUIHomePackItem.Entity>(7, (number, pack) =>
        {
            // Even offers take the first picture and odd ones the second.
            pack.icon = number % 2 == 0 ? "ImageAssets/Home/Pack_Lunch" : "ImageAssets/Home/Pack_Bingo";
            // The fourth offer has an empty label, to show the layout without text.
            pack.label = number == 3 ? "" : $"Offer {number + 1}";
            // Odd offers have null here, meaning no expiry text; offers 0, 2, 4 and 6 have 2, 4, 6
            // and 8 days left.
            pack.expired = number % 2 == 0 ? $"{number + 2} days left" : null;
            pack.button.onClick = () => Log("パックアイテムタップ");
        }),
    };

    protected override void OnSetViewUpdateAfter()
    {
        // Zip stops at the shorter sequence, so an entry beyond the last label would get no
        // handler. Each handler captures its own label.
        foreach (var (entry, label) in view.Entries.Zip(Labels)) entry.entity.button.onClick = () => Log(label);
    }

    /// <summary>
    /// The flag is inverted, since the button stores a lock: true for isEnabled clears isLock.
    /// </summary>
    private void SetButtonEnabled(bool isEnabled) =>
        Array.ForEach(view.Entries, entry => entry.button.isLock = !isEnabled);

    private void SetTutorialState(TutorialState state) => Change(entry => entry.tutorialState = state);

    private void SetBadge(BadgeType type, int value) =>
        Change(entry => (entry.badge.badgeType, entry.badge.badgeValue) = (type, value));

    /// <summary>
    /// Applies one change to the entity of each menu entry, then redraws once after the loop. The
    /// redraw passes the controller's entity, so a change shows only if the entries hold parts of
    /// that same entity.
    /// </summary>
    private void Change(Action<XIUIHomeMenuItem.Entity> change)
    {
        foreach (var entry in view.Entries) change(entry.entity);
        view.Set(entity);
    }
}

internal sealed class UIFrontViewTestController : VkoUITestControllerInOutBase<UIFrontView, UIFrontView.Entity>
{
    /// <summary>
    /// The cover is shown twice, first plain and then with a snapshot, and the tap comes in between
    /// so that its log line can be checked.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Unfold the rank", "click rankExpButton", "see rankExpDetail"),
        Step("Unfold the stamina", "click recoveryTimeButton", "expect eventStaminaRecoveryTime \"00:03:12\""),
        Step("Fold both", () => view.header.CloseDetail()),
        Step("Hide the header", () => view.HideHeader()),
        Step("Show the header", () => view.ShowHeader()),
        Step("Buttons behind", () => view.BringButtonToFront(false)),
        Step("Cover the touches", () => view.ShowTouchCover()),
        Step("Tap the cover", "click touchCover"),
        CheckLogged("OnClicked TouchCover"),
        Step("Cover with a snapshot", () =>
        {
            // Set before the cover is shown, so that ShowTouchCover finds the flag already on.
            view.touchCover.useSnapShot = true;
            view.ShowTouchCover();
        }),
        Step("Uncover", () => view.HideTouchCover()),
        Step("Buttons in front", () => view.BringButtonToFront(true)),
    ];

    /// <summary>
    /// Current stamina is above its maximum, 120 against 100, which shows the overfull case, while
    /// event stamina is below it at 37. The event recovery time is the text that the stamina step
    /// expects.
    /// </summary>
    protected override UIFrontView.Entity CreateEntity() => new()
    {
        header = new()
        {
            rank = 128, rankExp = 1240, rankGauge = { value = 2, max = 3 },
            currentStamina = 120, maxStamina = 100, currentEventStamina = 37, maxEventStamina = 100,
            staminaRecoveryTime = "Full", staminaFullRecoveryTime = "Full",
            eventStaminaRecoveryTime = "00:03:12", eventStaminaFullRecoveryTime = "05:13:12",
            gemAmount = "9,999,999+", lucreAmount = "123,456,789",
        },
        touchCover = { onClick = () => Log("OnClicked TouchCover") },
    };
}

internal sealed class XIUIFieldBalloonTestController
    : VkoUITestControllerInOutBase<XIUIFieldBalloon, XIUIFieldBalloon.Entity>
{
    /// <summary>
    /// The balloon goes out before it comes back in. CreateEntity attaches no handlers, so the two
    /// logged texts do not come from this class.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap it", "pause 0.3", "click simpleAnimation/button"),
        CheckLogged("onClick"),
        Step("Out", () => view.Out()),
        CheckLogged("onCompletedOutAnimation"),
        Step("In", () => view.In()),
    ];

    protected override XIUIFieldBalloon.Entity CreateEntity() =>
        new() { balloonIcon = XIUIFieldBalloon.BalloonIcon.SHOP };
}
