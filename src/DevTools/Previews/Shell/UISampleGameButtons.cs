/*
 * Lays out the game's buttons, badges and check boxes to compare their states. What the record
 * doesn't carry, such as disabled, locked or too dear, is put on the parts once in OnFirstSet;
 * labels, amounts and handlers come from CreateEntity. The operations then press the parts and
 * read the log or the shown text.
 */
namespace VkoUI;

/// <summary>The game's buttons and marks side by side.</summary>
public sealed partial class UISampleGameButtons : UIClassBase
{
    [Part] public readonly XIUIButtonExtends plain, cancel, disabled, locked, choice;
    [Part] public readonly XIUICommonButton common;
    [Part] public readonly XIUIAmountButton amount, tooDear;
    [Part] public readonly XIUICounterButton counter;
    [Part] public readonly XIUIBadge few, many, news;
    [Part] public readonly XIUICheckBox box, fixedBox;
    [Part] public readonly XIUICampaing campaign;

    /// <summary>
    /// Disabling and locking differ: a locked button still reports its press, while a disabled one
    /// stays silent. fixedBox is disabled too, and keeps the check its record gives it.
    /// </summary>
    protected override void OnFirstSet()
    {
        disabled.SetEnabled(false);
        locked.button.IsTouchableLock = true;
        tooDear.amountButton.SetAmountColor(XIUITextExtends.ColorType.NEGATIVE);
        fixedBox.isEnabled = false;
    }
}

public sealed class UISampleGameButtonsTestController
    : VkoUITestControllerInOutBase<UISampleGameButtons, UISampleGameButtons.Entity>
{
    protected override string Chapter => "Screens";
    protected override string About => "Buttons with their sounds and locks, badges and check boxes.";

    /// <summary>
    /// The second check expects the same entry as the first, as the press on the disabled button
    /// must leave none. The choice button is pressed twice to see it go to "Selected" and back to
    /// "Choose".
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A locked one still tells", "click locked"),
        CheckLogged("locked.onClick"),
        Step("A disabled one doesn't", "click disabled"),
        CheckLogged("locked.onClick"),
        Step("Choose", "click choice", "expect choice \"Selected\"", "click choice", "expect choice \"Choose\""),
        Step("Check the box", "click box/origin"),
        CheckLogged("Checked: True"),
        Step("Badges stop at 99", "expect many \"99+\"", "expect news \"!\""),
    ];

    protected override UISampleGameButtons.Entity CreateEntity() => new()
    {
        choice = { onClick = () => view.choice.SetSelected(!view.choice.button.IsSelected) },
        common = { label = "From its record" },
        amount = { label = "Draw ten", icon = "Icon/gem", amount = 3000, badge = Badge(1) },
        tooDear = { label = "Refine", icon = "Icon/gold", amount = 125000 },
        counter = { counter = [2, 5] },
        few = Badge(3),
        many = Badge(120),
        news = { badgeType = XIUIBadge.BadgeType.EXCLAMATION_MARK },
        box =
        {
            label = "Skip stories", onValueChanged = isChecked => Log($"Checked: {isChecked}"),
            origin = { onClick = () => { } },
        },
        fixedBox = { label = "Not now", isChecked = true },
        campaign = { message = "Lantern week: quests cost half the stamina" },
    };

    /// <summary>
    /// Gives a badge that shows a number. The count is passed on as it is: 120 goes into the
    /// record, and the view makes "99+" of it.
    /// </summary>
    private static XIUIBadge.Entity Badge(int count) =>
        new() { badgeType = XIUIBadge.BadgeType.VALUE, badgeValue = count };
}
