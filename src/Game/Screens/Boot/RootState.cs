/*
 * Keeps alive what outlasts single screens: the shell with its fader, the canvases, the two
 * loading views and the input presenters. OnStateAwake adds the loaders, and once they are done
 * SetupAsync builds the views, subscribes to title requests and only then adds _subState, which
 * runs the screens. A request for the title removes and adds _subState again, while everything
 * else here stays. ShowLoadingAsync and CloseLoading share _isFetchingTip, through which a close
 * reaches a loading view that hasn't opened yet.
 */
using R3;

namespace Tarnel;

/// <summary>
/// Lasts for the whole run: it holds the shell and the loading views that all screens share, and begins the
/// screens anew at a jump to the title.
/// </summary>
public sealed class RootState : VkoStateBehaviour, INextScene
{
    /// <summary>The canvas of the loading views, which lies over the cover.</summary>
    public const string ScreenSpaceCanvas = "ScreenSpaceCanvas";

    /// <summary>
    /// Calls on this route don't bring up the connecting indicator.
    /// </summary>
    private const string SilentRoute = "api/quest/multi/update";
    /// <summary>
    /// Two calls 0.05 seconds apart keep the indicator up without a flicker; after 0.1 seconds of
    /// quiet it goes.
    /// </summary>
    private static readonly TimeSpan ConnectingLingers = TimeSpan.FromSeconds(0.1);

    /// <summary>
    /// Holds the running screens. Removing and adding it is what starts them anew.
    /// </summary>
    [Field] private readonly SubStateModule _subState = new();

    [Inject] private readonly TipsRepository _tipsRepository = null!;
    [Inject] private readonly GraphicSettingService _graphicSettingService = null!;
    [Inject] private readonly AndroidBackKeyPresenter _androidBackKeyPresenter = null!;
    [Inject] private readonly AnswerKeyPresenter _answerKeyPresenter = null!;
    [Inject] private readonly Keyboard _keyboard = null!;

    private readonly LoadUIStateModule<UILoadingLong> _loadingLongLoader = new();
    private readonly LoadUIStateModule<UILoadingShort> _loadingShortLoader = new();

    private Canvas? _screenSpaceCanvas;
    private ShellModule _shell = null!;
    /// <summary>
    /// Set for the whole of RestartAsync, so that a second request can't remove the screens while
    /// they are being replaced.
    /// </summary>
    private bool _isRestarting;
    /// <summary>
    /// True from the request for the loading view until its tip has settled. Clearing it earlier
    /// calls the view off.
    /// </summary>
    private bool _isFetchingTip;

    /// <summary>The stage that the next battle loads.</summary>
    public string? nextScenePath { get; set; }

    public Canvas uiCanvas { get; private set; } = null!;
    public Canvas effectUICanvas { get; private set; } = null!;
    public UIFade uiFader => _shell.uiFade;
    public UILoadingLong uiLoadingLong { get; private set; } = null!;
    public UILoadingShort uiLoadingShort { get; private set; } = null!;

    [Spare] public static string GetUIPath<T>() => $"UI/View/{typeof(T).Name}/{typeof(T).Name}";

    /// <summary>Calls back when the loading view covers the screen, also where there is no tip.</summary>
    public void ShowLoadingRandomTips(Action? callback = null) => ShowLoadingAsync(callback).Forget("The loading view");

    public void CloseLoading()
    {
        // Comes before Close, because a view still waiting for its tip isn't open and would
        // otherwise appear afterwards.
        _isFetchingTip = false;
        uiLoadingLong.Close();
    }

    /// <summary>
    /// Counts the time in which the tip is still being fetched, when nothing is visible yet;
    /// IsShownLoading is true only once the view has fully come in.
    /// </summary>
    public bool IsShowingLoading() => _isFetchingTip || uiLoadingLong.canvasGroup.BlocksTouches;
    public bool IsShownLoading() => !_isFetchingTip && uiLoadingLong.isInAnimationFinish;

    /// <summary>Ends when the loading view's bar is full.</summary>
    [Spare] public Task LoadingDL() => Wait.Until(() => !uiLoadingLong.entity.useProgress, Object.Lifetime);

    [Spare] public async Task ReleaseMemory()
    {
        DefaultLogger.Log($"[{nameof(RootState)}] ReleaseMemory(GCとUnloadUnusedAssets)");
        GC.Collect();
        World.Sprites.DropIdle();
        await Wait.NextFrame(Object.Lifetime);
        GC.Collect();
    }

    protected override void OnStateAwake()
    {
        // The shell must exist before uiFader is used, and the loaders must be modules by now so
        // that their assets are there when CreateViews reads them.
        AddModule(_shell = new ShellModule(container));
        AddModule(_loadingLongLoader);
        AddModule(_loadingShortLoader);
    }

    protected override void OnLoadComplete() => SetupAsync().Forget("The root state's set-up");

    /// <summary>The error's dialog asks for the title, and the only way there is to load again.</summary>
    protected override void OnLoadFailed(Exception error) => AddDisposableList(
        World.Messages.Subscribe<OutGameTransition>(_ => Follow(new StateLink(Graph.Current!.Name))));

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        container.Unbind<UILoadingLong>();
        container.Unbind<UILoadingShort>();
        CanvasContainer.SafeDestroy(ref _screenSpaceCanvas);
        // After a failed load CreateViews has never run, so the canvases may not exist.
        if (uiCanvas.Exists()) uiCanvas.Object.Destroy();
        if (effectUICanvas.Exists()) effectUICanvas.Object.Destroy();
    }

    private async Task SetupAsync()
    {
        InputController.Setup();
        CreateViews();
        _androidBackKeyPresenter.Initialize();
        _answerKeyPresenter.Initialize();
        _keyboard.Initialize();
        ShowConnecting();
        // Subscribed before the screens begin, so that none of their requests for the title is
        // lost.
        AddDisposableList(World.Messages.Subscribe<OutGameTransition>(OnTransitionRequest));
        try
        {
            await _graphicSettingService.RestoreAsync();
        }
        finally
        {
            // In the finally block, so the screens begin even when the graphic settings can't be
            // restored; the error still goes on to Forget.
            AddModule(_subState);
        }
    }

    private void CreateViews()
    {
        uiCanvas = CanvasContainer.CreateCanvas("LayerBase", sortingOrder: 1);
        CanvasContainer.RegisterCanvas(uiCanvas, CanvasContainer.LayerBaseName);
        effectUICanvas = CanvasContainer.CreateCanvas("EffectLayerBase", sortingOrder: 1);
        _screenSpaceCanvas = CanvasContainer.CreateCanvas(ScreenSpaceCanvas, ShellModule.CameraName, sortingOrder: 3);
        CanvasContainer.RegisterCanvas(_screenSpaceCanvas);

        HandOn(uiLoadingLong = Create(_loadingLongLoader));
        uiLoadingLong.Set(new UILoadingLong.Entity());
        HandOn(uiLoadingShort = Create(_loadingShortLoader));
        uiLoadingShort.Set(new UILoadingShort.Entity());
    }

    private T Create<T>(LoadUIStateModule<T> loader) where T : UIClassBase =>
        UIViewPool.AddView<T>(loader.asset, _screenSpaceCanvas).view;

    /// <summary>The indicator stays between calls that follow each other closely.</summary>
    private void ShowConnecting()
    {
        var status = ServerRequest.CurrentStatus;
        // Showing is immediate, hiding waits for the quiet time. The latter looks at no route, as
        // hiding an indicator that isn't shown changes nothing.
        status.Where(now => now is { isBusy: true, routing: not SilentRoute })
            .Subscribe(_ => uiFader.SetConnectingVisible(true)).AddTo(uiFader);
        status.Debounce(ConnectingLingers, World.Streams.RealTime).Where(now => !now.isBusy)
            .Subscribe(_ => uiFader.SetConnectingVisible(false)).AddTo(uiFader);
    }

    /// <summary>
    /// Fetches the tip first and opens the view only if CloseLoading hasn't cleared the flag.
    /// Without a tip the view opens with null texts. The callback waits for the animation to end
    /// and also runs when the loading was closed meanwhile.
    /// </summary>
    private async Task ShowLoadingAsync(Action? callback)
    {
        _isFetchingTip = true;
        await _tipsRepository.LoadAsync().Settled();
        // Closed meanwhile, it must not come after all: nobody would take it down.
        if (_isFetchingTip)
        {
            _isFetchingTip = false;
            var tip = _tipsRepository.GetRandomTips();
            uiLoadingLong.Initialize(new() { title = tip?.Title, details = tip?.Description, useProgress = false });
        }
        await Wait.Until(() => !uiLoadingLong.isPlayingInOutAnimation, Object.Lifetime);
        callback?.Invoke();
    }

    private void OnTransitionRequest(OutGameTransition request)
    {
        // Other screens' transitions aren't handled here, and a request during a restart is
        // dropped, since the title is on its way already.
        if (request.index is not (UIIndex.Title or UIIndex.Init) || _isRestarting) return;
        DefaultLogger.Log($"[{nameof(RootState)}] OnTransitionRequest : {request.index}");
        RestartAsync().Forget("The return to the title");
    }

    private async Task RestartAsync()
    {
        _isRestarting = true;
        try
        {
            // Who asked for it may be in the middle of its own work.
            await Wait.NextFrame(Object.Lifetime);
            // Scripts and listeners end before the screens they may refer to are removed.
            LuaScriptManager.Instance.Final();
            EventDispatcher.I.ClearListeners();
            RemoveModule(_subState);
            CloseLoading();
            uiLoadingShort.Close();
            // The removed screens may have left touch locked, the back key off or the picture
            // uncovered. These lines give the new ones a fixed start: touch free, black at once
            // because the fade takes 0 seconds, back key on.
            uiFader.LockTouch(false);
            uiFader.FadeInToBlack(0);
            _androidBackKeyPresenter.Enable = true;
            AddModule(_subState);
        }
        finally
        {
            // Reset also after an exception; otherwise no later request could reach the title.
            _isRestarting = false;
        }
    }
}
