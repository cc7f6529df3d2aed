/*
 * Draws whatever stands in displayText, through a GUI layer that InitializeSystem registers. The
 * text is read in each pass, so setting it is enough to change the box, and an empty one leaves
 * nothing on screen.
 */
using Brelix;

namespace Tarnel;

/// <summary>Shows a free text in a box at the top left.</summary>
public sealed class DebugSystem : SystemInstanceBase<DebugSystem>
{
    [Field] public string displayText = "";
    [Field] public float guiHeight = 420;

    public static DebugSystem CreateInstance() => CreateInstanceWithoutTemplate(nameof(DebugSystem));

    protected override void InitializeSystem() => GuiLayer.Create(this, Draw);

    private void Draw(Gui gui)
    {
        if (displayText.Length == 0) return;
        DebugGUIUtil.SetGUIScreenHeight(gui, guiHeight);
        gui.FontSize = 12;
        using var box = gui.Box();
        gui.Label(displayText);
    }
}

public abstract class DebugSystemSingleton<T> : Component;
