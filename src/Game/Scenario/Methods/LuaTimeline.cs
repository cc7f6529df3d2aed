using Tarnel.Fadv;
using State = Tarnel.Fadv.FadvConnectTimelineEvent.State;

namespace LuaMethods;

/// <summary>
/// Plays the timelines of a field and waits on them. An empty name means the one that was played last.
/// </summary>
public static class LuaTimeline
{
    private static LuaScriptManager Scripts => LuaScriptManager.Instance;

    public static void SetupTimeline(LuaScript parent, LuaProxy proxy, string timelineName) { }
    public static void Bind(LuaProxy proxy, string timelineName, string trackName, string sourceLabel) { }

    public static void PlayTimeline(LuaProxy proxy, string timelineName)
    {
        if (Find(proxy, timelineName) is not { } holder) return;
        (Scripts.CurrentTimelineHolder, Scripts.CurrentTimelineName) = (holder, timelineName);
        holder.Play();
    }

    public static void PauseTimeline(LuaProxy proxy, string? timelineName = null, bool riseEvent = true) =>
        Control(proxy, timelineName, riseEvent, State.PAUSE)?.Pause();

    public static void ResumeTimeline(LuaProxy proxy, string? timelineName = null, bool riseEvent = true) =>
        Control(proxy, timelineName, riseEvent, State.RESUME)?.Resume();

    public static bool IsPlayingTimeline(LuaProxy proxy) => Scripts.CurrentTimelineHolder?.IsPlaying() == true;

    public static string GetTimelineState(LuaProxy proxy) =>
        Scripts.CurrentTimelineHolder?.IsPaused() == true ? "PAUSE" : IsPlayingTimeline(proxy) ? "PLAY" : "NONE";

    public static void SetCurrentLuaScriptKey(LuaProxy proxy, string key)
    {
        Scripts.CurrentLuaScriptKey = key;
        GoOn(Scripts.CurrentTimelineHolder);
    }

    /// <summary>Until the timeline has reached the talk of that key, or its end.</summary>
    public static IEnumerator<Yield> WaitTimeline(LuaProxy proxy, string key)
    {
        AdventureLogger.Log($"[LuaTimeline] WaitTimeline Start key:{key} frame:{World.Current.Frame}");
        SetCurrentLuaScriptKey(proxy, key);
        if (key.Length == 0) yield break;
        while (!Scripts.IsMatchCurrentKey() && Scripts.CurrentTimelineHolder is { isDone: false })
            yield return Yield.NextFrame;
        Scripts.ResetCurrentKey();
        AdventureLogger.Log($"[LuaTimeline] WaitTimeline End key:{key} frame:{World.Current.Frame}");
    }

    /// <param name="markerName">Empty for any.</param>
    public static IEnumerator<Yield> WaitMarker(
        LuaProxy proxy, string timelineName, string markerName, bool pauseAfterReached)
    {
        if (Find(proxy, timelineName) is not { } holder) yield break;
        AdventureLogger.Log($"[LuaTimeline] WaitMarker Start markerName:{markerName} frame:{World.Current.Frame}");
        while (!holder.isDone && !holder.IsDoneMarker(markerName)) yield return Yield.NextFrame;
        AdventureLogger.Log($"[LuaTimeline] WaitMarker End markerName:{markerName} frame:{World.Current.Frame}");
        holder.ResetMarker();
        if (!pauseAfterReached) yield break;
        EventDispatcher.I.RaiseEvent(new FadvConnectTimelineEvent(State.PAUSE));
        holder.Pause();
    }

    /// <summary>Plays it through; talks on the way don't hold it.</summary>
    public static IEnumerator<Yield> WaitFinishTimeline(LuaProxy proxy, string timelineName)
    {
        if (Control(proxy, timelineName, true, State.NONE) is not { } holder) yield break;
        while (!holder.isDone && holder == Scripts.CurrentTimelineHolder)
        {
            GoOn(holder);
            yield return Yield.NextFrame;
        }
    }

    /// <summary>From now on the menu's dialogs don't hold the timeline.</summary>
    public static void StartAsyncScript() => Scripts.AsyncScript();
    public static void EndAsyncScript() => Scripts.SyncScript();

    private static void GoOn(FadvTimelineHolder? holder)
    {
        if (holder?.IsPaused() == true) holder.Resume();
    }

    private static FadvTimelineHolder? Control(LuaProxy proxy, string? name, bool tells, State state)
    {
        if (Scripts.CurrentTimelineHolder is null || Find(proxy, name) is not { } holder) return null;
        if (tells) EventDispatcher.I.RaiseEvent(new FadvConnectTimelineEvent(state));
        return holder;
    }

    private static FadvTimelineHolder? Find(LuaProxy proxy, string? name)
    {
        if (string.IsNullOrEmpty(name)) name = Scripts.CurrentTimelineName;
        if (proxy.stock.TryGet(name, out SceneObject? found) && found.Get<FadvTimelineHolder>() is { } holder)
            return holder;
        Log.Error($"Timeline '{name}' がsetupされていません");
        return null;
    }
}
