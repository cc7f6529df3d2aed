namespace Tarnel.Engine.Ui;

/// <summary>A plain button.</summary>
public class Button : Control, IPointerClick
{
    public event Action? Clicked;

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (CanOperate) Clicked?.Invoke();
    }
}
