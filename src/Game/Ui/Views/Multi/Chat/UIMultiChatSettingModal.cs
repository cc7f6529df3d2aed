namespace VkoUI;

/// <summary>The player's order of stamps and phrases, and whether they are sent: a page for each kind.</summary>
public sealed partial class UIMultiChatSettingModal : UIModalBase
{
    public enum Tab { STAMP, FIXED_PHRASE }

    [Part] public readonly XIUIMultiChatSettingContents stampContents, fixedPhraseContents;
    [Part] public readonly XIUITabButton tabStampButton, tabFixedPhraseButton;

    private Tab _selectedTab;

    [Spare] public Tab GetSelectedTab() => _selectedTab;

    public override void OnSet() => SetSelectedTab(entity.selectedTab);

    public void SetSelectedTab(Tab tab)
    {
        entity.selectedTab = _selectedTab = tab;
        tabStampButton.SetSelected(tab == Tab.STAMP);
        tabFixedPhraseButton.SetSelected(tab == Tab.FIXED_PHRASE);
        stampContents.canvasGroup.Show(tab == Tab.STAMP);
        fixedPhraseContents.canvasGroup.Show(tab == Tab.FIXED_PHRASE);
    }

    protected override void OnFirstSet()
    {
        tabStampButton.onFastClickCallback = () => SetSelectedTab(Tab.STAMP);
        tabFixedPhraseButton.onFastClickCallback = () => SetSelectedTab(Tab.FIXED_PHRASE);
    }

    public partial class Entity
    {
        public Tab selectedTab;
    }
}
