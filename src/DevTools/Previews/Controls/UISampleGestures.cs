/*
 * Demonstrates a tap pad with a moving spark, an area that zooms and a list that snaps to its
 * cells. CreateEntity does the wiring on the view and returns an empty record, as nothing here is
 * fed through the entity. The pad's handlers move the spark and write log lines, and the script
 * reads those lines to tell whether a gesture was recognised.
 */
using State = VkoUI.UIGestureRecognizer.State;

namespace VkoUI;

public sealed partial class UISampleGestures : UIClassBase
{
    [Field] public readonly UITapRecognizer pad;
    [Field] public readonly RectTransform spark;
    [Field] public readonly UIPinchScrollRect zoom;
    [Field] public readonly SampleScalingScrollRect quests;
}

public sealed class SampleScalingScrollRect : UIScalingScrollRect<SampleScalingCell>;

public sealed class SampleScalingCell : Component, IScalingScrollCell
{
    public void SetScale(float scale) => Transform.LocalScale = new Vector3(scale);
}

public sealed class UISampleGesturesTestController : ControlPreview<UISampleGestures, UISampleGestures.Entity>
{
    protected override string About => "Taps, long presses, swipes and flicks; zooming; a list that snaps.";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap", "click pad"),
        CheckLogged("Tap"),
        Drag("Draw a long stroke", () => view.pad.rectTransform, new Vector2(-320, 0)),
        CheckLogged("Swipe LEFT"),
        Step("Zoom in", "scrollup zoom 10"),
        Check("It stops at twice its size", () => view.zoom.zoomScale == 2),
        Drag("Look around", () => view.zoom.Object.Rect, new Vector2(60, -200)),
        CheckLogged("Swipe LEFT"),
        Step("A tap leaves", "click zoom"),
        Check("It is back and locked", () => view.zoom is { zoomScale: 1, isLock: true }),
        Step("Unlock it", () => view.zoom.isLock = false),
        Step("Turn the wheel over the list", "scrolldown quests 1"),
        CheckLogged("Quest 2"),
        Drag("Pull it beyond its top", () => view.quests.rectTransform, new Vector2(0, -300)),
        CheckLogged("Quest 0"),
        Step("Go to the last", () => view.quests.ScrollTo(4, isAnimated: true)),
        CheckLogged("Quest 4"),
    ];

    protected override UISampleGestures.Entity CreateEntity()
    {
        view.pad.AddEventListener(OnTap);
        UISwipeRecognizer.AddEvent(view.pad.rectTransform, new(), OnSwipe);
        // Leaving the zoom is expected to lock it, which the script checks as scale 1 with isLock
        // true. The delayed call lifts the lock so that the area can be zoomed again without the
        // script.
        view.zoom.onSingleTapCallback = () =>
        {
            Log("Zoom left");
            view.zoom.CanceledZoomMode();
            World.Tweens.Call(this, 2, () => view.zoom.isLock = false);
        };

        var list = view.quests;
        // The cells must be gathered first, because the next line takes dataCount from this list.
        list.listItems = [.. list.Object.GetBelow<SampleScalingCell>()];
        (list.cellHeight, list.dataCount) = (128, list.listItems.Count);
        // The list is placed on cell 1 before the callback is registered, so this opening move is
        // not logged; one turn of the wheel then gives Quest 2.
        list.ScrollTo(1, isAnimated: false);
        list.SetOnScrollEndCallback(cell => Log($"Quest {cell}"));
        return new();
    }

    private void OnTap(State state, UIGestureData gesture)
    {
        view.spark.AnchoredPosition = gesture.touchData.localPostition;
        if (state == State.LongPressed) Log("Long press");
        // A long press also ends in TouchEnded, so isLongPressed is tested to keep one press from
        // being logged as both.
        if (state == State.TouchEnded && !gesture.isLongPressed) Log("Tap");
    }

    private void OnSwipe(State state, UIGestureData gesture)
    {
        var touch = gesture.touchData;
        if (!gesture.isExit) view.spark.AnchoredPosition = touch.localPostition;
        if (state != State.MoveEnded) return;
        // Below 45 degrees the stroke counts as horizontal: the script's flat stroke of (-320, 0)
        // yields LEFT. The variable is an object so that it can hold either anchor value.
        object direction = touch.degree < 45 ? touch.anchorHorizontal : touch.anchorVertical;
        Log($"{(gesture.isFlicked ? "Flick" : "Swipe")} {direction}");
    }
}
