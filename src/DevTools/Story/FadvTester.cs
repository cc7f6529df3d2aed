using Tarnel.Engine.Input;
using Tarnel.Fadv;

namespace Tarnel;

/// <summary>
/// Tries a field's timeline without its script: each marker pulls lines from a supplier, and a line of talk holds the
/// timeline until a click.
/// </summary>
public sealed class FadvTester : Component, IUpdate, IMarkerReceiver
{
    public enum State { NONE, INIT, RUNNING, END }

    private const float ClickSeconds = 0.2f;
    private const string Separator = "@@";

    private float _waitTime;
    private bool _isHeld;

    [Field] public bool AllowUpdate { get; set; } = true;

    /// <summary>With it a click shows and hides the window, until a line of talk takes the clicks.</summary>
    [Field] public bool debug { get; set; }

    [Field] public UIAdvTalkWindow? UIAdvTalkWindow { get; set; }

    public UIAdvTalkWindow.Entity Entity { get; } = new() { windowType = UIAdvTalkWindow.WindowType.ADV };
    public Action? ClickAction { get; set; }

    /// <summary>Called in each frame that isn't paused: it is what moves the timeline.</summary>
    public Action? UpdateAction { get; set; }

    public Func<LuaData?>? MarkerAction { get; set; }
    public State CurrentState { get; private set; }
    public bool IsPaused { get; private set; }

    public void ChangeState(State state)
    {
        if (state == CurrentState) return;
        DefaultLogger.Log($"[FadvTester] {CurrentState} -> {state}");
        CurrentState = state;
    }

    public void In()
    {
        if (UIAdvTalkWindow is not { } window) return;
        window.Set(Entity);
        window.canvasGroup.Alpha = 1;

        // It types by itself once it has come in, and when it is set while it shows.
        if (!window.IsShowing) window.In();
    }

    public void Out() => UIAdvTalkWindow?.canvasGroup.Alpha = 0;

    public void OnInit()
    {
        Out();
        ChangeState(State.RUNNING);
    }

    public void ClearActions() => (UpdateAction, MarkerAction, ClickAction, IsPaused) = (null, null, null, false);

    public void OnNotify(TimelinePlayer origin, Marker notification, object? context)
    {
        if (notification is FadvTalkSignal or WaitMarker) Clock();
    }

    /// <summary>Pulls lines until one needs the reader, or gives the timeline back.</summary>
    public void Clock()
    {
        while (MarkerAction?.Invoke() is { cmdType: not LuaData.CmdType.None } line)
        {
            if (line.cmdType == LuaData.CmdType.Talk)
            {
                Say(line.strData);
                return;
            }
            IsPaused = !IsPaused;
            if (IsPaused) continue;
            Out();
            ClickAction = null;
            return;
        }
    }

    void IUpdate.Update()
    {
        if (!AllowUpdate) return;
        if (CurrentState == State.RUNNING) Run();
        else if (CurrentState == State.INIT) OnInit();
        else if (CurrentState == State.NONE)
        {
            if (debug) ClickAction = ToggleWindow;
            ChangeState(State.INIT);
        }
    }

    private void Run()
    {
        if (!IsPaused) UpdateAction?.Invoke();
        var wasPressed = false;
        foreach (var sample in World.Input.Frame.Pointers)
        {
            if (sample.Phase != PointerPhase.Move) wasPressed |= _isHeld = sample.Phase == PointerPhase.Down;
        }
        if (_waitTime > 0) _waitTime -= World.FrameTime;
        else if (_isHeld || wasPressed)
        {
            _waitTime = ClickSeconds;
            ClickAction?.Invoke();
        }
    }

    private void Say(string line)
    {
        var (speaker, text) = line.Split(Separator, 2) is [var who, var what] ? (who, what) : ("", line);
        (Entity.name, Entity.text) = (speaker, text);
        (IsPaused, ClickAction) = (true, Clock);
        In();
    }

    private void ToggleWindow()
    {
        if (UIAdvTalkWindow?.canvasGroup.Alpha > 0) Out();
        else In();
    }

    /// <param name="strData">Of talk: the speaker, "@@" and the text, or a text alone.</param>
    public sealed record LuaData(LuaData.CmdType cmdType, string strData = "", int lineNumber = -1)
    {
        public enum CmdType { None, ConnectTimeline, Talk }
    }
}
