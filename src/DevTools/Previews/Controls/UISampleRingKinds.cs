/*
 * Shows three ring menus on one page, each with as many entries as its own MENU_MAX constant says.
 * CreateEntity only numbers the entries; the spin-in starts in OnSetViewUpdateAfter, once the
 * rings have been given them. The script checks that the rings have stopped moving, that their
 * first labels differ and that a click reaches the right entry.
 */
namespace VkoUI;

public sealed partial class UISampleRingKinds : UIClassBase
{
    [Part] public readonly XIUITopMenuCircleSelector shop, refine, smithy;
}

public sealed class UISampleRingKindsTestController : ControlPreview<UISampleRingKinds, UISampleRingKinds.Entity>
{
    protected override string About => "The rings of the shop, of refining and of the smithy.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("All are in", () => Rings.All(ring => !ring.isAnimation)),
        Check("Each has its own entries", () => Rings.Select(FirstTerm).Distinct().Count() == Rings.Length),
        Step("Choose the last of seven", "click refine/item06/button"),
        CheckLogged("refine.circleItems[6]"),
    ];

    private XIUITopMenuCircleSelector[] Rings => [view.shop, view.refine, view.smithy];

    protected override UISampleRingKinds.Entity CreateEntity() => new()
    {
        shop = { circleItems = Items(ShopTopMenuCircleButtonSetting.MENU_MAX) },
        refine = { circleItems = Items(RefineTopMenuCircleButtonSetting.MENU_MAX) },
        smithy = { circleItems = Items(BlacksmithTopMenuCircleButtonSetting.MENU_MAX) },
    };

    protected override void OnSetViewUpdateAfter()
    {
        foreach (var ring in Rings) ring.StartInAnimation();
    }

    /// <summary>
    /// Reads the localisation term of entry 0, so a ring must have at least one entry with a
    /// Localize below it; First throws otherwise.
    /// </summary>
    private static string FirstTerm(XIUITopMenuCircleSelector ring) =>
        ring.circleSelector.circleView.GetMenuItemAt(0)!.Object.GetBelow<Localize>().First().Term;

    private static UITopMenuCircleItem.Entity[] Items(int count) =>
        CreateTable<UITopMenuCircleItem.Entity>(count, (i, item) => item.circleButton.itemType = i);
}
