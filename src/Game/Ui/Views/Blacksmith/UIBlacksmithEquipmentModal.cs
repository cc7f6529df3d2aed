/*
 * Switches the smith's modal between its refine and sell pages. Opening it and tapping a tab both
 * end in UpdateTabContents, which selects one tab button and activates its page while it turns the
 * other pair off.
 */
namespace VkoUI;

/// <summary>The smith's bench: one piece to refine on one tab, all others to sell on the other.</summary>
public sealed partial class UIBlacksmithEquipmentModal : UIModalBase
{
    public enum SelectedTab { REFINE, SELL }

    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUITabButton refineTab, sellTab;
    [Part] public readonly XIUIBlacksmithEquipmentRefine refine;
    [Part] public readonly XIUIBlacksmtihEquipmentSell sell;

    public override void OnSet() => UpdateTabContents(entity.selectedTab);

    /// <summary>
    /// Doesn't write the tab back to the entity, so a later OnSet returns to entity.selectedTab.
    /// </summary>
    public void UpdateTabContents(SelectedTab tab)
    {
        Show(refineTab, refine, tab == SelectedTab.REFINE);
        Show(sellTab, sell, tab == SelectedTab.SELL);

        static void Show(XIUITabButton button, XIUICustomBase page, bool isShown)
        {
            button.SetSelected(isShown);
            page.SetActive(isShown);
        }
    }

    protected override void OnFirstSet()
    {
        refineTab.onFastClickCallback += () => UpdateTabContents(SelectedTab.REFINE);
        sellTab.onFastClickCallback += () => UpdateTabContents(SelectedTab.SELL);
    }

    public partial class Entity
    {
        public SelectedTab selectedTab;
    }
}
