/*
 * Wraps the ring menu for use in a view, passing the entity's entries and the animation calls on
 * to the UITopMenuCircleSelector beside it. All of them go through the circleSelector property,
 * which connects the two on first use.
 */
namespace VkoUI;

/// <summary>The ring menu as a part of a view. It is unseen until <see cref="StartInAnimation"/>.</summary>
public sealed partial class XIUITopMenuCircleSelector : XIUICustomBase
{
    [Field] private XIUITopMenuCircleButton.TopMenuType _menuType = default;

    public Action<XIUITopMenuCircleSelector>? onFinishedIn { get; set; }
    public Action<XIUITopMenuCircleSelector>? onFinishedOut { get; set; }

    public UITopMenuCircleSelector circleSelector => field ??= Connect(Get<UITopMenuCircleSelector>()!);
    public bool isAnimation => circleSelector.isAnimation;

    public void ResetAnimation() => circleSelector.ResetAnimation();
    public void StartInAnimation() => circleSelector.StartInAnimation();
    public void StartInLoopAnimation() => circleSelector.StartInLoopAnimation();
    public void StartOutAnimation() => circleSelector.StartOutAnimation();

    public override void OnSet() => circleSelector.Set(entity.circleItems);

    private UITopMenuCircleSelector Connect(UITopMenuCircleSelector selector)
    {
        // Entries are copied from this template, so the type has to be on it before OnSet makes
        // the first of them.
        selector.circleView.item.circleButton.menuType = _menuType;
        // Looks up the callback when the animation ends, so it may be assigned after connecting.
        selector.onFinishedIn += _ => onFinishedIn?.Invoke(this);
        selector.onFinishedOut += _ => onFinishedOut?.Invoke(this);
        return selector;
    }

    public partial class Entity
    {
        public UITopMenuCircleItem.Entity[]? circleItems;
    }
}
