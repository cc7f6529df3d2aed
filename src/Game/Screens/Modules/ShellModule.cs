namespace Tarnel;

/// <summary>
/// What all screens stand on: makes the cover, binds it as the <see cref="UIFade"/> of the container, and lets the
/// generic dialog open on its state. It is busy until both can be used.
/// </summary>
public sealed class ShellModule(Container game) : LoadingStateModule
{
    public const string CameraName = "FadeCamera";

    /// <summary>Over the layers of stories, under top-level dialogs.</summary>
    private const int CameraDepth = 90;

    private UIViewHandler<UIFade>? _handler;
    private Canvas? _canvas;

    public UIFade uiFade => _handler!.view;

    protected override async Task LoadAsync()
    {
        var dialog = await game.Resolve<GraphLibrary>().LoadAsync(UIGenericModalStateFactory.Graph);
        if (_handler is null) await CreateCoverAsync();
        game.Resolve<UIGenericModalStateFactory>().Setup(parent, dialog);
    }

    /// <summary>The cover outlasts the visits of its state, as those who were given it do.</summary>
    private async Task CreateCoverAsync()
    {
        var loader = UIAssetLoader<UIFade>.Instantiate();
        var template = await loader.LoadAsync();
        UICameraManager.RegisterCamera(UICameraManager.CreateCamera(CameraName)).Depth = CameraDepth;
        _canvas = CanvasContainer.CreateCanvas("FadeCanvas", CameraName);
        _handler = UIViewPool.AddView<UIFade>(template, _canvas);
        loader.Unload();
        uiFade.Set(new UIFade.Entity());
        game.RebindInstance(uiFade);
        game.Resolve<AndroidBackKeyPresenter>().SetUIFade(uiFade);

        var camera = _canvas.Camera!.Object;
        parent.Object.Lifetime.Register(() =>
        {
            UIViewHandler.SafeDestroy(ref _handler);
            CanvasContainer.SafeDestroy(ref _canvas);
            if (camera.Exists()) camera.Destroy();
        });
    }
}
