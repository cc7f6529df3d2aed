/*
 * Scripts register what they need through the RegisterRequest methods, which create loaders under
 * a label and queue a Request for each without loading anything. StartLoadAsync then runs the
 * queue, and the getters look up the loaders by the same labels. Each Request remembers its own
 * load, so StartLoadAsync can be called again after more has been registered. UnloadAll releases
 * everything queued and empties the tables, after which the same labels can be asked for anew.
 */
using Tarnel.Fadv;

namespace Tarnel;

/// <summary>
/// Collects what scripts ask for in their preload, loads it before they run, hands it out by label and lets go of it.
/// </summary>
public sealed class LuaAssetsProvider : IDisposable
{
    private const string SystemFolder = LuaText.Folder + "System/";

    /// <summary>
    /// In the order of asking, which is also the order of loading in StepLoadMode and of unloading.
    /// </summary>
    private readonly List<Request> _requests = [];
    private readonly Dictionary<string, SceneAssetLoader> _scenes = [];
    /// <summary>
    /// By label, except that effects go by their path and _own by the type name of a view or the
    /// bare name of a system asset.
    /// </summary>
    private readonly Dictionary<string, IAssetLoader<Template>> _characters = [], _maps = [], _effects = [], _own = [];
    private readonly Dictionary<string, IAssetLoader<Sprite>> _sprites = [];
    private IAssetLoader<Template>? _homeIn;
    private bool _wantsTexts;
    /// <summary>
    /// A count, not a flag, since calls of StartLoadAsync can overlap: isBusy holds until the last
    /// of them has ended.
    /// </summary>
    private int _loads;

    /// <summary>Whether assets are loaded one after the other.</summary>
    [Scripted] public bool StepLoadMode { get; set; }

    [Scripted] public bool AllowLipSync { get; private set; } = true;
    [Scripted] public bool isBusy => _loads > 0;
    /// <summary>
    /// Set once a StartLoadAsync has gone through, and not taken back by later requests or
    /// UnloadAll. UI() looks at the requests themselves.
    /// </summary>
    [Scripted] public bool Loaded { get; private set; }

    /// <summary>The manager's own, which is there before any preload runs.</summary>
    [Scripted] public LuaDictionary? LuaDictionary => LuaScriptManager.Instance.LuaDictionary;

    public Template? LuaTarnelSystem => Own("QvxSystem");
    public Template? LuaVCam => Own("VCam");
    public Template? LuaFadv => Own("FADV");
    public Template? LuaCapture => Own("Capture");

    /// <summary>One of the novel's views; nothing where it wasn't asked for.</summary>
    public Template? View<T>() where T : UIClassBase => Own(typeof(T).Name);

    [Scripted] public void SetAllowLipSync(bool allow) => AllowLipSync = allow;
    [Scripted] public void SetupLocalization() => LuaScriptManager.Instance.IsLocalized = true;

    [Scripted]
    public void RegisterRequestScene(string sceneName)
    {
        if (_scenes.ContainsKey(sceneName)) Log.Warning("既に登録済みのリソース : " + sceneName);
        else _scenes[sceneName] = Ask(SceneAssetLoader.Instantiate(sceneName, LoadSceneMode.Additive));
    }

    /// <summary>Takes over one that loads by itself.</summary>
    public void RegisterScene(string sceneName, SceneAssetLoader loader)
    {
        // Throws if the name is taken, unlike RegisterRequestScene. The request has nothing to
        // load and is there so that UnloadAll releases the scene too; it still counts as loaded
        // only after the next StartLoadAsync.
        _scenes.Add(sceneName, loader);
        _requests.Add(new Request(() => Task.CompletedTask, loader.ForceUnload, null));
    }

    /// <param name="mode">With <see cref="LuaAdvCanvasHandler.TalkWindowMode"/>, only what a talk needs.</param>
    [Scripted]
    public void RegisterRequestLuaAdvUI(int mode = 0)
    {
        AskView<UIAdvTalkWindow>();
        AskView<UIAdvCharacter>();
        AskView<UIFade>();
        // Unlike the views this has no key, so each call queues it again. There is nothing to
        // unload, as the dictionary belongs to the manager.
        _requests.Add(new Request(LuaScriptManager.Instance.LoadLuaDictionary, null, LuaEnvironment.Caller));
        if (mode == LuaAdvCanvasHandler.TalkWindowMode) return;
        AskView<UIAdvDialogueChoicesView>();
        AskView<UIAdvBacklogView>();
        AskView<UIAdvMenuView>();
        AskView<UIAdvSkipDialog>();
        AskView<UIAdvScreenTextView>();
        AskView<UIAdvFade>();
        AskView<UIFieldNameView>();
        AskView<UIAdvLetterboxView>();
        AskView<UIDownloadView>();
        // These names are what LuaTarnelSystem, LuaVCam, LuaFadv and LuaCapture look up. A talk
        // window alone doesn't get here, so UI() stays false for it.
        foreach (var name in (string[])["QvxSystem", "VCam", "FADV", "Capture"])
            AskOnce(_own, name, SystemFolder + name);
    }

    [Scripted]
    public void RegisterRequestMap(string mapLabel, string assetPath)
    {
        if (!AskOnce(_maps, mapLabel, assetPath)) throw new ArgumentException($"The map {mapLabel} is asked for twice");
    }

    /// <summary>A label that begins with a word for a hero gets the hero that the word stands for.</summary>
    [Scripted]
    public void RegisterRequestCharacter(string label, string path)
    {
        if (label.Length == 0) throw new ArgumentException("[LoadCharacter] avatarNameが空");
        var isWoman = LuaScriptManager.Instance.GetGender() == LuaScriptManager.Woman;
        // Both words for a hero mean the player's own, whichever gender they name; the other hero
        // is the opposite. For a player who is a woman, HeroMan and HeroWoman give the woman's
        // path and OtherHero the man's. The given path is then ignored.
        if (Begins(LuaDictionary.HeroMan) || Begins(LuaDictionary.HeroWoman)) path = HeroPath(isWoman);
        else if (Begins(LuaDictionary.OtherHero)) path = HeroPath(!isWoman);
        if (!AskOnce(_characters, label, FigureAddress.Of(path)))
            AdventureLogger.Log($"[LoadCharacter] 二重初期化({label})");

        bool Begins(string word) => label.StartsWith(word, StringComparison.Ordinal);
    }

    [Scripted] public void RegisterRequestEffect(string path) => AskOnce(_effects, path, path);

    /// <param name="localize">Other languages than Japanese have theirs in a folder beside it, named by their
    /// code.</param>
    [Scripted]
    public void RegisterRequestSprite(string key, string path, bool localize = false)
    {
        var language = TPLanguage.CurrentLanguage;
        // The extension goes as well: for a language with the code "en", "Adv/Pic/a.png" becomes
        // "Adv/Pic/en/a". The key stays the same, so scripts get the sprite by one name in all
        // languages.
        if (localize && language != TPLanguage.Japanese)
            path = $"{Path.GetDirectoryName(path)}/{language.Code}/{Path.GetFileNameWithoutExtension(path)}";
        // GetDirectoryName gives backslashes on Windows, while addresses are written with slashes.
        if (!AskOnce(_sprites, key, path.Replace('\\', '/'))) Log.Warning("既に登録済みのリソース : " + path);
    }

    [Scripted]
    public void RegisterRequestMasterLocalizationText()
    {
        if (!_wantsTexts) _requests.Add(new Request(GameServices.Get<Masters>().Load, null, LuaEnvironment.Caller));
        _wantsTexts = true;
    }

    /// <summary>
    /// Each call queues another loader and the last one is handed out; the earlier ones stay
    /// queued, so UnloadAll releases them too. Any number but 2 gives the plain variant.
    /// </summary>
    [Scripted]
    public void RegisterRequestHomeIn(int num) =>
        _homeIn = Ask(PrimitiveAssetLoader<Template>.Instantiate(SystemFolder + (num == 2 ? "HomeIn_Fade" : "HomeIn")));

    // Timelines come with their scenes, and sounds are loaded when they are played.
    [Scripted] public void RegisterRequestNovelTimeline(string timelineName) { }
    [Scripted] public void RegisterRequestBGM(string bgmName) { }
    [Scripted] public void RegisterRequestSE(string seName) { }
    [Scripted] public void RegisterRequestVoice(string voiceLabel) { }

    /// <summary>
    /// Loads whatever isn't there yet. A failure goes to all who wait, and the next call tries again.
    /// </summary>
    [Scripted]
    public async Task StartLoadAsync()
    {
        _loads++;
        try
        {
            // A copy, because scripts may register more during the awaits, which would break the
            // enumeration. What they add waits for the next call.
            var pending = _requests.ToArray();
            // Together, all requests run to their end even if one fails; one by one, the first
            // failure keeps the rest from starting.
            if (!StepLoadMode) await Task.WhenAll(pending.Select(request => request.LoadAsync()));
            else foreach (var request in pending) await request.LoadAsync();
            Loaded = true;
        }
        finally
        {
            _loads--;
        }
    }

    /// <summary>Forgets what could not be loaded, so that it doesn't fail the scripts that come after.</summary>
    public void DropFailed() => _requests.RemoveAll(request => request.HasFailed);

    /// <summary>Whether the whole novel and all that was asked for is there.</summary>
    [Scripted] public bool UI() => LuaCapture is not null && _requests.TrueForAll(request => request.IsLoaded);

    /// <summary>
    /// Throws for a scene nobody registered, while one that is registered but not loaded shows up
    /// as a null asset in GetScene. GetSprite draws the same line.
    /// </summary>
    public SceneAssetLoader GetSceneAssetLoader(string sceneName) =>
        _scenes.GetValueOrDefault(sceneName) ?? throw new ArgumentException("リソース無いよ sceneName : " + sceneName);

    public Scene? GetScene(string sceneName) => GetSceneAssetLoader(sceneName).asset;

    public Sprite? GetSprite(string path) =>
        (_sprites.GetValueOrDefault(path) ?? throw new ArgumentException("リソース無いよ path : " + path)).asset;

    /// <summary>
    /// A label that is unknown or not loaded gives null without a report. Each call creates a new
    /// object from the template.
    /// </summary>
    public SceneObject? GetMap(string mapLabel) => _maps.GetValueOrDefault(mapLabel)?.asset?.Create();
    public Template? GetAdvCharacter(string avatarName) => _characters.GetValueOrDefault(avatarName)?.asset;
    public SceneObject? GetHomeIn(SceneObject parent) => _homeIn?.asset?.Create(parent);

    public SceneObject? GetEffect(string path, SceneObject parent) =>
        _effects.GetValueOrDefault(path)?.asset?.Create(parent);

    /// <summary>Empty, and reported, where the script has no such text.</summary>
    [Scripted]
    public string GetLocalizationMasterText(string luaScriptName, string label)
    {
        // Without a request for the texts the masters aren't touched, and the search ends in the
        // second warning, as for a script without rows.
        var rows = _wantsTexts ? GameServices.Get<Masters>().LuaText.LuaScriptFileNameIndexer[luaScriptName] : [];
        var hasAny = false;
        foreach (var row in rows)
        {
            if (row.Label == label) return row.Text;
            hasAny = true;
        }
        Log.Warning(hasAny
            ? $"スクリプト名: {luaScriptName}, 文言ラベル '{label}' に該当するローカライズ文言が見つかりません"
            : $"スクリプト名: {luaScriptName} に該当するローカライズ文言データが見つかりません");
        return "";
    }

    [Scripted]
    public void UnloadAll()
    {
        // The queue is emptied before anything is unloaded, so a second UnloadAll, or Dispose
        // after it, doesn't release the same requests again.
        var requests = _requests.ToArray();
        _requests.Clear();
        foreach (var request in requests) request.Unload?.Invoke();
        foreach (var loaders in (System.Collections.IDictionary[])[_scenes, _characters, _maps, _effects, _own,
            _sprites])
            loaders.Clear();
        (_homeIn, _wantsTexts) = (null, false);
    }

    public void Dispose() => UnloadAll();

    private static string HeroPath(bool isWoman) =>
        LuaCharacterData.AdvPathOf(FadvHolder.GetName(isWoman ? LuaScriptManager.Woman : LuaScriptManager.Man));

    private Template? Own(string name) => _own.GetValueOrDefault(name)?.asset;

    private void AskView<T>() where T : UIClassBase => AskOnce(_own, typeof(T).Name, UIAssetLoader<T>.Address);

    /// <summary>
    /// Keeps the first loader for a key and returns false for a repeat, even with another address;
    /// the callers decide whether that is an error, a warning or nothing.
    /// </summary>
    private bool AskOnce<T>(Dictionary<string, IAssetLoader<T>> loaders, string key, string address) where T : class
    {
        if (loaders.ContainsKey(key)) return false;
        var loader = loaders[key] = PrimitiveAssetLoader<T>.Instantiate(address);
        _requests.Add(new Request(LoadAsync, loader.ForceUnload, LuaEnvironment.Caller));
        return true;

        // Pictures never fail to load: a stand-in comes for one that isn't there.
        async Task LoadAsync()
        {
            if (await loader.UseAsync() is Sprite sprite && sprite == World.Current.Sprites.Missing)
                throw new FileNotFoundException($"There is no picture {address}");
        }
    }

    private SceneAssetLoader Ask(SceneAssetLoader loader)
    {
        _requests.Add(new Request(loader.UseAsync, loader.ForceUnload, LuaEnvironment.Caller));
        return loader;
    }

    private PrimitiveAssetLoader<Template> Ask(PrimitiveAssetLoader<Template> loader)
    {
        _requests.Add(new Request(loader.UseAsync, loader.ForceUnload, LuaEnvironment.Caller));
        return loader;
    }

    /// <param name="Origin">The line that asked for it.</param>
    private sealed record Request(Func<Task> Load, Action? Unload, LuaPlace? Origin)
    {
        private Task? _load;

        public bool IsLoaded => _load is { IsCompletedSuccessfully: true };
        /// <summary>
        /// A cancelled load isn't a failure, so DropFailed keeps it and the next StartLoadAsync
        /// runs it again.
        /// </summary>
        public bool HasFailed => _load is { IsFaulted: true };

        /// <summary>
        /// A load that is running or done is handed out again, so two overlapping StartLoadAsync
        /// calls share one task; only a new, failed or cancelled request starts afresh.
        /// </summary>
        public Task LoadAsync() =>
            _load is null or { IsFaulted: true } or { IsCanceled: true } ? _load = RunAsync() : _load;

        private async Task RunAsync()
        {
            try
            {
                await Load();
            }
            catch (Exception e) when (e is not OperationCanceledException && Origin is { } place)
            {
                // Names the script line that asked, which was noted at registration, with the
                // message of the innermost exception. Cancellation passes unwrapped, so that the
                // task ends as cancelled and not as faulted.
                throw new LuaScriptException(place, e.GetBaseException().Message, e);
            }
        }
    }
}
