/*
 * Plays short drive scripts against a real world and checks what the gallery, the overlay, the
 * input and the app make of them. Each test sets up its part of the world and calls Play, which
 * parses the steps and runs the world through them until they are done. A step that does not hold
 * surfaces as a DriveException from Play, so a script that returns is itself a passed check.
 * Scripts played one after another in a test share the same world and go on from its state.
 */
using System.Numerics;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Gallery;
using Tarnel.Engine.Input;
using Tarnel.Engine.Overlays;
using Tarnel.Engine.Preferences;

namespace Tarnel.Engine.Tests.Driving;

/// <summary>Drives against the gallery and the overlay, which tests all three.</summary>
public sealed class DriverTests : IDisposable
{
    private readonly World _world = new();
    private readonly IDisposable _thread;

    public DriverTests() => _thread = _world.OwnThread();

    /// <summary>
    /// The world goes first, while its hold on the thread, taken in the constructor, still stands.
    /// </summary>
    public void Dispose()
    {
        _world.Dispose();
        _thread.Dispose();
    }

    [Fact]
    public void The_gallery_searches_scrolls_to_a_page_and_remembers_it()
    {
        // Never flushed, so there is no such file.
        var memory = new PreferenceStore(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
        var gallery = GalleryView.Open(memory: memory);

        // The search is for words other than the page's name. Waiting until the other entry has
        // left the shelf makes sure that Enter acts on the filtered list.
        Play("""
            resize 1600 500
            click toTweensPage
            wait TweensPage
            click search
            type "japanese lines"
            gone shelf/toTweensPage
            key Enter
            wait LanguagesPage
            """);
        // Takes the whole gallery down, so that the second Open, which names no page, can find
        // LanguagesPage only through the shared memory.
        gallery.Object.Parent!.DestroyNow();
        GalleryView.Open(memory: memory);

        Play("wait LanguagesPage\nsteps");
    }

    [Theory]
    [InlineData("click nothing", "there is no visible \"nothing\"; shown GalleryView, ControlsPage")]
    [InlineData("expect counter Pressed", "/counter: it shows \"Not pressed yet\"")]
    [InlineData("gone ControlsPage 0.1", "ControlsPage is still there")]
    [InlineData("page ControlPage", "There is no page \"ControlPage\"; did you mean \"ControlsPage\"?")]
    [InlineData("click count\nsteps", "it shows \"Pressed 3 times\"")]
    public void A_step_that_does_not_hold_says_what_was_there(string steps, string expected)
    {
        GalleryView.Open("ControlsPage");

        // Compares just the end, because the message begins with the place of the step and, for
        // the counter, with a longer path.
        Assert.EndsWith(expected, Assert.Throws<DriveException>(() => Play(steps)).Message);
    }

    [Fact]
    public void A_page_of_the_overlay_learns_of_each_click_once()
    {
        var (clicks, isLate, name, delay) = (0, false, "", 0f);
        _world.Overlay.Listen();
        // Runs anew whenever the page is built, so the values live in the variables outside and
        // are handed in and taken back each time.
        _world.Overlay.AddPage("Shop", gui =>
        {
            // What follows moves down when this appears.
            if (isLate) gui.Value("Clicks", $"{clicks}");
            if (gui.Button("Fail")) clicks++;
            isLate = gui.Toggle("Late", isLate);
            name = gui.TextField("Name", name);
            delay = gui.Slider("Delay", delay, 0, 10);
        });

        // Switching on "Late" puts a row above the "Fail" button, so the second click must find it
        // at its new place. The "0" in the first line leaves no time to wait: the overlay must not
        // be there before F1.
        Play("""
            gone Overlay 0
            key F1
            click Overlay/Shop
            click Fail
            click Late
            click Fail
            expect Clicks/value 2
            click Name
            type Pell
            click Delay
            click Overlay/Objects
            click Overlay/Log
            key F1
            gone Overlay
            """);

        // The click lands in the middle of the slider, which is 5 on a range from 0 to 10;
        // rounding absorbs what a pixel makes of it.
        Assert.Equal((2, true, "Pell", 5), (clicks, isLate, name, MathF.Round(delay)));
    }

    [Fact]
    public void A_layer_goes_with_its_owner()
    {
        var owner = new SceneObject("owner").Add<Idle>();
        var layer = GuiLayer.Create(owner, gui => gui.Label("here"));
        Play("expect IdleGui here");

        owner.Destroy();
        // Destroy is followed by a short pause so that frames pass before the layer is looked for.
        Play("pause 0.05");

        Assert.False(layer.Exists());
    }

    [Fact]
    public void Actions_are_read_by_name_with_any_of_their_keys()
    {
        var actions = _world.Input.Actions;
        actions.Bind(DataNode.Parse("""{ "Left": ["A", "Left"], "Right": ["D"] }"""u8, "input.json"));
        var presses = 0;
        _world.On(FramePhase.Update, () => presses += actions.WasPressed("Left") ? 1 : 0);

        // A is pressed and let go, then the Left key goes down and stays. That makes two presses
        // of one action by different keys, and the axis reads -1 because Left is still held and
        // Right is not.
        Play("key A\nkeydown Left\npause 0.1");

        Assert.Equal((2, -1), (presses, actions.Axis("Left", "Right")));
        // Names of actions are matched by case, so "left" is unknown and the error offers "Left".
        Assert.Contains(
            "did you mean \"Left\"", Assert.Throws<ArgumentException>(() => actions.IsHeld("left")).Message);
    }

    /// <summary>That one key was, once, says nothing of another.</summary>
    [Theory]
    [InlineData("key A\npause 1\nkey A\npause 1\nkey A", 2)]
    [InlineData("key A\npause 1.6\nkey A", 0)]
    [InlineData("key A\nkey A\npause 9\nkey Left", 1)]
    [InlineData("key A\npause 1\nkey A\npause 1.4\nkey A\npause 1.4\nkey A\npause 1.4\nkey A", 3)]
    [InlineData("key A\npause 1\nkey A\npause 9\nkey A\npause 1\nkey A", 2)]
    [InlineData("key A\npause 1\nkey A\npause 1.4\nkey A\npause 1.4\nkey A\npause 1.4\nkey A", 4, true)]
    public void An_action_is_pressed_on_until_a_pause_or_a_long_look(string keys, int expected, bool decides = false)
    {
        var (actions, count) = (_world.Input.Actions, 0);
        actions.Bind("Left", Key.A, Key.Left);
        // The first press never counts, a later one does if it follows closely: pauses of 1 and
        // 1.4 are short enough, 1.6 is not. In the fourth row the five presses come at about 0, 1,
        // 2.4, 3.8 and 5.2. The last no longer counts when an object is passed, but does when null
        // is passed, as in the final row, which gives 4 instead of 3.
        _world.On(FramePhase.Update, () => count += actions.WasPressedOn("Left", decides ? null : this) ? 1 : 0);
        Play(keys);
        Assert.Equal(expected, count);
    }

    [Fact]
    public void Every_listener_hears_of_a_pause_though_one_fails()
    {
        using var log = Log.Capture();
        var heard = new List<bool>();
        // Subscribed first, so the second listener hears something only if this exception is
        // caught on the way.
        _world.App.PauseChanged += _ => throw new InvalidOperationException("deaf");
        _world.App.PauseChanged += heard.Add;

        Play("minimize\nminimize\nrestore\nresize 800 600");

        // The second minimize changes nothing and is not announced. The failing listener is called
        // for two changes, yet the log must hold one error.
        Assert.Equal([true, false], heard);
        Assert.Single(log.Errors);
        Assert.Equal(new Vector2(800, 600), _world.Screen.Size);
    }

    private void Play(string steps)
    {
        // The driver is made for one script and disposed even when a step throws, which the tests
        // for failing steps rely on.
        using var driver = new Driver(_world, new ObjectStage(_world));
        _world.StepThrough(driver.Play(DriveScript.Parse(steps)), 5000);
    }

    private sealed class Idle : Component;
}
