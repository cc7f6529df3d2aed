/*
 * Drives looping and plain page carousels, a slide view and a rotating ring through a headless
 * stage, then checks which record ends up in view and which events were told on the way. The page
 * tests build their view with Make, give it numbered records, and then scroll, jump or drag it.
 * Input and animation move on only while the stage steps, so a test steps enough frames for the
 * view to come to rest before it asserts. Drag bundles that pattern for strokes from the middle of
 * the screen, while tests that need a pause or a special starting point call Stroke themselves.
 */
using System.Numerics;
using static Tarnel.Tests.Ui.XIUITestRow;

namespace Tarnel.Tests.Ui;

public sealed class CarouselTests : IDisposable
{
    /// <summary>
    /// Content of one cell, shared by pages and ring items, so that a test can read the shown
    /// record from the cell's entity whichever view holds it.
    /// </summary>
    private const string Row = """<TextLabel name="number"/><Object name="button"/>""";

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the views or
    /// input of another, and Dispose ends the stage after it.
    /// </summary>
    private readonly ViewStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Seven steps go past the end of each record count. With five looping records the fifth step
    /// wraps from 4 to 0, with one record the page follows itself, and without a loop three records
    /// stop at 2.
    /// </summary>
    [Theory]
    [InlineData(true, 5, "1 2 3 4 0 1 2")]
    [InlineData(true, 2, "1 0 1 0 1 0 1")]
    [InlineData(true, 1, "0 0 0 0 0 0 0")]
    [InlineData(false, 3, "1 2 2 2 2 2 2")]
    public void Pages_follow_each_other_and_rest_in_the_middle(bool loops, int count, string expected)
    {
        var pages = Make<XIUITestPages>($"""loop="{(loops ? "true" : "false")}" """);
        pages.Set(Records(count));
        var seen = new List<int>();
        for (var i = 0; i < 7; i++)
        {
            pages.ScrollNext();
            _stage.Step(60);
            // The page must be exactly in the middle before the next ScrollNext, otherwise a small
            // offset could add up over the seven turns.
            Assert.Equal(Vector2.Zero, pages.CurrentItem!.rectTransform.AnchoredPosition);
            seen.Add(pages.CurrentItem.entity.number);
        }

        // Three cells are expected for every count, even for a single record, because cells are
        // reused rather than made per record.
        Assert.Equal((expected, 3), (string.Join(' ', seen), pages.Items.Count));
    }

    /// <summary>
    /// Pages are 400 wide and the start is page 1. A quick -60 still turns to page 2, but after a
    /// pause it falls back to 1, being less than half a page. With a pause, -700 is 1.75 pages,
    /// which rounds to two and gives page 3.
    /// </summary>
    [Theory]
    [InlineData(-60, 0, 2)]
    [InlineData(-60, 90, 1)]
    [InlineData(-260, 0, 2)]
    [InlineData(-260, 90, 2)]
    [InlineData(260, 0, 0)]
    [InlineData(-700, 90, 3)]
    public void A_drag_ends_on_the_nearest_page_or_on_the_next_that_it_moves_towards(float way, int pause, int page)
    {
        var pages = Make<XIUITestPages>();
        pages.Initialize(Records(5), 1);
        var events = "";
        pages.OnStartDrag += () => events += "start ";
        pages.OnRelease += () => events += "release ";
        pages.OnScrollFinished += () => events += "rest";
        _stage.Step();

        // Strokes are in screen pixels while the ways are meant for a width of 1920, so they are
        // scaled to keep the same share of a page on any screen size.
        var from = _stage.World.Screen.Size / 2;
        var to = from + new Vector2(way * _stage.World.Screen.Size.X / 1920, 0);
        // Repeating the end point holds the pointer still before it lifts, which takes away the
        // speed that would otherwise carry the page on.
        _stage.Stroke([from, (from + to) / 2, to, .. Enumerable.Repeat(to, pause)]);
        _stage.Step(60);

        Assert.Equal((page, "start release rest"), (pages.GetCurrentPageIndex(), events));
    }

    /// <summary>
    /// Pages are 300 high here, so 200 upwards is more than half and leads to page 2, while 200
    /// sideways must leave page 1 alone.
    /// </summary>
    [Theory]
    [InlineData(0, 200, 2)]
    [InlineData(0, -200, 0)]
    [InlineData(-200, 0, 1)]
    public void An_upright_one_follows_only_drags_up_and_down(float right, float up, int page)
    {
        var pages = Make<XIUITestPages>("""direction="Vertical" """);
        pages.Initialize(Records(5), 1);
        // Starts with page 1 because Initialize showed it before the handler was attached. The
        // sideways case can then pass without a further event.
        var rested = new List<int> { 1 };
        pages.onForceUpdate += (index, _, _) => rested.Add(index);

        Drag(new Vector2(right, up));

        Assert.Equal(page, pages.GetCurrentPageIndex());
        // The following record has to wait exactly one page height below the current one.
        Assert.Equal(-300, pages.Items.Single(e => e.dataIndex == page + 1).item.rectTransform.AnchoredPosition.Y);
        Assert.Contains(page, rested);
    }

    [Fact]
    public void A_flick_and_the_wheel_turn_a_ring_by_a_step_each()
    {
        var ring = _stage.Make<XIUITestRing>($"""
            <XIUITestRing size="600 300" limitedRotateCount="true">
              <with.TouchArea/><Object name="item">{Row}</Object>
            </XIUITestRing>
            """);
        ring.Set(Records(20));

        Drag(new Vector2(-100, 0));
        Assert.Equal(1, Front());
        // The pointer is moved over the ring first, so that the wheel has a target. One notch of
        // -1 turns forward, from record 1 to 2.
        _stage.World.Input.Sources.Add(new Engine.Input.ScriptedInput().Move(_stage.World.Screen.Size / 2).Scroll(-1));
        _stage.Step(70);
        Assert.Equal(2, Front());

        // positionIndex holds the place of each list item, and place 2 is the front, so the lookup
        // goes from the place back to the item.
        int Front() => ring.listItems[Array.IndexOf(ring.positionIndex, 2)].item.entity.number;
    }

    [Fact]
    public void Fewer_records_leave_it_on_a_page_that_exists()
    {
        var pages = Make<XIUITestPages>();
        pages.Initialize(Records(5), 4);

        // Page 4 no longer exists among two records, so the view falls back to the last one, 1.
        // The pager and the buttons have to agree: there is a way left but none right.
        pages.Rebuild(Records(2));
        Assert.Equal((1, 1), (pages.CurrentItem!.entity.number, pages.CarouselPager!.activeIndex));
        Assert.Equal((true, false), (pages.LeftVkoUIButton!.IsEnabled, pages.RightVkoUIButton!.IsEnabled));

        pages.Rebuild(null);
        // Scrolling without any records must neither throw nor bring a cell back.
        pages.ScrollNext();
        _stage.Step();
        Assert.All(pages.Items, entry => Assert.False(entry.item.Object.ActiveSelf));
    }

    [Fact]
    public void A_slide_is_told_once_and_a_jump_after_it_shows_its_own_record()
    {
        var slides = Make<XIUITestSlides>();
        var told = "";
        (slides.onSlide, slides.onSlideFinished) = (way => told += way, () => told += " finished");
        slides.Initialize(Records(6), 3);

        slides.Slide(UIGestureData.HorizontalDirection.RIGHT);
        // This second call comes while the first slide is still moving and has to be ignored: the
        // index goes from 3 to 2, not to 1, and the direction is told once.
        slides.Slide(UIGestureData.HorizontalDirection.RIGHT);
        _stage.Step(60);
        Assert.Equal(2, slides.currentDataIndex);
        // A jump changes the record without a slide, so the told text stays as it was.
        slides.FocusByIndex(5);

        var cell = slides.listItems[slides.currentPageIndex].item;
        Assert.Equal((5, 0, "RIGHT finished"), (cell.entity.number, cell.rectTransform.AnchoredPosition.X, told));
    }

    /// <summary>
    /// An index beyond the end is clamped, 99 to 19 of 20 records. Turning to the record already in
    /// front still completes, but reports false because nothing moved.
    /// </summary>
    [Theory]
    [InlineData(3, 3, true)]
    [InlineData(99, 19, true)]
    [InlineData(0, 0, false)]
    public void A_ring_turns_a_record_to_its_front(int index, int front, bool moves)
    {
        var ring = _stage.Make<XIUITestRing>(
            $"""<XIUITestRing size="400 200"><Object name="item">{Row}</Object></XIUITestRing>""");
        var ends = new List<bool>();
        ring.SetOnCompletedRotateItems(ends.Add);
        ring.Set(Records(20));
        Assert.Equal(6, ring.listItems.Count(entry => entry.item.Object.ActiveSelf));

        ring.OnRotateEnd(index);
        _stage.Step(70);

        var cell = ring.listItems[Array.IndexOf(ring.positionIndex, 2)].item;
        Assert.Equal(front, cell.entity.number);
        Assert.Equal(-100, cell.rectTransform.AnchoredPosition.Y, 0.01);
        Assert.Equal([moves], ends);
    }

    /// <summary>
    /// The same flick turns two records without the limit, from 3 to 5 or to 1, and a single one
    /// with limitedRotateCount.
    /// </summary>
    [Theory]
    [InlineData("", -100, 5)]
    [InlineData("", 100, 1)]
    [InlineData("limitedRotateCount='true'", -100, 4)]
    public void A_flick_turns_a_ring_also_where_it_begins_on_a_button(string settings, float way, int front)
    {
        var ring = _stage.Make<XIUITestRing>($"""
            <XIUITestRing size="400 200" {settings}><with.TouchArea/><Object name="item">{Row}</Object></XIUITestRing>
            """);
        var events = "";
        ring.SetOnRotateStart(() => events += "start ");
        ring.SetOnRotateEnd(() => events += "end ");
        ring.SetOnCompletedRotateItems(_ => events += "rest");
        ring.SetFocusIndex(3);
        ring.Set(Records(20));
        _stage.Step();

        // Starts on a cell, where the button of the row lies, to show that the button does not
        // keep the stroke from the ring.
        var from = ring.listItems[3].item.Transform.Position.AsVector2();
        _stage.Stroke(from, from + new Vector2(way / 2, 0), from + new Vector2(way, 0));
        _stage.Step(40);

        Assert.Equal((front, "start end rest"), (ring.focusedIndex, events));
        // A record takes 45 degrees, counted from focus 2: focus 5 gives 135 and focus 1 gives
        // -45.
        Assert.Equal(45 * (front - 2), ring.rotationAngle);
    }

    [Theory]
    [InlineData(5, 2)]
    [InlineData(4, 1)]
    public void New_records_during_a_drag_leave_nobody_waiting_for_its_release(int count, int page)
    {
        var pages = Make<XIUITestPages>();
        pages.Set(Records(5));
        var releases = 0;
        pages.OnRelease += () => releases++;
        // Rebuilds in the middle of the stroke, when the page changes. Equally many records let
        // the drag go on to page 2, four leave it on page 1, and the release is told once either
        // way.
        pages.OnChangePage += () => pages.Rebuild(Records(count));
        _stage.Step();

        var from = _stage.World.Screen.Size / 2;
        _stage.Stroke(from, from - new Vector2(300, 0), from - new Vector2(700, 0));
        _stage.Step(60);

        Assert.Equal((page, 1), (pages.CurrentItem!.entity.number, releases));
    }

    /// <summary>
    /// From page 0 to 4 of five, a loop needs one step back, so the first page leaves to the right.
    /// Without a loop it has to leave to the left.
    /// </summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, -1)]
    public void A_loop_glides_the_shorter_way_round(bool loops, int wayOfTheFirstPage)
    {
        var pages = Make<XIUITestPages>($"""loop="{(loops ? "true" : "false")}" """);
        pages.Set(Records(5));
        var first = pages.CurrentItem!.rectTransform;

        pages.SetCurentPageIndexWhileAnimation(4);
        _stage.Step(2);
        Assert.Equal(wayOfTheFirstPage, Math.Sign(first.AnchoredPosition.X));
        _stage.Step(60);

        Assert.Equal(4, pages.CurrentItem.entity.number);
    }

    [Fact]
    public void A_jump_tells_of_every_page_that_it_shows()
    {
        var pages = Make<XIUITestPages>();
        pages.Set(Records(5));
        var told = new List<int>();
        pages.onForceUpdate += (index, _, _) => told.Add(index);

        pages.SetCurentPageIndex(1);

        // The neighbours of page 1 are told of too. Sorting keeps the test free of the order in
        // which the cells are filled.
        Assert.Equal([0, 1, 2], told.Order());
    }

    /// <summary>Quickly, from the middle of the screen, and then waits for the rest.</summary>
    private void Drag(Vector2 way)
    {
        _stage.Step();
        // Both axes are scaled by the width, so that a way keeps its direction.
        var (from, pixels) = (_stage.World.Screen.Size / 2, way * _stage.World.Screen.Size.X / 1920);
        _stage.Stroke(from, from + pixels / 3, from + pixels * 2 / 3, from + pixels);
        _stage.Step(70);
    }

    /// <summary>
    /// The type name doubles as the tag, so T must be a view that markup can create. The item fills
    /// the 400 by 300 view, which makes that the page size the tests reckon with.
    /// </summary>
    private T Make<T>(string settings = "") where T : class => _stage.Make<T>($"""
        <{typeof(T).Name} from="parts/Carousel" size="400 300" {settings}>
          <Object name="item" anchor="fill">{Row}</Object>
        </{typeof(T).Name}>
        """);
}
