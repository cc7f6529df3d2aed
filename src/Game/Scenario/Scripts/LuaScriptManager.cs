/*
 * Drives Lua scripts around a single root. InitializeAsync loads the shared foundation and creates
 * that root, the Prepare methods create scripts, load their assets and hang them below it,
 * StartPreparedScript plays one of them by name, and Final takes everything down again. The root
 * doubles as the mark of a session: asynchronous steps remember it and throw
 * OperationCanceledException if it was cleared or replaced while they waited. CurrentState, the
 * pause count and CurrentPlayingScript belong to the manager and not to a script, so a pause holds
 * effects, music fades and characters together.
 */
using Tarnel.Fadv;

namespace Tarnel;

/// <summary>
/// Runs the scripts of stories, fields and tutorials: initialise, prepare by name, start, and at last
/// <see cref="Final"/>. Screens do that through <see cref="StoryScene"/> and <see cref="FieldScript"/>.
/// </summary>
public sealed partial class LuaScriptManager
{
    /// <summary>
    /// INIT is set before the foundation has loaded, so it does not yet mean that scripts can be
    /// prepared; a root that is not null does.
    /// </summary>
    public enum LuaScriptState { NONE, INIT, PREPAER, PLAY, PAUSE, END, FINAL }

    private const string SharedStockLabel = "GOD";

    private readonly World _world = World.Current;
    /// <summary>
    /// PrepareScriptAsync adds a name before anything is loaded, so a name in here has been asked
    /// for but need not be ready to start.
    /// </summary>
    private readonly List<string> _prepareScriptList = [];
    private readonly PrimitiveAssetLoader<LuaDictionary> _dictionary =
        PrimitiveAssetLoader<LuaDictionary>.Instantiate(Tarnel.LuaDictionary.Address);
    private readonly PrimitiveAssetLoader<FadvSettings> _settings =
        PrimitiveAssetLoader<FadvSettings>.Instantiate(Fadv.FadvSettings.Address);

    private LuaScript? _root;
    /// <summary>
    /// The state that the last resume brings back. A script started during a pause writes PLAY here
    /// instead of into CurrentState.
    /// </summary>
    private LuaScriptState _prevState;
    private bool _syncScript = true;
    /// <summary>
    /// Pauses still open. Only the step from 0 to 1 holds things, and only the step back to 0 lets
    /// them go.
    /// </summary>
    private int _pauses;

    // Here and not in each script's step: a villager's script beside the story must not double its speed.
    public LuaScriptManager() => _world.On(FramePhase.Update, () => CurrentTimelineHolder?.Evaluate());

    public static LuaScriptManager Instance => World.Current.Only<LuaScriptManager>();

    public LuaScriptState CurrentState { get; set; }

    /// <summary>The one whose menu, texts and timeline are meant.</summary>
    public LuaScript? CurrentPlayingScript { get; set; }

    public LuaGlobalAssetsProvider? globalProvider { get; private set; }
    public LuaAssetsProvider? localAssetProvider { get; private set; }
    public LuaSceneObjectStock? localSceneObjectStock { get; private set; }
    public LuaSceneEnvHandler sceneEnvHandler { get; } = new();
    public LuaDictionary? LuaDictionary => _dictionary.asset;
    public FadvSettings? FadvSettings => _settings.asset;

    /// <summary>The map of fields that ask for none of their own.</summary>
    public string SquareAddress { get; set; } = VillageSquare.UsualAddress;

    /// <summary>How long a script may run without waiting before it counts as an endless loop.</summary>
    public TimeSpan TimeLimit { get; set; } = TimeSpan.FromSeconds(8);

    /// <summary>
    /// For developers: the next story is "adventure_ChapterNumber_StoryNumber", whatever is asked for.
    /// </summary>
    public bool OverrideAdv { get; set; }
    public int ChapterNumber { get; set; }
    public int StoryNumber { get; set; }

    /// <summary>For developers: quests play no scenes.</summary>
    public bool BlockPlayAdventure { get; set; }

    /// <summary>For developers: home plays the script "FADV_TEST".</summary>
    public bool HomeFadvTest { get; set; }

    /// <summary>
    /// For code that needs a live session: it throws where _root would be null, both before
    /// InitializeAsync has finished and after Final.
    /// </summary>
    private LuaScript Root => _root ?? throw new OperationCanceledException("The scripts have been ended");
    private LuaScript[] Scripts => _root?.GetChildren() ?? [];
    private LuaAdvCanvasHandler? Novel => CurrentPlayingScript?.Proxy?.advCanvasHandler;

    [Spare] public bool IsBooted() => _root is not null;
    [Spare] public bool IsPlaying() => CurrentState == LuaScriptState.PLAY;
    public bool IsPause() => CurrentState == LuaScriptState.PAUSE;
    public bool IsLoadScript(string scriptName) => _prepareScriptList.Contains(scriptName);
    public void ClearPrepareScriptList() => _prepareScriptList.Clear();
    public LuaScript? FindScript(string scriptName) => _root?.FindChild(scriptName);

    /// <summary>Ends whatever runs.</summary>
    public async Task InitializeAsync()
    {
        Final();
        CurrentState = LuaScriptState.INIT;
        var foundation = globalProvider = new LuaGlobalAssetsProvider();
        await foundation.LoadAllAsync();
        // There is no root yet to compare, so the provider marks the session here. Final sets it
        // to null and a second InitializeAsync sets another; either way this call must not create
        // a root for them.
        if (globalProvider != foundation) throw new OperationCanceledException("The scripts have been ended");
        _root = LuaScript.CreateRoot(foundation.BootstrapTextAsset!, foundation.FoundationTextAssets);
    }

    /// <summary>All scripts that are prepared this way share the first one's provider, and one stock.</summary>
    public async Task PrepareScriptAsync(string scriptName, LuaAssetsProvider? localProvider = null)
    {
        if (!IsLoadScript(scriptName)) _prepareScriptList.Add(scriptName);
        try
        {
            var root = Root;
            await LoadLuaDictionary();
            // Final may have run while the dictionary loaded. Going on would put a provider and a
            // stock into a session that has ended or into a newer one.
            if (root != _root) throw new OperationCanceledException("The scripts have been ended");
            AdventureLogger.Log("[LuaScriptManager] PrepareScriptAsync:START");
            // Only the first preparation of a session gets here with no provider. A later caller
            // that passes its own loads through that one but still uses the shared stock; one that
            // passes none takes the first caller's provider.
            if (localAssetProvider is null) Share(localProvider ?? new LuaAssetsProvider());
            var provider = localProvider ?? localAssetProvider!;
            await PrepareAsync([Create(Overridden(scriptName), provider, localSceneObjectStock)], provider, true);
        }
        catch
        {
            // Otherwise IsLoadScript would go on answering true for a script that never came below
            // the root.
            _prepareScriptList.Remove(scriptName);
            localAssetProvider?.DropFailed();
            throw;
        }
    }

    [Spare] public Task PrepareAdvScriptAsync(string scriptName, LuaAssetsProvider provider)
    {
        BeginPreparing();
        return PrepareAsync([Create(scriptName, provider, null)], provider);
    }

    [Spare] public Task PrepareScriptWithExContainerAsync(
        string scriptName, LuaAssetsProvider provider, LuaExternalContainer container, bool ignoreAutoRemove) =>
        PrepareScriptsWithExContainerAsync([(scriptName, container, null)], provider, ignoreAutoRemove);

    /// <summary>Their assets are loaded in one go.</summary>
    public Task PrepareScriptsWithExContainerAsync(
        IReadOnlyList<(string Name, LuaExternalContainer Container, LuaSceneObjectStock? Stock)> scripts,
        LuaAssetsProvider provider, bool ignoreAutoRemove)
    {
        BeginPreparing();
        return PrepareAsync(
            [.. scripts.Select(each => Create(each.Name, provider, each.Stock, each.Container, ignoreAutoRemove))],
            provider);
    }

    public void StartScript(string scriptName, Action<int>? onFinished = null)
    {
        // The name must be resolved before the next statement clears the override, which thus
        // serves one start. PrepareScriptAsync reads the override without clearing it, so that
        // both arrive at the same name.
        scriptName = Overridden(scriptName);
        (OverrideAdv, ChapterNumber, StoryNumber) = (false, 0, 0);
        SoundManager.Instance.CheckVolume = false;
        AdventureLogger.Log("[LuaScriptManager] StartScript");
        StartPreparedScript(scriptName, onFinished, true);
        FadvHolder.Instance?.OnStartScript();
    }

    public void StartPreparedScript(string scriptName, Action<int>? onFinished, bool makeCurrent)
    {
        // Starting does not lift a pause: PLAY waits in _prevState until the last ResumeScript.
        if (_pauses > 0) _prevState = LuaScriptState.PLAY;
        else CurrentState = LuaScriptState.PLAY;
        // A name that is not below the root starts nothing, and onFinished is not called for it.
        if (FindScript(scriptName) is not { } script) return;
        if (makeCurrent) CurrentPlayingScript = script;
        script.StartPreparedScript(onFinished);
    }

    public void SyncScript() => _syncScript = true;
    public void AsyncScript() => _syncScript = false;

    /// <summary>Holds timeline, effects, fades of music and the field. Each pause needs its own resume.</summary>
    public void PauseScript()
    {
        // While scripts are not synchronised the pause is not even counted, as the left side ends
        // the test. Only the first pause saves the state; a second one would save PAUSE and so
        // lose what was playing.
        if (!_syncScript || _pauses++ > 0) return;
        (_prevState, CurrentState) = (CurrentState, LuaScriptState.PAUSE);
        Hold(true);
    }

    public void ResumeScript()
    {
        // A resume without a pause is ignored. After two pauses the first resume brings the count
        // from 2 to 1 and returns, and the second reaches 0 and goes on.
        if (_pauses == 0 || --_pauses > 0) return;
        // If the scripts were ended or skipped during the pause, the state is END by now and must
        // not go back to PLAY.
        if (IsPause()) CurrentState = _prevState;
        Hold(false);
    }

    /// <summary>Each reports its finish.</summary>
    public void SkipAllScript()
    {
        (CurrentPlayingScript, CurrentState) = (null, LuaScriptState.END);
        // Comes after the state is set, so that a finish callback which starts the next script
        // from within this loop keeps its PLAY and its current script.
        foreach (var script in Scripts) script.SkipToFinish();
    }

    public void EndScript(string scriptPath) => End(script => script.scriptPath == scriptPath);
    [Spare]
    public void EndScripts(IEnumerable<string> scriptNames) => End(script => scriptNames.Contains(script.scriptName));

    [Spare] public void EndAllScripts()
    {
        End(_ => true);
        // End sets this state only when it meets a script; here it holds even if there was none.
        CurrentState = LuaScriptState.END;
    }

    /// <summary>Ends all scripts and lets go of all that they have loaded and made.</summary>
    public void Final()
    {
        if (_world.IsClosing) return;
        // Must come before CurrentPlayingScript is cleared, as Hold makes that script visible
        // again. Without it the effect clock and the battle effects would stay frozen after the
        // scripts are gone.
        if (_pauses > 0) Hold(false);
        (_pauses, _syncScript, CurrentPlayingScript) = (0, true, null);
        FadvHolder.Instance?.Final();
        var root = _root;
        // Cleared before the clean-up, so that FindScript finds nothing from here on and waiting
        // preparations fail at their next check.
        _root = null;
        // Covers only scripts that came below the root. Names still in preparation are removed by
        // the catch in PrepareScriptAsync.
        foreach (var script in root?.GetChildren() ?? []) _prepareScriptList.Remove(script.scriptName);
        root?.RemoveFromParentAndCleanUp();
        ResetServices();
        localSceneObjectStock?.Dispose();
        localAssetProvider?.Dispose();
        globalProvider?.Dispose();
        (localAssetProvider, localSceneObjectStock, globalProvider) = (null, null, null);
        CurrentState = LuaScriptState.FINAL;
    }

    public void ShowMenu() => Novel?.LuaAdvMenuHandler?.FadeIn(UIConstant.FADE_DURATION);
    public void VisibleMenu(bool visible) => Novel?.VisibleUI(visible);

    /// <summary>Keeps touches from the game's own views, as a tutorial does while it speaks.</summary>
    public void LockTouch(bool needLock)
    {
        foreach (var name in (string[])[CanvasContainer.LayerBaseName, CanvasContainer.DefaultCanvasName])
            CanvasContainer.FindCanvas(name)?.Object.GetOrAdd<CanvasGroup>().BlocksTouches = !needLock;
        _isTouchLocked = needLock;
        CurrentPlayingScript?.LockTouch(needLock);
    }

    public Task LoadLuaDictionary() => LuaDictionary is null ? _dictionary.UseAsync() : Task.CompletedTask;
    public Task LoadFadvSettings() => FadvSettings is null ? _settings.UseAsync() : Task.CompletedTask;

    /// <summary>The dictionary stays while any script does.</summary>
    public void UnloadLuaDictionary()
    {
        // The settings below go in any case, whether or not scripts are left.
        if (Scripts.Length == 0) _dictionary.ForceUnload();
        _settings.ForceUnload();
    }

    /// <summary>
    /// Chapter 3 and story 2 give "adventure_3_2". The invariant culture keeps the numbers alike on
    /// every device, since the name is used to find a script.
    /// </summary>
    private string Overridden(string scriptName) =>
        OverrideAdv ? FormattableString.Invariant($"adventure_{ChapterNumber}_{StoryNumber}") : scriptName;

    private void BeginPreparing()
    {
        CurrentState = LuaScriptState.PREPAER;
        ResetCurrentKey();
    }

    private void Share(LuaAssetsProvider provider)
    {
        BeginPreparing();
        (localAssetProvider, localSceneObjectStock) = (provider, new LuaSceneObjectStock(SharedStockLabel));
    }

    private Task<LuaScript> Create(
        string name, LuaAssetsProvider provider, LuaSceneObjectStock? stock, LuaExternalContainer? container = null,
        bool ignoreAutoRemove = true) => LuaScript.CreateAsync(
        name, provider, globalProvider?.FoundationTextAssets ?? [], stock, container, ignoreAutoRemove);

    /// <summary>Nothing stays of scripts whose preparation fails or is overtaken by the end of all.</summary>
    private async Task PrepareAsync(Task<LuaScript>[] creating, LuaAssetsProvider provider, bool mayBeCurrent = false)
    {
        // Read from the field, not through Root: without a session the exception then comes inside
        // the try, where scripts already created are cleaned up.
        var root = _root;
        try
        {
            // Waits for every creation even if one fails, so the catch below can rely on each task
            // being complete.
            var scripts = await Task.WhenAll(creating);
            ThrowIfOvertaken();
            // Takes the place only if it is free: a script prepared beside a playing one does not
            // push it aside.
            if (mayBeCurrent) CurrentPlayingScript ??= scripts[0];
            // Every script's preload runs before the one shared load, and setup waits until that
            // load is done.
            foreach (var script in scripts) script.ExecutePreloadProcess();
            await provider.StartLoadAsync();
            ThrowIfOvertaken();
            foreach (var script in scripts)
            {
                script.ExecuteSetupProcess();
                // Added only after its setup, so FindScript cannot return a script that is half
                // prepared.
                Root.AddChild(script);
            }
        }
        catch
        {
            // Scripts created before the failure are removed, including those already below the
            // root; tasks that failed have none to remove.
            foreach (var made in creating.Where(task => task.IsCompletedSuccessfully))
            {
                var script = await made;
                if (CurrentPlayingScript == script) CurrentPlayingScript = null;
                script.RemoveFromParentAndCleanUp();
            }
            throw;
        }

        void ThrowIfOvertaken()
        {
            // Root itself throws if the scripts were ended; the comparison also catches an end
            // that was followed by a new InitializeAsync.
            if (root != Root) throw new OperationCanceledException("The scripts have been ended");
        }
    }

    private void End(Func<LuaScript, bool> isMeant)
    {
        CurrentPlayingScript = null;
        foreach (var script in Scripts.Where(isMeant))
        {
            CurrentState = LuaScriptState.END;
            script.RemoveFromParentAndCleanUp();
            _prepareScriptList.Remove(script.scriptName);
        }
    }

    /// <summary>
    /// Called only when the first pause begins and when the last one ends or Final cuts it short.
    /// The time scale returns to 1, not to an earlier value.
    /// </summary>
    private void Hold(bool isHeld)
    {
        CurrentPlayingScript?.VisibleScript(!isHeld);
        EffectClock.Paused = isHeld;
        Battle.KVFXSystem.TimeScale = isHeld ? 0 : 1;
        _world.Tweens.Pause(MusicFades, isHeld);
        FadvHolder.Instance?.PauseFadvCharacterHolder(isHeld);
    }
}
