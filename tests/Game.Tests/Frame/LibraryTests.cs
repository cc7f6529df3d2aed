/*
 * Checks small helpers that have little to do with each other: hashing, time and text formatting,
 * weighted draws, easing, drawing, pooling, screen scaling and compression. Most tests call a
 * helper directly and compare it with values worked out by hand; those on billboards, pools and
 * graphics modes build a world or a game first. StoppedClock fixes the present for the tests of
 * remaining time.
 */
using System.Numerics;
using Better;
using Interpolations;
using Tarnel.Engine.Graphics;

namespace Tarnel.Tests.Frame;

public sealed class LibraryTests
{
    /// <summary>
    /// .NET seeds its own string hashes anew in each process, so they can't be compared with fixed
    /// numbers. Here "AB" gives 65 + 66 × 65536 = 4325441, and "abc" gives (97 × 31 + 98) × 31 + 99
    /// = 96354.
    /// </summary>
    [Theory]
    [InlineData("", 757602046)]
    [InlineData("A", 65)]
    [InlineData("AB", 4325441)]
    [InlineData("abc", 96354)]
    [InlineData("lanterns!", 477634245)]
    public void A_text_has_the_same_hash_in_every_run(string text, int hash) =>
        Assert.Equal(hash, EqualityComparerFactory.Create<StringKey>()!.GetHashCode(text));

    [Fact]
    public void Looking_up_an_enumeration_allocates_nothing()
    {
        var days = BetterEnumerable.ToDictionary(Enum.GetValues<DayOfWeek>(), day => day, day => (int)day);
        Assert.IsType<Int32EqualityComparer<DayOfWeek>>(days.Comparer);
        // A first lookup, so that one-time costs don't fall into the measured one.
        _ = days[DayOfWeek.Monday];
        var before = GC.GetAllocatedBytesForCurrentThread();
        var found = days[DayOfWeek.Friday];
        // The counter is read while the arguments are built, before Assert.Equal can allocate
        // anything itself.
        Assert.Equal((5, before), (found, GC.GetAllocatedBytesForCurrentThread()));
    }

    /// <summary>
    /// Days and minutes are the whole ones plus one, even when nothing is left over: 2:05:00 shows
    /// 6 minutes, and 59:30 becomes 60 minutes, carried into 1 hour 0 minutes. Below a minute the
    /// seconds are exact. The clock format drops whole days, so 27 hours read 03:00:00, and a time
    /// already past stays at zero.
    /// </summary>
    [Theory]
    [InlineData(27 * 3600, "あと2日", "03:00:00")]
    [InlineData(2 * 3600 + 300, "あと2時間6分", "02:05:00")]
    [InlineData(59 * 60 + 30, "あと1時間0分", "00:59:30")]
    [InlineData(60, "あと2分", "00:01:00")]
    [InlineData(40, "あと40秒", "00:00:40")]
    [InlineData(-4000, "終了", "00:00:00")]
    public void Remaining_time_is_rounded_up(int seconds, string text, string clockText)
    {
        var clock = new StoppedClock();
        var limit = clock.GetLocalNow().DateTime.AddSeconds(seconds);
        Assert.Equal(text, TimerUtility.GetRemainDayOrTime(limit, clock));
        Assert.Equal(clockText, TimerUtility.GetRemainTimeByFormat("HH:mm:ss", limit, clock));
    }

    /// <summary>
    /// Digits past the hundredths are dropped, not rounded: 187.456 seconds end in 45. Hours appear
    /// once there are some and run on past 24.
    /// </summary>
    [Theory]
    [InlineData(187_456, "03.07.45")]
    [InlineData(3_599_999, "59.59.99")]
    [InlineData(93_605_500, "26.00.05.50")]
    public void A_stopwatch_cuts_at_hundredths(int milliseconds, string text) =>
        Assert.Equal(text, TimerUtility.ConvertTimeSpanToString(TimeSpan.FromMilliseconds(milliseconds)));

    /// <summary>
    /// Here "n" is also the beginning of "name", so replacing by prefix would spoil the second
    /// placeholder.
    /// </summary>
    [Theory]
    [InlineData("{n:D3} {name,5}", "007  Alda")]
    [InlineData("{{{n}}} {{n}}", "{7} {n}")]
    public void Placeholders_go_by_their_whole_names(string format, string text) =>
        Assert.Equal(text, FormatUtility.NamedFormat(format, new { n = 7, name = "Alda" }));

    [Fact]
    public void A_draw_follows_the_weights()
    {
        var random = new Random(1);
        int[] weights = [0, 1, 0, 3];
        var drawn = Enumerable.Range(0, 4000)
            .Select(_ => LotteryParameterUtility.LotteryParameter(weights, w => w, random)).ToList();
        Assert.DoesNotContain(0, drawn);
        // Weight 1 of 4 should come up about 1000 times in 4000 draws; the seed keeps the result
        // the same in each run.
        Assert.InRange(drawn.Count(w => w == 1), 900, 1100);
        // With a total weight of zero there is nothing to draw, and the result is null.
        Assert.Null(LotteryParameterUtility.LotteryParameter(["never"], _ => 0));
    }

    [Theory]
    [InlineData(I.Easing.Back, I.Ease.In, -0.0876975f)]
    [InlineData(I.Easing.Bounce, I.Ease.Out, 0.765625f)]
    [InlineData(I.Easing.Circ, I.Ease.In, 0.1339746f)]
    [InlineData(I.Easing.Elastic, I.Ease.InOut, 0.5f)]
    public void Easings_are_found_by_family_and_form(I.Easing easing, I.Ease ease, float atHalf) =>
        Assert.Equal(atHalf, I.GetEasingMethod(easing, ease)(0.5f), 1e-5f);

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, -1, 135)]
    [InlineData(0, -2, 180)]
    [InlineData(-1, 1, 315)]
    public void Bearings_run_clockwise_from_above(float x, float y, float degrees) =>
        Assert.Equal(degrees, VectorUtils.GetDegreesBy2Points(default, new Vector2(x, y)), 3);

    [Fact]
    public void A_dash_goes_on_around_a_corner()
    {
        var (mesh, pen) = (new MeshBuilder(), new UtilDraw2D());
        pen.Begin(mesh, default);
        pen.SetLineDot(4);
        pen.DrawLines([new(0, 0), new(3, 0), new(3, 6)], Color.White);
        var corners = mesh.Vertices.ToArray().Select(corner => corner.Position);
        // Dash and gap are 4 long each. The first dash takes 3 up to the corner and 1 beyond it,
        // the gap runs from 1 to 5, and the last dash is cut off at 6. Each pair of vertices lies
        // across the line, so its middle is a point on it.
        Vector2[] ends = [new(0, 0), new(3, 0), new(3, 0), new(3, 1), new(3, 5), new(3, 6)];
        Assert.Equal(ends, corners.Chunk(2).Select(pair => (pair[0] + pair[1]) / 2));
    }

    [Fact]
    public void A_billboard_faces_the_main_camera()
    {
        using var world = new World();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Transform.Position = new Vector3(3, 12, -4);
        var sign = new SceneObject("Sign").Add<ExtraBillboard>();
        world.Step();
        // With the up axis locked the height of 12 is left out: (3, 0, -4) / 5. Unlocked, the
        // whole way of length 13 counts.
        Assert.Equal(0, Vector3.Distance(new Vector3(0.6f, 0, -0.8f), sign.Transform.Forward), 4);
        sign.UpLocked = false;
        world.Step();
        Assert.Equal(0, Vector3.Distance(new Vector3(3, 12, -4) / 13, sign.Transform.Forward), 4);
    }

    [Fact]
    public void A_pool_hands_out_what_was_switched_off_and_replaces_what_was_destroyed()
    {
        using var game = new TestGame();
        var template = game.Await(game.Get<AssetStore>().Load<Template>("parts/TapEffect").AsTask());
        var pool = new ObjectPoolManager();
        pool.InitPooling(template, 2);
        var (first, second) = (Take(false)!, Take(false)!);
        // Both pooled objects are out and none may be created, so the pool has nothing to give.
        Assert.Null(Take(false));
        first.ActiveSelf = false;
        Assert.Same(first, Take(true));
        second.DestroyNow();
        var third = Take(true)!;
        pool.DestroyAll();
        // DestroyAll is followed by a step before the objects are checked, whereas DestroyNow
        // above needs none.
        game.World.Step();
        Assert.True(first.IsDestroyed && third.IsDestroyed && !pool.Contains(template));

        SceneObject? Take(bool create) => pool.GetSceneObject(template, create, Vector3.One, Quaternion.Identity);
    }

    [Theory]
    [InlineData(1080, 200, DeviceSetting.GraphicsMode.Standard, 810)]
    [InlineData(1080, 400, DeviceSetting.GraphicsMode.Low, 560)]
    [InlineData(1080, 0, DeviceSetting.GraphicsMode.High, 1024)]
    [InlineData(720, 0, DeviceSetting.GraphicsMode.High, 720)]
    public void A_graphics_mode_limits_the_lines_of_scenes_and_follows_the_window(
        int height, float dpi, DeviceSetting.GraphicsMode mode, int lines)
    {
        using var world = new World();
        world.Screen.Set(new Vector2(800, 2000));
        DeviceSetting.InitializeSystem(dpi);
        DeviceSetting.SetGraphicsMode(mode);
        // The window changes after the mode was set, so the scale must be worked out again. A
        // window with fewer lines than the limit keeps its own, as 720 does.
        world.Screen.Set(new Vector2(1920, height));
        Assert.Equal(lines, DeviceSetting.ResolutionScale * height, 2);
    }

    [Fact]
    public void Packed_texts_come_back_and_what_is_broken_or_huge_is_refused()
    {
        foreach (var text in (string[])["", "灯りをともす {\"a\": 1}"])
            Assert.Equal(text, GZipUtility.DeCompressGzip(GZipUtility.CompressGzip(text)));
        Assert.True(GZipUtility.CompressGzip("") is [0x1F, 0x8B, ..] none && GZipUtility.DeCompressGzip(none) == "");
        Assert.Null(GZipUtility.DeCompressGzip([1, 2, 3, 4]));
        // A long run of one letter packs very small, so the limit has to hold for the unpacked
        // size.
        Assert.Null(GZipUtility.DeCompressGzip(GZipUtility.CompressGzip(new string('a', GZipUtility.MostBytes + 1))));
    }

    private sealed class StoppedClock : TimeProvider
    {
        /// <summary>
        /// Without this the local time, and so the limits in the test, would follow the machine's
        /// time zone.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
        public override DateTimeOffset GetUtcNow() => new(2031, 5, 6, 22, 0, 0, TimeSpan.Zero);
    }
}
