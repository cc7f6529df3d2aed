/*
 * Shows a character with five tabs, of which one page is open at a time. OnSet fills the view from
 * the entity, but lets it choose the tab only for the first record after ResetInitialize, so later
 * records leave the player's tab open. SelectedTab switches the pages and fits the pedestal and
 * the background to them. The ways in and out all meet in Play, and swipes end in the entity's
 * left and right actions.
 */
using static VkoUI.UIGestureData;

namespace VkoUI;

/// <summary>One character as a figure, beside five tabs of what it is and how it can grow.</summary>
public sealed partial class UICharacterDetailsView : UIClassBase
{
    /// <summary>
    /// Numbered from 1, because SelectedTab compares these values with the index in Tabs plus one.
    /// </summary>
    public enum CharacterDetailContentType { DETAILS = 1, REFINE, AUMRA_BOARD, EVOLUTION, STATUS_WATER }
    public enum Transition { NONE, DEFAULT, EQUIPMENT_CHANGE_VIEW }

    private const float BACKGROUND_MIN_HEIGHT = 647, BACKGROUND_MAX_HEIGHT = 830;
    private const float ScaleInWheel = 0.62f, LiftInWheel = 170;

    [Part] public readonly XIUIButtonExtends leftButton, rightButton;
    [Part] public readonly XIUITabButton detailsTab, refineTab, aumraBoardTab, evolutionTab, statusWaterTab;
    [Part] public readonly XIUICharacterDetails detailsContainer;
    [Part] public readonly XIUIButtonExtends toggleButton;
    [Part] public readonly XIUICharacterDetailsRefine refineContainer;
    [Part] public readonly XIUICharacterDetailsAumraBoard aumraBoardContainer;
    [Part] public readonly XIUICharacterDetailsEvolution evolutionContainer;
    [Part] public readonly XIUICharacterDetailsStatusWater statusWaterContainer;
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly SceneObject _aumraBoardBg;
    [Field] private readonly RectTransform _tabContainerBg, _pedestal;
    [Field] private readonly UISwipeRecognizer _swipe;
    [Field] private readonly CanvasGroup _memoryGemCanvasGroup;

    /// <summary>
    /// Set once a record has chosen the tab, and cleared by ResetInitialize.
    /// </summary>
    private bool _isInitialized;
    private int _selectedTab = (int)CharacterDetailContentType.DETAILS;

    /// <summary>
    /// The order must be that of CharacterDetailContentType: tab number 3, AUMRA_BOARD, is the
    /// entry at index 2. Built at first use and then kept.
    /// </summary>
    private (XIUITabButton Tab, XIUICustomBase Page)[] Tabs => field ??=
    [
        (detailsTab, detailsContainer), (refineTab, refineContainer), (aumraBoardTab, aumraBoardContainer),
        (evolutionTab, evolutionContainer), (statusWaterTab, statusWaterContainer),
    ];

    /// <summary>
    /// Only EQUIPMENT_CHANGE_VIEW fades; NONE and DEFAULT both slide.
    /// </summary>
    public void In(Transition transition) => Play(comesIn: true, transition == Transition.EQUIPMENT_CHANGE_VIEW);
    public void Out(Transition transition) => Play(comesIn: false, transition == Transition.EQUIPMENT_CHANGE_VIEW);
    public void PlaySlideInAnimation() => Play(comesIn: true, fades: false);
    public void PlaySlideOutAnimation() => Play(comesIn: false, fades: false);
    public void PlayFadeInAnimation() => Play(comesIn: true, fades: true);
    public void PlayFadeOutAnimation() => Play(comesIn: false, fades: true);

    public int GetSelectedTab() => _selectedTab;

    public void SelectedTab(int tabNo)
    {
        var content = (CharacterDetailContentType)(_selectedTab = tabNo);
        // A number outside the enum leaves the open page as it is, though GetSelectedTab will
        // return that number.
        if (!Enum.IsDefined(content)) return;
        foreach (var (index, (tab, page)) in Tabs.Index())
        {
            tab.SetSelected(index + 1 == tabNo);
            page.SetActive(index + 1 == tabNo);
        }
        var isBoard = _aumraBoardBg.ActiveSelf = content == CharacterDetailContentType.AUMRA_BOARD;
        // On the board the figure shrinks to 0.62 and rises by 170 to stand inside the wheel; the
        // other tabs put it back to full size at 0.
        _pedestal.LocalScale = Vector3.One * (isBoard ? ScaleInWheel : 1);
        _pedestal.AnchoredPosition = Vector2.UnitY * (isBoard ? LiftInWheel : 0);
        _tabContainerBg.SetSizeDelaY(
            content == CharacterDetailContentType.DETAILS ? BACKGROUND_MIN_HEIGHT : BACKGROUND_MAX_HEIGHT);
    }

    /// <summary>
    /// Hides by alpha and touches and leaves the object active, so the gem's parts can still be set
    /// while it is out of sight.
    /// </summary>
    public void SetEnableMemoryGem(bool enable) =>
        (_memoryGemCanvasGroup.Alpha, _memoryGemCanvasGroup.BlocksTouches) = (enable ? 1 : 0, enable);

    /// <summary>The next record chooses the tab, and the details begin with the statuses again.</summary>
    public void ResetInitialize()
    {
        _isInitialized = false;
        detailsContainer.ResetInitialize();
    }

    public override void OnSet()
    {
        SetEnableMemoryGem(entity.isMemoryGemSet);
        // An empty thumb path means that no gem is in the slot, so the blank is shown in place of
        // the contents.
        memoryGem.SetBlank(string.IsNullOrEmpty(entity.memoryGem.thumb));
        memoryGem.SetContentsActive(!string.IsNullOrEmpty(entity.memoryGem.thumb));
        detailsContainer.SetSortieState(entity.isAbyss);
        // With a single character there is nobody to page to, so both arrows go.
        leftButton.Object.ActiveSelf = rightButton.Object.ActiveSelf = entity.characterCount > 1;
        if (!_isInitialized) SelectedTab(entity.selectedTab);
        _isInitialized = true;
    }

    protected override void OnFirstSet()
    {
        foreach (var (index, (tab, _)) in Tabs.Index()) tab.onFastClickCallback = () => SelectedTab(index + 1);
        _swipe.AddEventListener(OnSwipe);
    }

    private void OnSwipe(UIGestureRecognizer.State state, UIGestureData gesture)
    {
        // Acts once, when the move has ended, and only if the entity allows swiping.
        if (state != UIGestureRecognizer.State.MoveEnded || !entity.isSwipe) return;
        if (!gesture.isFlicked && !gesture.isSwiped) return;
        var way = gesture.touchData.distance;
        // Only a mostly sideways move counts, so scrolling a page up or down doesn't change the
        // character: (50, 20) passes, while (30, -40) and an even (30, 30) are dropped.
        if (Math.Abs(way.X) <= Math.Abs(way.Y)) return;
        // The side is taken from the gesture's anchor and not from the sign of way.X.
        var isToTheRight = gesture.touchData.anchorHorizontal == HorizontalDirection.RIGHT;
        (isToTheRight ? entity.swipeRightAction : entity.swipeLeftAction)?.Invoke();
    }

    private void Play(bool comesIn, bool fades)
    {
        // Both names are set before In or Out runs, so that the call plays the chosen kind and not
        // the one left from the last time.
        SetInAnimationStateName(fades ? "FadeIn" : "In");
        SetOutAnimationStateName(fades ? "FadeOut" : "Out");
        if (comesIn) In();
        else Out();
    }

    public partial class Entity
    {
        public string? character;
        public int characterCount = 1, selectedTab = (int)CharacterDetailContentType.DETAILS;
        public bool isSwipe = true;
        public Action? swipeLeftAction, swipeRightAction;

        /// <summary>Whether it has a slot for a memory gem, as materials don't.</summary>
        public bool isMemoryGemSet;
        public bool isAbyss;
    }
}
