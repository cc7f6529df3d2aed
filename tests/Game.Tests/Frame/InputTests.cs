/*
 * Plays scripted pointer input into a running game and checks which gestures a client hears. The
 * constructor adds the script to the input sources, sets up a button and a client, and steps once
 * before any input. Tests queue samples on _input, and Play then steps the world until the script
 * has run out and returns the gestures heard. A queued sample does nothing until the world steps.
 */
using System.Numerics;
using Tarnel.Engine.Input;

namespace Tarnel.Tests.Frame;

public sealed class InputTests : IDisposable
{
    private static readonly Vector2 Start = new(400, 300);
    private static readonly Vector2 Far = new(700, 300);
    private static readonly Vector2 OnButton = new(960, 540);

    private readonly TestGame _game = new();
    private readonly ScriptedInput _input = new();
    private readonly List<string> _heard = [];
    private readonly PlayerInputClient _client;

    public InputTests()
    {
        _game.World.Input.Sources.Add(_input);
        var canvas = SceneObject.CreateRect("Canvas");
        canvas.Add<Canvas>();
        SceneObject.CreateRect("Button", canvas).Add<TouchArea>();
        _client = new SceneObject("Hero").Add<PlayerInputClient>();
        _client.SwipeActions.Add(input => Hear("swipe", input));
        _client.LongPressActions.Add(input => Hear("long", input));
        _client.FlickActions.Add(input => Hear("flick", input));
        _client.TapActions.Add(input => Hear("tap", input));
        _client.ReleaseActions.Add(input => Hear("release", input));
        _client.activeInput = true;
        _game.World.Step();
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Staying still gives a tap if short, and a long press with a release if held for 30 frames.
    /// Leaving the start gives a swipe, which ends as a flick if quick and a release if slow. The
    /// last case comes back to 5 from the start in time and so still counts as a tap.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 0, "tap")]
    [InlineData(0, 30, 0, "long release")]
    [InlineData(300, 2, 300, "swipe flick")]
    [InlineData(300, 30, 300, "swipe release")]
    [InlineData(300, 2, 5, "swipe tap")]
    public void A_touch_is_sorted_by_its_way_and_its_time(float farthest, int frames, float end, string gestures)
    {
        Rest(_input.Down(Start).Move(Start + new Vector2(farthest, 0)), frames).Up(Start + new Vector2(end, 0));
        Assert.Equal(gestures, Play());
    }

    [Fact]
    public void Of_two_fingers_the_first_to_move_swipes_until_it_is_lifted()
    {
        _input.Down(Start, 7).Down(Start, 8).Move(Far, 8).Move(Far, 7);
        // Finger 8 is the second one down and so has the device TOUCH_1, which Hear marks with a
        // 1. It moved first, so finger 7 stays silent although it moves too.
        Assert.Equal("swipe1", Play());
        _input.Up(Start, 8);
        Assert.Equal("tap1 swipe", Play());
    }

    [Fact]
    public void Clicks_within_one_frame_are_all_heard_unless_the_interface_took_them()
    {
        _input.NextFrame(frame => frame.Pointers.AddRange([.. Click(Start), .. Click(Far)]));
        _game.World.Step();
        // Compared directly because Play would fold the two taps into one.
        Assert.Equal(["tap", "tap"], _heard);
        _heard.Clear();
        _input.NextFrame(frame => frame.Pointers.AddRange(Click(OnButton)));
        Assert.Equal("", Play());
        // The touch began on the button and stays the button's, even when it is dragged away and
        // lifted elsewhere.
        Rest(_input.Down(OnButton).Move(Far), 30).Up(Far);
        Assert.Equal("", Play());
    }

    [Fact]
    public void A_reset_ends_the_touch_under_way_also_after_all_listeners_were_cleared()
    {
        _input.Down(Start).Move(Far);
        Assert.Equal("swipe", Play());
        EventDispatcher.I.ClearListeners();
        InputController.ResetInputSystem();
        // The rest of the old touch must stay silent, as its press came before the reset. The new
        // tap proves that the input is still connected after the dispatcher lost its listeners.
        _input.Move(Start).Move(Far).Up(Far).Tap(Start);
        Assert.Equal("tap", Play());
    }

    [Fact]
    public void A_release_that_was_missed_ends_the_touch_within_a_few_frames()
    {
        _input.Down(Start).Move(Far);
        Play();
        InputController.Instance!.SetActive(false);
        // Played while the controller is inactive, so it never sees the finger lifted. The Play
        // after it is switched on again leaves it frames to notice; the last one must hear no more
        // swiping.
        _input.Up(Far);
        Play();
        InputController.Instance!.SetActive(true);
        Play();
        Assert.Equal("", Play());
    }

    [Fact]
    public void Nothing_is_heard_while_paused_locked_or_switched_off_and_a_failing_client_stops_no_other()
    {
        Action<bool>[] switches =
        [
            off => _client.Paused = off,
            off => InputController.Instance!.Paused = off,
            off => _game.World.Only<GestureLock>().IsLocked = off,
            off => _client.activeInput = !off,
        ];
        // Stays connected through the whole loop, so each tap heard below also shows that the
        // exception didn't reach the other client.
        InputController.Instance!.Connect(_ => throw new InvalidOperationException("broken"));
        foreach (var set in switches)
        {
            set(true);
            _input.Tap(Start);
            Assert.Equal("", Play());
            set(false);
            _input.Tap(Start);
            Assert.Equal("tap", Play());
        }
    }

    /// <summary>
    /// With the client's input off, as in a menu, moving doesn't change the spark. Otherwise a
    /// slide after a long hold has its own effect and leaves none on lifting, while a quick one
    /// ends in the swipe effect.
    /// </summary>
    [Theory]
    [InlineData(true, 300, 30, "holdEffect", "tapEffect")]
    [InlineData(false, 0, 30, "holdEffect", "tapEffect")]
    [InlineData(false, 300, 1, "holdEffect", "swipeEffect")]
    [InlineData(false, 300, 30, "slideEffect", "")]
    public void Sparks_answer_a_touch_also_on_a_button(bool inMenu, float way, int frames, string held, string lifted)
    {
        var effect = _game.Await(PointerInputTapEffect.OpenAsync(_game.Get<AssetStore>()));
        _client.activeInput = !inMenu;
        Rest(_input.Move(OnButton).Down(OnButton), frames).Move(OnButton + new Vector2(way, 0));
        Play();
        Assert.Equal(held, Playing());
        _input.Up(OnButton);
        Play();
        Assert.Equal(lifted, Playing());

        string Playing() =>
            string.Join(' ', effect.Object.GetBelow<SparkEffect>().Where(e => e.IsPlaying).Select(e => e.Object.Name));
    }

    private static PointerSample[] Click(Vector2 at) =>
        [new(PointerSample.Mouse, PointerPhase.Down, at), new(PointerSample.Mouse, PointerPhase.Up, at)];

    /// <summary>
    /// Queues empty frames, so that time passes between two samples; the world isn't stepped here.
    /// </summary>
    private static ScriptedInput Rest(ScriptedInput input, int frames)
    {
        for (var i = 0; i < frames; i++) input.NextFrame(_ => { });
        return input;
    }

    private void Hear(string gesture, TarnelInput input) =>
        _heard.Add(input.Device == InputDeviceType.TOUCH_1 ? gesture + "1" : gesture);

    /// <summary>Plays what is scripted and a few frames more; answers with the gestures, each once.</summary>
    private string Play()
    {
        _heard.Clear();
        // The extra frames let gestures that come after the last sample be heard. A swipe may be
        // reported in many frames, hence Distinct, which keeps the order of first hearing.
        Rest(_input, 4);
        _game.World.StepUntil(() => _input.IsIdle);
        return string.Join(' ', _heard.Distinct());
    }
}
