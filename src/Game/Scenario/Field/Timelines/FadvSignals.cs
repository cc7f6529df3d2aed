namespace Tarnel.Fadv;

/// <summary>A moment that a script can wait for by its name.</summary>
public sealed class WaitMarker : Marker;

/// <summary>Remembers the last <see cref="WaitMarker"/> that its timeline has passed.</summary>
public sealed class WaitMarkerReceiver : Component, IMarkerReceiver
{
    private const float Pause = 2;

    /// <summary>For whoever writes a timeline: holds it for a moment at each mark.</summary>
    [Field] private readonly bool _pauseTimelineOnNotify = false;

    public string nowNotifiedMark { get; private set; } = "";

    public void ResetMarker() => nowNotifiedMark = "";

    /// <param name="markerName">Empty for any.</param>
    public bool IsDoneMarker(string? markerName) =>
        string.IsNullOrEmpty(markerName) ? nowNotifiedMark.Length > 0 : nowNotifiedMark == markerName;

    public void OnNotify(TimelinePlayer origin, Marker marker, object? context)
    {
        if (marker is not WaitMarker) return;
        nowNotifiedMark = marker.Name.Length > 0 ? marker.Name : nameof(nowNotifiedMark);
        AdventureLogger.Log($"Marker通知 ({nowNotifiedMark}) frame:{World.Frame}");
        if (_pauseTimelineOnNotify && Get<FadvTimelineHolder>() is { } timeline) StartRoutine(Hold(timeline));
    }

    private static IEnumerator<Yield> Hold(FadvTimelineHolder timeline)
    {
        timeline.Pause();
        yield return Yield.Seconds(Pause);
        timeline.Resume();
    }
}

/// <summary>A marker of a field's timeline that does something when it is passed.</summary>
public abstract class FadvSignal : Marker
{
    protected static LuaScriptManager Scripts => LuaScriptManager.Instance;
    protected static SoundManager Sound => SoundManager.Instance;

    public abstract void Act(FadvTimelineHolder timeline);
}

public sealed class FadvSignalReceiver : Component, IMarkerReceiver
{
    public void OnNotify(TimelinePlayer origin, Marker marker, object? context)
    {
        if (marker is not FadvSignal signal || Get<FadvTimelineHolder>() is not { } timeline) return;
        AdventureLogger.Log($"[FadvSignalReceiver] {signal} at {signal.Time:F} frame:{World.Frame}");
        signal.Act(timeline);
    }
}

/// <summary>The timeline stops here unless its script is waiting for this key already.</summary>
public sealed class FadvTalkSignal : FadvSignal
{
    [Field] public string key { get; set; } = "";

    public override void Act(FadvTimelineHolder timeline)
    {
        Scripts.ReceiveTimelineKey(key);
        if (!Scripts.IsMatchCurrentKey()) timeline.Pause();
    }
}

public sealed class FadvSoundSignal : FadvSignal
{
    public enum Control { PLAY_SE, PLAY_AMBIENT, PLAY_BGM, STOP_BGM, STOP_AMBIENT }

    [Field] public Control ctrl { get; set; }
    [Field] public SoundParam.SeScenarioCueName cueName { get; set; }
    [Field] public string soundKey { get; set; } = "";
    [Field] public float volume { get; set; } = 1;
    [Field] public float fadeTimeForAmbient { get; set; }

    public override void Act(FadvTimelineHolder timeline)
    {
        var hasKey = soundKey.Length > 0;
        switch (ctrl)
        {
            // At its own volume: that of the category would hold for every tap after the scene.
            case Control.PLAY_SE when hasKey: Sound.Play(soundKey, volume); break;
            case Control.PLAY_SE: Sound.PlayScenarioSe(cueName); break;
            case Control.PLAY_AMBIENT when hasKey: Sound.PlayAmbient(soundKey, fadeTimeForAmbient)
                .systemVolume = volume; break;
            case Control.PLAY_BGM when hasKey: FadvBgmSignal.Play(soundKey, volume); break;
            case Control.STOP_BGM: Sound.StopBGM(); break;
            case Control.STOP_AMBIENT when hasKey: Sound.StopAmbient(soundKey, fadeTimeForAmbient); break;
            case Control.STOP_AMBIENT: Sound.StopAmbient(); break;
        }
    }
}

public sealed class FadvBgmSignal : FadvSignal
{
    public enum Control { PLAY, STOP }

    [Field] public Control ctrl { get; set; }
    [Field] public SoundParam.BGM cueName { get; set; }
    [Field] public string soundKey { get; set; } = "";
    [Field] public float volume { get; set; } = 1;

    public override void Act(FadvTimelineHolder timeline)
    {
        if (ctrl == Control.STOP) Sound.StopBGM();
        else Play(soundKey.Length > 0 ? soundKey : cueName.ToString(), volume);
    }

    internal static void Play(string cue, float volume)
    {
        Sound.SetInternalVolume(MainGroup.BGM, volume);
        Sound.PlayBGM(cue);
    }
}

/// <summary>For all whose label begins with its name.</summary>
public sealed class FadvShadowSignal : FadvSignal
{
    [Field] public bool visible { get; set; }

    public override void Act(FadvTimelineHolder timeline) => FadvHolder.Instance?.ShadowVisible(Name, visible);
}

public sealed class FadvCaptureSignal : FadvSignal
{
    public enum Control { CAPTURE, SHOW, HIDE, RELEASE }

    [Field] public Control ctrl { get; set; }

    public override void Act(FadvTimelineHolder timeline)
    {
        if (ctrl == Control.CAPTURE) Scripts.Capture();
        else if (ctrl == Control.RELEASE) Scripts.RemoveCapture();
        else Scripts.VisibleCapture(ctrl == Control.SHOW);
    }
}

public sealed class FadvMovieSignal : FadvSignal
{
    [Field] public string moviePath { get; set; } = "";
    [Field] public float volume { get; set; } = 1;

    public override void Act(FadvTimelineHolder timeline) => Scripts.PlayMovie(moviePath, volume);
}

/// <summary>Shows the next stocked subtitle, turns its page or takes it away.</summary>
public sealed class FadvMessageSignal : FadvSignal
{
    public enum Control { POP, PAGING, HIDE }

    [Field] public Control ctrl { get; set; }

    public override void Act(FadvTimelineHolder timeline)
    {
        if (ctrl == Control.POP) Scripts.PopMessage();
        else if (ctrl == Control.PAGING) Scripts.PagingMessage();
        else Scripts.HideMessage();
    }
}

/// <summary>A note for whoever writes the timeline.</summary>
public sealed class FadvMemoSignal : Marker
{
    [Field] public string memo { get; set; } = "";
}
