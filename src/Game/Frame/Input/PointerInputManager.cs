/*
 * Joins press, movement and release of the two touches into one Contact event, and switches the
 * controls on and off along with the component.
 */
namespace Tarnel;

/// <summary>Owns the actions of pointers and reports all that the two touches do.</summary>
public sealed class PointerInputManager : Component
{
    public event Action<PointerInput>? Contact;

    public PointerControls Controls { get; } = new();

    protected override void OnCreate()
    {
        foreach (var touch in new[] { Controls.Touch0, Controls.Touch1 })
        {
            // Started is left out, since a press raises Performed right after it and would be
            // reported twice.
            touch.Performed += Report;
            touch.Canceled += Report;
        }
    }

    protected override void OnEnable()
    {
        TestLogger.Log("@ PointerInputManager.OnEnable");
        Controls.Enable();
    }

    protected override void OnDisable()
    {
        TestLogger.Log("@ PointerInputManager.OnDisable");
        Controls.Disable();
    }

    protected override void OnDestroy() => Contact = null;

    private void Report(PointerInput reading) => Contact?.Invoke(reading);
}
