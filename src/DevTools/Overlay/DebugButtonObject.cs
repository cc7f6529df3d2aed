/*
 * Hands its buttons to a GUI layer, whose callback reads Side in each pass, so a change shows at
 * the next one.
 */
namespace Brelix;

/// <summary>Shows the permanent buttons.</summary>
public sealed class DebugButtonObject : InvariablyStaticBehaviour<DebugButtonObject>
{
    public enum Align { Right, Left, Top }

    public DebugPermanentButtons Buttons { get; } = new();
    public Align Side { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        GuiLayer.Create(this, gui => Buttons.OnDrawGUI(gui, Side));
    }
}
