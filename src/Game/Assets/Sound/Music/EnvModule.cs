namespace Tarnel;

/// <summary>Ambient sounds, each under its key until it has faded out.</summary>
public sealed class EnvModule(ISoundModule module)
{
    private readonly Dictionary<string, ISoundHandler> _sounds = [];

    public ISoundHandler? Get(string soundKey) => _sounds.GetValueOrDefault(soundKey);

    public List<ISoundHandler> GetAll() => [.. _sounds.Values];

    /// <summary>A key sounds once: one that is there goes on, and comes back if it was fading out.</summary>
    public ISoundHandler Play(string soundKey, float fadeinTime = 0)
    {
        var handler = Get(soundKey);
        if (handler is null or FenwaEmptySoundHandler or { isPlaying: false, isLoading: false })
        {
            _sounds[soundKey] = handler = module.Play(soundKey, 1);
            handler.internalVolume = 0;
        }
        handler.FadeTo(1, fadeinTime);
        return handler;
    }

    public void Stop(string soundKey, float fadeoutTime)
    {
        if (Get(soundKey) is not { } handler) return;
        handler.FadeTo(0, fadeoutTime, () =>
        {
            handler.Dispose();
            if (Get(soundKey) == handler) _sounds.Remove(soundKey);
        });
    }

    public void StopAll(float fadeoutTime)
    {
        foreach (var soundKey in _sounds.Keys.ToArray()) Stop(soundKey, fadeoutTime);
    }
}
