using static VkoUI.XIUIAdvBacklogCell.LogType;

namespace LuaMethods;

// Choices, texts over the whole screen, captions, shakes and fades.
public static partial class LuaNovel
{
    private const float DimTime = 1;

    /// <summary>"A" or "B" once a choice has been made.</summary>
    public static string CurrentChoice { get => Scripts.CurrentChoice; set => Scripts.CurrentChoice = value; }

    /// <summary>Auto mode takes the first.</summary>
    public static IEnumerator<Yield> TalkSelectionShow(LuaProxy proxy, string a, string b, bool localized)
    {
        var (novel, handler) = (proxy.Canvases, LuaAdvCanvasHandler.Needed(proxy.Canvases.LuaAdvChoiceHandler));
        var view = handler.view;
        (a, b, CurrentChoice) = (Shown(proxy, a, localized), Shown(proxy, b, localized), "");
        novel.advView.SetTouchEnable(false);
        view.SetTouchEnable(true);
        handler.SetAlpha(1);
        view.Initialize(new UIAdvDialogueChoicesView.Entity { choices = [Choice(a, "A"), Choice(b, "B")] });
        for (var countdown = WaitTime; CurrentChoice.Length == 0;)
        {
            var isAuto = IsAutoMode(proxy);
            if (isAuto) view.LockAction();
            else view.UnlockAction();
            countdown = isAuto && !Scripts.IsPause() ? countdown - view.Object.Clock.Delta : WaitTime;
            if (countdown <= 0)
            {
                view.DummyTap(0);
                countdown = WaitTime;
            }
            yield return Yield.NextFrame;
        }
        view.Out();
        while (view.isPlayingInOutAnimation) yield return Yield.NextFrame;
        handler.SetAlpha(0);
        view.SetTouchEnable(false);
        novel.advView.SetTouchEnable(true);
        proxy.novelLogManager?.ForwardNovelLog("", "", CurrentChoice == "A" ? a : b, OPTIONS);

        static XIUIAdvDialogueChoicesCell.Entity Choice(string text, string answer) => new()
        {
            text = text,
            onClick = () => CurrentChoice = CurrentChoice.Length > 0 ? CurrentChoice : answer,
        };
    }

    /// <summary>The scene stays dimmed behind it until <see cref="HideTextScreen"/>.</summary>
    public static IEnumerator<Yield> ShowTextScreen(
        LuaProxy proxy, string text, int windowType, bool localized, bool isAbove = false)
    {
        var (novel, handler) = (proxy.Canvases, LuaAdvCanvasHandler.Needed(proxy.Canvases.LuaAdvScreenTextHander));
        var view = handler.view;
        bool hasComeIn = false, isTapped = false, hasGone = false;
        view.Object.ActiveSelf = true;
        handler.SetAlpha(1);
        view.Set(new UIAdvScreenTextView.Entity
        {
            text = Shown(proxy, text, localized),
            backgroundType = (UIAdvScreenTextView.BackgroundType)windowType,
            isAbove = isAbove,
            TypewriterSpeedRatio = LuaScriptManager.TYPEWRITER_SPEED_RATIO,
            onCompletedFadeIn = () => hasComeIn = true,
            onCompletedFadeOut = () => hasGone = true,
            onClick = () => isTapped = hasComeIn,
        });
        if (!novel.IsVisibleFrontOfNovelUIFade()) novel.VisibleFrontOfNovelUIFade(true, DimTime);
        proxy.novelLogManager?.ForwardNovelLog("", "", view.entity.text ?? "", OPTIONS);
        view.SetTouchEnable(true);
        while (!hasComeIn) yield return Yield.NextFrame;

        for (var pause = WaitTime; !(isTapped || (pause <= 0 && IsAutoMode(proxy))) || !IsSilent(isTapped);)
        {
            pause -= view.Object.Clock.Delta;
            yield return Yield.NextFrame;
        }
        view.SetTouchEnable(false);
        view.Hide();
        while (!hasGone) yield return Yield.NextFrame;
        handler.SetAlpha(0);
    }

    /// <summary>The scene is lit again as fast as the text went: nobody looks at people who say nothing.</summary>
    public static IEnumerator<Yield> HideTextScreen(LuaProxy proxy)
    {
        var seconds = LuaAdvCanvasHandler.Needed(proxy.Canvases.LuaAdvScreenTextHander).view.FadeOutTime;
        proxy.Canvases.VisibleFrontOfNovelUIFade(false, seconds);
        yield return Yield.Seconds(seconds);
    }

    /// <summary>The name of a place, in a corner.</summary>
    public static IEnumerator<Yield> VisibleFieldName(LuaProxy proxy, string text, bool visible, bool wait)
    {
        var handler = LuaAdvCanvasHandler.Needed(proxy.Canvases.LuaAdvFieldNameHandler);
        var view = handler.view;
        if (visible)
        {
            handler.SetAlpha(1);
            view.Initialize(new UIFieldNameView.Entity { fieldName = Shown(proxy, text, Scripts.IsLocalized) });
        }
        else view.Out();
        while (wait && view.isPlayingInOutAnimation) yield return Yield.NextFrame;
    }

    public static IEnumerator<Yield> Shake(LuaProxy proxy, float magnitude, float frequency, float duration)
    {
        yield return proxy.Canvases.shakeHandler.Shake(magnitude, frequency, duration);
    }

    public static void ShakeNoWait(LuaProxy proxy, float magnitude, float frequency, float duration) =>
        proxy.Canvases.shakeHandler.Shake(magnitude, frequency, duration);

    public static void SetShakeTarget(LuaProxy proxy, int target)
    {
        var pattern = (NovelCanvasShakeHandler.ShakePattern)target;
        if (Enum.IsDefined(pattern)) proxy.Canvases.shakeHandler.shakePattern = pattern;
    }

    public static void FadeColorWhite(LuaProxy proxy) => proxy.Canvases.FrontUIFade?.SetColor(Color.White);
    public static void FadeColorBlack(LuaProxy proxy) => proxy.Canvases.FrontUIFade?.SetColor(null);

    /// <summary>
    /// Covers all. The screen that plays the story takes its own cover away after the first of these.
    /// </summary>
    public static IEnumerator<Yield> FadeInToBlack(LuaProxy proxy, float time)
    {
        if (proxy.Canvases.FrontUIFade is { } fade)
        {
            fade.MoveFront();
            fade.MaxAlpha = 1;
            fade.FadeInToBlack(time);
            if (time > 0) yield return Yield.Seconds(time);
            fade.ForceEndFadeInToBlack();
        }
        Scripts.CurrentPlayingScript?.DoFuncUpdate = true;
    }

    public static IEnumerator<Yield> FadeOutToBlack(LuaProxy proxy, float time)
    {
        if (proxy.Canvases.FrontUIFade is not { } fade) yield break;
        fade.MoveFront();
        fade.FadeOutToBlack(time);
        if (time > 0) yield return Yield.Seconds(time);
        fade.ForceEndFadeOutToBlack();
    }

    /// <summary>Wipes black over the story; the menu stays.</summary>
    public static IEnumerator<Yield> SlideFadeInBlack(LuaProxy proxy, float duration)
    {
        var fade = LuaAdvCanvasHandler.Needed(proxy.Canvases.FrontOfNovelUIFade);
        fade.HideGradient();
        for (var wipe = Routines.UntilCalled(done => fade.SlideFadeIn(duration, done)); wipe.MoveNext();)
            yield return wipe.Current;
        Scripts.CurrentPlayingScript?.DoFuncUpdate = true;
    }

    public static IEnumerator<Yield> SlideFadeOutBlack(LuaProxy proxy, float duration)
    {
        var fade = LuaAdvCanvasHandler.Needed(proxy.Canvases.FrontOfNovelUIFade);
        return Routines.UntilCalled(done => fade.SlideFadeOut(duration, (Action)fade.HideGradient + done));
    }

    /// <summary>A pale veil between background and portraits.</summary>
    public static void ShowDefaultMapFilter(LuaProxy proxy, float offset)
    {
        MapFilter(proxy).isWhiteFilter = true;
        MapFilter(proxy).ShowGradient();
    }

    public static void HideDefaultMapFilter(LuaProxy proxy) => MapFilter(proxy).HideGradient();

    /// <summary>Darkens the background by A; the colour doesn't count.</summary>
    public static IEnumerator<Yield> ShowMapFilter(LuaProxy proxy, float duration, float R, float G, float B, float A)
    {
        MapFilter(proxy).isWhiteFilter = false;
        return Routines.UntilCalled(done => MapFilter(proxy).FadeIn(duration, done, to: A));
    }

    public static IEnumerator<Yield> HideMapFilter(
        LuaProxy proxy, float duration, float R, float G, float B, float A) =>
        Routines.UntilCalled(done => MapFilter(proxy).SlideFadeOut(duration, done));

    public static void VisibleCharacterSepia(LuaProxy proxy, string label, bool visible) =>
        Tint(proxy, label, Fx.sepia, visible, nameof(VisibleCharacterSepia));

    public static void VisibleCharacterGreyscale(LuaProxy proxy, string label, bool visible) =>
        Tint(proxy, label, Fx.greyscale, visible, nameof(VisibleCharacterGreyscale));

    public static void SetMonologueValue(float h, float s, float v) => Scripts.MonologueValue = new Vector3(h, s, v);

    /// <summary>Changes the colours of all but one portrait.</summary>
    public static IEnumerator<Yield> VisibleMonologue(LuaProxy proxy, string label, bool visible, float duration) =>
        Monologue(proxy, label, visible, duration, Fx.hsv);

    public static IEnumerator<Yield> VisibleMonologueSepia(
        LuaProxy proxy, string label, bool visible, float duration) =>
        Monologue(proxy, label, visible, duration, Fx.sepia);

    private static string Shown(LuaProxy proxy, string text, bool localized) =>
        Scripts.ReplaceName(localized ? Text(Scripts.CurrentPlayingScript, proxy, text) : text);

    private static UIAdvFade MapFilter(LuaProxy proxy) =>
        LuaAdvCanvasHandler.Needed(proxy.Canvases.FrontOfBackgroundUIFade);

    private static void Tint(LuaProxy proxy, string label, Fx fx, bool visible, string method)
    {
        if (proxy.stock.FindCharacter(label) is null) AdventureLogger.LogE($"[{method}] Not found label:{label}");
        else proxy.stock.SetEffectsValue(label, fx, visible ? Vector3.UnitX : Vector3.Zero);
    }

    private static IEnumerator<Yield> Monologue(LuaProxy proxy, string label, bool visible, float duration, Fx fx)
    {
        LuaScriptManager.ExecCameraEffect(proxy, [label], visible, duration, fx);
        yield return Yield.Until(static () => Scripts.IsExitCameraEffect);
    }
}
