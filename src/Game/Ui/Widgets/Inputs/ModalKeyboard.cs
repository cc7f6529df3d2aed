namespace VkoUI;

/// <summary>
/// On the first box of a modal: what opens over the modal takes the keyboard from its boxes, and gives it back when it
/// goes. Nobody has to click into a name again that was refused.
/// </summary>
internal sealed class ModalKeyboard : Component, IUpdate
{
    private readonly List<PointerHit> _hits = [];
    private XIUIModalWindow? _modal;
    private TextField? _lastBox;
    private bool _isOnTop;

    public void Update()
    {
        if (World.Focus.Current?.Get<TextField>() is { } box && ModalOf(box.Object) == _modal) _lastBox = box;
        _hits.Clear();
        World.Pointers.FindAt(AndroidBackKeyPresenter.CenterOf(Object), _hits);
        var isOnTop = _hits is [var top, ..] && ModalOf(top.Object) == _modal;
        if (isOnTop == _isOnTop) return;
        _isOnTop = isOnTop;
        if (isOnTop) _lastBox!.Begin();
        else if (_lastBox!.HasFocus) World.Focus.MoveTo(null);
    }

    protected override void OnStart() => (_modal, _lastBox) = (ModalOf(Object), Get<TextField>());

    private static XIUIModalWindow? ModalOf(SceneObject part) => part.GetAbove<XIUIModalWindow>();
}
