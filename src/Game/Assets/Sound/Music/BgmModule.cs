namespace Tarnel;

/// <summary>
/// Music on numbered layers, with cross-fades. The top of the highest layer that holds anything sounds; all other tunes
/// wait, paused, for their turn. Each operation gives the tune that sounds after it.
/// </summary>
public sealed class BgmModule(ISoundModule module, string bgmCategory)
{
    /// <summary>Below this volume of the category a fade-out isn't worth its time.</summary>
    private const float Faint = 0.1f;

    /// <summary>Seconds after which nobody remembers where a tune was.</summary>
    private const double Forgotten = 600;

    private readonly List<BgmModuleLayer> _layers = [];

    /// <summary>Where tunes were when they left, and when that was.</summary>
    private readonly Dictionary<string, (double Position, double Time)> _left = [];

    public float DefaultFadeTime { get; set; } = 0.5f;

    public ISoundHandler? ActiveSoundHandler =>
        _layers.FindLast(static layer => layer.ActiveSoundHandler is not null)?.ActiveSoundHandler;

    public bool IsSameBGM(string? soundKey) => ActiveSoundHandler?.soundKey == soundKey;

    public IReadOnlyList<ISoundHandler> GetAllForLayer(int layerIndex) => GetLayer(layerIndex).SoundStack;

    public ISoundHandler? Change(string? soundKey, int layerIndex = 0) =>
        Change(soundKey, DefaultFadeTime, DefaultFadeTime, layerIndex);

    public ISoundHandler? Push(string? soundKey, int layerIndex = 0) =>
        Push(soundKey, DefaultFadeTime, DefaultFadeTime, layerIndex);

    public ISoundHandler? Pop(int layerIndex = 0) => Pop(DefaultFadeTime, DefaultFadeTime, layerIndex);

    public void StopAllForLayer(int layerIndex = 0) => StopAllForLayer(DefaultFadeTime, DefaultFadeTime, layerIndex);

    /// <summary>Replaces the top of a layer, unless that tune sounds already.</summary>
    public ISoundHandler? Change(string? soundKey, float fadeOutTime, float fadeInTime, int layerIndex = 0)
    {
        SoundLogger.LogFormat("[BgmModule]BGM Change {0} out:{1} in{2}", soundKey, fadeOutTime, fadeInTime);
        return IsSameBGM(soundKey)
            ? ActiveSoundHandler
            : CrossFade(layerIndex, layer => layer.Set(Play(soundKey)), fadeOutTime, fadeInTime);
    }

    public ISoundHandler? Push(string? soundKey, float fadeOutTime, float fadeInTime, int layerIndex = 0) =>
        CrossFade(layerIndex, layer => layer.Push(Play(soundKey)), fadeOutTime, fadeInTime);

    public ISoundHandler? Pop(float fadeOutTime, float fadeInTime, int layerIndex = 0) =>
        CrossFade(layerIndex, static layer => layer.Pop(), fadeOutTime, fadeInTime);

    public void StopAllForLayer(float fadeOutTime, float fadeInTime, int layerIndex = 0) =>
        CrossFade(layerIndex, static layer => layer.StopAll(), fadeOutTime, fadeInTime);

    private BgmModuleLayer GetLayer(int index)
    {
        while (_layers.Count <= index) _layers.Add(new BgmModuleLayer());
        return _layers[index];
    }

    /// <summary>The next time the tune begins with its first bar.</summary>
    public void Forget(string soundKey) => _left.Remove(soundKey);

    /// <summary>All that doesn't sound has the internal volume 0, so that it rises when its turn comes.</summary>
    private ISoundHandler Play(string? soundKey)
    {
        var handler = module.Play(soundKey, 1);
        handler.internalVolume = 0;
        if (handler is FenwaSoundHandler tune && _left.TryGetValue(tune.soundKey, out var left)
            && World.Current.RealClock.Time < left.Time + Forgotten)
        {
            tune.Position = left.Position;
        }
        return handler;
    }

    private ISoundHandler? CrossFade(int layerIndex, Action<BgmModuleLayer> step, float fadeOutTime, float fadeInTime)
    {
        var layer = GetLayer(layerIndex);
        var previous = ActiveSoundHandler;
        ISoundHandler[] waiting = [.. layer.SoundStack.Where(handler => handler != previous)];
        step(layer);
        foreach (var dropped in waiting.Except(layer.SoundStack)) dropped.Dispose();

        var next = ActiveSoundHandler;
        if (next == previous) return next;
        // Now too: it may be wanted again before it has faded out.
        Remember(previous);
        if (module.GetInternalVolume(bgmCategory) < Faint) fadeOutTime = 0;
        previous?.FadeTo(0, fadeOutTime, () => OnFadeoutEnd(previous));
        next?.FadeTo(1, fadeInTime);
        next?.Resume();
        return next;
    }

    private void OnFadeoutEnd(ISoundHandler handler)
    {
        if (_layers.Exists(layer => layer.Pause(handler))) return;
        Remember(handler);
        handler.Dispose();
    }

    private void Remember(ISoundHandler? handler)
    {
        if (handler is FenwaSoundHandler { Repeats: true } tune)
            _left[tune.soundKey] = (tune.Position, World.Current.RealClock.Time);
    }
}
