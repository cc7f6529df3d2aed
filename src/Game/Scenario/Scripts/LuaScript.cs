using Lua;
using LuaMethods;

namespace Tarnel;

/// <summary>One script with its own Lua environment, from its three files to its end.</summary>
public sealed partial class LuaScript : Component, IUpdate
{
    public const string LUA_SCRIPT_PATH = "Adv/Lua";
    public const string CoroutineMark = "#COROUTINE_SCRIPT";

    private readonly List<LuaScript> _children = [];
    private LuaScript? _parent;
    private LuaEnvironment? _lua;
    private LuaScriptLoader? _body, _preload, _setup;
    private LuaFunction? _update, _final, _isFinished;
    private Action<int>? _onFinished;
    private bool _isSetUp, _ignoreAutoRemove, _controlTimeline;
    private int _exitCode;

    [Scripted] public string scriptName { get; set; } = "";
    [Scripted] public string scriptPath { get; set; } = "";

    /// <summary>
    /// Set once the script has covered the picture itself, so that its screen can take its own cover away.
    /// </summary>
    [Scripted] public bool DoFuncUpdate { get; set; }

    /// <summary>None for the root, and after its end.</summary>
    [Scripted] public LuaProxy? Proxy { get; private set; }

    /// <summary>What has broken it off.</summary>
    public LuaScriptException? Fault { get; private set; }

    /// <param name="kind">"", "preload_" or "setup_".</param>
    public static string PathOf(string name, string kind = "") => $"{LUA_SCRIPT_PATH}/{name}/{kind}{name}.lua";

    public static LuaScript CreateRoot(LuaText bootstrap, IReadOnlyList<LuaText> foundation)
    {
        var root = Create(bootstrap.Path, bootstrap.Path);
        root.Guarded(() =>
        {
            foreach (var chunk in foundation.Append(bootstrap)) root._lua!.Run(chunk);
            root.Begin();
        });
        return root;
    }

    /// <param name="stock">Without one it makes its own.</param>
    public static async Task<LuaScript> CreateAsync(
        string name, LuaAssetsProvider provider, IReadOnlyList<LuaText> foundation, LuaSceneObjectStock? stock = null,
        LuaExternalContainer? container = null, bool ignoreAutoRemove = true)
    {
        var script = Create(name, PathOf(name));
        (script.scriptName, script._ignoreAutoRemove) = (name, ignoreAutoRemove);
        script.Proxy = new LuaProxy(provider, stock ?? new LuaSceneObjectStock(name));
        script.Proxy.SetLuaExternalContainer(container);
        script._lua!.SetGlobal("proxy", script.Proxy);
        (script._body, script._preload, script._setup) =
            (new(script.scriptPath), new(PathOf(name, "preload_")), new(PathOf(name, "setup_")));
        try
        {
            await Task.WhenAll(script._body.UseAsync(), script._preload.UseAsync(), script._setup.UseAsync());
            foreach (var chunk in foundation) script.Environment.Run(chunk);
            return script;
        }
        catch
        {
            script.RemoveFromParentAndCleanUp();
            throw;
        }
    }

    /// <summary>The script says what it needs.</summary>
    public void ExecutePreloadProcess() => Environment.Run(_preload!.asset!);

    /// <summary>The script arranges what has been loaded.</summary>
    public void ExecuteSetupProcess()
    {
        Environment.Run(_setup!.asset!);
        _isSetUp = true;
    }

    /// <param name="onFinished">Called once, with the exit code; also when the script breaks or is skipped.</param>
    public void StartPreparedScript(Action<int>? onFinished = null)
    {
        if (!_isSetUp)
        {
            Log.Error($"スクリプト '{scriptName}' はpreload/setupが完了していません！");
            return;
        }
        _onFinished = onFinished;
        try
        {
            var body = _body!.asset!;
            if (body.Text.Contains(CoroutineMark, StringComparison.Ordinal)) StartBody(body);
            else Environment.Run(body);
            if (Fault is null && _lua is not null) Begin();
        }
        catch (LuaScriptException fault)
        {
            Fail(fault);
        }
    }

    public void Update()
    {
        if (!_isSetUp || _lua is null) return;
        try
        {
            if (_update is not null) _lua.Call(_update, Object.Clock.Delta);
            if (_isFinished is not null && _lua?.Call(_isFinished).ToBoolean() == true) _hasEnded = true;
        }
        catch (LuaScriptException fault)
        {
            Fail(fault);
        }
        if (!_hasEnded || _lua is null) return;
        (_hasEnded, _isFinished) = (false, null);
        ReportFinish();
        if (!_ignoreAutoRemove) RemoveFromParentAndCleanUp();
    }

    [Scripted] public void SetExitCode(int exitCode) => _exitCode = exitCode;

    [Scripted]
    public void SkipToFinish()
    {
        ReportFinish();
        RemoveFromParentAndCleanUp();
    }

    [Scripted]
    public void Final()
    {
        if (!Object.IsDestroyed) PauseScript();
        // Its own word about the pause may have ended it.
        if (_lua is not { } lua) return;
        _lua = null;
        try
        {
            if (_final is not null) lua.Call(_final);
        }
        catch (LuaScriptException fault)
        {
            Log.Error(fault.Message);
        }
        lua.Dispose();
        (_update, _final, _isFinished, _coroutine) = (null, null, null, null);
        Proxy?.Dispose();
        Proxy = null;
        foreach (var loader in (LuaScriptLoader?[])[_body, _preload, _setup]) loader?.Unload();
    }

    [Scripted]
    public void AddChild(LuaScript child)
    {
        for (var above = this; above is not null; above = above._parent)
        {
            if (above == child) throw new ArgumentException("A script can't be a child of itself");
        }
        child.RemoveFromParent();
        child.Object.SetParent(Object);
        child._parent = this;
        _children.Add(child);
    }

    [Scripted]
    public void IndependentChild(LuaScript child)
    {
        if (_children.Remove(child)) child._parent = null;
    }

    [Scripted] public void RemoveFromParent() => _parent?.IndependentChild(this);

    [Scripted]
    public void RemoveFromParentAndCleanUp()
    {
        RemoveFromParent();
        foreach (var child in GetChildren()) child.RemoveFromParentAndCleanUp();
        Final();
        if (Object.Exists()) Object.Destroy();
    }

    [Scripted] public LuaScript[] GetChildren() => [.. _children];
    [Scripted] public LuaScript? FindChild(string name) => _children.Find(child => child.scriptName == name);

    /// <summary>Holds its timeline, and lets it go on only where it was playing.</summary>
    [Scripted]
    public void VisibleScript(bool visible)
    {
        if (Proxy is null) return;
        if (!visible) _controlTimeline = LuaTimeline.IsPlayingTimeline(Proxy);
        if (!_controlTimeline) return;
        if (visible) LuaTimeline.ResumeTimeline(Proxy, null, false);
        else LuaTimeline.PauseTimeline(Proxy, null, false);
    }

    [Scripted]
    public void VisibleEffect(bool visible, string[] labels)
    {
        if (Proxy is null) return;
        foreach (var label in labels)
        {
            if (visible) LuaEffect.ResumeEffect(Proxy, label);
            else LuaEffect.PauseEffect(Proxy, label);
        }
    }

    [Scripted] public void VisibleMenu(bool visible) => Proxy?.advCanvasHandler?.VisibleUI(visible);
    [Scripted] public void VisibleRayCaster(bool visible) => Proxy?.VisibleCanvasGraphicRayCaster(visible);
    [Scripted] public void LockTouch(bool needLock) =>
        Proxy?.advCanvasHandler?.TutorialNovelUIFade?.LockTouch(needLock);

    protected override void OnDestroy()
    {
        if (!World.IsClosing) Final();
        RemoveFromParent();
    }

    /// <summary>Who still works on a script that was ended meanwhile is cancelled.</summary>
    private LuaEnvironment Environment => _lua ?? throw new OperationCanceledException($"{scriptName} was ended");

    private static LuaScript Create(string name, string path)
    {
        var made = new SceneObject(name);
        made.MoveTo(made.World.Scenes.Lasting);
        var script = made.Add<LuaScript>();
        script.scriptPath = path;
        script._lua = new LuaEnvironment(LuaScriptManager.Instance.TimeLimit) { Failed = script.Fail };
        script._lua.SetGlobal("parent", script);
        script._lua.SetGlobal("name", path);
        return script;
    }

    private void Guarded(Action work)
    {
        try
        {
            work();
        }
        catch
        {
            RemoveFromParentAndCleanUp();
            throw;
        }
    }

    private void Begin()
    {
        var lua = Environment;
        (_update, _final) = (lua.FindFunction("update"), lua.FindFunction("final"));
        _isFinished = lua.FindFunction("isCoroutineFinished");
        if (lua.FindFunction("init") is { } init) lua.Call(init);
    }

    private void ReportFinish()
    {
        var finished = _onFinished;
        _onFinished = null;
        finished?.Invoke(_exitCode);
    }

    /// <summary>It counts as ended from its next step on, and leaves nothing in the player's way.</summary>
    private void Fail(LuaScriptException fault)
    {
        if (_lua is null || Fault is not null) return;
        Log.Error((Fault = fault).Message);
        (_update, _isFinished, _coroutine, _hasEnded) = (null, null, null, true);
        StopRoutines();
        Proxy?.advCanvasHandler?.Abandon();
        LuaScriptManager.Instance.ReleaseTouch();
        LuaScriptManager.Instance.DropNpcEventOf(scriptName);
    }
}
