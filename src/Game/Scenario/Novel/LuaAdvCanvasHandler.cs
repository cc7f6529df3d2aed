using Tarnel.Engine.Figures;
using static VkoUI.UICameraManager;

namespace Tarnel;

/// <summary>
/// The screen of a novel: six canvases, their covers and the views. Canvases and covers lie in the stock and may be
/// shared; the views are one script's own, and pass to its next handler.
/// </summary>
public sealed partial class LuaAdvCanvasHandler
{
    public const int TalkWindowMode = 1;
    public const string BackgroundCanvasName = "BackgroundCanvas", CharacterCanvasName = "CharacterCanvas";
    public const string BetweenBackAndCharaCanvasName = "BetweenBackAndCharaCanvas";
    public const string BetweenCharaAndUICanvasName = "BetweenCharaAndUICanvas";
    public const string UICanvasName = "UICanvas", FrontCanvasName = "FrontCanvas";

    private const string ShakeHandlerName = "NovelShakeHandler";

    private readonly LuaProxy _proxy;

    public LuaAdvCanvasHandler(LuaProxy proxy, int setup)
    {
        var before = proxy.advCanvasHandler;
        (_proxy, SetupMode) = (proxy, setup);
        backgroundCanvas = Layer(BackgroundCanvasName, ADVBackLayerCamera, 0);
        betweenBackAndCharaCanvas = IsTalkWindowMode ? null
            : Layer(BetweenBackAndCharaCanvasName, ADVBackLayerCamera, 1);
        characterCanvas = Layer(CharacterCanvasName, ADVCenterLayerCamera, 2);
        betweenCharaAndUICanvas = IsTalkWindowMode ? null : Layer(BetweenCharaAndUICanvasName, ADVForeLayerCamera, 3);
        uiCanvas = Layer(UICanvasName, ADVUILayerCamera, 4);
        frontCanvas = Layer(FrontCanvasName, ADVUILayerCamera, 5);
        shakeHandler = ProvideShakeHandler();

        LuaAdvLetterboxHandler = before?.LuaAdvLetterboxHandler ?? AddIfFull<UIAdvLetterboxView>(1);
        LuaAdvHandler = before?.LuaAdvHandler
            ?? Needed(AddToUI<UIAdvTalkWindow>(proxy.provider.View<UIAdvTalkWindow>()));
        LuaAdvChoiceHandler = before?.LuaAdvChoiceHandler ?? AddIfFull<UIAdvDialogueChoicesView>(0);
        LuaAdvFieldNameHandler = before?.LuaAdvFieldNameHandler ?? AddIfFull<UIFieldNameView>(0);
        PlaceCovers();
        LuaAdvScreenTextHander = before?.LuaAdvScreenTextHander ?? AddIfFull<UIAdvScreenTextView>(0);
        LuaAdvMenuHandler = before?.LuaAdvMenuHandler ?? AddMenu();
        (LuaAdvBacklogHander, LuaAdvSkipDialogHandler) = (before?.LuaAdvBacklogHander, before?.LuaAdvSkipDialogHandler);
        (LuaDownloadHandler, _dimCount) = (before?.LuaDownloadHandler, before?._dimCount ?? 0);
        if (before is null) LuaAdvHandler.SetAlpha(0);
        if (IsTalkWindowMode) advView.talkWindow.LetBackKeyReadOn();
        // Its button to skip is at hand in a story that was seen before, also while lines go on by themselves.
        LuaAdvMenuHandler?.view.SetAutoMode(Scripts is { IsAutoMode: true, IsSeenBefore: false });
        if (Scripts.IsSeenBefore) LuaAdvMenuHandler?.view.OpenMenu(true);
    }

    public int SetupMode { get; }
    public bool IsTalkWindowMode => SetupMode == TalkWindowMode;

    public Canvas backgroundCanvas { get; }
    public Canvas? betweenBackAndCharaCanvas { get; }
    public Canvas characterCanvas { get; }
    public Canvas? betweenCharaAndUICanvas { get; }
    public Canvas uiCanvas { get; }
    public Canvas frontCanvas { get; }

    public Canvas?[] canvases =>
        [backgroundCanvas, betweenBackAndCharaCanvas, betweenCharaAndUICanvas, characterCanvas, uiCanvas, frontCanvas];

    public NovelCanvasShakeHandler shakeHandler { get; }

    public UIAdvTalkWindow advView => LuaAdvHandler.view;
    public UIViewHandler<UIAdvTalkWindow> LuaAdvHandler { get; }
    public UIViewHandler<UIAdvDialogueChoicesView>? LuaAdvChoiceHandler { get; }
    public UIViewHandler<UIAdvMenuView>? LuaAdvMenuHandler { get; }
    public UIViewHandler<UIAdvScreenTextView>? LuaAdvScreenTextHander { get; }
    public UIViewHandler<UIFieldNameView>? LuaAdvFieldNameHandler { get; }
    public UIViewHandler<UIAdvLetterboxView>? LuaAdvLetterboxHandler { get; }

    // Most scenes never show these three, so each is made when it is first wanted.
    public UIViewHandler<UIAdvBacklogView>? LuaAdvBacklogHander { get; private set; }
    public UIViewHandler<UIAdvSkipDialog>? LuaAdvSkipDialogHandler { get; private set; }
    public UIViewHandler<UIDownloadView>? LuaDownloadHandler { get; private set; }

    /// <summary>Over everything; it also takes the tap that brings hidden views back.</summary>
    public UIFade? FrontUIFade { get; private set; }

    public UIAdvFade? FrontOfBackgroundUIFade { get; private set; }
    public UIFade? FrontOfCharacterUIFade { get; private set; }

    /// <summary>Over the talk window and under the menu: it dims and wipes.</summary>
    public UIFade? FrontOfNovelUIFade { get; private set; }

    /// <summary>Always clear; it keeps touches from the screen behind a tutorial's talk.</summary>
    public UIFade? TutorialNovelUIFade { get; private set; }

    private static LuaScriptManager Scripts => LuaScriptManager.Instance;

    private UIViewHandler?[] Views =>
    [
        LuaAdvHandler, LuaAdvChoiceHandler, LuaAdvBacklogHander, LuaAdvLetterboxHandler, LuaAdvMenuHandler,
        LuaAdvFieldNameHandler, LuaAdvScreenTextHander, LuaAdvSkipDialogHandler, LuaDownloadHandler,
    ];

    [Spare]
    public UIViewHandler<T>? AddToBackground<T>(Template? view) where T : UIClassBase => Add<T>(view, backgroundCanvas);
    public UIViewHandler<T>? AddToChar<T>(Template? view) where T : UIClassBase => Add<T>(view, characterCanvas);
    public UIViewHandler<T>? AddToUI<T>(Template? view) where T : UIClassBase => Add<T>(view, uiCanvas);

    [Spare] public UIViewHandler<T>? AddToBetweenBackAndChar<T>(Template? view) where T : UIClassBase =>
        Add<T>(view, betweenBackAndCharaCanvas);

    [Spare] public UIViewHandler<T>? AddToBetweenCharAndUI<T>(Template? view) where T : UIClassBase =>
        Add<T>(view, betweenCharaAndUICanvas);

    public void VisibleUI(bool visible)
    {
        LuaAdvHandler.ShortVisible(visible);
        LuaAdvChoiceHandler?.ShortVisible(visible);
        LuaAdvMenuHandler?.ShortVisible(visible);
    }

    /// <summary>The pages in which the talk window shows a text. Japanese lines are written to fit one.</summary>
    public void Paginate(string text, UIAdvTalkWindow.WindowType type, List<string> pages)
    {
        pages.Clear();
        if (TPLanguage.CurrentLanguage == TPLanguage.Japanese) pages.Add(text);
        else advView.GetPages(text, pages, type);
    }

    public void DeactivateViews()
    {
        UIClassBase?[] views =
        [
            advView, LuaAdvChoiceHandler?.view, LuaAdvMenuHandler?.view, LuaAdvBacklogHander?.view,
            LuaAdvScreenTextHander?.view, LuaAdvSkipDialogHandler?.view,
        ];
        foreach (var view in views) view?.Object.ActiveSelf = false;
    }

    public void Final()
    {
        if (LuaAdvHandler.HasView) advView.ShowThumb(null);
        foreach (var handler in Views) handler?.Destroy();
    }

    /// <summary>After its script has broken, nothing of it may keep touches from what lies behind.</summary>
    internal void Abandon()
    {
        DeactivateViews();
        TutorialNovelUIFade?.LockTouch(false);
    }

    internal static T Needed<T>(T? part) where T : class =>
        part ?? throw new InvalidOperationException(
            "RegisterRequestLuaAdvUI has not asked for the views that this needs");

    private static UIViewHandler<T>? Add<T>(Template? view, Canvas? canvas) where T : UIClassBase =>
        view is null || canvas is null ? null : UIViewPool.AddView<T>(view, canvas);

    private UIViewHandler<T>? AddIfFull<T>(float alpha) where T : UIClassBase
    {
        var handler = IsTalkWindowMode ? null : AddToUI<T>(_proxy.provider.View<T>());
        handler?.view.SetTouchEnable(false);
        handler?.SetAlpha(alpha);
        return handler;
    }

    private Canvas Layer(string name, string camera, int order)
    {
        if (_proxy.stock.TryGet(name, out SceneObject? found)) return found.Get<Canvas>()!;
        var canvas = CanvasContainer.CreateCanvas(name, camera, order);
        _proxy.stock.Register(name, canvas.Object);
        canvas.Object.Add<NovelCameraUser>();

        // Each of the cameras sees only the particles that are put before it.
        canvas.Camera!.Object.GetOrAdd<Booth>();
        if (name == BackgroundCanvasName)
            _proxy.stock.RegisterEffects(camera, canvas.Camera.Object.GetOrAdd<Effects>());
        return canvas;
    }

    private NovelCanvasShakeHandler ProvideShakeHandler()
    {
        if (!_proxy.stock.TryGet(ShakeHandlerName, out SceneObject? host))
            _proxy.stock.Register(ShakeHandlerName, host = new SceneObject(ShakeHandlerName));
        var handler = host.GetOrAdd<NovelCanvasShakeHandler>();
        handler.Initialize([backgroundCanvas, characterCanvas]);
        return handler;
    }

    private void PlaceCovers()
    {
        if (IsTalkWindowMode)
        {
            TutorialNovelUIFade = Cover<UIFade>(nameof(TutorialNovelUIFade), backgroundCanvas);
            return;
        }
        FrontUIFade = Cover<UIFade>(nameof(FrontUIFade), frontCanvas);
        FrontOfBackgroundUIFade = Cover<UIAdvFade>(nameof(FrontOfBackgroundUIFade), betweenBackAndCharaCanvas!);
        FrontOfCharacterUIFade = Cover<UIFade>(nameof(FrontOfCharacterUIFade), betweenCharaAndUICanvas!);
        FrontOfNovelUIFade = Cover<UIFade>(nameof(FrontOfNovelUIFade), uiCanvas);
    }

    private T? Cover<T>(string name, Canvas canvas) where T : UIClassBase =>
        (canvas.Object.Find(name)
            ?? _proxy.provider.View<T>()?.Create(canvas.Object, made => made.Name = name))?.Get<T>();
}

/// <summary>On each canvas of a novel: the four cameras go with the last of them.</summary>
internal sealed class NovelCameraUser : Component
{
    protected override void OnEnable() => World.Only<Count>().Users++;

    protected override void OnDisable()
    {
        if (--World.Only<Count>().Users > 0 || World.IsClosing) return;
        foreach (var name in (string[])[ADVUILayerCamera, ADVForeLayerCamera, ADVCenterLayerCamera, ADVBackLayerCamera])
            DeregisterCamera(name);
    }

    private sealed class Count
    {
        public int Users;
    }
}
