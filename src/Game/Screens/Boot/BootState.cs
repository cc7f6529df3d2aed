namespace Tarnel;

/// <summary>A step on the way into the game.</summary>
public abstract class BootState : VkoStateBehaviour
{
    /// <summary>The canvas that lies over the cover.</summary>
    protected static Canvas OverTheCover => CanvasContainer.GetCanvas(RootState.ScreenSpaceCanvas);
}

/// <summary>Such a step with a view of its own.</summary>
public abstract class BootState<TView> : BootState where TView : UIClassBase
{
    private readonly LoadUIStateModule<TView> _viewLoadModule = new();
    private UIViewHandler<TView>? _viewHandler;

    protected override void OnStateAwake() => AddModule(_viewLoadModule);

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
