namespace VkoUI;

/// <summary>A pop-up below the header, with the clips "In" and "Out". A tap on it or the back key closes it.</summary>
public sealed class HeaderDetail : Component, IPointerClick, IBackKeyTarget
{
    public bool IsOpen { get; private set; }

    public void Toggle() => Show(!IsOpen);

    public void Close()
    {
        if (IsOpen) Show(false);
    }

    public void OnPointerClick(PointerEvent e) => Close();

    bool IBackKeyTarget.TryPress()
    {
        var wasOpen = IsOpen;
        Close();
        return wasOpen;
    }

    private void Show(bool isOpen)
    {
        IsOpen = Object.GetOrAdd<CanvasGroup>().BlocksTouches = isOpen;
        Get<ClipPlayer>()?.Play(isOpen ? "In" : "Out");
    }
}
