/*
 * Shows a memory gem on tabs with a page each and switches between them. Tabs pairs each button
 * with its page, and _selectedTab holds the number of the chosen pair, counted from 1. OnFirstSet
 * binds the taps, OnSet applies the record through SelectedTab, and the in and out animations move
 * whichever page that left shown.
 */
namespace VkoUI;

/// <summary>
/// One memory gem on up to four tabs: the choice of a gem, its story, its level-up and its limit break.
/// </summary>
public sealed partial class UIMemoryGemDetailsView : UIClassBase
{
    public enum MemoryGemDetailsTabType { THREE_TAB, FOUR_TAB }

    /// <summary>
    /// Each number is the place in Tabs plus one, so a change of order there has to be matched
    /// here.
    /// </summary>
    public const int DetailsTab = 1, StoryTab = 2, RefineTab = 3, LimitBreakTab = 4;

    [Part] public readonly XIUITabButton detailsTab, storyTab, refineTab, limitBreakTab;
    [Part] public readonly XIUIMemoryGemDetailsContainer detailsContainer;
    [Part] public readonly XIUIMemoryGemDetailsStoryContainer storyContainer;
    [Part] public readonly XIUIMemoryGemDetailsRefineContainer refineContainer;
    [Part] public readonly XIUIMemoryGemDetailsLimitBreakContainer limitBreakContainer;
    [Part] public readonly XIUICharacterThumbnail character;

    [Field] private readonly CanvasGroup _container;
    [Field] private readonly SceneObject _characterSetFrame;

    private int _selectedTab = DetailsTab;

    private (XIUITabButton Tab, XIUIMemoryGemPage Page)[] Tabs => field ??=
    [
        (detailsTab, detailsContainer), (storyTab, storyContainer), (refineTab, refineContainer),
        (limitBreakTab, limitBreakContainer),
    ];

    /// <summary>
    /// Tab 3 reads place 2, the refine page. A number outside 1 to 4 yields a default pair, whose
    /// page is null.
    /// </summary>
    private XIUIMemoryGemPage? ShownPage => Tabs.ElementAtOrDefault(_selectedTab - 1).Page;

    public int GetSelectedTab() => _selectedTab;
    public void SetEnableCharacterFrame(bool enable) => _characterSetFrame.ActiveSelf = enable;

    public void SelectedTab(int tabNo)
    {
        _selectedTab = tabNo;
        // For an unknown number the tabs and pages stay as they are, though the number is kept and
        // the animations then find no page to slide.
        if (ShownPage is not { } shown) return;
        foreach (var (tab, page) in Tabs)
        {
            tab.SetSelected(page == shown);
            page.SetActive(page == shown);
            // The tween ends before the reset, or it could move the page away again.
            if (page != shown) page.CancelTween();
            if (page != shown) page.ResetPosition();
        }
    }

    public void UpdateDetailsTab()
    {
        // THREE_TAB hides the button, not the page: a record with three tabs has to select 2, 3 or
        // 4, as the default of 1 would still open the details.
        detailsTab.SetActive(entity.memoryGemDetailsTabType == MemoryGemDetailsTabType.FOUR_TAB);
        foreach (var (tab, _) in Tabs) tab.SetEnabled(!tab.entity.isLock);
    }

    public void PlayInAnimation()
    {
        In();
        ShownPage?.PlaySlideInAnimation(null);
        // Touches are let in as the slide in begins, and shut out as the slide out begins.
        _container.BlocksTouches = true;
    }

    public void PlayOutAnimation()
    {
        Out();
        ShownPage?.PlaySlideOutAnimation(null);
        _container.BlocksTouches = false;
    }

    public override void OnSet()
    {
        SetEnableCharacterFrame(entity.isCharacterSet);
        UpdateDetailsTab();
        SelectedTab(entity.selectedTab);
    }

    protected override void OnFirstSet()
    {
        // Place 0 becomes tab 1; index is new in each round, so each callback keeps its own
        // number.
        foreach (var (index, (tab, _)) in Tabs.Index()) tab.onFastClickCallback = () => SelectedTab(index + 1);
    }

    public partial class Entity
    {
        public int selectedTab = DetailsTab;
        public MemoryGemDetailsTabType memoryGemDetailsTabType = MemoryGemDetailsTabType.FOUR_TAB;
        public bool isCharacterSet;
    }
}
