/*
 * Keeps one picture on the novel's background canvas and tints what a camera or a portrait shows.
 * The picture is held in no field: ShowSceneImage gives it a fixed name, and HideSceneImage finds
 * it again by that name. Tints go through Tint, which starts an effect on the script manager and
 * waits there for its end. The remaining methods let scripts run on: they do nothing, or take one
 * frame.
 */
using Tarnel.Fadv;

namespace LuaMethods;

/// <summary>
/// Counts from 1, so the default of 0 in HideSceneImage is neither member; the one picture goes
/// whatever the layer.
/// </summary>
public enum LuaNovelBackgroundLayer { Background = 1, RearmostBackground = 2 }

/// <summary>The picture behind a scene.</summary>
public static class LuaBackground
{
    private const string ImageName = "Background";

    /// <summary>So that no edge of it shows while it is shaken.</summary>
    private const float Spare = 1.06f;

    public static void StageDoF() => FadvHolder.Instance?.OnDepthOfField();

    public static void ShowSceneImage(LuaProxy proxy, string path, int sceneImageType)
    {
        var sprite = proxy.provider.GetSprite(path);
        // Without a canvas nothing is shown, though the sprite has been asked for by then.
        if (proxy.advCanvasHandler is not { } novel) return;
        // The old picture goes first, as the new one takes the same name and a search by name
        // could then find either.
        HideSceneImage(proxy);
        var image = SceneObject.CreateRect(ImageName, novel.backgroundCanvas.Object)
            .Add(new Image { Sprite = sprite, TakesTouches = false });
        image.SetNativeSize();
        // Scales the native size: a picture 1000 wide is shown 1060 wide.
        image.Transform.LocalScale = new Vector3(Spare, Spare, 1);
    }

    public static void HideSceneImage(LuaProxy proxy, LuaNovelBackgroundLayer backgroundLayer = default) =>
        proxy.advCanvasHandler?.backgroundCanvas.Object.FindDeep(ImageName)?.DestroyNow();

    public static IEnumerator<Yield> BackgroundVisibleGreyscale(LuaProxy proxy, bool visible, float duration) =>
        Tint(proxy, UICameraManager.ADVBackLayerCamera, visible, duration, Fx.greyscale);

    public static IEnumerator<Yield> BackgroundVisibleSepia(LuaProxy proxy, bool visible, float duration) =>
        Tint(proxy, UICameraManager.ADVBackLayerCamera, visible, duration, Fx.sepia);

    // Older scripts call all that follows; it has no effect.
    public static IEnumerator<Yield> FadeToBlack(LuaProxy proxy, float toAlpha, float duration) => Routines.Frames(1);
    public static IEnumerator<Yield> SlideFadeIn(LuaProxy proxy, float duration) => Routines.Frames(1);
    public static IEnumerator<Yield> SlideFadeOut(LuaProxy proxy, float duration) => Routines.Frames(1);
    public static void SetOtherSideSceneImage(LuaProxy proxy, string path) { }
    public static void ShowSceneImageCrossFade(LuaProxy proxy, string path, float duration, int sceneImageType) { }
    public static void HideAllSceneImage(LuaProxy proxy) { }
    public static void SwapSceneImageCrossFade(LuaProxy proxy, float duration, int sceneImageType) { }
    public static void ScaleSceneImage(LuaProxy proxy, string path, float duration, float scaleX, float scaleY) { }
    public static void FadeOutSceneImage(LuaProxy proxy, float duration) { }
    public static void FadeInSceneImage(LuaProxy proxy, float duration) { }
    public static void SlideInSceneImage(LuaProxy proxy, string path, float duration, Vector2 direction) { }
    public static void SlideOutSceneImage(LuaProxy proxy, string path, float duration, Vector2 direction) { }
    public static void MoveSceneImage(LuaProxy proxy, string path, float duration, Vector2 to) { }
    public static void SetImageEffect(LuaProxy proxy, bool enabled, int effectMode, float factor, float duration) { }
    public static void ResetImageEffect(LuaProxy proxy, float duration) { }

    public static void SetGradient(
        LuaProxy proxy, Color startColor, Color endColor, Vector2 startPos, Vector2 endPos, bool reflected,
        float duration)
    { }

    /// <summary>
    /// LuaCharacter uses this too, with the label of a portrait in place of a camera's. The effect
    /// starts when the routine is first advanced, not when this is called.
    /// </summary>
    internal static IEnumerator<Yield> Tint(LuaProxy proxy, string label, bool visible, float duration, Fx fx)
    {
        LuaScriptManager.ExecCameraEffect(proxy, label, visible, duration, fx);
        // The effect is started before this wait, which asks a flag of the script manager that is
        // not tied to a label.
        yield return Yield.Until(static () => LuaScriptManager.Instance.IsExitCameraEffect);
    }
}
