namespace Tarnel;

/// <summary>Plays one cue at a time, and keeps its cue sheet for the next.</summary>
public sealed class FenwaSoundSource
{
    private readonly FenwaSoundLoader _loader;

    public FenwaSoundSource(FenwaSoundLoader loader)
    {
        _loader = loader;
        loader.complete += Start;
        loader.onError += Fail;
    }

    /// <summary>Of its latest play.</summary>
    public FenwaSoundHandler? Handle { get; private set; }
    public string? SoundKey => Handle?.soundKey;
    public string? CueSheetName => _loader.CueSheetName;
    public bool IsBusy => Handle is { isLoading: true } or { isPlaying: true };

    /// <summary>Counts up over all plays of all sources.</summary>
    public long UsedOrder { get; private set; }

    /// <summary>Whether its present sound outlasts the stopping of all effects.</summary>
    public bool IgnoreStopSoundSource { get; set; }

    /// <summary>Starts the cue inside the call, unless its sheet must be fetched first.</summary>
    public FenwaSoundHandler Play(string soundKey, float volume, long order)
    {
        (UsedOrder, IgnoreStopSoundSource) = (order, false);
        var handle = Handle = new FenwaSoundHandler(this, soundKey) { systemVolume = volume };
        _loader.LoadByCueName(soundKey);
        SoundLogger.LogFormat(handle.isLoading ? "読込開始：{0}" : "即時再生：{0}", soundKey);
        return handle;
    }

    public void Stop() => Handle?.Stop();

    internal void Release(FenwaSoundHandler handle)
    {
        if (handle == Handle) _loader.Unload();
    }

    private void Start()
    {
        if (Handle is not { isLoading: true } handle) return;
        if (_loader.Sheet?.Find(handle.soundKey) is { } cue) handle.Start(cue.Play(World.Current.Sound));
        else Fail();
    }

    private void Fail()
    {
        Log.Error($"{SoundKey} can't be played: {_loader.error ?? $"{CueSheetName} doesn't hold it"}");
        Stop();
    }
}
