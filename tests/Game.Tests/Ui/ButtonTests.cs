using System.Numerics;
using Tarnel.Error;
using Swipe = VkoUI.XIUISwipeListener.XIUISiwpeDirectionType;

namespace Tarnel.Tests.Ui;

public sealed class ButtonTests : IDisposable
{
    private const string Middle = "960 540";

    private readonly ViewStage _stage = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(0.1, "", "down up click")]
    [InlineData(1, "", "down up click")]
    [InlineData(0.1, "long end", "down up click")]
    [InlineData(1, "long", "down long up")]
    [InlineData(1, "long end", "down long end")]
    [InlineData(0.5, "repeat", "down repeat repeat up")]
    public void A_press_is_a_click_a_long_tap_or_repeats(double seconds, string bound, string expected)
    {
        var button = MakeButton();
        Action? If(string name) => bound.Contains(name) ? Hear(name) : null;
        button.Set(new XIUIButton.ActionEntity(Hear("click"))
        {
            onDown = Hear("down"), onUp = Hear("up"), onLongTap = If("long"), onLongTapEnd = If("end"),
            onRepeat = If("repeat"),
        });

        _stage.Play($"press {Middle}", $"pause {seconds - 0.04}", "release");
        Assert.Equal(expected, string.Join(' ', _heard));

        // A long tap swallows no later click, also where the button has none any more.
        button.ClearActions();
        button.OnClick = Hear("again");
        _stage.Play($"tap {Middle}");
        Assert.Equal("again", _heard[^1]);
    }

    [Theory]
    [InlineData(0.3, 1, "click")]
    [InlineData(0.1, 100, "click")]
    [InlineData(0.6, 1, "click click")]
    public void Of_two_quick_clicks_one_counts_also_where_a_frame_has_taken_long(
        double seconds, float framesInOne, string expected)
    {
        _stage.Make<XIUIButton>("<XIUIButton from='parts/Button'/>").OnClick = Hear("click");
        _stage.Play($"tap {Middle}");
        _stage.World.RealClock.Scale = framesInOne;
        _stage.Step();
        _stage.World.RealClock.Scale = 1;
        _stage.Play($"pause {seconds}", $"tap {Middle}");
        Assert.Equal(expected, string.Join(' ', _heard));
    }

    [Fact]
    public void Actions_are_taken_when_set_and_events_are_heard_later_too()
    {
        var button = MakeButton();
        var (actions, events) = (new XIUIButton.ActionEntity(Hear("first")) { onDown = Hear("down") },
            new XIUIButton.Entity());

        button.Set(actions);
        actions.onClick = Hear("too late");
        _stage.Play($"tap {Middle}");
        button.Set(new XIUIButton.ActionEntity(Hear("second")));
        _stage.Play($"tap {Middle}");
        button.Set(events);
        events.onClick += Hear("event");
        _stage.Play($"hold {Middle}");
        events.onLongTap += Hear("long");
        _stage.Play($"hold {Middle}");

        Assert.Equal(["down", "first", "down", "second", "event", "long"], _heard);
    }

    [Fact]
    public void A_lock_holds_until_its_last_reason_goes_and_shows_unless_one_is_unseen()
    {
        var button = MakeButton();
        button.OnClick = Hear("click");
        void Note(Action change)
        {
            change();
            _heard.Add(button.button.targetImage!.Sprite!.Name);
            _stage.Play($"tap {Middle}");
        }

        Note(() => button.LockWithFactor("busy", useTransition: false));
        Note(() => button.LockWithFactor("poor"));
        Note(() => button.UnlockWithFactor("busy"));
        Note(() => button.UnlockWithFactor("poor"));

        Assert.Equal(["secondary", "secondary", "disabled", "secondary", "click"], _heard);
    }

    [Fact]
    public void A_button_of_objects_shows_one_for_its_state()
    {
        var button = _stage.Make<XIUIButton>("""
            <XIUIButton>
              <with.VkoUIButton/><Object name="normal"/><Object name="pressed"/><Object name="disabled"/>
            </XIUIButton>
            """);
        void Note() => _heard.Add(button.Object.Children.Single(child => child.ActiveSelf).Name);

        Note();
        _stage.Play($"press {Middle}");
        Note();
        _stage.Play("drag 100 100");
        Note();
        button.isLock = true;
        Note();

        Assert.Equal(["normal", "pressed", "normal", "disabled"], _heard);
    }

    [Theory]
    [InlineData(30, 0, Swipe.Right)]
    [InlineData(-30, 30, Swipe.Up)]
    [InlineData(30, -30, Swipe.Down)]
    [InlineData(20, 0, Swipe.None)]
    [InlineData(200, 110, Swipe.None)]
    public void The_last_positions_of_a_stroke_decide_the_swipe(float x, float y, Swipe expected)
    {
        var swiped = Swipe.None;
        _stage.Make<XIUISwipeListener>("<XIUISwipeListener anchor='fill'/>").Set(
            new(way => swiped = way, Hear("mode"), Hear("end")));

        var (start, step) = (new Vector2(960, 540), new Vector2(x, y));
        _stage.Stroke(start, start + step, start + 2 * step);

        Assert.Equal(expected, swiped);
        Assert.Equal(["mode", "end"], _heard);
    }

    [Fact]
    public void The_back_key_presses_the_first_uncovered_button_that_answers()
    {
        var presenter = _stage.Game.Get<AndroidBackKeyPresenter>();
        presenter.Initialize();
        var low = MakeButton("tag='AndroidBackKeyLow' at='400 0'");
        var covered = MakeButton("tag='AndroidBackKey'");
        var top = MakeButton("tag='AndroidBackKey'");
        (low.OnClick, covered.OnClick, top.OnClick) = (Hear("low"), Hear("covered"), Hear("top"));

        _stage.Play("key Escape", "key Escape", "pause 0.5");
        top.isLock = true;
        _stage.Play("key Escape", "pause 0.5");
        presenter.SetUIFade(_stage.Make<TestEmptyView>("<TestEmptyView><TouchArea size='1920 1080'/></TestEmptyView>"));
        _stage.Play("key Escape");

        Assert.Equal(["top", "low"], _heard);
    }

    [Fact]
    public void Where_the_back_key_is_off_it_still_answers_an_error()
    {
        var presenter = _stage.Game.Get<AndroidBackKeyPresenter>();
        presenter.Initialize();
        presenter.Enable = false;
        _stage.Game.Container.BindInstance<IErrorDialog>(new AskingScreen());
        MakeButton("tag='AndroidBackKey'").OnClick = Hear("closed");
        _stage.Play("key Escape", "pause 0.5");
        Assert.Empty(_heard);

        _ = _stage.Game.Get<ErrorDialogs>().AlertAsync("title", "message", "close");
        _stage.Play("key Escape");

        Assert.Equal(["closed"], _heard);
    }

    [Theory]
    [InlineData(BackKeyAnswer.AskToQuit, true, "quit")]
    [InlineData(BackKeyAnswer.AskToQuit, false, "")]
    [InlineData(BackKeyAnswer.AskToGoToTitle, true, "Title")]
    [InlineData(BackKeyAnswer.NotSupported, true, "")]
    public void Without_a_button_the_screen_says_what_the_back_key_asks(
        BackKeyAnswer answer, bool agrees, string expected)
    {
        var screen = new Engine.SceneObject("screen").Add(new AskingScreen { BackKeyAnswer = answer, Agrees = agrees });
        _stage.Game.Container.BindInstance<IErrorDialog>(screen);
        _stage.Game.Get<AndroidBackKeyPresenter>().Initialize();
        using var jumps = R3.ObservableSubscribeExtensions.Subscribe(
            _stage.World.Messages.Receive<OutGameTransition>(), jump => _heard.Add(jump.index.ToString()));

        _stage.Play("key Escape");

        Assert.Equal(1, screen.Asked);
        Assert.Equal(expected, _stage.World.App.WantsToQuit ? "quit" : string.Concat(_heard));
    }

    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("http; reboot", false)]
    public void Only_web_addresses_reach_the_browser_and_only_at_a_click(string url, bool opens)
    {
        var web = _stage.Make<UIWebView>("<Object from='parts/WebView'/>");
        var shown = ((NotingBrowser)_stage.Game.Get<IBrowser>()).Shown;

        web.LoadURL(url);
        web.onError += _heard.Add;
        Assert.Empty(shown);
        _stage.Play(opens ? "click openButton" : "pause 0.1");

        Assert.Equal(opens ? [new Uri(url)] : [], shown);
        Assert.Equal(opens ? 0 : 1, _heard.Count);
    }

    private XIUIButton MakeButton(string attributes = "") =>
        _stage.Make<XIUIButton>($"<XIUIButton from='parts/Button' UIButton.useThrottle='false' {attributes}/>");

    private Action Hear(string what) => () => _heard.Add(what);

    private sealed class AskingScreen : Engine.Component, IBackKeyScreen, IErrorDialog
    {
        public BackKeyAnswer BackKeyAnswer { get; init; }

        /// <summary>Without it the dialog stays open.</summary>
        public bool? Agrees { get; init; }

        public int Asked { get; private set; }
        public bool IsReady => true;

        public Task<bool> OpenAsync(string title, string message, string? positiveButton, string negativeButton)
        {
            Asked++;
            return Agrees is { } answer ? Task.FromResult(answer) : new TaskCompletionSource<bool>().Task;
        }
    }
}
