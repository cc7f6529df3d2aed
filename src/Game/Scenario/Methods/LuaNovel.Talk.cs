using System.Text.RegularExpressions;
using Tarnel.Fadv;
using static VkoUI.UIAdvTalkWindow;

namespace LuaMethods;

/// <summary>The novel: lines, choices, texts over the whole screen, fades and the setting up of a scene.</summary>
public static partial class LuaNovel
{
    /// <summary>Seconds for which a finished page stands in auto mode.</summary>
    internal const float WaitTime = 1.7f;

    private const float LipSyncWaitTime = 1.2f;

    private static LuaScriptManager Scripts => LuaScriptManager.Instance;

    /// <summary>A line beside the portraits.</summary>
    public static IEnumerator<Yield> TalkMessage(
        LuaScript parent, LuaProxy proxy, string label, string name, string text, bool localized)
    {
        if (localized) (name, text) = (TextOrKey(parent, proxy, name), TextOrKey(parent, proxy, text));
        if (!Talk(proxy, label, name, text, WindowType.ADV)) yield break;
        var line = new SpokenLine(proxy, Expression(proxy, label, ParseExpression(text).Face));
        while (!line.HasEnded()) yield return Yield.NextFrame;
    }

    /// <summary>A line in the field, with the speaker's face in the window.</summary>
    public static IEnumerator<Yield> TalkCharacter(
        LuaScript parent, LuaProxy proxy, string label, string name, string text, bool localized)
    {
        if (localized) (name, text) = (Text(parent, proxy, name), Text(parent, proxy, text));
        if (!Talk(proxy, label, name, text, WindowType.FADV)) yield break;
        var tag = ParseExpression(text);
        var line = new SpokenLine(proxy, Expression(proxy, label, tag.Face));
        ExecMotionFromLua(proxy, tag.Label, tag.Motion);
        while (!line.HasEnded()) yield return Yield.NextFrame;
    }

    public static void TalkSubtitle(LuaProxy proxy, string name, string text)
    {
        proxy.Canvases.LuaAdvHandler.MoveFront();
        Talk(proxy, "", name, text, WindowType.MOVIE_SUBTITLES);
    }

    public static void PushTalkMessage(string name, string text, bool localized) =>
        Scripts.PushTalkData(new TalkData(null, name, text, localized));

    public static void PushTalkCharacter(string label, string name, string text, bool localized) =>
        Scripts.PushTalkData(new TalkData(label, name, text, localized));

    /// <summary>For a timeline to show as a subtitle when its moment has come.</summary>
    public static void StockMessage(LuaScript parent, LuaProxy proxy, string name, string text, bool localized) =>
        Scripts.StockMessage(
            localized ? TextOrKey(parent, proxy, name) : name, localized ? TextOrKey(parent, proxy, text) : text);

    public static void Paging(LuaProxy proxy)
    {
        if (Scripts.Pages.Count > 0) Hide(proxy);
    }

    public static void Hide(LuaProxy proxy) => proxy.advView?.Out();

    public static IEnumerator<Yield> WaitMovieFinish(LuaProxy proxy)
    {
        // A timeline that has ended starts no movie any more.
        while (!Scripts.PlayingMovie && Scripts.CurrentTimelineHolder is { isDone: false })
            yield return Yield.NextFrame;
        while (Scripts.PlayingMovie) yield return Yield.NextFrame;
        Scripts.Pages.Clear();
        Hide(proxy);
    }

    /// <summary>Gives a portrait a face and moves its lips, until what it returns is called.</summary>
    public static Action? Expression(LuaProxy proxy, string label, string exp)
    {
        if (label.Length == 0) return null;
        if (proxy.stock.FindPortrait(label) is { } portrait)
        {
            LuaCharacter.SetFace(proxy, label, exp.Length > 0 ? exp : portrait.GetAnimator()?.CurrentFaceName ?? "");
            if (proxy.provider.AllowLipSync) portrait.PlayLipSync();
        }
        return () => proxy.stock.FindPortrait(label)?.StopLipSync();
    }

    public static IEnumerator<Yield> VisibleCheek(
        LuaScript parent, LuaProxy proxy, string label, bool visible, float duration)
    {
        proxy.stock.FindPortrait(label)?.VisibleCheek(visible, duration);
        yield return Yield.Seconds(duration);
    }

    public static IEnumerator<Yield> VisibleSweat(
        LuaScript parent, LuaProxy proxy, string label, bool visible, float duration)
    {
        proxy.stock.FindPortrait(label)?.VisibleSweat(visible, duration);
        yield return Yield.Seconds(duration);
    }

    /// <summary>Has the eyes look aside.</summary>
    public static void VisiblePanning(LuaScript parent, LuaProxy proxy, string label, bool visible) =>
        proxy.stock.FindPortrait(label)?.VisiblePanning(visible);

    public static void ForceCloseEye(LuaScript parent, LuaProxy proxy, string label, bool close) =>
        proxy.stock.FindPortrait(label)?.ForceCloseEye(close);

    public static void ExecMotionFromLua(LuaProxy proxy, string label, string motion)
    {
        if (label.Length == 0 || motion.Length == 0) return;
        proxy.stock.FindPortrait(label)?.PlayMotion(motion);
        EventDispatcher.I.RaiseEvent(new FadvMotionEvent(label, motion));
    }

    public static string GetGender(LuaProxy proxy) =>
        Scripts.GetGender() == LuaScriptManager.Woman ? LuaScriptManager.Woman : LuaScriptManager.Man;

    /// <summary>The talk that is asked of the villager whose script has that name; else empty.</summary>
    public static string GetNpcEvent(LuaProxy proxy, string label) =>
        IsNpcEventOf(label) ? Scripts.NpcEvent[(label.Length + 1)..] : "";

    /// <summary>Waits for such a talk without running any Lua.</summary>
    public static IEnumerator<Yield> WaitNpcEvent(LuaProxy proxy, string label) =>
        Routines.Until(() => IsNpcEventOf(label));

    /// <summary>The first priority that a talk is given holds.</summary>
    public static void RegisterNpcTalkPriority(LuaProxy proxy, string label, string eventName, int priority)
    {
        if (FadvHolder.Instance?.NpcTalkPriority is not { } villagers) return;
        villagers.TryAdd(label, []);
        villagers[label].TryAdd(eventName, priority);
    }

    public static void ClearNpcEvent(LuaProxy proxy, string label) => Scripts.SetNpcEvent("");
    public static void EndNpcEvent(LuaProxy proxy) => Scripts.EndNpcEvent();

    /// <summary>Takes the talk window away; portraits outside the present group are filmed no longer.</summary>
    public static IEnumerator<Yield> HideUIAdv(LuaProxy proxy)
    {
        if (proxy.advView is not { } window) yield break;
        Scripts.Pages.Clear();
        window.Out();
        while (window.isPlayingInOutAnimation) yield return Yield.NextFrame;
        window.ShowThumb(null);
        proxy.stock.SetAdvCharactersRenderingEnabled(false);
    }

    public static void VisibleMenu(LuaProxy proxy, bool visible)
    {
        if (proxy.advCanvasHandler?.LuaAdvMenuHandler?.view is not { } menu) return;
        menu.SetTouchEnable(visible);
        menu.Object.ActiveSelf = visible;
    }

    public static void HideUI(LuaProxy proxy) => proxy.advCanvasHandler?.DeactivateViews();

    /// <summary>Writes a line of the whole scene, which the player can read before skipping.</summary>
    public static void AddNovelLog(LuaProxy proxy, int logType, string label, string name, string body) =>
        proxy.AddNovelLog(logType, label, name, body);

    // Older scripts call these; they have no effect.
    public static void ShowUIAdv(LuaProxy proxy) { }
    public static void ShowTalkWindowUI(LuaProxy proxy) { }
    public static void HideTalkWindowUI(LuaProxy proxy) { }
    public static void SetMessageSize(LuaProxy proxy, int messageSize) { }

    /// <summary>Reads "@exp Label.Face.Motion:", of which face and motion may be left out.</summary>
    internal static (string Label, string Face, string Motion) ParseExpression(string text)
    {
        var tag = ExpressionTag().Match(text);
        if (tag.Value.Contains(',')) AdventureLogger.LogE(tag.Value + " Contains (,) Plz replace (.)");
        var parts = tag.Groups[1].Value.Split('.');
        return (parts[0], parts.ElementAtOrDefault(1) ?? "", parts.ElementAtOrDefault(2) ?? "");
    }

    internal static bool IsAutoMode(LuaProxy proxy) => !proxy.Canvases.IsTalkWindowMode && Scripts.IsAutoMode;

    private static bool IsNpcEventOf(string label) => Scripts.NpcEvent is var pending && pending.Length > label.Length
        && pending[label.Length] == '@' && pending.StartsWith(label, StringComparison.Ordinal);

    private static string Text(LuaScript? script, LuaProxy proxy, string key) =>
        proxy.provider.GetLocalizationMasterText(script?.scriptName ?? "", key);

    private static string TextOrKey(LuaScript script, LuaProxy proxy, string key) =>
        Text(script, proxy, key) is { Length: > 0 } text ? text : key;

    /// <summary>Shows the first page of a line; false where there is nothing to show.</summary>
    private static bool Talk(LuaProxy proxy, string label, string name, string text, WindowType type)
    {
        var (novel, window, pages) = (proxy.Canvases, proxy.Canvases.advView, Scripts.Pages);
        if (!Scripts.PlayingMovie)
        {
            if (name.Length == 0 || text.Length == 0) return false;
            novel.LuaAdvHandler.MoveDefault();
        }
        window.Object.ActiveSelf = true;
        window.SetTouchEnable(type != WindowType.MOVIE_SUBTITLES);
        novel.LuaAdvHandler.SetAlpha(1);
        var entity = new UIAdvTalkWindow.Entity
        {
            name = Scripts.ReplaceName(name),
            windowType = type,
            TypewriterSpeedRatio = LuaScriptManager.TYPEWRITER_SPEED_RATIO,
        };
        novel.Paginate(Scripts.ReplaceName(ExpressionTag().Replace(text, "")), type, pages);
        if (!Scripts.PlayingMovie) (entity.onClick, entity.OnEndOutAnimation) = (() => OnTap(proxy), TurnPage);
        ShowThumb(proxy, type == WindowType.FADV ? label : "");
        ShowPage();
        return true;

        void TurnPage()
        {
            if (pages.Count == 0) return;
            window.SetTouchEnable(true);
            ShowPage();
        }

        void ShowPage()
        {
            entity.text = pages[0];
            pages.RemoveAt(0);
            AdventureLogger.Log($"[LuaNovel] Talk {entity.name}:{entity.text}");
            proxy.novelLogManager?.ForwardNovelLog(label, name, entity.text, XIUIAdvBacklogCell.LogType.TALK);
            var isUp = window.IsAnimInState();
            window.Set(entity);
            if (!isUp) window.In();
        }
    }

    private static void ShowThumb(LuaProxy proxy, string label)
    {
        var dictionary = proxy.provider.LuaDictionary;
        proxy.Canvases.advView.ShowThumb(proxy.stock.FindCharacter(label)?.view, new System.Numerics.Vector2(
            LuaDictionary.Number(dictionary?.GetLabel(label, LuaDictionary.LabelType.TalkWindowOffsetLabel) ?? ""),
            LuaDictionary.Number(dictionary?.GetLabel(label, LuaDictionary.LabelType.TalkWindowOffsetY) ?? "")));
    }

    private static void OnTap(LuaProxy proxy)
    {
        var window = proxy.Canvases.advView;
        if (Scripts.IsHideUI) proxy.Canvases.OnShowUIEvent();
        else if (!window.talkWindow.IsComplete || !window.IsShowing) return;
        else if (Scripts.Pages.Count == 0) window.talkWindow.CanNextStep = true;
        else LeavePage(window);
    }

    private static void LeavePage(UIAdvTalkWindow window)
    {
        window.SetTouchEnable(false);
        window.Out();
    }

    /// <summary>Has the voices fade; answers whether none is heard.</summary>
    private static bool IsSilent(bool cutsShort)
    {
        if (!Scripts.IsPlayingVoice()) return true;
        if (cutsShort && !SoundManager.Instance.IsFading) Scripts.FadeOutVoice();
        return false;
    }

    [GeneratedRegex(@"@exp\s(.*?):\s*")]
    private static partial Regex ExpressionTag();

    /// <summary>A line that waits its turn; without a label nobody's face is shown.</summary>
    public sealed record TalkData(string? label, string name, string text, bool localized)
    {
        public IEnumerator<Yield> Play(LuaScript parent, LuaProxy proxy) => label is null
            ? TalkMessage(parent, proxy, "", name, text, localized)
            : TalkCharacter(parent, proxy, label, name, text, localized);
    }

    /// <summary>A line in the window, asked once a frame.</summary>
    private sealed class SpokenLine(LuaProxy proxy, Action? stopLips)
    {
        private float _pause = WaitTime, _grace = LipSyncWaitTime;

        public bool HasEnded()
        {
            var window = proxy.Canvases.advView;
            var (page, delta) = (window.talkWindow, window.Object.Clock.Delta);
            if (Scripts.IsHideUI) StopLips();
            else if (page.IsComplete && Scripts.Pages.Count == 0 && (_grace -= delta) <= 0) StopLips();

            var isAuto = IsAutoMode(proxy);
            if (!window.IsShowing || !(isAuto ? page.IsComplete : page.CanNextStep)) return false;
            if (isAuto && !page.CanNextStep && (_pause -= delta) > 0) return false;
            if (isAuto && Scripts.Pages.Count > 0)
            {
                LeavePage(window);
                (_pause, _grace) = (WaitTime, LipSyncWaitTime);
                return false;
            }
            if (!IsSilent(page.CanNextStep)) return false;
            StopLips();
            Scripts.Pages.Clear();
            return true;
        }

        private void StopLips()
        {
            if (stopLips is null || Scripts.IsPlayingVoice()) return;
            stopLips();
            stopLips = null;
        }
    }
}
