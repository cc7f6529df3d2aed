namespace Tarnel;

/// <summary>What a script hands to the method libraries: its assets, its objects and its views.</summary>
public sealed class LuaProxy : IDisposable
{
    private LuaExternalContainer? _container;
    private bool _isDisposed;

    public LuaProxy(LuaAssetsProvider provider, LuaSceneObjectStock stock)
    {
        (this.provider, this.stock) = (provider, stock);
        stock.AddUser();
    }

    [Scripted] public LuaAssetsProvider provider { get; }
    public LuaSceneObjectStock stock { get; }
    public LuaAdvCanvasHandler? advCanvasHandler { get; private set; }
    public UIAdvTalkWindow? advView => advCanvasHandler?.advView;

    /// <summary>There is one from the first <see cref="AddNovelLog"/> on.</summary>
    public NovelLogManager? novelLogManager { get; private set; }

    /// <summary>Only the scripts of tutorials have one; for any other, asking for it is a fault.</summary>
    public LuaExternalContainer luaExternalContainer =>
        _container ?? throw new InvalidOperationException("LuaExternalContainer が設定されていません");

    /// <summary>For what can't be done without the novel's screen.</summary>
    internal LuaAdvCanvasHandler Canvases =>
        advCanvasHandler ?? throw new InvalidOperationException("SetupAdvCanvasesUI has not been called");

    public void SetLuaExternalContainer(LuaExternalContainer? container) => _container = container;

    [Scripted]
    public void SetupCanvasHandler(LuaScript parent, string cameraName, int setup) =>
        advCanvasHandler = new LuaAdvCanvasHandler(this, setup);

    [Scripted]
    public void AddNovelLog(int logType, string label, string name, string body) =>
        (novelLogManager ??= new()).WriteNovelLog(label, name, body, (XIUIAdvBacklogCell.LogType)logType);

    [Scripted]
    public void VisibleCanvasGraphicRayCaster(bool visible)
    {
        foreach (var canvas in advCanvasHandler?.canvases ?? [])
            canvas?.Object.GetOrAdd<CanvasGroup>().BlocksTouches = visible;
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        advCanvasHandler?.Final();
        novelLogManager?.Reset();
        (advCanvasHandler, novelLogManager, _container) = (null, null, null);
        stock.RemoveUser();
    }
}
