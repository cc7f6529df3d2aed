namespace VkoUI;

/// <summary>Hands its drags and turns of the wheel to several objects, so that they move together.</summary>
public sealed class MultiScrollController : Component, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private bool _isScrolling;

    [Field] public SceneObject[] scrollList { get; set; } = [];

    public void OnBeginDrag(PointerEvent e)
    {
        foreach (var target in scrollList) target.Get<IBeginDrag>()?.OnBeginDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        foreach (var target in scrollList) target.Get<IDrag>()?.OnDrag(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        foreach (var target in scrollList) target.Get<IEndDrag>()?.OnEndDrag(e);
    }

    public void OnScroll(PointerEvent e)
    {
        // An area that is at its end hands the turn upwards, which may be here.
        if (_isScrolling) return;
        _isScrolling = true;
        foreach (var target in scrollList) target.Get<IScroll>()?.OnScroll(e);
        _isScrolling = false;
    }
}
