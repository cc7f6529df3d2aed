/*
 * Checks rows, columns, grids and fitters by the places and sizes that children end up with. The
 * root measures 300 x 100 with its pivot at the lower left; Child adds a rectangle to it, and
 * Corner gives a rectangle's lower left corner as seen from the root. Apart from the last test,
 * nothing steps the world: sizes are read straight after a change and must already be right.
 * Wrapped stands for content whose height depends on its width, and counts how often its preferred
 * width is asked for.
 */
using System.Numerics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly World _world = new();
    private readonly SceneObject _root = SceneObject.CreateRect("root");

    public LayoutTests() => (_root.Rect.Size, _root.Rect.Pivot) = (new Vector2(300, 100), Vector2.Zero);

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Each case: how a row of three 40 x 20 children is told to stand, and their places as "x y w h".
    /// </summary>
    public static TheoryData<string, Action<HorizontalGroup>, string[]> Rows => new()
    {
        { "own sizes", _ => { }, ["0 80 40 20", "40 80 40 20", "80 80 40 20"] },
        { "padding and spacing", g => (g.Padding, g.Spacing) = (new(5, 6, 7, 8), 10),
            ["5 72 40 20", "55 72 40 20", "105 72 40 20"] },
        { "middle", g => g.Alignment = new(0.5f), ["90 40 40 20", "130 40 40 20", "170 40 40 20"] },
        { "last first, to the right", g => (g.Reverse, g.Alignment) = (true, Vector2.One),
            ["260 80 40 20", "220 80 40 20", "180 80 40 20"] },
        { "slots of equal width", g => g.ExpandWidth = true, ["0 80 40 20", "100 80 40 20", "200 80 40 20"] },
        { "filled", g => (g.ControlWidth, g.ExpandWidth, g.ControlHeight, g.ExpandHeight) = (true, true, true, true),
            ["0 0 100 100", "100 0 100 100", "200 0 100 100"] },
    };

    /// <summary>
    /// Places count from the root's lower left, so a child 20 high at the top has y 80. A padding
    /// of 5 on the left and 8 at the top gives x 5 and y 72, and the spacing puts the second child
    /// at 5 + 40 + 10 = 55.
    /// </summary>
    [Theory, MemberData(nameof(Rows))]
    public void ARowPlacesItsChildren(string what, Action<HorizontalGroup> configure, string[] expected)
    {
        for (var i = 0; i < 3; i++) Child(40, 20);
        configure(_root.Add<HorizontalGroup>());
        Assert.True(expected.SequenceEqual(Places()), $"{what}: {string.Join(", ", Places())}");
    }

    /// <summary>What three children need, the width that they get together, and what each then has.</summary>
    public static TheoryData<float, float[]> Widths => new()
    {
        { 400, [50, 200, 150] },
        { 250, [50, 100, 100] },
        { 200, [45, 75, 80] },
        { 150, [40, 50, 60] },
        { 100, [40, 50, 60] },
    };

    /// <summary>
    /// The minima add up to 150, the preferred widths to 250. 200 lies halfway, so each child gets
    /// half of its way up: 45, 75, 80. Of 400 the surplus 150 goes by the flexible shares 0, 2, 1.
    /// Below 150 the minima stay and the row overflows.
    /// </summary>
    [Theory, MemberData(nameof(Widths))]
    public void RoomIsSharedByWhatEachNeeds(float width, float[] expected)
    {
        _root.Rect.Size = new Vector2(width, 100);
        _root.Add<HorizontalGroup>().ControlWidth = true;
        Need(40, 50, 0);
        Need(50, 100, 2);
        Need(60, 100, 1);
        Assert.Equal(expected, _root.Children.Select(c => c.Rect.Size.X));

        void Need(float minimum, float preferred, float flexible) => Child(1, 1).Add<LayoutElement>(e =>
            (e.Minimum, e.Preferred, e.Flexible) = (new(minimum, -1), new(preferred, -1), new(flexible, -1)));
    }

    /// <summary>
    /// Three cells need 3 * 90 + 2 * 10 = 290 of the 300, so a fourth doesn't fit.
    /// </summary>
    public static TheoryData<string, Action<GridGroup>, string> Grids => new()
    {
        { "as many columns as fit", _ => { }, "0,0 1,0 2,0 0,1 1,1" },
        { "two columns", g => g.Columns = 2, "0,0 1,0 0,1 1,1 0,2" },
    };

    [Theory, MemberData(nameof(Grids))]
    public void AGridFillsItsCells(string what, Action<GridGroup> configure, string expected)
    {
        for (var i = 0; i < 5; i++) Child(1, 1);
        _root.Add<GridGroup>(g => (g.CellSize, g.Spacing) = (new(90, 30), new(10, 5)));
        configure(_root.Get<GridGroup>()!);
        // Turns corners into column and row: cells repeat every 100 across and every 35 down,
        // counted from the top one at y 70.
        var cells = _root.Children.Select(c => Corner(c.Rect)).Select(c => $"{c.X / 100},{(100 - 30 - c.Y) / 35}");
        Assert.Equal((what, expected), (what, string.Join(' ', cells)));
    }

    [Fact]
    public void SizesAreRightWithinTheCallAlsoInHiddenTrees()
    {
        // Stays inactive to the end, so the layout below can't depend on being shown.
        _root.ActiveSelf = false;
        var list = SceneObject.CreateRect("list", _root);
        list.Add<VerticalGroup>(g => (g.ControlWidth, g.ControlHeight, g.Spacing) = (true, true, 10));
        list.Add<SizeFitter>(f => f.Height = FitMode.Preferred);
        list.Rect.Size = new Vector2(100, 0);
        var row = SceneObject.CreateRect("row", list);
        row.Add<HorizontalGroup>(g => (g.ControlWidth, g.ControlHeight) = (true, true));
        var text = SceneObject.CreateRect("text", row).Add<Wrapped>();
        SceneObject.CreateRect("other", list).Add<LayoutElement>().Preferred = new Vector2(-1, 30);
        // Stretched below a laid-out rectangle that is no layout itself.
        var frame = SceneObject.CreateRect("frame", text.Object);
        frame.Rect.Fill();

        text.Area = 1000;
        // 1000 / 100 = 10 for the text, 10 for spacing and 30 for the other child.
        Assert.Equal(50, list.Rect.Size.Y);
        text.Area = 4000;
        Assert.Equal(new Vector2(100, 40), frame.Rect.Size);
        Assert.Equal(80, list.Rect.Size.Y);
        list.Rect.Size = new Vector2(50, 0);
        Assert.Equal(120, list.Rect.Size.Y);
        row.ActiveSelf = false;
        // A hidden row takes its spacing with it.
        Assert.Equal(30, list.Rect.Size.Y);
        // Changed while its row is hidden; the new height of 500 / 50 = 10 counts once the row is
        // back.
        text.Area = 500;
        row.ActiveSelf = true;
        Assert.Equal(50, list.Rect.Size.Y);
        row.SetParent(_root);
        Assert.Equal(30, list.Rect.Size.Y);
    }

    [Fact]
    public void AGroupThatLeavesSizesAloneFollowsChildrenThatFitThemselves()
    {
        _root.Add<VerticalGroup>();
        var text = Child(100, 10).Add<Wrapped>();
        text.Object.Add<SizeFitter>().Height = FitMode.Preferred;
        var below = Child(100, 10);
        text.Area = 3000;
        Assert.Equal(100 - 30 - 10, Corner(below.Rect).Y);
        text.Area = 5000;
        // Position is that of the pivot, here the middle, hence 50 across and 5 below the child's
        // upper edge.
        Assert.Equal(new Vector3(50, 100 - 50 - 5, 0), below.Rect.Position - _root.Rect.Position);
        below.Rect.Size = new Vector2(100, 30);
        // The group doesn't set sizes, but has to place a child again when the child's own size
        // changes.
        Assert.Equal(100 - 50 - 30, Corner(below.Rect).Y);
    }

    /// <summary>
    /// The child starts at 50 x 10 in a parent of 300 x 100. Inside takes the largest box of the
    /// ratio that fits the parent, Around the smallest that covers it.
    /// </summary>
    [Theory]
    [InlineData(AspectMode.FromWidth, 50, 25)]
    [InlineData(AspectMode.FromHeight, 20, 10)]
    [InlineData(AspectMode.Inside, 200, 100)]
    [InlineData(AspectMode.Around, 300, 150)]
    public void ARatioIsKept(AspectMode mode, float width, float height)
    {
        var child = Child(50, 10);
        child.Add<AspectFitter>(f => (f.Ratio, f.Mode) = (2, mode));
        Assert.Equal(new Vector2(width, height), child.Rect.Size);
        if (mode != AspectMode.Inside) return;
        _root.Rect.Size = new Vector2(80, 100);
        Assert.Equal((new Vector2(80, 40), new Vector2(0, 30)), (child.Rect.Size, Corner(child.Rect)));
    }

    [Fact]
    public void TheSafeAreaFollowsTheScreen()
    {
        var safe = Child(1, 1);
        safe.Add<SafeAreaFitter>();
        Assert.Equal(_root.Rect.Size, safe.Rect.Size);
        _world.Screen.Set(new Vector2(600, 200), new Vector4(20, 0, 40, 10));
        // The screen is 600 x 200 for a root of 300 x 100, so its margins count half: 10 on the
        // left, 20 on the right and 5 at the top.
        Assert.Equal((new Vector2(270, 95), new Vector2(10, 0)), (safe.Rect.Size, Corner(safe.Rect)));
    }

    [Fact]
    public void AnUnchangedLayoutIsNotWorkedOutAgain()
    {
        _root.Add<VerticalGroup>(g => (g.ControlWidth, g.ControlHeight) = (true, true));
        var rows = Enumerable.Range(0, 20).Select(_ => Row()).ToArray();
        _world.Step();
        foreach (var text in rows) text.Asked = 0;

        _root.Rect.AnchoredPosition += Vector2.One;
        _world.Step();
        // Moving the root changes no size, so nothing may be asked.
        Assert.Equal(0, rows.Sum(r => r.Asked));
        rows[3].Area = 700;
        _world.Step();
        // One changed text must not make its neighbours be measured, though they share the group.
        Assert.Equal([3], Enumerable.Range(0, 20).Where(i => rows[i].Asked > 0));

        for (var i = 0; i < 10; i++) _world.Step();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            // Alternates between 0 and 100, so that the steps have a changed layout to work out.
            rows[5].Area = i % 2 * 100;
            _world.Step();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        Wrapped Row()
        {
            var row = Child(1, 1);
            row.Add<HorizontalGroup>(g => (g.ControlWidth, g.ControlHeight) = (true, true));
            return SceneObject.CreateRect("text", row).Add<Wrapped>();
        }
    }

    private SceneObject Child(float width, float height)
    {
        var child = SceneObject.CreateRect($"child {_root.Children.Count}", _root);
        child.Rect.Size = new Vector2(width, height);
        return child;
    }

    private string[] Places() => _root.Children
        .Select(c => (Corner: Corner(c.Rect), c.Rect.Size))
        .Select(c => $"{c.Corner.X} {c.Corner.Y} {c.Size.X} {c.Size.Y}").ToArray();

    private Vector2 Corner(RectTransform rect)
    {
        // Goes through world space, so the result holds for rectangles at any depth and leaves out
        // the root's own place.
        var corner = _root.Rect.ToLocal(rect.ToWorld(new Vector3(rect.LocalRect.Min, 0)));
        return new Vector2(corner.X, corner.Y);
    }

    /// <summary>Like a text: the narrower, the higher.</summary>
    private sealed class Wrapped : Component, IPreferredSize
    {
        private float _area;

        public int Asked { get; set; }

        public float Area
        {
            get => _area;
            set
            {
                _area = value;
                // The layout has no other sign that the content needs a different size.
                Object.Rect.MarkLayout();
            }
        }

        public float PreferredWidth
        {
            get
            {
                Asked++;
                return _area;
            }
        }

        /// <summary>
        /// A width of 0 or less gives 0 instead of a division by it.
        /// </summary>
        public float PreferredHeight(float width) => width > 0 ? _area / width : 0;
    }
}
