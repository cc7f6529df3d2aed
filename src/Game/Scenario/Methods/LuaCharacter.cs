/*
 * Runs the portraits of a novel by label, through the handlers that proxy.stock keeps.
 * SetupCharacterAvatar has to come first: it makes a portrait, registers it and leaves it
 * invisible. SetCharacterAvatar then places it and puts it in a group, and the show and move
 * methods make it visible through Reveal. Positions are local to the character canvas: FitPosition
 * sets height and scale, PutAt the place across. The overloads without a label, and SetFace, also
 * reach people in the field.
 */
using Tarnel.Fadv;

namespace LuaMethods;

/// <summary>Places, moves and shows portraits; a label without one is passed over.</summary>
public static class LuaCharacter
{
    /// <summary>
    /// The width is the step between two neighbouring positions; the height is where a portrait
    /// rests before its own offset is added.
    /// </summary>
    private const float magicScale = 1.3f, magicWidth = 600, magicHeight = -170;

    public static void SetupCharacterAvatar(LuaProxy proxy, string label, string avatarName, string avatarType)
    {
        // The scripts of villagers share the hero's portrait.
        if (proxy.stock.FindCharacter(label) is not null) return;
        var handler =
            LuaAdvCanvasHandler.Needed(proxy.Canvases.AddToChar<UIAdvCharacter>(proxy.provider.View<UIAdvCharacter>()));
        // Registered before the figure is looked up, so a label without a figure still has a
        // handler, and a second setup returns early.
        proxy.stock.Register(label, handler);
        handler.view.Object.Name = "Portrait_" + label;
        // Stays invisible until Reveal, or the stock's group, shows it.
        handler.SetAlpha(0);
        if (proxy.provider.GetAdvCharacter(label) is not { } figure)
        {
            Log.Warning("[SetupCharacterAvatar] character is default -> " + label);
            return;
        }
        // The figure is made before FitPosition, which asks the view's controller for a height
        // offset and a renderer.
        var renderer = handler.view.InstantiateFromTemplate(figure).GetRenderer()!;
        handler.view.Object.SiblingIndex = 0;
        FitPosition(proxy, handler.view);
        // The figure's own camera rests while the portrait is hidden; Reveal switches it on
        // together with the alpha.
        renderer.SetRenderCameraEnabled(false);
        proxy.stock.RegisterEffects(label, renderer.Effects);
    }

    /// <summary>Gives a portrait its place and its group.</summary>
    public static void SetCharacterAvatar(
        LuaProxy proxy, string label, int groupId, LuaAvatarPosition luaAvatarPosition, string positionLabel)
    {
        var handler = proxy.stock.FindCharacter(label);
        if (handler is not null)
            Place(proxy, handler.view, luaAvatarPosition,
                proxy.provider.LuaDictionary?.GetPosition(positionLabel) ?? default);
        // Joins the group even when no portrait was found; the stock is then given null as the
        // handler.
        proxy.stock.RegisterCharacter(groupId, label, handler);
    }

    public static void ShowCharacterAvatar(LuaProxy proxy, string label, float fadeInDuration) =>
        ShowCharacterAvatar(proxy, label, LuaAvatarPosition.Center, fadeInDuration);

    public static void ShowCharacterAvatar(
        LuaProxy proxy, string label, LuaAvatarPosition luaAvatarPosition, float fadeInDuration) =>
        ShowCharacterAvatar(proxy, label, luaAvatarPosition, default, fadeInDuration);

    /// <summary>At once, whatever the duration, and as high as it stands.</summary>
    public static void ShowCharacterAvatar(
        LuaProxy proxy, string label, LuaAvatarPosition luaAvatarPosition, Vector3 offset, float fadeInDuration)
    {
        if (Reveal(proxy, label) is not { } view) return;
        // Only a portrait that has left the canvas gets its height and scale anew. For one still
        // on it, PutAt starts x over from the position but adds the offset's y and z to where it
        // stands: two calls with a y of 10 raise it by 20.
        if (view.Object.Parent != proxy.Canvases.characterCanvas.Object) FitPosition(proxy, view);
        PutAt(view, luaAvatarPosition, offset);
    }

    /// <summary>
    /// The group is the one whose id SetCharacterAvatar was given.
    /// </summary>
    public static void ShowCharacterGroup(LuaProxy proxy, int groupId, float fadeInDuration) =>
        proxy.stock.ShowCharacterGroup(groupId, fadeInDuration);

    public static void HideCharacterGroup(LuaProxy proxy, float fadeOutDuration) =>
        proxy.stock.HideCharacterGroup(fadeOutDuration);

    public static void HideCharacter(LuaProxy proxy, string label, float fadeOutDuration) =>
        proxy.stock.HideCharacter(label, fadeOutDuration);

    /// <summary>
    /// Relative to where the portrait stands when the routine begins: from an x of 600, an x of
    /// -100 leads to 500.
    /// </summary>
    public static IEnumerator<Yield> MoveCharacter(
        LuaProxy proxy, string label, float duration, float x, float y, bool wait) =>
        Move(proxy, label, duration, wait, view => view.Transform.LocalPosition + new Vector3(x, y, 0));

    /// <summary>y counts from where the portrait stands at rest.</summary>
    public static IEnumerator<Yield> MoveCharacterPos(
        LuaProxy proxy, string label, float duration, float x, float y, float z, bool wait) =>
        Move(proxy, label, duration, wait, view => new Vector3(x, y + Baseline(view), z));

    /// <summary>
    /// No iterator itself, so the dictionary is read at the call and not at the first step. A
    /// missing position counts as zero, which is the middle at resting height.
    /// </summary>
    public static IEnumerator<Yield> MoveCharacterPos(
        LuaProxy proxy, string label, float duration, string posLabel, bool wait)
    {
        var to = proxy.provider.LuaDictionary?.GetPosition(posLabel) ?? default;
        return MoveCharacterPos(proxy, label, duration, to.X, to.Y, to.Z, wait);
    }

    public static void SetCharacterExpression(LuaProxy proxy, string label, string expression, string motion)
    {
        SetFace(proxy, label, expression);
        LuaNovel.ExecMotionFromLua(proxy, label, motion);
    }

    /// <summary>
    /// Takes no colours; SetGradientColor keeps those on the script manager.
    /// </summary>
    public static IEnumerator<Yield> VisibleCharacterGradient(
        LuaProxy proxy, string label, bool visible, float duration) =>
        LuaBackground.Tint(proxy, label, visible, duration, Fx.gradation);

    /// <summary>
    /// One set of values for the whole script manager, not one for each label.
    /// </summary>
    public static void SetGradientColor(Color upColor, Color btmColor, float height)
    {
        var scripts = LuaScriptManager.Instance;
        (scripts.GradientTopColor, scripts.GradientBottomColor, scripts.GradientHeight) = (upColor, btmColor, height);
    }

    /// <summary>Everybody in the field.</summary>
    public static void ShowCharacter() => EventDispatcher.I.RaiseEvent(new FadvVisibleEvent(true));
    /// <summary>
    /// Reaches the people in the field by an event, while the overload with a label hides a
    /// portrait through the stock.
    /// </summary>
    public static void HideCharacter() => EventDispatcher.I.RaiseEvent(new FadvVisibleEvent(false));

    public static void PauseMotionUpdate(LuaProxy proxy, bool pause) =>
        EventDispatcher.I.RaiseEvent(new FadvMotionUpdateEvent(pause));

    // Older scripts call all that follows; it has no effect.
    public static IEnumerator<Yield> MoveCharacterBy(
        LuaProxy proxy, string label, float duration, float x, float y, float z) => Routines.Frames(1);

    public static IEnumerator<Yield> SlideInCharacter(
        LuaProxy proxy, string label, LuaAvatarPosition luaAvatarPosition, float duration, Vector2 direction) =>
        Routines.Frames(1);

    public static void HideCharacterAvatar(LuaProxy proxy, string label, float fadeOutDuration) { }
    public static void SetCharacterRotationY(LuaProxy proxy, string label, float angle) { }
    public static void LookCenter(LuaProxy proxy, string label) { }
    public static void PlayCharacterMotion(LuaProxy proxy, string label, string motionName) { }
    public static void SetCharacterMouthOpen(LuaProxy proxy, string label, bool active) { }
    public static void SetCharacterBlinkEye(LuaProxy proxy, string label, bool active) { }
    public static void SetGrayscale(LuaProxy proxy, string label, float duration) { }
    public static void SetSepia(LuaProxy proxy, string label, float duration) { }
    public static void SetBlur(LuaProxy proxy, string label, float duration) { }
    public static void ResetImageEffect(LuaProxy proxy, string label, float duration) { }

    public static void SetRimLight(
        LuaProxy proxy, string label, Color color, float glowScale, float widthScale, float duration)
    { }

    public static void SetGradient(
        LuaProxy proxy, string label, Color startColor, Color endColor, Vector2 startPos, Vector2 endPos,
        bool reflected, float duration)
    { }

    /// <summary>Of the portrait, and of the one in the field who goes by that label.</summary>
    internal static void SetFace(LuaProxy proxy, string label, string face)
    {
        // Looked up once, so that the portrait and the person in the field get the same flag; it
        // is true when there is no dictionary. Either of the two may be missing.
        var blinks = proxy.provider.LuaDictionary?.IsCloseEyeExpression(label, face) ?? true;
        proxy.stock.FindPortrait(label)?.SetFace(face, blinks);
        FadvHolder.Instance?.FindPerson(label)?.Actor?.Face?.ChangeFace(face, blinks);
    }

    /// <summary>
    /// A controller with an offset of 30 gives -140; without a controller it is -170.
    /// </summary>
    private static float Baseline(UIAdvCharacter view) => magicHeight + (view.GetController()?.GetHeightOffset() ?? 0);

    /// <summary>Brings it back to its canvas at full size: it may have been a face in the talk window.</summary>
    private static void FitPosition(LuaProxy proxy, UIAdvCharacter view)
    {
        var canvas = proxy.Canvases.characterCanvas.Object;
        // The parent has to be right before the position is set, since that is local to it.
        if (view.Object.Parent != canvas) view.Object.SetParent(canvas);
        // Only the height is reset; x and z stay as they were, and PutAt settles x afterwards.
        view.Transform.LocalPosition = view.Transform.LocalPosition with { Y = Baseline(view) };
        view.Transform.LocalScale = new Vector3(magicScale);
        view.GetController()?.GetRenderer()?.FrameBody();
    }

    private static void Place(LuaProxy proxy, UIAdvCharacter view, LuaAvatarPosition position, Vector3 offset)
    {
        // The height is reset before the offset is added, so placing a portrait again does not
        // raise it further.
        FitPosition(proxy, view);
        PutAt(view, position, offset);
    }

    private static void PutAt(UIAdvCharacter view, LuaAvatarPosition position, Vector3 offset)
    {
        var at = view.Transform.LocalPosition;
        // Value 1 is the middle, 0 gives -600 and 2 gives 600, if the enum defines them. An
        // undefined value keeps the present x, and the offset is then added to that.
        if (Enum.IsDefined(position)) at.X = ((int)position - 1) * magicWidth;
        view.Transform.LocalPosition = at + offset;
        // Told in steps from the middle: an x of 600 with an offset of 300 gives 1.5, and the left
        // side is negative.
        view.GetController()?.GetRenderer()?.TurnToCenter((at.X + offset.X) / magicWidth);
    }

    /// <summary>
    /// Null when the label has no portrait, on which the callers stop.
    /// </summary>
    private static UIAdvCharacter? Reveal(LuaProxy proxy, string label)
    {
        var handler = proxy.stock.FindCharacter(label);
        handler?.SetAlpha(1);
        handler?.view.GetController()?.GetRenderer()?.SetRenderCameraEnabled(true);
        return handler?.view;
    }

    /// <summary>
    /// Shared by the moves. A hidden portrait becomes visible first, and the target is worked out
    /// once, from where it stands then. Only the position changes on the way; the figure is not
    /// turned as in PutAt.
    /// </summary>
    private static IEnumerator<Yield> Move(
        LuaProxy proxy, string label, float duration, bool wait, Func<UIAdvCharacter, Vector3> target)
    {
        if (Reveal(proxy, label) is not { } view) yield break;
        var move = view.World.Tweens.Run(
            view, view.Transform.LocalPosition, target(view), duration,
            static (v, at) => v.Transform.LocalPosition = at);
        // Without the wait the script goes on after a frame while the tween runs by itself.
        yield return wait ? Routines.End(move) : Yield.NextFrame;
    }
}
