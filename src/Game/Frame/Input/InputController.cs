using static Tarnel.InputControllerEvent;

namespace Tarnel;

/// <summary>
/// Keeps a record for each pointer and hands it to all connected clients once a frame, right after the user interface
/// has had its turn. While that holds a pointer, and for one frame more, they get nothing.
/// </summary>
public sealed class InputController : StaticBehaviour<InputController>, ITimeControl
{
    private const int MaxErrorCount = 3;

    private readonly List<TarnelInput> _inputDatas = [];
    private PointerInputManager _inputManager = null!;
    private Action<TarnelInput>? _inputAction;
    private IDisposable? _step;
    private State _currentState;
    private State _nextState = State.SETUPED;
    private bool _usedByUI;
    private bool _prevUsedByUI;
    private int _errorCount;

    private enum State { NONE, SETUPED, RESET }

    public bool Paused { get; set; }

    public PointerControls PointerControls => _inputManager.Controls;

    /// <summary>Whether somebody is steered by gestures at present.</summary>
    public bool HasClients => _inputAction is not null;

    private KeySwipe Keys => field ??= new KeySwipe(World);

    /// <summary>Makes the one controller, unless it is there.</summary>
    public static void Setup()
    {
        if (Instance is not null) return;
        var lasting = new SceneObject(nameof(InputController));
        lasting.Add<InputController>();
        lasting.Add<DontDestroyObject>();
    }

    /// <summary>
    /// From the next frame on, no touch that began before goes on, in the game or in the user interface.
    /// </summary>
    public static void ResetInputSystem()
    {
        // A return to the title clears all listeners.
        if (Instance is { } controller && !EventDispatcher.I.HasEventListener<InputControllerEvent>(controller.OnEvent))
        {
            EventDispatcher.I.AddEventListener<InputControllerEvent>(controller.OnEvent);
        }
        EventDispatcher.I.RaiseEvent(new InputControllerEvent(EventType.INPUT_REMOVE));
    }

    /// <summary>Whether a finger or a button of the mouse is down.</summary>
    [Spare] public static bool IsProgress() =>
        World.Current.Input.Touches.Any(touch => !touch.Ended)
            || Instance is { PointerControls.MouseRight.IsPressed: true };

    public void Connect(Action<TarnelInput> callback) => _inputAction += callback;
    public void Disconnect(Action<TarnelInput> callback) => _inputAction -= callback;

    public void ClearInput()
    {
        _usedByUI = _prevUsedByUI = false;
        foreach (var input in _inputDatas) input.State = TarnelInput.InputState.NONE;
        _inputDatas.Clear();
    }

    [Spare] public void Dump() => DefaultLogger.Log(string.Join('\n',
    [
        nameof(InputController),
        $"touch.touches.Count:{World.Input.Touches.Count}",
        $"usedByUI:{TarnelStandaloneInputModule.usedByUI}",
        .. _inputDatas.Select(input => $"D/{input.Device} A/{input.isActive} P/{input.isPress} R/{input.isRelease}"),
    ]));

    protected override void OnCreate()
    {
        base.OnCreate();
        _inputManager = Object.GetOrAdd<PointerInputManager>();
        _inputManager.Contact += Feed;
    }

    protected override void OnEnable() => _step = World.On(FramePhase.Input, Step);
    protected override void OnDisable() => _step?.Dispose();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        World.Only<EventDispatcher>().RemoveEventListener<InputControllerEvent>(OnEvent);
        _inputManager.Contact -= Feed;
        _inputDatas.Clear();
        _inputAction = null;
    }

    private void OnEvent(InputControllerEvent e)
    {
        if (e.eventType == EventType.INPUT_REMOVE && _currentState != State.RESET) _nextState = State.RESET;
    }

    private void Feed(PointerInput reading)
    {
        foreach (var known in _inputDatas)
        {
            if (known.submitInput(reading)) return;
        }
        if (!reading.Contact) return;
        var input = new TarnelInput();
        input.submitInput(reading);
        _inputDatas.Add(input);
    }

    private void Step()
    {
        PointerControls.Read(World.Input.Frame);
        if (_currentState != _nextState)
        {
            DefaultLogger.Log($"[{nameof(InputController)}] STATE {_currentState} -> {_nextState}");
            _currentState = _nextState;
        }
        if (_currentState == State.RESET) Reset();
        else Deliver();
        _inputDatas.RemoveAll(static input => input.isRelease);
    }

    private void Reset()
    {
        _nextState = State.SETUPED;
        PointerControls.Disable();
        PointerControls.Enable();
        ClearInput();
        TarnelStandaloneInputModule.ResetPointerData();
        EventDispatcher.I.RaiseEvent(new InputControllerEvent(EventType.INPUT_RESET));
    }

    private void Deliver()
    {
        _usedByUI = TarnelStandaloneInputModule.usedByUI;
        var anyPressed = false;
        // The keys are a finger of their own, and walk on while the mouse presses a button.
        var keys = Paused ? null : Keys.Read();
        keys?.IsSingleEvent = true;
        if (keys is not null) HandToAll(keys);
        // By number: a client may clear the list while it has its turn.
        for (var i = 0; i < _inputDatas.Count; i++)
        {
            var input = _inputDatas[i];
            input.ElapseTime += World.Clock.Delta;
            if (_usedByUI || _prevUsedByUI || Paused) continue;
            input.IsSingleEvent = _inputDatas.Count == 1 && keys is null;
            anyPressed |= input.isPress;
            HandToAll(input);
        }
        WatchForLostRelease(anyPressed);
        _prevUsedByUI = _usedByUI;
    }

    private void HandToAll(TarnelInput input)
    {
        foreach (var client in Delegate.EnumerateInvocationList(_inputAction)) Hand(input, client);
    }

    /// <summary>A client that fails must not keep a release in the list, to be heard again and again.</summary>
    private void Hand(TarnelInput input, Action<TarnelInput> client)
    {
        try
        {
            client(input);
        }
        catch (Exception e)
        {
            World.Report(client.Target ?? this, "Input", e);
        }
    }

    private void WatchForLostRelease(bool anyPressed)
    {
        var touchCount = World.Input.Touches.Count;
        _errorCount = anyPressed && touchCount == 0 ? _errorCount + 1 : 0;
        if (_errorCount < MaxErrorCount) return;
        DefaultLogger.Log(
            $"[{nameof(InputController)}] FAILSAFE touchCount:{touchCount} inputDatas:{_inputDatas.Count}");
        ResetInputSystem();
        _errorCount = 0;
    }
}
