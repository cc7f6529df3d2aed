namespace Tarnel;

/// <summary>
/// Sorts what pointers do into the five gestures of a player's character. Swipes and long presses are told in every
/// frame that they last; each touch ends in one flick, tap or release.
/// </summary>
public class PlayerInputClient : PointerInputClient, ITimeControl
{
    private InputDeviceType _swipeDevice = InputDeviceType.NONE;

    /// <summary>
    /// A pointer that has been farther from its start swipes. In pixels of a screen that is 1024 high.
    /// </summary>
    [Field] public float TapRadius { get; set; } = 24;

    /// <summary>A release that comes sooner and lies farther from the start than these is a flick.</summary>
    [Field] public float FlickLimitTime { get; set; } = 0.22f;
    [Field] public float FlickLength { get; set; } = 60;

    /// <summary>Seconds after which a press is no tap any more.</summary>
    [Field] public float LongPressTime { get; set; } = 0.3f;

    /// <summary>In pixels of the screen.</summary>
    [Field] public float LongSwipeLength { get; set; } = 30;

    public List<Action<TarnelInput>> SwipeActions { get; } = [];
    public List<Action<TarnelInput>> LongPressActions { get; } = [];
    public List<Action<TarnelInput>> FlickActions { get; } = [];
    public List<Action<TarnelInput>> TapActions { get; } = [];
    public List<Action<TarnelInput>> ReleaseActions { get; } = [];

    public bool Paused { get; set; }

    public bool activeInput
    {
        get;
        set
        {
            if (!value) ResetInput();
            else if (!field) BootInput();
            field = value;
        }
    }

    /// <summary>Right on the screen is x in the world, up is z.</summary>
    public static Vector3 GetWorldDirection(Vector2 direction) => direction.Normalized().AtHeight();

    public void Initialize()
    {
        Paused = false;
        ClearActions();
    }

    public bool IsLongSwipeLength(float length) => LongSwipeLength < length;

    /// <summary>For buttons on the screen, which stand for a gesture.</summary>
    public void InvokeTapAction(TarnelInput input) => Run(TapActions, input);
    public void InvokeLongPressAction(TarnelInput input) => Run(LongPressActions, input);

    public override void Input(TarnelInput input)
    {
        if (!Enabled || !activeInput || Paused || !input.isActive || World.Only<GestureLock>().IsLocked) return;
        if (input.isPress) OnPress(input);
        else if (input.isRelease) OnRelease(input);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ClearActions();
    }

    private void OnPress(TarnelInput input)
    {
        var maySwipe = input.IsSingleEvent || _swipeDevice == input.Device || _swipeDevice == InputDeviceType.NONE;
        if (TapRadius < input.FarDistance && maySwipe)
        {
            _swipeDevice = input.Device;
            Run(SwipeActions, input);
        }
        else if (LongPressTime < input.ElapseTime)
        {
            Run(LongPressActions, input);
        }
    }

    private void OnRelease(TarnelInput input)
    {
        if (input.ElapseTime < FlickLimitTime && FlickLength < input.Distance) Run(FlickActions, input);
        else Run(input.ElapseTime < LongPressTime ? TapActions : ReleaseActions, input);
        if (_swipeDevice == input.Device) _swipeDevice = InputDeviceType.NONE;
    }

    private static void Run(List<Action<TarnelInput>> actions, TarnelInput input)
    {
        for (var i = 0; i < actions.Count; i++) actions[i](input);
    }

    private void ClearActions()
    {
        foreach (var actions in new[] { SwipeActions, LongPressActions, FlickActions, TapActions, ReleaseActions })
        {
            actions.Clear();
        }
    }
}

/// <summary>Keeps gestures from all characters, as a tutorial does while it explains. A world has one.</summary>
public sealed class GestureLock
{
    public bool IsLocked { get; set; }
}
