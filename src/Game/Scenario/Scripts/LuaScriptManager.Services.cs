using LuaMethods;
using Tarnel.Fadv;

namespace Tarnel;

// What scripts, their timelines and the field share while a scene runs.
public sealed partial class LuaScriptManager
{
    private const string NoTimelineKey = nameof(CurrentTimelineKey), NoScriptKey = nameof(CurrentLuaScriptKey);
    private const float VoiceFadeTime = 0.2f;

    private readonly Queue<string> _timelineKeyList = [];
    private readonly Queue<(string Name, string Message)> _stockMessages = [];
    private readonly Queue<LuaNovel.TalkData> _talkDatas = [];
    private readonly List<ISoundHandler> _voices = [];
    private Action? _npcEventCallback;
    private ScreenSnapshot? _capture;
    private bool _homeInPlay = true, _isTouchLocked;
    private int _cameraEffects;

    /// <summary>How much faster than usual lines are typed, as the player has it in the options.</summary>
    public static int TYPEWRITER_SPEED_RATIO => GameServices.Get<UserSettingsService>().Get().TextSpeedRatio();

    public bool IsLocalized { get; set; }
    public bool IsHideUI { get; set; }

    /// <summary>The player skips, but reads the whole scene in the backlog first.</summary>
    public bool IsWaitFinishBacklog { get; set; }

    /// <summary>What is still to be shown of the present line.</summary>
    public List<string> Pages { get; } = [];

    public FadvTimelineHolder? CurrentTimelineHolder { get => field.Exists() ? field : null; set; }
    public string CurrentTimelineKey { get; private set; } = NoTimelineKey;
    public string CurrentLuaScriptKey { get; set; } = NoScriptKey;

    /// <summary>Hue, saturation and value of all but the one who thinks aloud.</summary>
    public Vector3 MonologueValue { get; set; }

    public Color GradientTopColor { get; set; } = Color.White;
    public Color GradientBottomColor { get; set; } = Color.White;
    public float GradientHeight { get; set; }
    public bool IsExitCameraEffect => _cameraEffects == 0;

    public bool PlayingMovie { get; private set; }
    [Spare] public bool visibleCapture => _capture is { IsRunning: true };

    /// <summary>The talk that a villager's script is to play: its name and the talk's, joined by "@".</summary>
    public string NpcEvent { get; private set; } = "";
    public bool IsNpcEventPlaying => NpcEvent.Length > 0;

    /// <summary>The player's characters who may stand in the square.</summary>
    public List<FadvNpcData> FadvNpcDatas { get; } = [];

    public SceneObject? homeInSceneObject { get; set; }

    /// <summary>The time of a scene's effects, which a pause holds.</summary>
    internal Clock EffectClock => field ??= _world.Clock.Child("NovelEffects");

    /// <summary>The owner of the tweens that fade the music.</summary>
    internal object MusicFades { get; } = new();

    internal string CurrentChoice { get; set; } = "";
    internal string CurrentTimelineName { get; set; } = "";

    public string GetLuaMasterText(string label) =>
        label.Length > 0 && CurrentPlayingScript is { Proxy: { } proxy } script
        ? proxy.provider.GetLocalizationMasterText(script.scriptName, label)
        : "";

    /// <summary>A key that comes while another is pending waits its turn.</summary>
    public void ReceiveTimelineKey(string key)
    {
        AdventureLogger.LogFormat("[LuaScriptManager] key:{0} frame:{1}", key, _world.Frame);
        if (CurrentTimelineKey is NoTimelineKey or "") CurrentTimelineKey = key;
        else _timelineKeyList.Enqueue(key);
    }

    public bool IsMatchCurrentKey() => CurrentTimelineKey == CurrentLuaScriptKey;

    public void ResetCurrentKey() =>
        (CurrentTimelineKey, CurrentLuaScriptKey) =
            (_timelineKeyList.TryDequeue(out var next) ? next : NoTimelineKey, NoScriptKey);

    /// <summary>Readies a picture of the screen that can stand in front while the field changes behind it.</summary>
    public void SetupCapture()
    {
        if (Novel is { } novel && CurrentPlayingScript!.Proxy!.provider.LuaCapture is { } template)
            _capture = template.Create(novel.backgroundCanvas.Object).Get<ScreenSnapshot>();
        else
            DefaultLogger.LogError($"{nameof(LuaScriptManager)} LuaCapture is null");
    }

    public void Capture()
    {
        if (!_capture.Exists())
        {
            DefaultLogger.LogError($"{nameof(LuaScriptManager)} captureObj is null");
            return;
        }
        var wasHidden = IsHideUI;
        VisibleCapture(false);
        Novel?.OnHideUIEvent();
        _capture.Take();
        if (!wasHidden) Novel?.OnShowUIEvent();
    }

    public void VisibleCapture(bool visible) => _capture?.Object.ActiveSelf = visible;
    public void RemoveCapture() => _capture?.Release();

    /// <summary>Tweens the image effect of one portrait or layer.</summary>
    public static void ExecCameraEffect(LuaProxy proxy, string targetLabel, bool visible, float duration, Fx fx) =>
        CameraEffectAction(proxy, visible, duration, fx, v => proxy.stock.SetEffectsValue(targetLabel, fx, v));

    /// <summary>Tweens those of all others.</summary>
    public static void ExecCameraEffect(LuaProxy proxy, string[] excludeLabel, bool visible, float duration, Fx fx) =>
        CameraEffectAction(proxy, visible, duration, fx, v => proxy.stock.SetEffectsValue(excludeLabel, fx, v));

    public static void CameraEffectAction(LuaProxy proxy, bool visible, float duration, Fx fx, Action<Vector3> apply)
    {
        var scripts = Instance;
        var (off, on) = fx switch
        {
            Fx.hsv => (new Vector3(0, 1, 1), scripts.MonologueValue),
            Fx.gradation => (new Vector3(2, 0, 0), new Vector3(scripts.GradientHeight, 0, 0)),
            _ => (Vector3.Zero, Vector3.UnitX),
        };
        scripts._cameraEffects++;
        scripts._world.Tweens
            .Run(proxy.stock.RootSceneObject, visible ? off : on, visible ? on : off, duration, (_, now) => apply(now))
            .Then(() => scripts._cameraEffects = Math.Max(0, scripts._cameraEffects - 1));
    }

    public void PlayMovie(string path, float volume)
    {
        PlayingMovie = Novel?.PlayMovie(path.Contains(".usm") ? path : path + ".usm", volume) == true;
        AdventureLogger.Log("[PlayMovie] " + (PlayingMovie ? path : "handler is null"));
    }

    /// <summary>The timeline that goes with the movie ends with it.</summary>
    public void StopMovie()
    {
        if (!PlayingMovie) return;
        PlayingMovie = false;
        CurrentTimelineHolder?.StopTimeline();
    }

    public void StockMessage(string name, string message) => _stockMessages.Enqueue((name, message));

    /// <summary>Shows the oldest stocked message as a subtitle.</summary>
    public void PopMessage()
    {
        if (_stockMessages.TryDequeue(out var next))
            WithProxy(proxy => LuaNovel.TalkSubtitle(proxy, next.Name, next.Message));
    }

    public void PagingMessage() => WithProxy(LuaNovel.Paging);
    public void HideMessage() => WithProxy(LuaNovel.Hide);

    public void PushTalkData(LuaNovel.TalkData data) => _talkDatas.Enqueue(data);
    [Spare] public LuaNovel.TalkData? PopTalkData() => _talkDatas.TryDequeue(out var data) ? data : null;

    public void TrackVoice(ISoundHandler voice)
    {
        if (voice is not FenwaEmptySoundHandler) _voices.Add(voice);
    }

    public bool IsPlayingVoice()
    {
        if (_voices.Exists(static voice => voice.isLoading || voice is { isPlaying: true, internalVolume: > 0 }))
            return true;
        UnTrackVoices();
        return false;
    }

    public void FadeOutVoice() => _voices.ForEach(voice => SoundManager.Instance.Fade(voice, VoiceFadeTime, 0));

    public void UnTrackVoices()
    {
        _voices.ForEach(static voice => voice.Dispose());
        _voices.Clear();
    }

    /// <param name="callback">Without one, the earlier one stays.</param>
    public void SetNpcEvent(string text, Action? callback = null) =>
        (NpcEvent, _npcEventCallback) = (text, callback ?? _npcEventCallback);

    public void EndNpcEvent()
    {
        var callback = _npcEventCallback;
        _npcEventCallback = null;
        callback?.Invoke();
    }

    public void RemoveFadvNpcData(long masterIdentityId) =>
        FadvNpcDatas.RemoveAll(npc => npc.MasterIdentityId == masterIdentityId);

    /// <summary>The first sight of the day. Where there is none to play it has ended at once.</summary>
    public void PlayHomeIn(Action endCallback)
    {
        var intro = _homeInPlay && homeInSceneObject.Exists() ? homeInSceneObject : null;
        var camera = intro?.GetBelow<OverrideVCam>().FirstOrDefault();
        if (camera is null || intro!.Get<TimelinePlayer>() is not { } director
            || FadvHolder.Instance?.VirtualCamera is not { } target)
        {
            DefaultLogger.Log(
                $"[{nameof(LuaScriptManager)}] " + (_homeInPlay ? "PlayHomeIn() : not found" : "homeInPlayed"));
            endCallback();
            return;
        }
        (_homeInPlay, intro.ActiveSelf) = (false, true);
        (camera.targetCam, camera.OnEndAnimation) = (target, endCallback);
        camera.Init();
        director.Stop();
        director.Play();
    }

    public void ResetHomeIn() => homeInSceneObject = null;

    /// <summary>A villager whose script has broken lets the player go.</summary>
    internal void DropNpcEventOf(string scriptName)
    {
        if (NpcEvent.Length > 0 && !NpcEvent.StartsWith(scriptName + "@", StringComparison.Ordinal)) return;
        NpcEvent = "";
        EndNpcEvent();
    }

    internal void ReleaseTouch()
    {
        if (_isTouchLocked) LockTouch(false);
    }

    private void WithProxy(Action<LuaProxy> act)
    {
        if (CurrentPlayingScript?.Proxy is { advCanvasHandler: not null } proxy) act(proxy);
    }

    private void ResetServices()
    {
        IsWaitFinishBacklog = IsHideUI = IsLocalized = PlayingMovie = false;
        (_capture, CurrentTimelineHolder, _npcEventCallback, _homeInPlay) = (null, null, null, true);
        (NpcEvent, CurrentTimelineName, _cameraEffects) = ("", "", 0);
        Pages.Clear();
        _stockMessages.Clear();
        _timelineKeyList.Clear();
        _talkDatas.Clear();
        FadvNpcDatas.Clear();
        ReleaseTouch();
        _world.Tweens.EndOf(MusicFades);
        if (CurrentState is LuaScriptState.NONE or LuaScriptState.FINAL) return;
        SoundManager.Instance.CheckVolume = true;
        SoundManager.Instance.ResetFade();
        SoundManager.Instance.SetInternalVolume(MainGroup.BGM, 1);
        UnTrackVoices();
    }
}
