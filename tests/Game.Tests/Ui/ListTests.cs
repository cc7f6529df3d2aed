/*
 * Checks the lists that show many records with few cells, and the simple ones that hold a cell for
 * each record. Make builds a list of 450 by 500 from the shared part "parts/List" with one cell
 * template, and a test then sets records, scrolls or moves the focus, and steps the stage where
 * the list needs a frame to catch up. Shown tells which records have a visible cell and Corner
 * where such a cell stands in the view. Most expected numbers follow from cells 100 high in a view
 * of 500.
 */
using System.Numerics;
using static Tarnel.Tests.Ui.XIUITestRow;

namespace Tarnel.Tests.Ui;

public sealed class ListTests : IDisposable
{
    private const string Row = """<TextLabel name="number"/><Object name="button" anchor="fill"/>""";

    private readonly ViewStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_view_without_a_document_shows_every_kind_of_list()
    {
        var view = _stage.Make<UITestListsView>();
        var clicks = new List<string>();
        view.Initialize(new UITestListsView.Entity
        {
            grid = Clickable("grid"), chat = Clickable("chat"), rows = Clickable("rows"), pages = Clickable("pages"),
            words = ["one", "two"],
        });
        // Cells are numbered from 0, so cell1 of a list must report "grid1", "chat1" or "rows1".
        // The plain strings have no action and are checked by their text instead.
        _stage.Play(
            "wait UITestListsView", "click grid/cell1/button", "click chat/cell1/button", "click rows/cell1/button",
            "click pages/cell0/button", "expect words/cell1 two");

        Assert.Equal(["grid1", "chat1", "rows1", "pages0"], clicks);

        // The lambda takes its own i from Select, so each button reports its own number.
        Entity[] Clickable(string list) =>
            [.. Enumerable.Range(0, 3).Select(i => new Entity { button = new(() => clicks.Add(list + i)) })];
    }

    [Fact]
    public void A_grid_sets_only_the_row_that_comes_into_view()
    {
        var grid = Make<XIUITestGrid>("""isFlexible="true" """);
        grid.Set(Records(1000));
        // Five rows of 100 fill the view and two more are kept, which makes 7 rows of 4 cells.
        Assert.Equal(7 * 4, grid.listItems.Count);

        grid.scrollPositionY = 100;
        _stage.Step();

        // Scrolling by one row puts the four cells of row 0 to use for row 7, records 28 to 31.
        // They are the ones set a second time; the others must stay untouched. Row 7 begins at
        // 700, less the 100 scrolled, hence 600.
        Assert.Equal([28, 29, 30, 31], grid.listItems.Where(entry => entry.item.Sets == 2).Select(e => e.dataIndex));
        Assert.Equal(new Vector2(113, 600), Corner(grid, 29));
    }

    /// <summary>
    /// Two columns put record 7 in row 3, and rows are 110 apart with the spacing, so the offset is
    /// 330. Record 99 would need 5390 but is held at 5000, which is 50 rows of 110 less the view of
    /// 500. A negative index, a list that fits and an empty one all give 0.
    /// </summary>
    [Theory]
    [InlineData(100, 7, 330)]
    [InlineData(100, 99, 5000)]
    [InlineData(100, -1, 0)]
    [InlineData(4, 3, 0)]
    [InlineData(0, 3, 0)]
    public void The_focus_goes_to_the_row_as_far_as_the_list_can_scroll(int count, int index, float offset)
    {
        var grid = Make<XIUITestGrid>("""numColumns="2" spacing="10" """);
        grid.Set(Records(count));
        grid.SetFocus(index);
        _stage.Step();

        Assert.Equal(offset, grid.scrollPositionY);
        Assert.True(float.IsFinite(grid.GetFocusPosition(index).Y));
    }

    [Fact]
    public void Edits_keep_the_place_and_leave_the_callers_records_alone()
    {
        var grid = Make<XIUITestGrid>();
        var records = Records(30).ToList();
        grid.Initialize(records);
        grid.scrollPositionY = 1000;

        // A start before the list counts as 0 while the count stays 2, so records 0 and 1 go. The
        // scroll stays at 1000, where the tenth row now holds record 12, and the caller's own list
        // still has 30.
        grid.RemoveRange(-3, 2);
        Assert.Equal((1000, 12, 30), (grid.scrollPositionY, Shown(grid)[0], records.Count));
        grid.Rebuild(Records(8));
        // Eight rows are 800 high, so the view can scroll no further than 300 and the old 1000 is
        // pulled back to it.
        Assert.Equal(300, grid.scrollPositionY);
        // The count runs past the end and is cut, which leaves records 0 and 1.
        grid.RemoveRange(2, 99);
        grid.InsertRange(1, [records[20]]);
        Assert.Equal([0, 1, 20], Shown(grid));
        grid.Set(null);
        Assert.Empty(Shown(grid));
    }

    [Fact]
    public void A_recycled_cell_drops_the_actions_of_its_last_record_but_not_its_own()
    {
        var grid = Make<XIUITestGrid>();
        var records = Records(50);
        // The click and long-tap actions belong to the record, whereas OnDown below is put on the
        // cell's button itself. When the cell passes to record 7 the first two must go, or it
        // would still act for record 0, and the third must stay.
        records[0].button = new XIUIButton.ActionEntity(() => { }) { onLongTap = () => { } };
        grid.Set(records);
        var button = grid.listItems[0].item.button;
        button.OnDown = () => { };
        Assert.NotNull(button.OnClick);

        _stage.Play("scrolldown XIUITestGrid 3");

        Assert.Equal(7, grid.listItems[0].dataIndex);
        Assert.Equal((null, null, true), (button.OnClick, button.OnLongTap, button.OnDown is not null));
    }

    [Fact]
    public void A_list_follows_its_size()
    {
        var grid = Make<XIUITestGrid>(cell: """anchor="top wide" """);
        grid.Set(Records(50));
        grid.Object.Rect.Size = new Vector2(824, 900);
        _stage.Step();

        // A height of 900 shows nine rows and keeps two more. The cells are anchored across, so
        // they widen with the list, to 800 of its 824.
        Assert.Equal(11, Shown(grid).Length);
        Assert.All(grid.listItems, entry => Assert.Equal(800, entry.item.rectTransform.Size.X));
    }

    /// <summary>
    /// Record 0 is 80 high, so it starts at 0, at (500 - 80) / 2 = 210 or at 500 - 80 = 420. Record
    /// 30 is also divisible by three and so has the same height, which is why it must land on the
    /// same spot.
    /// </summary>
    [Theory]
    [InlineData("TOP", 0)]
    [InlineData("CENTER", 210)]
    [InlineData("BOTTOM", 420)]
    public void A_focused_record_of_uneven_ones_stands_where_the_first_did(string fit, float top)
    {
        var chat = Make<XIUITestChat>($"""fitTo="{fit}" spacing="10" """);
        var records = Records(60);
        foreach (var record in records) record.height = record.number % 3 == 0 ? 80 : 30;
        chat.Set(records);
        Assert.Equal(top, Corner(chat, 0).Y);

        chat.SetFocus(30, isAnimated: true);
        _stage.Step(16);

        Assert.Equal((top, 30), (Corner(chat, 30).Y, chat.GetFocusedDataIndex()));
        // No gap may show at the ends: the first visible cell begins at or above the upper edge
        // and the last at 420 or lower.
        Assert.True(Corner(chat, Shown(chat)[0]).Y <= 0 && Corner(chat, Shown(chat)[^1]).Y >= 420);
        chat.Set([]);
        Assert.Equal((0, 0), (Shown(chat).Length, chat.GetFocusedDataIndex()));
    }

    [Fact]
    public void Uneven_records_also_stand_in_a_row()
    {
        var row = _stage.Make<XIUITestChat>($"""
            <XIUITestChat size="450 100" spacing="10">
              <with.ScrollArea vertical="false" view="viewport" content="viewport/container"/>
              <RectMask name="viewport" anchor="fill"><Object name="container" anchor="left tall"/></RectMask>
              <Object name="item" size="90 100">{Row}</Object>
            </XIUITestChat>
            """);
        row.Set(Records(60));

        row.SetFocus(30);
        _stage.Step(2);

        // Cells of 90 with a spacing of 10 stand 100 apart, so record 30 is at 3000. Corner takes
        // off only the vertical scroll, so X here is the place within the container, and the
        // container itself has moved by -3000.
        Assert.Equal((3000, 30), (Corner(row, 30).X, row.GetFocusedDataIndex()));
        Assert.Equal(-3000, row.Object.Find("viewport/container")!.Rect.OffsetMin.X);
        Assert.InRange(Shown(row).Length, 5, 9);
    }

    [Fact]
    public void The_owner_of_a_variable_list_tells_the_heights()
    {
        var list = Make<XIUITestVariable>();
        // The callback has to be in place before Set, since that is when the heights are wanted.
        // Record 1 becomes 250 high and the others stay at 100, so record 3 begins at 100 + 250 +
        // 100 = 450.
        list.setRectSize = _ => list.SetRectSizeData(1, 250);
        list.Set(Records(20));
        list.SetFocus(3);

        Assert.Equal(450, list.scrollPositionY);
    }

    [Fact]
    public void A_short_list_makes_and_destroys_cells_and_a_fixed_one_hides_them()
    {
        var rows = _stage.Make<XIUITestRows>($"""<XIUITestRows><Object name="item">{Row}</Object></XIUITestRows>""");
        rows.Set(Records(5));
        rows.Set(Records(3));
        rows.Set(null);
        _stage.Step();
        // Of five cells two are destroyed when three records come, and null leaves the three as
        // they are. With the template that makes four children, counted after a step.
        Assert.Equal((3, 4), (rows.list.Length, rows.Object.Children.Count));

        var cell = $"<XIUITestRow>{Row}</XIUITestRow>";
        var two = _stage.Make<XIUITestRows>($"<XIUITestRows>{cell}{cell}</XIUITestRows>");
        // Cells written in the document are a fixed number: records beyond the second get none,
        // and a cell without a record is hidden.
        two.Set(Records(6));
        two.Set(Records(1));
        Assert.Equal([true, false], two.list.Select(row => row.Object.ActiveSelf));
    }

    [Fact]
    public void Cells_that_fit_themselves_all_get_the_room_of_the_largest()
    {
        var grid = _stage.Make<XIUITestGrid>("""
            <XIUITestGrid from="parts/List">
              <Object name="item"><with.SizeFitter/><TextLabel name="number"/><Object name="button"/></Object>
            </XIUITestGrid>
            """);

        grid.Set([new() { height = 50 }, new() { height = 180 }, new() { height = 70 }]);

        // The tallest cell, 180, sets the size for all three, so the content is 3 * 180 = 540
        // high.
        Assert.Equal((180, 540), (grid.cellSize.Y, grid.ScrollView.Content!.Size.Y));
    }

    private T Make<T>(string settings = "", string cell = "") where T : class => _stage.Make<T>($"""
        <{typeof(T).Name} from="parts/List" size="450 500" {settings}>
          <Object name="item" {cell}>{Row}</Object>
        </{typeof(T).Name}>
        """);

    /// <summary>
    /// Sorted by record number, because recycled cells leave listItems out of the order of the
    /// records. The result says which records are visible, not how they follow each other.
    /// </summary>
    private static int[] Shown(RecyclingList<Entity, XIUITestRow> list) =>
        [.. list.listItems.Where(e => e.item.Object.ActiveSelf).Select(e => e.item.entity.number).Order()];

    /// <summary>From the upper left corner of the view to that of a record's cell.</summary>
    private static Vector2 Corner(RecyclingList<Entity, XIUITestRow> list, int index)
    {
        var cell = list.listItems.Single(entry => entry.dataIndex == index).item.rectTransform;
        // Y points up within the content, so a cell 700 below its top has an OffsetMax.Y of -700.
        // Turned round and less a scroll of 100, that is 600 below the top of the view.
        return new Vector2(cell.OffsetMin.X, -cell.OffsetMax.Y - list.scrollPositionY);
    }
}
