/*
 * Exercises single controls as a player meets them: sliders, steppers, pull downs, a stamp window,
 * animated bands and a tab bar. A test makes a control from markup, hands it its settings and
 * callbacks, and then acts on it with strokes, with scripted steps such as clicks and pauses, or
 * by direct calls. Animations and repeats need stepped frames, so checks come after a step count
 * or a pause that covers them.
 */
using System.Numerics;

namespace Tarnel.Tests.Ui;

public sealed class ControlTests : IDisposable
{
    private readonly ViewStage _stage = new();

    /// <summary>
    /// Where a control made without a position of its own is expected to lie, so strokes start
    /// here.
    /// </summary>
    private Vector2 Middle => _stage.World.Screen.Size / 2;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_slider_takes_a_value_beyond_its_old_range_silently_and_can_refuse_to_grow()
    {
        var slider = _stage.Make<XIUISlider>("<Object from='parts/XIUISlider'/>");
        var reports = new List<float>();
        slider.Set(new() { maxValue = 1, onPress = reports.Add });
        // The value 50 would be out of range under the old maximum of 1, so the new maximum has to
        // apply to it. Neither call may report, as no hand moved the slider.
        slider.Set(new() { value = 50, maxValue = 100, onPress = reports.Add });
        slider.SetArrowedRightSlide(false);
        _stage.Step();

        _stage.Stroke(Middle, Middle + new Vector2(100, 0));
        Assert.Equal((50, 0), (slider.slider.Value, reports.Count));
        _stage.Stroke(Middle, Middle - new Vector2(108, 0));
        // From 50, 108 pixels to the left take off 25, a quarter of the range. The stroke to the
        // right before it changed nothing and told nothing.
        Assert.Equal(25, Assert.Single(reports), 0.01f);
    }

    /// <summary>
    /// A short hold is one press. After 30 frames there are about five, but the next 90 bring more
    /// than sixty, so the interval must shrink. The ranges leave room for the exact timing.
    /// </summary>
    [Theory]
    [InlineData(10, 1, 1)]
    [InlineData(30, 4, 6)]
    [InlineData(120, 70, 100)]
    public void A_held_stepper_repeats_ever_faster_until_it_is_let_go(int frames, int least, int most)
    {
        var presses = 0;
        _stage.Make<XIUIStepperButton>("<Object from='parts/XIUIStepperButton'/>")
            .Set(new() { onPress = () => presses++ });
        _stage.Step();

        _stage.Stroke([.. Enumerable.Repeat(Middle, frames)]);
        // Waits on after the release, so that a stepper that kept repeating would break the upper
        // bound.
        _stage.Step(60);

        Assert.InRange(presses, least, most);
    }

    [Fact]
    public void A_pull_down_opens_beyond_the_mask_around_it_and_reports_options_that_came_later()
    {
        // The mask is just high enough for the closed control, so the third option lies outside it
        // and can be clicked only if the open list escapes the mask.
        var pullDown = _stage.Make<RectMask>("""
            <RectMask size="400 72"><Object name="order" from="parts/XIUIPullDown"/></RectMask>
            """).Object.GetBelow<XIUIPullDown>().Single();
        var chosen = -1;
        pullDown.Set(new() { options = [new() { text = "A" }] });
        // The second call brings more options than the first and a callback, and the click must
        // report index 2 from this later list.
        pullDown.Set(new() { options = [new(), new(), new() { text = "C" }], onValueChanged = i => chosen = i });

        _stage.Play("click order/button", "pause 0.2", "click order/cell2", "expect order/selectedText \"C\"");

        Assert.Equal((2, false), (chosen, pullDown.isOpen));
    }

    [Theory]
    [InlineData("top", false)]
    [InlineData("bottom", true)]
    public void A_pull_down_opens_over_its_view_and_towards_the_room(string edge, bool opensUpwards)
    {
        // The touch area comes after the pull down and so lies above it in the view. Unless the
        // open list is raised over that, the click on the option would not arrive.
        var pullDown = _stage.Make<Canvas>($"""
            <Canvas anchor="fill">
              <Object name="order" from="parts/XIUIPullDown" anchor="{edge}" margin="48"/>
              <TouchArea anchor="fill" margin="0 130"/>
            </Canvas>
            """).Object.GetBelow<XIUIPullDown>().Single();
        pullDown.Set(new() { options = [new(), new(), new() { text = "C" }] });

        _stage.Play("click order/button", "pause 0.2");
        // Y grows upwards, so a list above its control has the greater value. At the bottom edge
        // there is room only that way.
        Assert.Equal(opensUpwards, pullDown.options.Transform.Position.Y > pullDown.Transform.Position.Y);
        _stage.Play("click order/cell2", "expect order/selectedText \"C\"");
    }

    [Fact]
    public void The_back_key_closes_what_is_open_before_it_leaves_the_screen()
    {
        _stage.Game.Get<AndroidBackKeyPresenter>().Initialize();
        var view = _stage.Make<Canvas>("""
            <Canvas anchor="fill">
              <Object name="back" from="parts/Button" tag="AndroidBackKey" anchor="top left"/>
              <Object name="order" from="parts/XIUIPullDown"/>
              <Object name="stamps" from="parts/XIUIStampWindow" at="0 -300"/>
            </Canvas>
            """).Object;
        var (pullDown, stamps) = (view.GetBelow<XIUIPullDown>().Single(), view.GetBelow<XIUIStampWindow>().Single());
        var left = 0;
        view.Find("back")!.Get<UIButton>()!.onClick += () => left++;
        pullDown.Set(new() { options = [new(), new()] });
        stamps.Set(new());

        // The key acts on one thing at a time: first the open list, then the stamp window, and the
        // tagged back button only when neither is open. The pauses let a closing animation end
        // before the next key.
        _stage.Play("click order/button", "pause 0.2", "key Escape", "pause 0.6");
        Assert.Equal((false, 0), (pullDown.isOpen, left));
        stamps.In();
        _stage.Play("pause 0.2", "key Escape", "pause 0.6");
        Assert.Equal((false, 0), (stamps.IsShow, left));
        _stage.Play("key Escape");
        Assert.Equal(1, left);
    }

    [Fact]
    public void Of_a_group_of_pull_downs_only_the_last_one_tapped_is_open()
    {
        var pullDowns = _stage.Make<UIPullDownGroup>("""
            <UIPullDownGroup>
              <Object name="a" from="parts/XIUIPullDown" at="-300 0"/>
              <Object name="b" from="parts/XIUIPullDown" at="300 0"/>
            </UIPullDownGroup>
            """).Object.GetBelow<XIUIPullDown>().ToArray();
        foreach (var pullDown in pullDowns) pullDown.Set(new() { options = [new()] });
        pullDowns[0].Open();
        // The cover of the open list is taken away, so that the tap goes to the button of the
        // other one and the group has to close the first.
        pullDowns[0].ShowCover(false);

        _stage.Play("click b/button");

        Assert.Equal([false, true], pullDowns.Select(pullDown => pullDown.isOpen));
    }

    [Fact]
    public void A_band_that_came_in_while_it_was_hidden_takes_its_tap_when_it_is_shown()
    {
        var band = _stage.Make<UITapScreenObiAnimation>("<Object from='parts/UITapScreenObiAnimation'/>");
        band.SetActive(false);
        // Called while the band is inactive, so its entrance cannot run yet. Showing it later must
        // still lead to full opacity and an active button.
        band.In();
        band.SetActive(true);
        _stage.Step(20);

        Assert.Equal((1, true), (band.Get<CanvasGroup>()!.Alpha, band.Object.FindDeep("fullScreenButton")!.IsActive));
    }

    /// <summary>
    /// The controller has no clips at all. In still completes, so that whoever waits for it goes
    /// on, whereas Default reports nothing.
    /// </summary>
    [Theory]
    [InlineData("In", false, 1)]
    [InlineData("In", true, 0)]
    [InlineData("Default", false, 0)]
    public void A_clip_that_is_missing_completes_unless_it_is_stopped(string clip, bool stops, int completions)
    {
        var controller = _stage.Make<UISimpleAnimationController>("<UISimpleAnimationController/>");
        var told = 0;
        controller.Play(clip);
        // Attached after Play, so completion has to come in a later frame and not inside the call.
        // That also gives Stop the chance to prevent it.
        controller.onCompletedAnimation = () => told++;
        if (stops) controller.Stop();
        _stage.Step(3);

        Assert.Equal(completions, told);
    }

    [Fact]
    public void A_tab_bar_closes_the_gap_of_a_hidden_tab()
    {
        var bar = _stage.Make<UITabBar>("""
            <UITabBar spacing="10">
              <padding left="5" right="5" top="5" bottom="5"/>
              <Object from="parts/Tab" width="100" active="false"/>
              <Object from="parts/Tab" width="120"/>
              <Object from="parts/Tab" width="100"/>
            </UITabBar>
            """);

        // Without the hidden tab the first centre is 5 + 60 = 65 and the second 5 + 120 + 10 + 50
        // = 185. The width is 5 + 120 + 10 + 100 + 5 = 240.
        Assert.Equal([65, 185], bar.tabButtons.Skip(1).Select(tab => tab.rectTransform.AnchoredPosition.X));
        Assert.Equal(new Vector2(240, 74), bar.rectTransform.Size);
    }

    [Fact]
    public void The_band_goes_for_good_when_it_is_sent_away_while_it_comes()
    {
        var band = _stage.Make<UITapScreenObiAnimation>("<Object from='parts/UITapScreenObiAnimation'/>");
        band.In();
        _stage.Step(6);
        // Comes in the middle of the entrance. The rest of that entrance must not bring the band
        // back, so the state is checked both during the way out and after it.
        band.Out();
        _stage.Step(8);
        Assert.Equal(UIScriptInOutBase.State.OUT, band.state);

        _stage.Step(8);
        Assert.Equal((UIScriptInOutBase.State.OUT_LOOP, 0), (band.state, band.Get<CanvasGroup>()!.Alpha));
    }
}
