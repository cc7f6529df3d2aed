/*
 * Exercises one ring menu through spins in and out with different numbers of entries, beside three
 * plain entries with a badge, a tutorial mark and a lock. CreateEntity hooks the ring's finish
 * callbacks to the log before the first spin starts. After a view update OnSetViewUpdateAfter
 * starts the spin in, so SpinIn has only to reset the ring, change the entries and call Set, and
 * the script watches for the In or Out line.
 */
namespace VkoUI;

public sealed partial class UISampleRingMenu : UIClassBase
{
    [Part] public readonly XIUITopMenuCircleSelector ring;
    [Part] public readonly XIUITopMenuItem shop, smith, tower;
}

public sealed class UISampleRingMenuTestController : ControlPreview<UISampleRingMenu, UISampleRingMenu.Entity>
{
    protected override string About => "The ring of the top screens, and their plain entries.";

    /// <summary>
    /// Four entries lie 90 degrees apart, so index 3 is expected at -270.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        CheckLogged("In"),
        Step("Choose an entry", "click ring/item02/button"),
        CheckLogged("Entry 2"),
        Step("A locked one only says why", "click ring/item04/button"),
        CheckLogged("onRefused"),
        Step("Spin out", view.ring.StartOutAnimation),
        CheckLogged("Out"),
        Step("Spin in with four", () => SpinIn(4)),
        CheckLogged("In"),
        Check("At right angles", () => view.ring.circleSelector.circleView.GetMenuItemAt(3)!.rotation == -270),
        Step("Without any", () => SpinIn(0)),
        CheckLogged("In"),
        Step("With all again", () => SpinIn(FormationTopMenuCircleButtonSetting.MENU_MAX)),
        CheckLogged("In"),
    ];

    protected override UISampleRingMenu.Entity CreateEntity()
    {
        view.ring.onFinishedIn = _ => Log("In");
        view.ring.onFinishedOut = _ => Log("Out");
        return new()
        {
            ring = { circleItems = Items(FormationTopMenuCircleButtonSetting.MENU_MAX) },
            shop = { badgeCount = 2, message = "New wares" },
            smith = { isTutorial = true },
            tower = { isLock = true },
        };
    }

    protected override void OnSetViewUpdateAfter() => view.ring.StartInAnimation();

    /// <summary>
    /// Entry 2 carries a badge of 4, entry 4 is locked and entry 5 disabled, so a ring of four has
    /// neither of the last two.
    /// </summary>
    private UITopMenuCircleItem.Entity[] Items(int count) => CreateTable<UITopMenuCircleItem.Entity>(
        count, (i, item) => item.circleButton = new()
        {
            itemType = i, isLock = i == 4, isEnabled = i != 5,
            button = { onClick = () => Log($"Entry {i}") },
            badge = { badgeType = XIUIBadge.BadgeType.VALUE, badgeValue = i == 2 ? 4 : 0 },
        });

    private void SpinIn(int count)
    {
        // This marker separates the In of the coming spin from the one before it in the log.
        Log($"{count} entries");
        view.ring.ResetAnimation();
        entity.ring.circleItems = Items(count);
        Set();
    }
}
