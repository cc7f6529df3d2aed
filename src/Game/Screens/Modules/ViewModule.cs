namespace Tarnel;

/// <summary>
/// A screen's own view: loaded with the visit, taken from the pool at its first use, given back at its end.
/// </summary>
public class ViewModule<T> : StateModule where T : UIClassBase
{
    private readonly LoadUIStateModule<T> _load = new();
    private UIViewHandler<T>? _handler;

    public override bool isBusy => _load.isBusy;
    public UIViewHandler<T> Handler => _handler ??= UIViewPool.AddView<T>(_load.asset);
    public bool HasView => _handler is { HasView: true };
    public T View => Handler.view;

    public override void OnStateBegin()
    {
        _load.Init(parent);
        _load.OnStateBegin();
    }

    public T Show()
    {
        View.Object.ActiveSelf = true;
        Handler.FadeIn(0);
        return View;
    }

    /// <summary>One that is only clear would still draw its previews.</summary>
    public void Hide()
    {
        Handler.FadeOut(0);
        View.Object.ActiveSelf = false;
    }

    public override void OnStateEnd()
    {
        UIViewHandler.SafeDestroy(ref _handler);
        _load.OnStateEnd();
    }
}
