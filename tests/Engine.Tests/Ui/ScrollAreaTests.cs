using System.Numerics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class ScrollAreaTests : IDisposable
{
    private static readonly Vector2 Middle = new(200, 200);

    private readonly Stage _stage = new();
    private readonly ScrollArea _area;
    private readonly RectTransform _content;

    public ScrollAreaTests()
    {
        (_area, _content) = Area(_stage.Box("area", 0, 0, 400, 400), 400, 1000);
        _area.Horizontal = false;
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void ItFollowsTheFingerAndGlidesOn()
    {
        _stage.Drag(Middle, Middle + new Vector2(5, 20), Middle + new Vector2(5, 60), Middle + new Vector2(5, 100));
        Assert.Equal(new Vector2(0, 100), _content.AnchoredPosition);
        _stage.Input.Up(Middle + new Vector2(5, 100));
        _stage.Play();
        var speed = _area.Velocity.Y;
        Assert.True(speed > 300);
        Run(60);
        Assert.InRange(_area.Velocity.Y, speed * 0.13f, speed * 0.14f);
        Run(600);
        Assert.Equal(Vector2.Zero, _area.Velocity);
        Assert.InRange(_content.AnchoredPosition.Y, 200, 600);
    }

    /// <summary>
    /// How the ends behave, where a drag 300 beyond one leaves the content, and where it comes to rest.
    /// </summary>
    public static TheoryData<ScrollEnds, float, float> Ends => new()
    {
        { ScrollEnds.Elastic, -116.8f, 0 },
        { ScrollEnds.Clamped, 0, 0 },
        { ScrollEnds.Free, -300, -300 },
    };

    [Theory, MemberData(nameof(Ends))]
    public void BeyondAnEndItGivesWayOrHolds(ScrollEnds ends, float held, float rest)
    {
        (_area.Ends, _area.Inertia) = (ends, false);
        _stage.Drag(Middle, Middle - new Vector2(0, 300));
        Assert.Equal(held, _content.AnchoredPosition.Y, 0.1f);
        _stage.Input.Up(Middle - new Vector2(0, 300));
        _stage.Play();
        for (var last = _content.AnchoredPosition.Y; last != rest;)
        {
            _stage.World.Step();
            Assert.InRange(_content.AnchoredPosition.Y, last, rest);
            last = _content.AnchoredPosition.Y;
        }
    }

    [Fact]
    public void ThePositionCountsFromTheLowerLeftAndIsAlwaysANumber()
    {
        Assert.Equal(new Vector2(0, 1), _area.NormalizedPosition);
        _area.NormalizedPosition = new Vector2(0, 0.25f);
        Assert.Equal(450, _content.AnchoredPosition.Y);
        Assert.Equal(0.25f, _area.NormalizedPosition.Y, 0.0001f);

        foreach (var height in (float[])[400, 100, 0])
        {
            _content.Size = new Vector2(400, height);
            _area.NormalizedPosition = new Vector2(0, 0.5f);
            Run(60);
            Assert.Equal((new Vector2(0, 1), Vector2.Zero), (_area.NormalizedPosition, _content.AnchoredPosition));
        }
    }

    [Fact]
    public void ItStaysInsideWhenTheContentShrinks()
    {
        _area.Ends = ScrollEnds.Clamped;
        _area.NormalizedPosition = Vector2.Zero;
        _content.Size = new Vector2(400, 500);
        Run(1);
        Assert.Equal(100, _content.AnchoredPosition.Y);
    }

    [Fact]
    public void AnInnerAreaPassesOnWhatItDoesNotTake()
    {
        var (inner, row) = Area(_stage.Box("row", 0, 600, 400, 400, _content.Object), 1000, 400);
        (inner.Vertical, inner.Inertia) = (false, false);
        _stage.Drag(Middle, Middle + new Vector2(-50, 10));
        Assert.Equal((-50, 0), (row.AnchoredPosition.X, _content.AnchoredPosition.Y));
        _stage.Input.Up(Middle);
        _stage.Drag(Middle, Middle + new Vector2(-10, 50));
        Assert.Equal((0, 50), (row.AnchoredPosition.X, _content.AnchoredPosition.Y));
        _stage.Input.Up(Middle);
        _stage.Play();

        // The wheel moves the row to its end, then the list.
        _area.NormalizedPosition = Vector2.One;
        for (var i = 0; i < 7; i++) _stage.Input.NextFrame(f => f.Scroll = new Vector2(0, -1));
        _stage.Play();
        Assert.Equal((-600, 100), (row.AnchoredPosition.X, _content.AnchoredPosition.Y));
    }

    [Fact]
    public void ASecondFingerDoesNotMoveIt()
    {
        _stage.Input.Down(Middle, 0).Move(Middle + new Vector2(0, 50), 0)
            .Down(Middle, 1).Move(Middle + new Vector2(0, 200), 1).Up(Middle, 1).Move(Middle + new Vector2(0, 60), 0);
        _stage.Play();
        Assert.Equal(60, _content.AnchoredPosition.Y);
    }

    /// <summary>How far the hand moves in a click, the height of the content, and whether the click counts.</summary>
    [Theory]
    [InlineData(0, 12, 1000, false)]
    [InlineData(12, 0, 1000, true)] // across the list
    [InlineData(60, 20, 1000, true)]
    [InlineData(60, 40, 1000, false)] // slanting
    [InlineData(0, 12, 400, true)] // where all can be seen
    [InlineData(0, 12, 403, true)]
    public void AScrolledButtonIsNotClicked(float x, float y, float height, bool isClicked)
    {
        var clicks = 0;
        _content.Size = new Vector2(400, height);
        var button = _stage.Box("button", 0, 0, 400, height, _content.Object).Add<Button>();
        button.Clicked += () => clicks++;
        _stage.Input.Down(Middle).Move(Middle + new Vector2(x, y)).Up(Middle + new Vector2(x, y));
        _stage.Play();
        Assert.Equal((isClicked ? 1 : 0, ControlState.Over), (clicks, button.State));
    }

    [Fact]
    public void AClickThatStopsItsGlideOnlyStopsIt()
    {
        var clicks = 0;
        var (_, row) = Area(_stage.Box("row", 0, 0, 400, 1000, _content.Object), 1000, 1000);
        _stage.Box("button", 0, 0, 1000, 1000, row.Object).Add<Button>().Clicked += () => clicks++;
        foreach (var (speed, expected) in new[] { (1000, 0), (50, 1), (0, 2) })
        {
            _area.Velocity = new Vector2(0, speed);
            _stage.Input.Tap(Middle);
            _stage.Play();
            Assert.Equal((expected, Vector2.Zero), (clicks, _area.Velocity));
        }
    }

    [Fact]
    public void AtItsEndItGlidesNoMoreAndCanBeClicked()
    {
        var clicks = 0;
        _area.Ends = ScrollEnds.Clamped;
        _stage.Box("button", 0, 0, 400, 1000, _content.Object).Add<Button>().Clicked += () => clicks++;
        _area.Velocity = new Vector2(0, 20000);
        for (var i = 0; i < 10; i++) _stage.World.Step();
        _stage.Input.Tap(Middle);
        _stage.Play();
        Assert.Equal((1, 0), (clicks, _area.NormalizedPosition.Y));
    }

    [Fact]
    public void WhoCatchesItWhileItGlidesDragsItOn()
    {
        var slider = _stage.Box("slider", 0, 0, 400, 1000, _content.Object).Add<Slider>();
        slider.Fill = _stage.Box("fill", 0, 0, 0, 1000, slider.Object).Rect;
        _area.Velocity = new Vector2(0, 1000);
        _stage.Drag(Middle, Middle + new Vector2(0, 100));
        Assert.Equal(0, slider.Value);
        Assert.InRange(_content.AnchoredPosition.Y, 100, 120);
    }

    [Fact]
    public void ABarShowsThePartThatIsSeenAndMovesIt()
    {
        var track = _stage.Box("track", 500, 0, 20, 400);
        var handle = _stage.Box("handle", 0, 0, 20, 0, track).Rect;
        _area.VerticalBar = track.Add<ScrollBar>(b => b.Handle = handle);
        Run(1);
        Assert.Equal((new Vector2(0, 0.6f), Vector2.One), (handle.AnchorMin, handle.AnchorMax with { X = 1 }));
        _stage.Drag(new Vector2(510, 300), new Vector2(510, 180));
        Assert.Equal(0.5f, _area.NormalizedPosition.Y, 0.001f);
        _content.Size = new Vector2(400, 300);
        Run(1);
        Assert.False(track.ActiveSelf);
        _content.Size = new Vector2(400, 800);
        Run(1);
        Assert.True(track.ActiveSelf);
    }

    /// <summary>An area whose content hangs from its upper left.</summary>
    private (ScrollArea, RectTransform) Area(SceneObject view, float width, float height)
    {
        var content = _stage.Box("content", 0, 0, width, height, view).Rect;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (Vector2.UnitY, Vector2.UnitY, Vector2.UnitY);
        return (view.Add<ScrollArea>(a => a.Content = content), content);
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++) _stage.World.Step();
    }
}
