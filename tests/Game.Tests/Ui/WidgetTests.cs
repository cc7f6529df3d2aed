using System.Numerics;

namespace Tarnel.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    private const string Tap = "tap 960 540", Press = "press 960 540";

    private readonly ViewStage _stage = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(0.2, "down up click")]
    [InlineData(0.6, "down up click down up click")]
    public void A_second_tap_counts_only_after_half_a_second(double pause, string expected)
    {
        MakeButton();
        _stage.Play(Tap, $"pause {pause}", Tap);
        Assert.Equal(expected, string.Join(' ', _heard));
    }

    [Fact]
    public void A_press_that_passed_gets_its_release_however_soon_after_the_last()
    {
        var button = MakeButton("longTapSec='0.5'");
        (button.onLongTap, button.onLongTapEnd) = (Hear("long"), Hear("end"));
        _stage.Play(Press, "pause 0.7", "release", Tap);
        Assert.Equal("down long end down up click", string.Join(' ', _heard));
    }

    [Fact]
    public void A_common_button_does_what_its_last_record_says()
    {
        var button = _stage.Make<XIUICommonButton>("<Object from='parts/XIUICommonButton'/>");
        button.Set(new XIUICommonButton.Entity { onClick = Hear("dead") });
        button.Set(new XIUICommonButton.Entity { onClick = Hear("alive") });
        _stage.Play(Tap);
        Assert.Equal(["alive"], _heard);
    }

    [Fact]
    public void A_check_box_takes_its_first_record_silently_and_ignores_taps_while_disabled()
    {
        var box = _stage.Make<XIUICheckBox>("<Object from='parts/XIUICheckBox'/>");
        box.Set(new XIUICheckBox.Entity { isChecked = true, onValueChanged = value => _heard.Add($"{value}") });
        _stage.Play(Tap);
        box.isEnabled = false;
        _stage.Play(Tap);
        Assert.Equal(["False"], _heard);
    }

    [Fact]
    public void Rows_and_grids_place_only_what_is_shown_by_its_real_size()
    {
        const string Items = "<Object name='a' size='100 50'/><Object name='b' active='false'/>"
            + "<Object name='c' size='40 50'/><Object name='d' size='100 50'/>";
        var row = _stage.Make<UIHorizontalSizeFitter>(
            "<UIHorizontalSizeFitter spacing='10' items='a, b, c, d'>"
            + $"<padding left='5' right='5'/>{Items}</UIHorizontalSizeFitter>");
        row.UpdateLayout();
        Assert.Equal([55f, 135, 215], "acd".Select(name => row.Object.Find($"{name}")!.Rect.AnchoredPosition.X));
        Assert.Equal(new Vector2(270, 50), row.Object.Rect.Size);

        var grid = _stage.Make<UIGridLayout>(
            $"<UIGridLayout column='2' cellSize='100 50' spacing='10 20' items='a, b, c, d'>{Items}</UIGridLayout>");
        grid.SetLayout();
        Assert.Equal(new Vector2(0, -70), grid.Object.Find("d")!.Rect.AnchoredPosition);
        Assert.Equal(new Vector2(210, 120), grid.Object.Rect.Size);
    }

    [Theory]
    [InlineData("LEFT")]
    [InlineData("UP")]
    public void A_part_slides_to_its_place_and_tells_its_end_also_when_it_is_hidden(string side)
    {
        var slide = _stage.Make<UIPartsSlideInOut>($"<UIPartsSlideInOut at='100 20' animationType='{side}'/>");
        slide.onFinishedIn += Hear("in");
        slide.onFinishedOut += Hear("out");
        slide.In();
        Assert.NotEqual(new Vector2(100, 20), slide.Object.Rect.AnchoredPosition);
        _stage.Step(40);
        Assert.Equal(new Vector2(100, 20), slide.Object.Rect.AnchoredPosition);

        slide.Out();
        slide.Object.ActiveSelf = false;
        Assert.Equal(["in", "out"], _heard);
    }

    [Theory]
    [InlineData(1920, 1080, 1)]
    [InlineData(2400, 1080, 1.25)]
    [InlineData(1440, 1080, 1.333)]
    public void An_image_is_scaled_to_cover_the_screen(float width, float height, double scale)
    {
        var fitter = _stage.Make<UIImageScreenFitter>("<UIImageScreenFitter size='1920 1080'/>");
        _stage.World.Screen.Set(new Vector2(width, height));
        _stage.Step(2);
        Assert.Equal(scale, fitter.Transform.LocalScale.X, 0.001);
    }

    [Fact]
    public void What_two_tags_have_preloaded_stays_when_one_lets_go()
    {
        var pool = new SceneObject("Pool").Add<ComponentPool>();
        pool.Enabled = true;
        _stage.Game.Await(Task.WhenAll(pool.Preload("a", "parts/Star"), pool.Preload("b", "parts/Star")));
        pool.Unload("a");
        Assert.True(pool.Preload("b", "parts/Star").IsCompletedSuccessfully);
    }

    [Fact]
    public void A_failed_task_fails_its_node_and_goes_to_its_handler()
    {
        var failed = Task.FromException<int>(new IOException("lost"));
        var node = failed.ToSynchronizingObject();
        node.Start();
        Assert.Throws<IOException>(() => _stage.Game.Await(node.Completion));

        var handled = failed.WithHandler(
            e => _heard.Add(e.Message), Hear("end"), TestContext.Current.CancellationToken);
        Assert.Equal(0, _stage.Game.Await(handled));
        Assert.Equal(["lost", "end"], _heard);
    }

    private Action Hear(string what) => () => _heard.Add(what);

    private UIButton MakeButton(string attributes = "")
    {
        var button = _stage.Make<UIButton>($"<UIButton from='parts/Button' {attributes}/>");
        (button.onDown, button.onUp, button.onClick) = (Hear("down"), Hear("up"), Hear("click"));
        return button;
    }
}
