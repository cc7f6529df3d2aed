/*
 * Feeds strokes of chosen length and duration to touch areas, switches, covers and scroll lists
 * and checks what they are taken for. Stroke takes its points one after the other, so repeating a
 * point lengthens a press and decides between tap, long press, flick and swipe. Watch registers
 * recognisers that write into a shared list, while the tests of finished controls read the
 * control's own state. The scaling list tests start from a common list resting on item three.
 */
using System.Numerics;
using Tarnel.Engine.Input;
using static VkoUI.UIGestureRecognizer;

namespace Tarnel.Tests.Ui;

public sealed class GestureTests : IDisposable
{
    private readonly ViewStage _stage = new();
    private readonly List<string> _seen = [];

    private Vector2 Middle => _stage.World.Screen.Size / 2;

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Up to 24 pixels a press is still a tap, and held for 20 frames in place it is a long press.
    /// A flick has to be both quick and short: 250 pixels in 6 frames are one, but 24 frames or 300
    /// pixels make a swipe. A drag gives no TouchEnded.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "TouchBegan TouchEnded")]
    [InlineData(0, 20, "TouchBegan LongPressed TouchEnded")]
    [InlineData(24, 2, "TouchBegan TouchEnded")]
    [InlineData(50, 6, "TouchBegan flick")]
    [InlineData(250, 6, "TouchBegan flick")]
    [InlineData(250, 24, "TouchBegan swipe")]
    [InlineData(300, 6, "TouchBegan swipe")]
    public void A_press_ends_as_one_gesture(float distance, int frames, string expected)
    {
        Watch("<TouchArea size='1000 1000'/>");
        var end = Middle + new Vector2(distance, 0);

        _stage.Stroke([Middle, .. Enumerable.Repeat(end, frames)]);

        Assert.Equal(expected, string.Join(' ', _seen));
    }

    [Fact]
    public void A_finger_that_leaves_and_lifts_is_no_long_press()
    {
        // The area reaches 4 pixels from the middle, so a move of 6 leaves it.
        Watch("<TouchArea size='8 8'/>");

        _stage.Stroke(Middle, Middle + new Vector2(6, 0));
        // Longer than the 20 frames that make a long press elsewhere, so a timer left running
        // after the exit would show up in the list.
        _stage.Step(30);

        Assert.Equal(["TouchBegan", "Exit"], _seen);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(100, false)]
    public void A_switch_slides_only_while_the_pointer_is_on_it(float below, bool isOn)
    {
        var control = _stage.Make<UIControlsSwitchSelector>(
            "<UIControlsSwitchSelector size='400 80'><TouchArea size='400 80'/></UIControlsSwitchSelector>");
        _stage.Step();
        // The area reaches 40 below the middle. With 100 the pointer has left it before it moves
        // sideways, and the switch must not follow.
        var start = Middle - new Vector2(0, below);

        _stage.Stroke(Middle, start, start + new Vector2(50, 0), start + new Vector2(100, 0));

        Assert.Equal(isOn, control.isOn);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(24)]
    [InlineData(34)]
    [InlineData(50)]
    public void A_switch_switches_however_far_a_click_slips(float way)
    {
        var control = _stage.Make<UIControlsSwitchSelector>("<Object from='parts/UIControlsSwitchSelector'/>");
        _stage.Step();
        // Eleven points from 24 left of the middle to way - 24, so a slip of 50 ends 26 to the
        // right. Short slips count as a click and longer ones as a slide, and both must switch it
        // on exactly once.
        var steps = Enumerable.Range(0, 11).Select(i => Middle + new Vector2(way * i / 10 - 24, 0));
        _stage.Stroke([.. steps]);
        Assert.True(control.isOn);
    }

    /// <summary>
    /// The same limits as for a plain tap: 24 pixels are forgiven, 50 are a drag and stay unheard.
    /// </summary>
    [Theory]
    [InlineData(24, 1)]
    [InlineData(50, 0)]
    public void A_cover_hears_a_tap_by_an_unsteady_hand_and_no_drag(float way, int taps)
    {
        var cover = _stage.Make<XIUITouchCover>("<Object from='parts/XIUITouchCover'/>");
        var heard = 0;
        cover.Initialize(new() { onClick = () => heard++ });
        _stage.Step();
        _stage.Stroke(Middle, Middle + new Vector2(way, 0));
        Assert.Equal(taps, heard);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_lesson_points_at_moves_no_list_and_stays_pressed(bool isPointedAt)
    {
        var list = _stage.Make<ScrollArea>("""
            <ScrollArea size="400 400" content="content">
              <Object name="content" anchor="top" size="400 1000">
                <Button anchor="fill"><TouchArea anchor="fill"/></Button>
              </Object>
            </ScrollArea>
            """);
        var button = list.Object.GetBelow<Button>().Single();
        button.Clicked += () => _seen.Add("click");
        // With this component the drag of 40 must not scroll the list, and the button keeps its
        // press and clicks on release. Without it the list takes the stroke and the click is lost.
        if (isPointedAt) button.Object.Add<StillTarget>();
        _stage.Step();
        _stage.Stroke(Middle, Middle + new Vector2(0, 12), Middle + new Vector2(0, 40));
        Assert.Equal((isPointedAt ? 1 : 0, isPointedAt), (_seen.Count, list.Content!.AnchoredPosition.Y == 0));
    }

    [Fact]
    public void A_double_click_switches_once_and_later_ones_again()
    {
        var control = _stage.Make<UIControlsSwitchSelector>("<Object from='parts/UIControlsSwitchSelector'/>");
        control.SetEvent();
        // The second tap follows within a tenth of a second and must not switch back. After half a
        // second the control listens again.
        _stage.Play("tap 960 540", "pause 0.1", "tap 960 540", "pause 0.5");
        Assert.True(control.isOn);
        _stage.Play("tap 960 540");
        Assert.False(control.isOn);
    }

    [Fact]
    public void Removing_one_gesture_leaves_the_others()
    {
        // The swipe recogniser sits on the same object and has to survive, so a flick is still
        // heard but no TouchBegan.
        RemoveGesture(Watch("<TouchArea size='1000 1000'/>"), Gesture.Tap);

        _stage.Stroke(Middle, Middle + new Vector2(100, 0));

        Assert.Equal(["flick"], _seen);
    }

    [Fact]
    public void A_fake_click_reaches_the_button_above_a_picture_inside_its_target_only()
    {
        var root = _stage.Make<Button>("<Button><Image/><Object name='other' at='500 0'/></Button>");
        root.Clicked += () => _seen.Add("click");
        _stage.Step();

        // The point lies in the button but not in the given target, so nothing is clicked. The
        // next call fails the other way, with a target that does not reach the corner of the
        // screen.
        Assert.False(UIFakeClicker.Click(root.Object.Find("other")!.Rect, Middle));
        Assert.False(UIFakeClicker.Click(root.Object.Rect, Vector2.One));
        // The picture is what the point hits first, and the click has to climb from it to the
        // button. The list then shows that the two refused calls clicked nothing.
        Assert.True(UIFakeClicker.Click(root.Object.Rect, Middle));
        Assert.Equal(["click"], _seen);
    }

    [Fact]
    public void Two_fingers_zoom_and_leaving_starts_from_what_is_shown()
    {
        var zoom = _stage.Make<UIPinchScrollRect>("<Object from='parts/UIPinchScrollRect'/>");
        zoom.CanceledZoomMode();
        _stage.Step(2);
        Assert.Equal(1, zoom.zoomScale);
        // Lets the first way out of the zoom finish before the lock is lifted, so that it does not
        // disturb the fingers.
        _stage.Step(30);
        zoom.isLock = false;

        var (left, right) = (Middle - new Vector2(200, 0), Middle - new Vector2(150, 0));
        // The fingers start 50 pixels apart and end 450 apart.
        var apart = right + new Vector2(400, 0);
        _stage.World.Input.Sources.Add(
            new ScriptedInput().Down(left, 0).Down(right, 1).Move(apart, 1).Up(apart, 1).Up(left, 0));
        _stage.Step(6);
        Assert.Equal(1.1f, zoom.zoomScale, 0.001f);

        zoom.CanceledZoomMode();
        _stage.Step(20);
        var content = zoom.Object.Find("content")!.Rect;
        // Leaving resets the scale, the position and also the pivot, which has to be back in the
        // centre for the content to lie where it did before.
        Assert.Equal((1, Vector2.Zero, new Vector2(0.5f)), (zoom.zoomScale, content.AnchoredPosition, content.Pivot));
    }

    /// <summary>
    /// Items are 100 high and the list starts at 300. A quick 30 goes on by one item, but over 20
    /// frames it falls back to 3, and 190 ends at 490, nearest to item 5. Sideways strokes do
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 1, 4)]
    [InlineData(0, -30, 1, 2)]
    [InlineData(30, 0, 1, 3)]
    [InlineData(0, 30, 20, 3)]
    [InlineData(0, 190, 20, 5)]
    public void A_scaling_list_snaps_by_one_on_a_flick_and_else_to_the_nearest(float x, float y, int frames, int focus)
    {
        var list = MakeScalingListAtItemThree();

        _stage.Stroke([Middle, .. Enumerable.Repeat(Middle + new Vector2(x, y), frames)]);
        _stage.Step(20);

        Assert.Equal((focus, focus * 100, false), (list.focusedDataIndex, list.scrollPositionY, list.isScrolling));
        // Two cells serve all the items, so item i is found in cell i % 2. The focused one has
        // full size and its neighbour 0.9.
        Assert.Equal([1, 0.9f], new[] { focus, focus + 1 }.Select(i => list.listItems[i % 2].Transform.LocalScale.X));
    }

    [Fact]
    public void A_scaling_list_moves_the_cells_of_a_recycling_one()
    {
        var options = _stage.Make<XIUIPullDownOptionsVirtualScrollView>("""
            <SampleScalingScrollRect from="parts/List">
              <with.XIUIPullDownOptionsVirtualScrollView/>
              <Object name="item" from="parts/XIUIPullDownOptionCell" anchor="top wide">
                <with.SampleScalingCell/>
              </Object>
            </SampleScalingScrollRect>
            """);
        options.Set([.. Enumerable.Range(0, 60).Select(_ => new XIUIPullDownOptionCell.Entity())]);
        var list = options.Get<SampleScalingScrollRect>()!;
        (list.cellHeight, list.dataCount) = (64, 60);
        // Read after Set, because the other view makes and owns these cells. The scaling list
        // merely moves and scales them, so both must agree on the record count and the cell
        // height.
        list.listItems = [.. options.listItems.Select(entry => entry.item.Get<SampleScalingCell>()!)];

        list.ScrollTo(30, isAnimated: true);
        _stage.Step(20);

        // The cell at full size must be the one that the recycling view has filled with record 30,
        // which shows that the two keep in step while scrolling.
        Assert.Equal(30, options.listItems.Single(entry => entry.item.Transform.LocalScale.X == 1).dataIndex);
    }

    [Fact]
    public void A_scaling_list_follows_another_and_rests_on_its_item_even_where_it_is_hidden_on_the_way()
    {
        var list = MakeScalingListAtItemThree();
        list.SyncScrollStart();
        list.SyncScroll(4.5f);
        Assert.Equal(450, list.scrollPositionY);
        // At 4.5 both cells are equally far from the focus, so they share the size halfway between
        // 1 and 0.9.
        Assert.All(list.listItems, cell => Assert.Equal(0.95f, cell.Transform.LocalScale.X, 0.001f));

        list.SyncScrollEnd(5);
        _stage.Step(2);
        // Hidden after two frames, the list gets no more frames to glide, so it has to go to item
        // 5 at once instead of stopping between two.
        list.SetActive(false);

        Assert.Equal((5, 500), (list.focusedDataIndex, list.scrollPositionY));
    }

    [Fact]
    public void A_scaling_list_ignores_one_drag_after_an_abort()
    {
        var list = MakeScalingListAtItemThree();
        // No drag is under way here, so the abort applies to the next one: the first stroke leaves
        // item 3 and the second moves by 200 to item 5.
        list.AbortDrag();
        var focuses = new List<int>();
        for (var i = 0; i < 2; i++)
        {
            _stage.Stroke([Middle, .. Enumerable.Repeat(Middle + new Vector2(0, 200), 30)]);
            _stage.Step(20);
            focuses.Add(list.focusedDataIndex);
        }

        Assert.Equal([3, 5], focuses);
    }

    private SampleScalingScrollRect MakeScalingListAtItemThree()
    {
        var list = _stage.Make<SampleScalingScrollRect>("""
            <SampleScalingScrollRect size="500 500" horizontal="false">
              <TouchArea name="content" anchor="top wide" height="2400">
                <SampleScalingCell/><SampleScalingCell/>
              </TouchArea>
            </SampleScalingScrollRect>
            """);
        (list.cellHeight, list.dataCount, list.listItems) = (100, 20, [.. list.Object.GetBelow<SampleScalingCell>()]);
        list.ScrollTo(3, isAnimated: false);
        _stage.Step();
        return list;
    }

    /// <summary>
    /// The tap handler writes every state, but the swipe handler only the end of a move, so a drag
    /// leaves a single word. The target is returned for tests that remove a gesture again.
    /// </summary>
    private SceneObject Watch(string xml)
    {
        var target = _stage.Make<TouchArea>(xml).Object;
        AddGesture(Gesture.Tap, (state, _) => _seen.Add($"{state}"), target);
        AddGesture(Gesture.Swipe, (state, data) =>
        {
            if (state == State.MoveEnded) _seen.Add(data.isFlicked ? "flick" : "swipe");
        }, target);
        _stage.Step();
        return target;
    }
}
