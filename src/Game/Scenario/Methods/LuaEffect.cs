/*
 * Both kinds are made hidden or idle beforehand, kept in proxy.stock and run by the script
 * manager's EffectClock. Views are set up by SetupEffect, and Play moves them to a canvas,
 * activates them and starts a clip. Particles are loaded by PreloadVfx and handed to a
 * VfxController, which the other Vfx methods then address by label. The dictionary supplies clip
 * names, triggers, asset paths and positions, and can point one label at the view of another.
 */
using Tarnel.Fadv;
using static Tarnel.LuaDictionary;

namespace LuaMethods;

/// <summary>
/// Two kinds of effects, by label: views with clips on a canvas of the novel, and particles ("Vfx") before one of its
/// cameras, which see five metres from top to bottom.
/// </summary>
public static class LuaEffect
{
    /// <summary>
    /// Keeps particles apart from views in the same stock: "Rain" is stored as "Vfx:Rain".
    /// </summary>
    private const string VfxKey = "Vfx:";

    /// <summary>From the middle of a portrait.</summary>
    private static readonly Vector3 BesideHead = new(200, 510, 0);

    public static string KEY_HomeIn => LuaNovel.KEY_HomeIn;

    /// <summary>
    /// The controller is added to the camera at first use. Without that camera this is null and the
    /// calls on it do nothing.
    /// </summary>
    private static VfxController? Vfx =>
        UICameraManager.GetCamera(UICameraManager.ADVForeLayerCamera)?.Object.GetOrAdd<VfxController>();

    /// <summary>A label that the dictionary chains to another one shares that one's object.</summary>
    public static void SetupEffect(LuaProxy proxy, string label, string path)
    {
        // Making a second view under a known label is avoided, and a chained label needs none, as
        // Target leads to the other's.
        if (proxy.stock.ContainsKey(label) || Entry(proxy, label, LabelType.EffectChainTargetLabel).Length > 0) return;
        var made = proxy.provider.GetEffect(path, proxy.stock.RootSceneObject)
            ?? throw new ArgumentException($"The effect {path} is not loaded");
        // Stays hidden until Play activates it.
        made.ActiveSelf = false;
        made.Clock = LuaScriptManager.Instance.EffectClock;
        if (made.Get<ClipPlayer>() is null) Log.Error($"[SetupEffect] {label} : SimpleAnimationPlayerが見つからない");
        // Setup does not wait for the translation.
        made.Get<LocalizationSwitcher>()?.Resolve().Forget("Translating an effect");
        proxy.stock.Register(label, made);
    }

    /// <param name="layer">"BetweenBackAndCharaCanvas" is behind the portraits, any other before them.</param>
    public static IEnumerator<Yield> PlayEffect(LuaProxy proxy, string label, string layer, bool wait)
    {
        // The effect starts with or without the wait. Waiting ends when the clip stops or its
        // normalized time passes 1, so a clip that runs on past 1 does not hold the script.
        var run = Play(proxy, label, layer);
        while (wait && run is { IsPlaying: true, Layer.NormalizedTime: <= 1 }) yield return Yield.NextFrame;
    }

    /// <summary>
    /// Shows a sign over the head of somebody in the field, else beside the head of their portrait.
    /// </summary>
    public static void PlayEmoticon(LuaProxy proxy, string label, string sign)
    {
        if (FadvHolder.Instance?.FindPerson(label) is { } person)
        {
            person.EmoteAsync(sign).Forget("Showing a sign");
            return;
        }
        if (proxy.stock.FindCharacter(label)?.view.Transform.LocalPosition is not { } portrait) return;
        // A portrait at (600, -170) puts the sign at (800, 340).
        var place = portrait + BesideHead;
        SetEffectPosition(proxy, sign, place.X, place.Y, 0);
        // The sign is itself the label of an effect, so nothing shows unless that was set up. The
        // empty layer puts it before the portraits.
        Play(proxy, sign, "");
    }

    public static void SetEffectPosition(LuaProxy proxy, string label, float x, float y, float z) =>
        Target(proxy, label)?.Transform.LocalPosition = new Vector3(x, y, z);

    public static void SetEffectPositionLabel(LuaProxy proxy, string label, string posLabel) =>
        Target(proxy, label)?.Transform.LocalPosition = Position(proxy, posLabel);

    /// <summary>
    /// Reads the dictionary at the call, before the routine is advanced; a missing position counts
    /// as zero.
    /// </summary>
    public static IEnumerator<Yield> MoveEffectPositionLabel(
        LuaProxy proxy, string label, float duration, string posLabel, bool wait)
    {
        var to = Position(proxy, posLabel);
        return MoveEffect(proxy, label, duration, to.X, to.Y, to.Z, wait);
    }

    /// <summary>
    /// Moves the view without activating it, so a hidden one stays hidden. Without the wait the
    /// routine ends at once and the tween goes on.
    /// </summary>
    public static IEnumerator<Yield> MoveEffect(
        LuaProxy proxy, string label, float duration, float x, float y, float z, bool wait)
    {
        if (Target(proxy, label) is not { } player) yield break;
        var move = player.World.Tweens.Run(
            player, player.Transform.LocalPosition, new Vector3(x, y, z), duration,
            static (moved, at) => moved.Transform.LocalPosition = at);
        if (wait) yield return Routines.End(move);
    }

    public static void PauseEffect(LuaProxy proxy, string label) => Own(proxy, label)?.Speed = 0;
    /// <summary>
    /// Back to a speed of 1, whatever it was before the pause.
    /// </summary>
    public static void ResumeEffect(LuaProxy proxy, string label) => Own(proxy, label)?.Speed = 1;
    public static void PlayEffectAtModelPart(LuaProxy proxy, string path, string targetLabel, string partName) { }

    public static void PreloadVfx(LuaProxy proxy, string label)
    {
        if (proxy.stock.ContainsKey(VfxKey + label)) return;
        // The path comes from the dictionary, while SetupEffect is handed its own.
        var made = proxy.provider.GetEffect(Entry(proxy, label, LabelType.VFXAssetPath), proxy.stock.RootSceneObject)
            ?? throw new ArgumentException($"The effect {label} is not loaded");
        made.Clock = LuaScriptManager.Instance.EffectClock;
        proxy.stock.Register(VfxKey + label, made);
        // The controller knows it by the bare label, without the prefix, as PlayVfx and the others
        // pass it.
        Vfx?.RegisterVfx(label, made);
    }

    /// <param name="fore">Before the portraits; else behind them.</param>
    public static void PlayVfx(LuaProxy proxy, string label, bool fore) =>
        Vfx?.PlayVfx(label, fore, Entry(proxy, label, LabelType.VFXTriggerLabel));

    public static void StopVfx(LuaProxy proxy, string label) => Vfx?.StopVfx(label);
    public static void TriggerVFX(LuaProxy proxy, string label, string trigger) => Vfx?.PlayTrigger(label, trigger);

    public static void VfxPosition(LuaProxy proxy, string label, float x, float y, float z) =>
        Vfx?.SetPosition(label, x, y, z);

    public static void VfxScale(LuaProxy proxy, string label, float scaleX, float scaleY, float scaleZ) =>
        Vfx?.SetScale(label, scaleX, scaleY, scaleZ);

    /// <summary>Readies the first sight of the day, which home plays.</summary>
    public static void SetupHomeIn(LuaProxy proxy)
    {
        // When there is nothing to show, nothing is registered, so a later call asks the provider
        // again.
        if (proxy.stock.ContainsKey(KEY_HomeIn)
            || proxy.provider.GetHomeIn(proxy.stock.RootSceneObject) is not { } intro)
            return;
        intro.ActiveSelf = false;
        proxy.stock.Register(KEY_HomeIn, LuaScriptManager.Instance.homeInSceneObject = intro);
    }

    private static ClipRun Play(LuaProxy proxy, string label, string layer)
    {
        if (Target(proxy, label) is not { } player) return default;
        var canvas = layer == LuaAdvCanvasHandler.BetweenBackAndCharaCanvasName
            ? proxy.Canvases.betweenBackAndCharaCanvas
            : proxy.Canvases.betweenCharaAndUICanvas;
        // Each play sets the canvas anew, so one view can be shown before the portraits and later
        // behind them.
        player.Object.SetParent(LuaAdvCanvasHandler.Needed(canvas).Object);
        player.Object.ActiveSelf = true;
        // The dictionary's clip goes first; without an entry the player's Auto is used.
        return player.Play(
            Entry(proxy, label, LabelType.EffectTriggerName) is { Length: > 0 } clip ? clip : player.Auto);
    }

    /// <summary>
    /// A missing dictionary or entry gives an empty text, so callers test the length and not for
    /// null.
    /// </summary>
    private static string Entry(LuaProxy proxy, string label, LabelType type) =>
        proxy.provider.LuaDictionary?.GetLabel(label, type) ?? "";

    private static Vector3 Position(LuaProxy proxy, string label) =>
        proxy.provider.LuaDictionary?.GetPosition(label) ?? default;

    private static ClipPlayer? Own(LuaProxy proxy, string label) =>
        proxy.stock.TryGet(label, out ClipPlayer? player) ? player : null;

    /// <summary>
    /// Follows one link only: if A is chained to B and B to C, A gives the player of B.
    /// </summary>
    private static ClipPlayer? Target(LuaProxy proxy, string label) =>
        Own(proxy, Entry(proxy, label, LabelType.EffectChainTargetLabel) is { Length: > 0 } other ? other : label);
}
