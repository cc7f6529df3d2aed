namespace Tarnel.Engine.Input;

public enum PointerPhase { Down, Move, Up, Cancel }

/// <summary>One thing that a pointer did. Ids: -1 for the mouse, 0 and up for touches. Positions count in pixels from
/// the screen's lower left.</summary>
public readonly record struct PointerSample(int Id, PointerPhase Phase, Vector2 Position, int Button = 0)
{
    public const int Mouse = -1;
}

public readonly record struct KeySample(Key Key, bool IsDown, bool IsRepeat = false);

/// <summary>What a player did since the last frame.</summary>
public sealed class InputFrame
{
    public List<PointerSample> Pointers { get; } = [];
    public List<KeySample> Keys { get; } = [];

    /// <summary>Typed characters, after the keyboard's own layout.</summary>
    public System.Text.StringBuilder Text { get; } = new();
    public Vector2 Scroll { get; set; }

    public void Clear()
    {
        Pointers.Clear();
        Keys.Clear();
        Text.Clear();
        Scroll = default;
    }
}

/// <summary>Where input comes from: the window, a script, or both.</summary>
public interface IInputSource
{
    void Read(InputFrame into);
}

/// <summary>
/// The input of the present frame and what is held down. Read once a frame, before anything else uses it.
/// </summary>
public sealed class InputState
{
    /// <summary>Real seconds without a click or a press, after which whoever went on with them has looked up.</summary>
    public const double Pause = 1.5;

    /// <summary>Real seconds after which nobody has overlooked what came up, though he clicks on all the while.</summary>
    public const double LongLook = 3;

    private readonly HashSet<Key> _held = [];
    private readonly Dictionary<Key, (double Time, bool GoesOn)> _presses = [];
    private readonly TouchList _touches = new();
    private (object? Question, double Since) _unseen;
    private double _time;

    public List<IInputSource> Sources { get; } = [];
    public InputFrame Frame { get; } = new();
    public InputActions Actions => field ??= new InputActions(this);
    public IClipboard Clipboard { get; set; } = new PrivateClipboard();

    /// <summary>What touches the screen, the mouse's main button included.</summary>
    public IReadOnlyList<Touch> Touches => _touches.Items;

    /// <summary>Raised once a frame, before text fields and others take what is theirs out of it.</summary>
    public event Action? FrameRead;

    /// <summary>Whether ⌘ goes with A, C, V and X, as on a Mac. Elsewhere that key is the desktop's.</summary>
    public bool HasCommandKey { get; set; } = OperatingSystem.IsMacOS();

    public bool IsCommandHeld => HasCommandKey && (IsHeld(Key.LeftSuper) || IsHeld(Key.RightSuper));

    public bool IsHeld(Key key) => _held.Contains(key);
    public bool WasPressed(Key key) => Frame.Keys.Contains(new KeySample(key, IsDown: true));

    /// <summary>
    /// Whether it was pressed in this frame by somebody who only presses on: without a pause after its press before, and
    /// before he can't have overlooked the question that it would answer. Without a question, only a pause counts.
    /// </summary>
    public bool WasPressedOn(Key key, object? question)
    {
        if (!WasPressed(key) || !_presses.GetValueOrDefault(key).GoesOn) return false;
        if (_unseen.Question != question) _unseen = (question, _time);
        return question is null || _time - _unseen.Since < LongLook;
    }

    internal void Read(double time)
    {
        _time = time;
        Frame.Clear();
        foreach (var source in Sources) source.Read(Frame);
        foreach (var key in Frame.Keys)
        {
            if (key.IsDown) _held.Add(key.Key);
            else _held.Remove(key.Key);
            if (key is not { IsDown: true, IsRepeat: false }) continue;
            var goesOn = _presses.TryGetValue(key.Key, out var last) && time - last.Time < Pause;
            _presses[key.Key] = (time, goesOn);
            if (!goesOn) _unseen = default;
        }
        _touches.Take(Frame.Pointers);
        FrameRead?.Invoke();
    }
}
