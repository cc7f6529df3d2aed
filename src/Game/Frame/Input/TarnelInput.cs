namespace Tarnel;

/// <summary>
/// One pointer from its press to its release. Positions are pixels of the screen; distances are measured as if it were
/// 1024 high.
/// </summary>
public sealed class TarnelInput
{
    private const float LongPressTime = 0.3f;

    private int _inputId = -1;

    public enum InputState { NONE = -1, PRESS, RELEASE }

    public enum InputSide { NONE, LEFT, RIGHT }

    public InputDeviceType Device { get; private set; } = InputDeviceType.NONE;
    public InputState State { get; set; } = InputState.NONE;

    /// <summary>The half of the screen where it began.</summary>
    public InputSide Side { get; private set; }
    public Vector2 StartPosition { get; private set; }
    public Vector2 Position { get; private set; }
    public float ElapseTime { get; internal set; }
    public bool IsFirstPress { get; private set; }
    public float Distance { get; private set; }

    /// <summary>The farthest that it has been from its start.</summary>
    public float FarDistance { get; private set; }

    /// <summary>Whether a button on the screen made it, not a pointer.</summary>
    public bool IsButtonAction { get; set; }

    /// <summary>Whether it is the only one of its frame.</summary>
    public bool IsSingleEvent { get; internal set; }

    public bool isActive => Device != InputDeviceType.NONE;
    public bool isPress => State == InputState.PRESS;
    public bool isRelease => State == InputState.RELEASE;
    public bool LongPress => ElapseTime > LongPressTime;

    /// <summary>Takes a reading, unless that belongs to another record.</summary>
    public bool submitInput(PointerInput reading)
    {
        if (isActive && Device != reading.Device) return false;
        // A press in the frame of the last release gets a record of its own, or nobody would hear of that release.
        if (isRelease && reading.InputId != _inputId) return false;
        Device = reading.Device;
        IsFirstPress = reading.InputId != _inputId;
        if (IsFirstPress) Begin(reading);
        Position = reading.Position;
        State = reading.Contact ? InputState.PRESS : InputState.RELEASE;
        Distance = Vector2.Distance(StartPosition, Position) / DeviceSetting.ScaleFromBaseTargetHeight;
        FarDistance = Math.Max(FarDistance, Distance);
        return true;
    }

    private void Begin(PointerInput reading)
    {
        _inputId = reading.InputId;
        StartPosition = reading.Position;
        Side = reading.Position.X < DeviceSetting.ScreenWidth / 2 ? InputSide.LEFT : InputSide.RIGHT;
        ElapseTime = 0;
    }
}
