namespace VkoUI;

/// <summary>The market: a ring of its four stalls, and below it a button for each exchange shop.</summary>
public sealed partial class UIShopTopView : UIScriptedView
{
    [Part] public readonly XIUIShopTopMenuVirtualScrollView menuScrollView;

    public UIScriptInOutBase.State animationState => _animationController.state;

    [Spare] public void StartInLoopAnimation() => _animationController.InLoop();
}

public sealed class XIUIShopTopMenuVirtualScrollView : XIUIVariableScrollView<XIUIShopTopMenu.Entity, XIUIShopTopMenu>
{
    [Field] private readonly float _ringHeight = 0;

    public XIUIShopTopMenuVirtualScrollView() => setRectSize = entries =>
    {
        foreach (var (index, entry) in entries.Index())
        {
            if (entry.menuItemType == XIUIShopTopMenu.MenuItemType.CIRCLE_SELECTOR) SetRectSizeData(index, _ringHeight);
        }
    };
}

/// <summary>An entry of the market's list. It holds both kinds, and shows one.</summary>
public sealed partial class XIUIShopTopMenu : XIUICustomBase
{
    public enum MenuItemType { EMPTY, CIRCLE_SELECTOR, AMOUNT_BUTTON }

    [Part] public readonly XIUITopMenuCircleSelector circleSelector;
    [Part] public readonly XIUIAmountButton amountButton;

    public MenuItemType menuItemType => entity.menuItemType;
    public bool isAnimation => IsRing ? circleSelector.isAnimation : amountButton.isAnimation;

    private bool IsRing => menuItemType == MenuItemType.CIRCLE_SELECTOR;

    public void ResetAnimation() => Choose(circleSelector.ResetAnimation, amountButton.ResetAnimation);
    public void StartInAnimation() => Choose(circleSelector.StartInAnimation, amountButton.StartInAnimation);
    public void StartOutAnimation() => Choose(circleSelector.StartOutAnimation, amountButton.StartOutAnimation);

    public void StartInLoopAnimation() =>
        Choose(circleSelector.StartInLoopAnimation, amountButton.StartInLoopAnimation);

    public override void OnSet()
    {
        circleSelector.Object.ActiveSelf = IsRing;
        amountButton.Object.ActiveSelf = menuItemType == MenuItemType.AMOUNT_BUTTON;

        // One that is scrolled into sight is there at once.
        if (Object.GetAbove<UIShopTopView>() is { animationState: UIScriptInOutBase.State.IN_LOOP })
            StartInLoopAnimation();
    }

    private void Choose(Action ring, Action button) => (IsRing ? ring : button)();

    public partial class Entity
    {
        public MenuItemType menuItemType = MenuItemType.AMOUNT_BUTTON;
    }
}
