namespace Tarnel;

/// <summary>Holds the cue sheets of a state while it runs, and starts its music when it has loaded.</summary>
public sealed class LoadSoundModule : StateModule
{
    /// <summary>What the next state loads within so many seconds never leaves.</summary>
    private const float Lingering = 1;

    private CompositeLoadObserver? _loader;

    [Field] public string bgmSoundKey { get; set; } = "";
    [Field] public string[] soundKeyList { get; set; } = [];
    [Field] public bool isStopBGMOnExit { get; set; }

    public override bool isBusy => _loader is { isLoaded: false };

    public ISoundHandler PlayIndex(int index) => SoundManager.Instance.Play(soundKeyList[index]);

    public override void OnStateBegin()
    {
        var all = _loader = new CompositeLoadObserver();
        all.onError += () => Log.Error($"Sounds can't be loaded: {all.error}");
        LoadAsync(all).Forget("Loading a state's sounds");
    }

    public override void OnLoadComplete()
    {
        if (bgmSoundKey != "") SoundManager.Instance.bgm.Change(bgmSoundKey);
    }

    public override void OnStateEnd()
    {
        if (_loader is not { } loader) return;
        _loader = null;
        World.Current.Tweens.Call(loader, Lingering, loader.Unload).On(World.Current.RealClock);
        if (isStopBGMOnExit) SoundManager.Instance.bgm.Change(null);
    }

    private async Task LoadAsync(CompositeLoadObserver all)
    {
        await SoundManager.Instance.Ready;
        if (all != _loader) return;
        try
        {
            foreach (var key in bgmSoundKey == "" ? soundKeyList : [bgmSoundKey, .. soundKeyList])
            {
                var loader = SoundManager.Instance.CreateLoader();
                all.Add(loader);
                loader.LoadByCueName(key);
            }
        }
        catch (KeyNotFoundException)
        {
            // The state goes on without its sounds.
            _loader = null;
            all.Unload();
            throw;
        }
        all.Start();
    }
}
