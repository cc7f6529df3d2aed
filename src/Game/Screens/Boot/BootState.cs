namespace Tarnel;

/// <summary>A step on the way into the game, with a view of its own.</summary>
public abstract class BootState<TView> : VkoStateBehaviour where TView : UIClassBase
{
    private readonly LoadUIStateModule<TView> _viewLoadModule = new();
    private UIViewHandler<TView>? _viewHandler;

    /// <summary>The canvas that lies over the cover.</summary>
    protected static Canvas OverTheCover => CanvasContainer.GetCanvas(RootState.ScreenSpaceCanvas);

    protected override IStateModule[] Modules => [_viewLoadModule];

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (_viewHandler is { HasView: true } handler && !World.IsClosing)
        {
            handler.view.OutWithAnimation(handler.Destroy);
        }
        _viewHandler = null;
    }

    /// <summary>It goes out at the end of the visit.</summary>
    protected TView CreateView(Canvas? canvas = null) =>
        (_viewHandler = UIViewPool.AddView<TView>(_viewLoadModule.asset, canvas)).view;
}
