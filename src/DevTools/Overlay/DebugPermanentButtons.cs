/*
 * Keeps buttons in numbered slots and draws them in a column, in units where the screen is 300
 * high. Adding to a slot replaces what was there and returns the new entry, which the caller
 * disposes to take the button away. A disposed entry stays in its slot but draws nothing, so
 * disposing an old one leaves its replacement alone.
 */
namespace Brelix;

/// <summary>A column of up to three buttons at an edge of the safe area.</summary>
public sealed class DebugPermanentButtons
{
    private const float ButtonWidth = 32;
    private const float ButtonHeight = 32;
    private const float ButtonStartY = 100;
    private const float Space = 50;
    private const float Height = 300;
    private const float RightOverhang = 5;

    private readonly IDebugButtonData?[] _buttons = new IDebugButtonData?[3];

    public IDisposable AddButton(int slot, string text, Action action) =>
        _buttons[slot] = new DebugButtonData(text, action);

    /// <param name="action">Told in every frame whether the button is held down.</param>
    public IDisposable AddRepeatButton(int slot, string text, Action<bool> action) =>
        _buttons[slot] = new DebugRepeatButtonData(text, action);

    public void OnDrawGUI(Gui gui, DebugButtonObject.Align align)
    {
        var safe = DebugGUIUtil.SetGUISafeScreenHeight(gui, Height);
        // On the right the column reaches 5 units past the safe area: with its edge at 500, x is
        // 473 and the button ends at 505.
        var x = align == DebugButtonObject.Align.Right ? safe.Max.X - ButtonWidth + RightOverhang : safe.X;
        gui.FontSize = 10;
        for (var slot = 0; slot < _buttons.Length; slot++)
        {
            // Slots 0, 1 and 2 start at 100, 150 and 200, so the last ends at 232 of 300.
            using var area = gui.Area(new Rect(x, Space * slot + ButtonStartY, ButtonWidth, ButtonHeight), fills: true);
            _buttons[slot]?.OnDraw(gui);
        }
    }
}

/// <summary>What stands in a slot. Disposed, it draws nothing.</summary>
public interface IDebugButtonData : IDisposable
{
    void OnDraw(Gui gui);
}

public sealed class DebugButtonData(string text, Action? action) : IDebugButtonData
{
    public void OnDraw(Gui gui)
    {
        if (action is not null && gui.Button(text)) action();
    }

    public void Dispose() => (text, action) = ("", null);
}

public sealed class DebugRepeatButtonData(string text, Action<bool>? action) : IDebugButtonData
{
    /// <summary>
    /// Once disposed, the null check also skips the argument, so the button is not drawn.
    /// </summary>
    public void OnDraw(Gui gui) => action?.Invoke(gui.RepeatButton(text));

    public void Dispose() => (text, action) = ("", null);
}
