/*
 * Shows the lottery's shops as pages of a carousel and keeps what can be seen and pressed in step
 * with its movement. OnSet binds the carousel's events; Slide begins a change of page and Settle
 * ends it, sharing _page, _isDragged and _isSliding. Each shop handles its own fading, movie and
 * draw buttons, and each draw button takes its look and its action from its record.
 */
namespace VkoUI;

public static class UILotteryConstant
{
    public enum RewardType { CHARACTER, MEMORY_GEM }
}

/// <summary>The lottery's shops, a page each.</summary>
public sealed partial class UILotteryTopView : UIClassBase
{
    [Part] private readonly XIUILotteryShopCarouselRect shops;
    [Part] public readonly XIUIButtonExtends trialButton, rateButton, characterButton;
    [Part<int>] private readonly XIUIText ticketPossessionAmount1, ticketPossessionAmount2;
    [Part] private readonly XIUILoadAssetImage ticketIcon1, ticketIcon2;
    [Part] public readonly XIUITutorialData? tutorialData;
    [Field] private readonly SceneObject _ticket1, _ticket2;

    /// <summary>
    /// The page last slid to, or -1 while none has been taken up since OnSet.
    /// </summary>
    private int _page;
    /// <summary>
    /// _isDragged tells a finger's slide from an arrow's; _isSliding holds from Slide until Settle
    /// has brought the buttons back.
    /// </summary>
    private bool _isDragged, _isSliding;

    public override void OnSet()
    {
        shops.Initialize(entity.shops, entity.currentPageIndex);
        // A missing list, an empty one and a single page get no buttons, as there is nowhere to
        // go.
        shops.SetButtonsVisible(entity.shops is { Length: > 1 });
        shops.OnStartDrag = () => _isDragged = true;
        shops.OnChangePage = Slide;
        shops.OnRelease = Slide;
        shops.OnScrollFinished = Settle;
        UpdateFrontLayer();
        // No page equals -1, so the Slide within Settle treats the current page as new. It is thus
        // set up and reported even if a second OnSet opens on the same page.
        _page = -1;
        Settle();
    }

    /// <summary>
    /// Touches the tickets alone, so amounts can be refreshed without setting up the carousel
    /// again. A ticket without an icon is hidden.
    /// </summary>
    public void UpdateFrontLayer()
    {
        _ticket1.ActiveSelf = !string.IsNullOrEmpty(entity.ticketIcon1);
        _ticket2.ActiveSelf = !string.IsNullOrEmpty(entity.ticketIcon2);
        ticketPossessionAmount1.Set(entity.ticketPossessionAmount1);
        ticketPossessionAmount2.Set(entity.ticketPossessionAmount2);
    }

    /// <summary>Shows only the page that comes, and nothing on it to press. An arrow has a sound of its own.</summary>
    private void Slide()
    {
        var page = shops.GetCurrentPageIndex();
        // Nothing happens while the page is still held, since the release calls this again. The
        // page already taken up is passed over, so several events for one change start one slide.
        if (page == _page || shops.PageDragging || shops.CurrentItem is not { } coming) return;
        if (_isDragged) SoundManager.Instance.PlaySystemSe("SYS_TAP_SLIDE");
        (_page, _isSliding) = (page, true);
        // The shops that leave vanish at once and their movies stop. The coming one only fades in;
        // its movie waits for SetVisible in Settle.
        shops.UpdateItems(item =>
        {
            item.SetDrawButtonsActive(false);
            if (item != coming) item.SetVisible(false);
        });
        coming.FadeIn();
    }

    /// <summary>
    /// Ends a slide, and does nothing more if there was none, as when a dragged page springs back
    /// to where it was.
    /// </summary>
    private void Settle()
    {
        // Cleared before Slide, so a change that is first noticed here makes no sound.
        _isDragged = false;
        Slide();
        if (!_isSliding) return;
        _isSliding = false;
        shops.UpdateItems(item =>
        {
            item.SetVisible(item == shops.CurrentItem);
            item.SetDrawButtonsActive(true);
        });
        // _page is a real index by now, because _isSliding is set only together with it.
        trialButton.isLock = !shops.DataList[_page].isTrialButtonEnabled;
        entity.OnSlideFinished?.Invoke(_page);
    }

    public partial class Entity
    {
        public Action<int>? OnSlideFinished;
        public int currentPageIndex;
    }
}

public sealed class XIUILotteryShopCarouselRect : XIUICarouselRect<XIUILotteryShop.Entity, XIUILotteryShop>;

/// <summary>One shop: its poster or movie, its points and its ways to draw.</summary>
public sealed partial class XIUILotteryShop : XIUICustomBase
{
    private const float RiseSeconds = 1 / 6f;

    public enum BackgroundType { NORMAL, MOVIE }

    [Part] private readonly XIUIVideoPlayer movie;
    [Part] private readonly XIUILoadAssetImage bannerAssetPath, logo;
    [Part] private readonly XIUIText name, openAt, adText;
    [Part] private readonly XIUIButtonExtends exchangeHelpButton, exchangeShopButton;
    [Part] private readonly XIUIBadge exchangePointBadge;
    [Part<int>] private readonly XIUIText exchangePoint;
    [Part] private readonly XIUIVisible isExchangePoint;
    [Part] private readonly XIUILotteryDrawButtonList drawButtons;

    /// <summary>
    /// The resting place of the buttons, read at the first rise and kept: read again during a move,
    /// it would give a point on the way, and the buttons would sink a little each time.
    /// </summary>
    private Vector2? _buttonsPlace;

    private CanvasGroup Page => Object.GetOrAdd<CanvasGroup>();
    private CanvasGroup Buttons => drawButtons.Object.GetOrAdd<CanvasGroup>();

    public override void OnSet() => movie.Object.ActiveSelf = entity.backgroundType == BackgroundType.MOVIE;

    public void FadeIn() => Page.FadeTo(1, 0.25f, Ease.CubicInOut);

    /// <summary>Its movie plays only while it can be seen.</summary>
    public void SetVisible(bool isVisible)
    {
        Page.Show(isVisible);
        // A shop without a record has no background type to ask for, so only its page is switched.
        if (!HasEntity || entity.backgroundType != BackgroundType.MOVIE) return;
        if (isVisible) movie.Play();
        else movie.Stop();
    }

    /// <summary>Hides the draw buttons at once, or lets them rise into their place.</summary>
    public void SetDrawButtonsActive(bool isActive)
    {
        // Hidden in both cases, so that each rise starts from nothing.
        Buttons.Show(false);
        if (!isActive) return;
        var place = _buttonsPlace ??= drawButtons.Object.Rect.AnchoredPosition;
        // The buttons take touches from the start of the rise, not from its end.
        Buttons.BlocksTouches = true;
        Buttons.FadeTo(1, RiseSeconds, Ease.QuadOut);
        // For a place at y 100 they climb from 90 to 100 while they fade in.
        drawButtons.Move(place - new Vector2(0, 10), place, RiseSeconds, Ease.QuadOut);
    }

    public partial class Entity
    {
        public BackgroundType backgroundType;
        public bool isTrialButtonEnabled = true;
    }
}

public sealed class XIUILotteryDrawButtonList : XIUIDataListBase<XIUILotteryDrawButton, XIUILotteryDrawButton.Entity>;

/// <summary>One way to draw, with its price below and a word about it above.</summary>
public sealed partial class XIUILotteryDrawButton : XIUICustomBase
{
    public enum ButtonType { FREE, CHARGE }
    public enum ConsumeType { NONE, GEM, CHARGE_GEM, TICKET }
    public enum BalloonType { DEFAULT, POSSESSION_AMOUNT }

    [Part] private readonly XIUILoadAssetImage consumeIcon;
    [Part] private readonly XIUIText balloonText;
    [Part<int>] private readonly XIUIText possessionAmount, consumeAmount;
    [Field] private readonly XIUIButtonExtends _button, _chargeButton;
    [Field] private readonly SceneObject _balloon, _paidLabel;

    public override void OnSet()
    {
        // Only the button that fits the type is shown and given label, click and lock; the other
        // keeps its old values out of sight.
        var isCharge = entity.buttonType == ButtonType.CHARGE;
        (_button.Object.ActiveSelf, _chargeButton.Object.ActiveSelf) = (!isCharge, isCharge);
        var button = isCharge ? _chargeButton : _button;
        button.SetLabel(entity.label);
        (button.OnClick, button.isLock) = (entity.onClick, !entity.enableButton);
        // Follows isFinal alone, whatever the button type or the means of payment.
        button.button.Heed = entity.isFinal ? Heed.Final : Heed.Price;

        var hasText = !string.IsNullOrEmpty(entity.balloonText);
        // A text goes before the amount. With neither a text nor POSSESSION_AMOUNT the whole
        // balloon is hidden.
        possessionAmount.Object.ActiveSelf = !hasText && entity.balloonType == BalloonType.POSSESSION_AMOUNT;
        _balloon.ActiveSelf = hasText || possessionAmount.Object.ActiveSelf;
        // Depends on the means of payment, not on ButtonType.CHARGE, so a charge button that takes
        // gems has no such label.
        _paidLabel.ActiveSelf = entity.consumeType == ConsumeType.CHARGE_GEM;
    }

    public partial class Entity
    {
        public string? label;
        public ButtonType buttonType = ButtonType.CHARGE;
        public ConsumeType consumeType = ConsumeType.GEM;
        public BalloonType balloonType;
        public Action? onClick;
        /// <summary>
        /// Starts as false, so a record that doesn't set it gives a locked button.
        /// </summary>
        public bool enableButton;

        /// <summary>Whether who has come leaves at once.</summary>
        public bool isFinal;
    }
}
