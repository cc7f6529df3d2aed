/*
 * Keeps what scripts create under their keys, so that it can be found again and released in one
 * go. Objects are hung below a root that is made on first use, and AddUser and RemoveUser count
 * the scripts until the last one triggers Dispose. Portraits are registered into numbered groups,
 * of which one at a time is current; showing, hiding and rendering all go by the current group id
 * and the set of shown labels. Effects and activated scenes are only looked up here, by key or as
 * the latest one.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tarnel;

/// <summary>What a run of scripts has made, by key. It all goes together, with the last script that uses it.</summary>
public sealed class LuaSceneObjectStock(string localStockLabel) : IDisposable
{
    private readonly Dictionary<string, SceneObject> _objects = [];
    private readonly HashSet<SceneObject> _kept = [];
    private readonly Dictionary<string, UIViewHandler> _viewHandlers = [];
    private readonly Dictionary<string, Effects> _effects = [];
    private readonly Dictionary<string, Scene> _activatedScenes = [];
    private readonly List<GroupedCharacter> _characters = [];
    /// <summary>
    /// Holds pairs, so a portrait hidden in group 2 still appears when group 3 has the same label.
    /// </summary>
    private readonly HashSet<(int Group, string Label)> _hidden = [];
    /// <summary>
    /// Compared with the keys of _viewHandlers when rendering is switched, so a portrait's label
    /// must equal the key of its handler.
    /// </summary>
    private readonly HashSet<string> _shown = [];
    private SceneObject? _root;
    private Scene? _currentScene;
    private int _users;

    /// <summary>The group of portraits that is shown; 0 for none.</summary>
    public int currentCharacterGroupId { get; set; }

    public SceneObject RootSceneObject
    {
        get
        {
            // A root that was destroyed from elsewhere is replaced here. Dispose therefore tests
            // the field, since this property would make a new root just to discard it.
            if (_root.Exists()) return _root;
            _root = new SceneObject("LuaSceneObjectStock_" + localStockLabel);
            _root.MoveTo(_root.World.Scenes.Lasting);
            return _root;
        }
    }

    /// <param name="dontDestroy">It goes with the stock only where it still stands below its root.</param>
    public void Register(string key, SceneObject? value, bool dontDestroy = false)
    {
        if (value is null) return;
        // A key that is already taken throws here, before the object has been moved below the
        // root.
        _objects.Add(key, value);
        value.SetParent(RootSceneObject, keepWorldPlace: value.Transform is not RectTransform);
        if (dontDestroy) _kept.Add(value);
    }

    public void Register(string key, UIViewHandler? handler)
    {
        if (handler is not null) _viewHandlers.Add(key, handler);
    }

    /// <summary>
    /// Stays true for an object that has been destroyed meanwhile, where TryGet gives false. Such a
    /// key is still taken, and registering it again throws.
    /// </summary>
    public bool ContainsKey(string key) => _objects.ContainsKey(key);

    public bool TryGet(string key, [NotNullWhen(true)] out SceneObject? found) =>
        _objects.TryGetValue(key, out found) && found.Exists();

    /// <summary>A key that holds nothing is reported.</summary>
    public bool TryGet<T>(string key, [NotNullWhen(true)] out T? component) where T : Component
    {
        if (!TryGet(key, out SceneObject? found)) Log.Warning($"ラベル '{key}' に該当するシーンオブジェクトが見つかりません");
        // An object that lacks the component also gives false, but without the warning above.
        return (component = found?.Get<T>()).Exists();
    }

    /// <summary>
    /// Null unless the handler is registered, belongs to a portrait and has its view at this
    /// moment, so callers may use the view directly.
    /// </summary>
    public UIViewHandler<UIAdvCharacter>? FindCharacter(string? label) =>
        _viewHandlers.GetValueOrDefault(label ?? "") is UIViewHandler<UIAdvCharacter> { HasView: true } found ? found
            : null;

    public AdvCharacterController? FindPortrait(string? label) => FindCharacter(label)?.view.GetController();

    public void RegisterEffects(string key, Effects? effects)
    {
        // Effects without a key are not kept, so the calls that set values by key or for all but
        // some keys don't reach them.
        if (key.Length > 0 && effects is not null) _effects.Add(key, effects);
    }

    public void SetEffectsValue(string targetKey, Fx effectType, Vector3 value)
    {
        if (_effects.TryGetValue(targetKey, out var effects)) SetEffectsValue(effects, effectType, value);
    }

    /// <summary>
    /// With no keys to exclude, it changes all registered effects.
    /// </summary>
    public void SetEffectsValue(string[] excludeKeys, Fx effectType, Vector3 value)
    {
        foreach (var (key, effects) in _effects)
        {
            if (!excludeKeys.Contains(key)) SetEffectsValue(effects, effectType, value);
        }
    }

    public static void SetEffectsValue(Effects effects, Fx effectType, Vector3 value)
    {
        // What value means depends on the type. For hsv, (0.1, 0.5, 1) sets H, S and V in that
        // order; for gradation only X counts, as the height, with both colours from the script
        // manager; for any other type X is the strength. The flags are set first because the
        // branches below read them.
        var scripts = LuaScriptManager.Instance;
        (effects.effectType, effects.useHSV, effects.useGradient) =
            (effectType, effectType == Fx.hsv, effectType == Fx.gradation);
        if (effects.useHSV) (effects.H, effects.S, effects.V) = (value.X, value.Y, value.Z);
        else if (!effects.useGradient) effects.styleStrength = value.X;
        else (effects.topColor, effects.bottomColor, effects.height) =
            (scripts.GradientTopColor, scripts.GradientBottomColor, value.X);
    }

    public void RegisterActivatedScene(string key, Scene scene) => _activatedScenes.Add(key, _currentScene = scene);
    public void UnloadedScene(string sceneName) => _activatedScenes.Remove(sceneName);

    /// <summary>The one that a script has activated last, as long as it is open; else the active one.</summary>
    public Scene GetCurrentScene()
    {
        var scenes = World.Current.Scenes;
        // The fallback is remembered too: it is given again until it is closed or a script
        // activates another scene.
        return _currentScene is not null && scenes.Loaded.Contains(_currentScene) ? _currentScene
            : _currentScene = scenes.Active;
    }

    public void RegisterCharacter(int groupId, string label, UIViewHandler<UIAdvCharacter>? view)
    {
        var character = new GroupedCharacter(groupId, label, view);
        _characters.Add(character);
        // With group 2 current, a portrait registered for 2 fades in at once, while one for 3
        // waits for ShowCharacterGroup(3).
        if (groupId == currentCharacterGroupId) Show(character, UIConstant.FADE_DURATION);
    }

    public void ShowCharacterGroup(int showGroupId, float fadeInDuration)
    {
        // Must come before the next line, because it resets the current group to 0. It also
        // empties _shown, so the test in the loop only keeps a label with two entries in the group
        // from being shown twice.
        HideCharacterGroup();
        currentCharacterGroupId = showGroupId;
        foreach (var character in _characters)
        {
            var isDue = character.Group == showGroupId && !_hidden.Contains((showGroupId, character.Label));
            if (isDue && !_shown.Contains(character.Label)) Show(character, fadeInDuration);
        }
    }

    public void HideCharacterGroup(float fadeOutDuration = UIConstant.FADE_DURATION)
    {
        _shown.Clear();
        currentCharacterGroupId = 0;
        // Takes the views of all groups, each once even if it is registered in several. The
        // callback reads the alpha when it is called, not now: a portrait that is visible again by
        // then keeps its rendering.
        foreach (var view in _characters.Select(character => character.View).Distinct())
            view?.FadeOutForAdv(
                fadeOutDuration, () => SetRendering(view, view is { HasView: true, view.canvasGroup.Alpha: > 0 }));
    }

    /// <summary>For good: showing this group again leaves them out.</summary>
    public void HideCharacter(string label, float fadeOutDuration = UIConstant.FADE_DURATION)
    {
        foreach (var character in _characters.Where(c => c.Group == currentCharacterGroupId && c.Label == label))
        {
            _hidden.Add((character.Group, label));
            character.View?.FadeOutForAdv(fadeOutDuration);
        }
    }

    public void SetAdvCharactersRenderingEnabled(bool isEnabled, bool withoutCurrentCharacterGroup = true)
    {
        foreach (var label in _viewHandlers.Keys)
        {
            // By default the shown portraits are left as they are, whichever way the others are
            // switched.
            if (!withoutCurrentCharacterGroup || !_shown.Contains(label)) SetRendering(FindCharacter(label), isEnabled);
        }
    }

    public void Dispose()
    {
        foreach (var handler in _viewHandlers.Values) handler.Destroy();
        // The filter runs anew before each object, so one that has already gone is skipped. Kept
        // objects are passed over here and go only with the root below.
        foreach (var made in _objects.Values.Where(made => made.Exists() && !_kept.Contains(made))) Discard(made);
        var scenes = World.Current.Scenes;
        foreach (var scene in _activatedScenes.Values.Where(scenes.Loaded.Contains)) scenes.Close(scene);
        if (_root.Exists()) Discard(_root);
        _root = null;
        // Comes last, since the loops above need the collections. On its own it forgets the
        // entries without destroying anything.
        Clear();
    }

    public void Clear()
    {
        _objects.Clear();
        _kept.Clear();
        _viewHandlers.Clear();
        _activatedScenes.Clear();
        _effects.Clear();
        _characters.Clear();
    }

    internal void AddUser() => _users++;

    internal void RemoveUser()
    {
        // With two users the first call leaves 1 and does nothing more; the second reaches 0 and
        // disposes. Each call needs an earlier AddUser.
        if (--_users == 0) Dispose();
    }

    /// <summary>Switched off first: it is neither drawn nor found in the rest of this frame.</summary>
    private static void Discard(SceneObject made)
    {
        made.ActiveSelf = false;
        made.Destroy();
    }

    private static void SetRendering(UIViewHandler<UIAdvCharacter>? handler, bool isEnabled)
    {
        // Does nothing where the view, controller or renderer is missing, so it can be called for
        // portraits that aren't loaded.
        if (handler is { HasView: true })
            handler.view.GetController()?.GetRenderer()?.SetRenderCameraEnabled(isEnabled);
    }

    private void Show(GroupedCharacter character, float duration)
    {
        // The label counts as shown even without a view. Rendering is switched on as the fade
        // begins, not after it.
        _shown.Add(character.Label);
        character.View?.FadeInForAdv(duration);
        SetRendering(character.View, true);
    }

    private sealed record GroupedCharacter(int Group, string Label, UIViewHandler<UIAdvCharacter>? View);
}
