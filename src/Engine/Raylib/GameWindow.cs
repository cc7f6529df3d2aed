using System.Diagnostics;
using Raylib_cs;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Input;
using Tarnel.Engine.Sound;
using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>The game's window. It runs a world in real time on the thread that opened it.</summary>
public sealed class GameWindow : IDrivenWindow, IDisposable
{
    private readonly WindowOptions _options;
    private readonly RaylibInput _input;
    private readonly RaylibGraphics _graphics = new();
    private readonly FramePacer _pacer;
    private readonly IDisposable _thread;
    private readonly SoundPlayer _sound;
    private readonly WholeScreen _wholeScreen = new();
    private readonly PlaceWatch _place;
    private long _last;
    private TimeSpan _waited;
    private float _scale;
    private int _collections;
    private bool _wasMemoryLow;
    private bool _wasMinimized;
    private bool _hadFocus = true;
    private bool _isSwitching;

    public GameWindow(WindowOptions options)
    {
        _options = options;
        Open(options);
        _place = new PlaceWatch(
            options.Place, new WatchedWindow(new(options.Width, options.Height)), TimeProvider.System);
        _pacer = options.Sparse ? new FramePacer(most: 60) : new FramePacer();
        // Frames that come in bursts must not see a second pass in the first of them and none in the others.
        World = new World(options.Sparse ? null : TimeProvider.System)
        {
            Graphics = _graphics, WallClock = options.WallClock,
        };
        _thread = World.OwnThread();
        _input = new RaylibInput(World);
        World.Input.Sources.Add(_input);
        World.Input.Clipboard = new RaylibClipboard();
        if (WholeScreen.HasKeys && options.Resizable)
            World.Input.FrameRead += () => _isSwitching ^= World.Input.Actions.WasPressed(InputActions.FullScreen);
        _sound = new SoundPlayer(World, new DeviceOutput(new RaylibSoundDevice()));
        FollowSize();
        FollowScale();
        _last = Stopwatch.GetTimestamp();
    }

    /// <summary>On Linux one of X, which desktops with Wayland mostly offer beside their own.</summary>
    public static bool HasScreen => !OperatingSystem.IsLinux() || XDisplay.IsReachable;

    /// <summary>Begins what takes a moment before a window can open.</summary>
    public static void Prepare() => GraphicsDriver.Begin();

    public World World { get; }
    public WindowPlace Place => _place.Now;
    public bool IsMinimized => Lib.IsWindowMinimized();

    public string Title { set => Lib.SetWindowTitle(value); }

    public void Resize(int width, int height) => Lib.SetWindowSize(width, height);
    public void Minimize() => Lib.MinimizeWindow();
    public void Restore() => Lib.RestoreWindow();

    public void Run()
    {
        // The game doesn't catch up on the time before its first frame.
        _last = Stopwatch.GetTimestamp();
        while (ShowNext())
        {
        }
    }

    /// <summary>
    /// Advances by the frames that are due and shows one picture; false once the window should close.
    /// </summary>
    public bool ShowNext()
    {
        if (World.App.WantsToQuit || Lib.WindowShouldClose()) return false;
        if (_isSwitching && _wholeScreen.Switch()) _place.NoteSwitch();
        _isSwitching = false;
        _place.Follow();
        FollowSize();
        FollowScale();
        FollowState();
        FollowMemory();
        var interval = Elapsed();
        var steps = _options.Fast ? 1 : _pacer.Take(interval.TotalSeconds);
        for (var i = 1; i <= steps; i++) World.Step(draw: i == steps && !IsMinimized);
        if (_pacer.SecondsToWait > 0)
        {
            _waited += interval;
            WaitFor(_pacer.SecondsToWait);
        }
        else
        {
            if (steps == 0 && !IsMinimized) World.Draw();
            var work = Stopwatch.GetElapsedTime(_last);
            _graphics.HoldOrder();
            if (!IsMinimized) Lib.SwapScreenBuffer();
            World.Stats.Add(_waited + interval, work, Stopwatch.GetElapsedTime(_last) - work);
            _waited = default;
            KeepRate();
        }
        Lib.PollInputEvents();
        _input.Collect();
        return !World.App.WantsToQuit;
    }

    /// <summary>Writes the picture as it is drawn now to a PNG file.</summary>
    public void SavePicture(string file)
    {
        World.Draw();
        var size = World.Screen.Size;
        new Graphics.Picture((int)size.X, (int)size.Y, _graphics.Read(null)).Save(file);
    }

    public void Dispose()
    {
        World.Dispose();
        _sound.Dispose();
        _thread.Dispose();
        _graphics.Dispose();
        Lib.CloseWindow();
    }

    // With a first picture at once: putting world and game together takes a moment.
    private void Open(WindowOptions options)
    {
        // Raylib would go on without one, and crash.
        if (!HasScreen) throw new IOException("There is no screen for the window: DISPLAY names none that answers");
        if (!GraphicsDriver.IsFit)
            throw new IOException("No window could be opened: that needs a screen with OpenGL 3.3");
        RaylibLog.Connect();
        if (options.Resizable) Lib.SetConfigFlags(ConfigFlags.ResizableWindow);
        if (options.VSync) Lib.SetConfigFlags(ConfigFlags.VSyncHint);
        // Else nothing would run while it is minimised, and nobody hear that it is closed.
        Lib.SetConfigFlags(ConfigFlags.AlwaysRunWindow);
        var (wish, left) = (new Vector2(options.Width, options.Height), options.Place.Size);
        var first = left == default ? wish : left;
        Lib.InitWindow((int)first.X, (int)first.Y, options.Title);
        if (!Lib.IsWindowReady()) throw new IOException("No window could be opened");
        // Raylib remembers this of an earlier window, and would take it for so in this one.
        if (Lib.IsWindowState(ConfigFlags.BorderlessWindowMode)) Lib.ToggleBorderlessWindowed();
        var size = ScreenRoom.Find().SizeFor(wish, left);
        if (size != first || OperatingSystem.IsWindows()) Center(size);
        if (options.Place.IsMaximized) Lib.MaximizeWindow();
        if (options.Place.FillsScreen) _wholeScreen.Begin();
        ShowIcons(options.Icons);
        Lib.SetExitKey(KeyboardKey.Null);
        Lib.ClearBackground(Raylib_cs.Color.Black);
        Lib.SwapScreenBuffer();
        options.Opened?.Invoke();
    }

    internal static void Center(Vector2 size)
    {
        var (corner, room) = WindowsRoom.Find() is { } free ? (free.Corner, free.Size)
            : (Lib.GetMonitorPosition(Lib.GetCurrentMonitor()), ScreenRoom.Find().Whole);
        corner += (room - size) / 2;
        Lib.SetWindowSize((int)size.X, (int)size.Y);
        Lib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    private static unsafe void ShowIcons(IReadOnlyList<byte[]> icons)
    {
        // A Mac shows the icon of the program's folder, and raylib would warn of each other one.
        if (icons.Count == 0 || OperatingSystem.IsMacOS()) return;
        var images = icons.Select(icon => Lib.LoadImageFromMemory(".png", icon)).ToArray();
        fixed (Image* first = images) Lib.SetWindowIcons(first, images.Length);
        foreach (var image in images) Lib.UnloadImage(image);
    }

    private void FollowSize()
    {
        if (!IsMinimized) World.Screen.Set(new Vector2(Lib.GetRenderWidth(), Lib.GetRenderHeight()));
    }

    // How small a window may be can be another on the next screen.
    private void FollowScale()
    {
        var scale = Lib.GetWindowScaleDPI().X;
        if (scale == _scale || IsMinimized || !_options.Resizable) return;
        _scale = scale;
        var least = ScreenRoom.Find().LeastFor(new Vector2(_options.Width, _options.Height));
        Lib.SetWindowMinSize((int)least.X, (int)least.Y);
    }

    // Only changes are passed on, so that what a driver has set stays.
    private void FollowState()
    {
        var (isMinimized, hasFocus) = (IsMinimized, (bool)Lib.IsWindowFocused());
        if (isMinimized != _wasMinimized) World.App.IsPaused = isMinimized;
        if (hasFocus != _hadFocus) World.App.HasFocus = hasFocus;
        (_wasMinimized, _hadFocus) = (isMinimized, hasFocus);
    }

    // Only the garbage collector measures the system's memory, so there is news of it after a collection.
    private void FollowMemory()
    {
        if (_collections == GC.CollectionCount(0)) return;
        _collections = GC.CollectionCount(0);
        var memory = GC.GetGCMemoryInfo();
        var isLow = memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
        if (isLow && !_wasMemoryLow) World.App.WarnOfLowMemory();
        _wasMemoryLow = isLow;
    }

    private TimeSpan Elapsed()
    {
        var now = Stopwatch.GetTimestamp();
        var elapsed = Stopwatch.GetElapsedTime(_last, now);
        _last = now;
        return elapsed;
    }

    private void KeepRate()
    {
        if (_options.Fast) return;
        // Neither a minimised window nor a driver that draws in software waits for the screen.
        var rate = IsMinimized || RaylibLog.DrawsInSoftware ? 60 : _options.TargetRate;
        if (World.Screen.RateLimit > 0) rate = World.Screen.RateLimit;
        if (_options.Sparse) rate = 2;
        if (rate == 0) return;
        WaitFor(1.0 / rate - Stopwatch.GetElapsedTime(_last).TotalSeconds);
    }

    private void WaitFor(double seconds)
    {
        if (seconds <= 0) return;
        if (!IsMinimized) Lib.WaitTime(seconds);
#pragma warning disable RS0030 // Raylib counts through a twentieth of each wait, which costs as much of a core.
        else Thread.Sleep(TimeSpan.FromSeconds(seconds));
#pragma warning restore RS0030
    }
}
