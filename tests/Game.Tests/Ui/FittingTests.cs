/*
 * Checks where layout components put their children, against real text widths and window sizes.
 * Each test has the stage build a small object tree from inline XML, calls the component or steps
 * the world so that layout runs, and then reads rectangles, anchors or scales. AssertSpan turns a
 * child's anchor, pivot and position into left and right edges, so one expectation serves for
 * several anchors. xUnit makes a new instance for each test case, so the stage is not shared
 * between cases and is disposed after each one.
 */
using System.Numerics;

namespace Tarnel.Tests.Ui;

public sealed class FittingTests : IDisposable
{
    private readonly ViewStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The numbers add up from the left: padding 5, then "a" at its preferred width w, then spacing
    /// 10, so "b" starts at 15 + w. Its maxWidth cuts it to 60, which ends it at 75 + w, and the
    /// right padding of 7 makes the whole 82 + w. Both sides must give the same spans.
    /// </summary>
    [Theory]
    [InlineData("LEFT_TOP")]
    [InlineData("RIGHT_TOP")]
    public void Texts_that_were_fitted_while_hidden_stand_in_a_row_when_shown(string side)
    {
        var row = _stage.Make<UITextFitter>($"""
            <Object active="false">
              <with.UITextFitter anchor="{side}" spacing="10">
                <padding left="5" right="7"/>
                <items><item text="a"/><item text="b" maxWidth="60"/></items>
              </with.UITextFitter>
              <TextLabel name="a" text="Lamp" wrap="None"/><TextLabel name="b" text="A very long word" wrap="None"/>
            </Object>
            """);
        // The layout is asked for while the object is still inactive, and only then is it shown.
        // The order is the point of the test: widths must come out right although the texts were
        // hidden.
        row.SetLayout();
        row.SetActive(true);

        var words = row.Object.Find("a")!.Get<TextLabel>()!.PreferredWidth;
        Assert.True(words > 0);
        AssertSpan(5, 5 + words, row, "a");
        AssertSpan(15 + words, 75 + words, row, "b");
        Assert.Equal(82 + words, row.Object.Rect.Size.X, 0.01f);
    }

    /// <summary>
    /// The icon is 40 wide and the padding 8, so the label starts at 48 and must reach the right
    /// edge of the parent. The last check, more than 60, rules out a label of almost no width.
    /// </summary>
    [Theory]
    [InlineData("LEFT_TOP")]
    [InlineData("CENTER")]
    [InlineData("RIGHT_TOP")]
    public void An_icon_and_its_words_fill_their_rectangle(string point)
    {
        var pair = _stage.Make<UIIconLabelLayout>($"""
            <UIIconLabelLayout anchorPoint="{point}" padding="8">
              <Image name="icon" size="40 40"/><TextLabel name="label" text="Set off" wrap="None"/>
            </UIIconLabelLayout>
            """);
        pair.SetSize();
        AssertSpan(0, 40, pair, "icon");
        AssertSpan(48, pair.Object.Rect.Size.X, pair, "label");
        Assert.True(pair.Object.Rect.Size.X > 60);
    }

    [Fact]
    public void A_text_scrolls_only_while_it_is_too_long_and_begins_at_its_top()
    {
        var area = _stage.Make<ScrollArea>("""
            <ScrollArea size="400 200" horizontal="false" content="content">
              <with.UITextScroll xiuiText="content"/>
              <TextLabel name="content" anchor="top wide"><with.XIUITextExtends/></TextLabel>
            </ScrollArea>
            """);
        var text = area.Content!.Object.Get<XIUITextExtends>()!;
        text.Set(string.Join('\n', Enumerable.Repeat("Line", 30)));
        // This moves the view away from its starting place. The shorter text set next is still too
        // long for the area, so a position of 0 afterwards shows that setting a text goes back to
        // the top.
        area.NormalizedPosition = Vector2.Zero;
        text.Set(string.Join('\n', Enumerable.Repeat("Line", 20)));
        Assert.Equal((true, true, 0), (area.Vertical, area.Content.Size.Y > 400, area.Content.AnchoredPosition.Y));

        text.Set("Line");
        // One line is lower than the area, so the content is stretched to the area's own height of
        // 200 and vertical scrolling goes off.
        Assert.Equal((false, 200, 0), (area.Vertical, area.Content.Size.Y, area.Content.AnchoredPosition.Y));
    }

    [Fact]
    public void Safe_area_and_movie_follow_the_window_also_where_only_its_margins_change()
    {
        var safe = _stage.Make<UISafeAreaAndMovieAspectMode>("""
            <UISafeAreaAndMovieAspectMode anchor="fill" movieAspectRatioFitter="movie">
              <AspectFitter name="movie" ratio="1.7778"><with.UIMovie/></AspectFitter>
            </UISafeAreaAndMovieAspectMode>
            """);
        var (rect, movie) = (safe.Object.Rect, safe.Object.Find("movie")!.Get<AspectFitter>()!);
        Assert.Equal(AspectMode.FromWidth, movie.Mode);

        // The first two margins are left and bottom: 250 of 2000 and 125 of 1000 both give an
        // anchor of 0.125. What remains is 1750 by 875, a ratio of 2, wider than the movie's
        // 1.7778, so the height now decides its size.
        _stage.World.Screen.Set(new Vector2(2000, 1000), new Vector4(250, 125, 0, 0));
        _stage.Step(2);
        Assert.Equal((new Vector2(0.125f), Vector2.One), (rect.AnchorMin, rect.AnchorMax));
        Assert.Equal(AspectMode.FromHeight, movie.Mode);

        // The window keeps its size here and only the margins differ. 250 on the right leaves 1750
        // of 2000, hence 0.875.
        _stage.World.Screen.Set(new Vector2(2000, 1000), new Vector4(0, 0, 250, 0));
        _stage.Step(2);
        Assert.Equal((Vector2.Zero, new Vector2(0.875f, 1)), (rect.AnchorMin, rect.AnchorMax));
    }

    /// <summary>
    /// 1280 by 720 and 960 by 540 have the same shape but different zooms, so the size counts by
    /// itself. At a width of 960, the taller window lets the dialog grow from 1.25 to 1.41, while
    /// the screen, which must keep room for 1600 by 900, stays at 1.2.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1, 1)]
    [InlineData(1280, 720, 1, 1)]
    [InlineData(960, 540, 1.25f, 1.2f)]
    [InlineData(1024, 768, 1.25f, 1.2f)]
    [InlineData(960, 1080, 1.41f, 1.2f)]
    public void Views_grow_in_small_and_tall_windows_as_far_as_they_fit(
        int width, int height, float dialogZoom, float screenZoom)
    {
        var dialog = _stage.Make<TestEmptyView>("""
            <TestEmptyView anchor="fill"><Image name="window" size="1120 784"/></TestEmptyView>
            """);
        var screen = _stage.Make<TestEmptyView>("""<TestEmptyView anchor="fill" ViewGrowth.least="1600 900"/>""");
        _stage.World.Screen.Set(new Vector2(width, height));
        _stage.Step(2);

        foreach (var (view, zoom) in new[] { (dialog, dialogZoom), (screen, screenZoom) })
        {
            Assert.Equal(zoom, view.Transform.LocalScale.X, 0.01f);
            // A zoomed view must still end at the window's corner, so its rectangle has to shrink
            // as its scale grows.
            var corner = view.Transform.ToWorld(new Vector3(view.Object.Rect.LocalRect.Max, 0));
            Assert.Equal((width, height), (MathF.Round(corner.X), MathF.Round(corner.Y)));
        }
    }

    [Fact]
    public void An_attribute_holds_over_a_component_of_the_document_that_it_goes_on_from()
    {
        var grid = _stage.Make<GridGroup>("<Object from='parts/UIAttributeTypeMultiCheckBox' GridGroup.columns='1'/>");
        Assert.Equal(1, grid.Columns);
    }

    [Fact]
    public void Another_pivot_leaves_a_rectangle_where_it_is()
    {
        var rect = _stage.Make<Image>("<Image size='100 50' at='30 20'/>").Object.Rect;
        // Moving the pivot from the middle to the upper left corner shifts it by half the size,
        // -50 and +25. The position takes up the same shift, from 30, 20 to -20, 45, and so the
        // rectangle stays put.
        PivotController.SetPivotWithPosition(rect, 0, 1);
        Assert.Equal((Vector2.UnitY, new Vector2(-20, 45)), (rect.Pivot, rect.AnchoredPosition));
    }

    /// <summary>Measured from the left edge of the parent.</summary>
    private static void AssertSpan(float left, float right, Component parent, string child)
    {
        var rect = parent.Object.Find(child)!.Rect;
        // Anchor point in the parent, plus offset, less the part of the child left of its pivot.
        // With a parent of 200, anchor 1, position -7, pivot 1 and width 60 the edge is 200 - 7 -
        // 60 = 133. It reads AnchorMin alone, so it suits children that are not stretched across.
        var edge = rect.AnchorMin.X * parent.Object.Rect.Size.X + rect.AnchoredPosition.X - rect.Pivot.X * rect.Size.X;
        Assert.Equal(left, edge, 0.01f);
        Assert.Equal(right, edge + rect.Size.X, 0.01f);
    }
}
