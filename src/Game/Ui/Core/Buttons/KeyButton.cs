using Tarnel.Engine.Input;

namespace VkoUI;

/// <summary>
/// Lets a key be a finger on the button of its object: it presses, holds and lets go, and only where nothing covers the
/// button. Where holding means nothing it lets go at once, for a player feels each frame that a step or a blow is late.
/// The label "key" below it shows which.
/// </summary>
public sealed class KeyButton : Component
{
    private readonly List<PointerHit> _hits = [];
    [Field] private readonly TextLabel? _key = null;
    private IDisposable? _watch;
    private bool _isDown;

    /// <summary>As in the settings of the input.</summary>
    [Field]
    public string Action
    {
        get;
        set
        {
            field = value;
            if (IsRunning) NameKey();
        }
    } = "";

    /// <summary>Another action's key, which does something else while the button could be pressed.</summary>
    public (string Action, Action Work)? Beside { get; set; }

    private Keyboard Keyboard => field ??= GameServices.Get<Keyboard>();
    private VkoUIButton? Button => Get<VkoUIButton>() is { IsRunning: true } button ? button : null;

    private PointerEvent Touch =>
        new(PointerSample.Mouse, Object.Rect.ToWorld(new Vector3(Object.Rect.LocalRect.Center, 0)).AsVector2());

    protected override void OnEnable()
    {
        _watch = World.On(FramePhase.Input, Watch);
        Keyboard.Changed += NameKey;
        NameKey();
    }

    protected override void OnDisable()
    {
        _watch?.Dispose();
        Keyboard.Changed -= NameKey;
        if (_isDown && !World.IsClosing) Get<VkoUIButton>()?.OnPointerUp(Touch);
        _isDown = false;
    }

    private void NameKey()
    {
        if (World.Input.Actions.Bindings.GetValueOrDefault(Action) is [var key, ..]) _key?.Text = key.Label();
    }

    private void Watch()
    {
        var actions = World.Input.Actions;
        if (Beside is var (other, work) && actions.WasPressed(other) && IsUncovered()) work();
        if (!_isDown && actions.WasPressed(Action) && IsUncovered())
        {
            _isDown = true;
            Button?.OnPointerDown(Touch);
        }
        if (!_isDown || (actions.IsHeld(Action) && Get<XIUIButton>() is { HasLongTap: true })) return;
        _isDown = false;
        Button?.OnPointerUp(Touch);
        if (IsUncovered()) Button?.OnPointerClick(Touch);
    }

    private bool IsUncovered()
    {
        _hits.Clear();
        World.Pointers.FindAt(Touch.Position, _hits);
        return _hits.Count > 0 && _hits[0].Object.GetAbove<KeyButton>() == this;
    }
}
