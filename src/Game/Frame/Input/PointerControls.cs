using Tarnel.Engine.Input;

namespace Tarnel;

/// <summary>
/// The named actions of pointers. Of fingers and the mouse's main button, each takes the first of the two touches that
/// is free; a third one goes unnoticed.
/// </summary>
public sealed class PointerControls
{
    private const Key AttackKey = Key.Space;

    public PointerAction Touch0 { get; } = new(InputDeviceType.TOUCH_0);
    public PointerAction Touch1 { get; } = new(InputDeviceType.TOUCH_1);
    public PointerAction MouseLeft { get; } = new(InputDeviceType.MOUSE_LEFT);
    public PointerAction MouseRight { get; } = new(InputDeviceType.MOUSE_RIGHT);
    public PointerAction Attack { get; } = new(InputDeviceType.ATTACK);

    public bool Enabled { get; private set; }

    public void Enable() => Enabled = true;

    /// <summary>Forgets what is held: it says nothing more until it is pressed again.</summary>
    public void Disable()
    {
        Enabled = false;
        Touch0.Holder = Touch1.Holder = MouseLeft.Holder = MouseRight.Holder = Attack.Holder = null;
    }

    internal void Read(InputFrame frame)
    {
        if (!Enabled) return;
        foreach (var sample in frame.Pointers)
        {
            if (sample.Button == 0 && TouchFor(sample) is { } touch) Pass(sample, touch);
            if (sample.Id != PointerSample.Mouse) continue;
            if (sample.Button == 0) Pass(sample, MouseLeft);
            if (sample.Button == 1 || sample.Phase == PointerPhase.Move) Pass(sample, MouseRight);
        }
        foreach (var key in frame.Keys)
        {
            if (key.Key != AttackKey || key.IsRepeat) continue;
            if (key.IsDown) Attack.Press(0, default);
            else Attack.Release(default);
        }
    }

    private PointerAction? TouchFor(PointerSample sample)
    {
        if (Touch0.Holder == sample.Id) return Touch0;
        if (Touch1.Holder == sample.Id) return Touch1;
        if (sample.Phase != PointerPhase.Down) return null;
        if (!Touch0.IsPressed) return Touch0;
        return Touch1.IsPressed ? null : Touch1;
    }

    private static void Pass(PointerSample sample, PointerAction action)
    {
        if (sample.Phase == PointerPhase.Down) action.Press(sample.Id, sample.Position);
        else if (sample.Phase == PointerPhase.Move) action.Move(sample.Position);
        else action.Release(sample.Position);
    }
}
