/*
 * Shows parts that move by dragging, by tabs or by themselves. The preview drags the two knobs,
 * chooses a tab and watches where things come to rest. The view opens on the first tab, and the
 * log gets its lines from a handler that CreateEntity adds to the tabs.
 */
namespace VkoUI;

public sealed partial class UISampleMoving : UIClassBase
{
    [Field] public readonly VerticalDraggableObject glider;
    [Field] public readonly RevolverScroll revolver;
    [Field] public readonly TabChanger tabs;
    [Field] public readonly XIUIFollowXCamera follower;
    [Field] public readonly AnimationTweenAnchorPosition walker;

    protected override void OnFirstSet() => tabs.SetTabByIndex(0);
}

public sealed class UISampleMovingTestController : SamplePreview<UISampleMoving, UISampleMoving.Entity>
{
    protected override string About => "Things that are dragged, that glide and that follow.";

    /// <summary>
    /// The checks look at the state after the motion. A drag of 50 has to carry the revolver on to
    /// its notch at 120, and the glider has to stop by itself above 40. Tab indexes start at 0, so
    /// the third tab logs "Tab 2".
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Drag("Push the left knob up", () => view.glider.rectTransform, new Vector2(0, 80)),
        Check("It comes to rest", () => view.glider is { velocity: 0, rectTransform.AnchoredPosition.Y: > 40 }),
        Drag("Push the right one a little", () => view.revolver.rectTransform, new Vector2(0, 50)),
        Check("It goes on to the next notch", () => view.revolver.rectTransform.AnchoredPosition.Y == 120),
        Step("Choose a tab", "click third"),
        CheckLogged("Tab 2"),
        Check("The marker arrives", () => view.tabs.tabSelecter!.AnchoredPosition.Y == -110),
        Check("The arrow stays under the lantern", () => view.walker.Value > 1
            && Math.Abs(view.follower.Transform.Position.X - view.walker.Transform.Position.X) < 0.1f),
    ];

    protected override UISampleMoving.Entity CreateEntity()
    {
        // Needs the view before the record exists. The handler is added, not replaced, so a second
        // call of CreateEntity would log each choice twice.
        view.tabs.onSelect += () => Log($"Tab {view.tabs.GetIndexSelectedTab()}");
        return new();
    }
}
