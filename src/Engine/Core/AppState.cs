namespace Tarnel.Engine;

/// <summary>What the system does with the program. The window sets it; a test or a driver can do the same.</summary>
public sealed class AppState
{
    private readonly World _world;

    internal AppState(World world) => _world = world;

    /// <summary>The window was minimised (true) or restored (false).</summary>
    public event Action<bool>? PauseChanged;
    public event Action<bool>? FocusChanged;
    public event Action? LowMemory;

    /// <summary>The world is about to go; all its objects are still there.</summary>
    public event Action? Quitting;

    /// <summary>Whether the window is minimised. Frames go on, but none is drawn.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Tell(PauseChanged, listener => listener(value));
        }
    }

    /// <summary>Whether the keyboard belongs to the window.</summary>
    public bool HasFocus
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // The release of what is held now will go to another window.
            if (!value) _world.Pointers.Reset();
            Tell(FocusChanged, listener => listener(value));
        }
    } = true;

    public bool WantsToQuit { get; private set; }

    /// <summary>Closes the window after the present frame.</summary>
    public void Quit() => WantsToQuit = true;

    public void WarnOfLowMemory() => Tell(LowMemory, listener => listener());

    internal void End() => Tell(Quitting, listener => listener());

    private void Tell<T>(T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            _world.Guard(listener.Target ?? listener, "A change of the window", () => call(listener));
        }
    }
}
