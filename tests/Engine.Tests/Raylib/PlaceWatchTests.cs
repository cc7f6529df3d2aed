/*
 * Checks which size PlaceWatch takes for the window's own while the window is maximized or fills
 * the screen, and when it brings a stray window back. The nested Window plays both the watched
 * window and the clock, so no real time passes. See sets what the window reports and then calls
 * Follow for each sixtieth of a second.
 */
using System.Numerics;
using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Tests.Raylib;

public sealed class PlaceWatchTests
{
    private static readonly Vector2 Own = new(1100, 650), Maximized = new(1920, 1061), Screen = new(1920, 1080);

    private readonly Window _window = new();
    private readonly PlaceWatch _watch;

    public PlaceWatchTests()
    {
        // One object serves as window and as clock. The second that follows lets the watch settle
        // on the own size before each test starts.
        _watch = new(default, _window, _window);
        See(Own, 1);
    }

    [Fact]
    public void A_window_keeps_its_own_size_however_quickly_it_fills_the_screen_and_no_longer_does()
    {
        See(Maximized, 1, isMaximized: true);
        _watch.NoteSwitch();
        _window.FillsScreen = true;
        See(Screen, 0.49);
        Assert.Equal(new WindowPlace(Own, true, true), _watch.Now);

        // The desktop says at once what it is asked, and the window hears of its size later.
        _watch.NoteSwitch();
        _window.FillsScreen = false;
        // The window still reports the screen's size though it no longer fills it. Taken at its
        // word, 1920x1080 would replace 1100x650 as its own size.
        See(Screen, 0.1);
        Assert.Equal(new WindowPlace(Own, true, false), _watch.Now);
        See(Maximized, 1, isMaximized: true);

        Assert.Equal(new WindowPlace(Own, true, false), _watch.Now);
    }

    [Fact]
    public void A_window_comes_back_to_a_screen_that_is_still_there()
    {
        // Being astray isn't enough: the window is left alone until it has filled the screen and
        // stopped doing so.
        _window.IsAstray = true;
        See(Own + Vector2.One, 1);
        Assert.Null(_window.BroughtBack);

        _watch.NoteSwitch();
        _window.FillsScreen = true;
        See(Screen, 1);
        Assert.Null(_window.BroughtBack);
        _watch.NoteSwitch();
        _window.FillsScreen = false;
        See(Own, 1);

        Assert.Equal(Own, _window.BroughtBack);
    }

    private void See(Vector2 size, double seconds, bool isMaximized = false)
    {
        _window.State = (size, isMaximized);
        for (var end = _window.Seconds + seconds; _window.Seconds < end; _window.Seconds += 1.0 / 60) _watch.Follow();
    }

    private sealed class Window : TimeProvider, IWatchedWindow
    {
        public double Seconds { get; set; }
        public (Vector2 Size, bool IsMaximized)? State { get; set; }
        public bool FillsScreen { get; set; }
        public bool IsAstray { get; set; }
        public Vector2? BroughtBack { get; private set; }

        /// <summary>
        /// Scaled by the frequency, so that elapsed times come out in the simulated seconds.
        /// </summary>
        public override long GetTimestamp() => (long)(Seconds * TimestampFrequency);
        public void BringBack(Vector2 size) => BroughtBack = size;
        public void TellMouse() { }
    }
}
