using static VkoUI.HomeMenu.SlideDirection;

namespace VkoUI;

/// <summary>The menus that lie over the village square.</summary>
public sealed partial class UIHomeView : UIClassBase
{
    private const int PACK_ICON_MAX_DISPLAY_VALUE = 5;
    private const int MostPacksWithoutDragging = 6;

    [Part] public readonly XIUIHomePackItemVirtualScrollView packItems;
    [Part] public readonly XIUIHomeMenuItem information, friend, mission, gift, niconico;
    [Part] public readonly XIUIHomeMenuItem formation, equipment, character, memoryGem, lottery, shop;
    [Part] public readonly XIUIHomeMenuItem multiPlay, quest;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly HomeMenu _menuButtons, _menuButtons2;
    [Field] private readonly CanvasGroup _scrollViewArrows;
    [Field] private readonly TouchArea _packItemViewPort;

    public XIUIHomeMenuItem[] Entries =>
    [
        information, friend, mission, gift, niconico, formation, equipment, character, memoryGem, lottery, shop,
        multiPlay, quest,
    ];

    public override void OnSet()
    {
        niconico.Object.ActiveSelf = entity.displayNiconicoMenu;
        var packs = entity.packItems?.Length ?? 0;
        _scrollViewArrows.Alpha = packs < PACK_ICON_MAX_DISPLAY_VALUE ? 0 : 1;
        _packItemViewPort.TakesTouches = packs > MostPacksWithoutDragging;
    }

    public override void In()
    {
        SetTouchEnable(true);
        base.In();
        InMenu();
    }

    public override void Out()
    {
        base.Out();
        OutMenu();
    }

    /// <summary>Comes back after <see cref="SlideOut"/>; nobody who waits for the view hears of either.</summary>
    public void SlideIn()
    {
        animator?.Play("In");
        SetTouchEnable(true);
        InMenu();
    }

    public void SlideOut()
    {
        animator?.Play("Out");
        SetTouchEnable(false);
        OutMenu();
    }

    public void InMenu()
    {
        _menuButtons.SlideIn(DIRECTION_X);
        _menuButtons2.SlideIn(DIRECTION_Y);
    }

    public void OutMenu()
    {
        _menuButtons.SlideOut(DIRECTION_X);
        _menuButtons2.SlideOut(DIRECTION_Y);
    }

    protected override void OnFirstSet()
    {
        _menuButtons.Initialize();
        _menuButtons2.Initialize();
    }

    public partial class Entity
    {
        public bool displayNiconicoMenu = true;
    }
}
