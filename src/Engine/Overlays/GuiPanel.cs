namespace Tarnel.Engine.Overlays;

/// <summary>A rectangle on any canvas, filled each frame by one method.</summary>
public sealed class GuiPanel : Component, ILateUpdate
{
    private Gui? _gui;

    public Action<Gui>? Draw { get; set; }

    void ILateUpdate.LateUpdate()
    {
        if (Draw is not null) (_gui ??= new Gui(Object)).Run(Draw);
    }
}
