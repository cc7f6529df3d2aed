namespace Tarnel;

/// <summary>The one way to all sound: music, ambient sounds, effects, voices and their volumes.</summary>
public sealed partial class SoundManager
{
    private const float AmbientFadeTime = 0.5f;

    /// <summary>
    /// Two pieces at once, each in its own key, are noise. Who speaks is heard because the others make room, not by being loud.
    /// </summary>
    private static readonly (MainGroup Category, MainGroup To, float Background)[] Ways =
    [
        (MainGroup.BGM, MainGroup.Jingle, 0.25f), (MainGroup.BGM, MainGroup.Voice, 0.65f),
        (MainGroup.BATTLE_SE, MainGroup.Voice, 0.65f),
    ];

    private readonly World _world = World.Current;
    private readonly FenwaSoundModule _module;
    private readonly IDisposable _lateUpdate;
    private string? _bgmCueName;

    private SoundManager()
    {
        _module = new FenwaSoundModule(GameServices.Get<AssetStore>(), GameServices.Get<PreferenceStore>());
        bgm = new BgmModule(_module, nameof(MainGroup.BGM));
        env = new EnvModule(_module);
        foreach (var category in Enum.GetValues<MainGroup>()) SetInternalVolume(category, 1);
        foreach (var (category, other, background) in Ways)
            _world.Sound.Category(category.ToString()).GiveWayTo(_world.Sound.Category(other.ToString()), background);
        _lateUpdate = _world.On(FramePhase.LateUpdate, StepFades);
    }

    /// <summary>Made on first use, and anew after <see cref="Dispose"/>.</summary>
    public static SoundManager Instance => World.Current.Only<Slot>().Instance ??= new SoundManager();

    public BgmModule bgm { get; }
    public EnvModule env { get; }

    /// <summary>A developer's switch: without it music, ambient sounds and system effects give empty handles.</summary>
    public bool Active { get; set; } = true;

    /// <summary>
    /// Whether new music brings a lowered music category back up; story scripts keep their own volume.
    /// </summary>
    public bool CheckVolume { get; set; } = true;

    /// <summary>Ends when cues can be played. That is at once, unless their list has to be fetched.</summary>
    public Task Ready => _module.Ready;

    public FenwaSoundModule Module => _module;

    public static void LoadOrInstantiate() => _ = Instance;

    /// <summary>Stops all sound and lets go of all cue sheets.</summary>
    public static void Dispose()
    {
        var slot = World.Current.Only<Slot>();
        slot.Instance?._lateUpdate.Dispose();
        slot.Instance?._module.Dispose();
        slot.Instance = null;
    }

    public ISoundHandler Play(string? soundKey, float playerVolume = 1) =>
        soundKey?.StartsWith(Spoken, StringComparison.Ordinal) == true
            ? Speak(soundKey, playerVolume)
            : _module.Play(soundKey, playerVolume);

    public ISoundHandler PlaySystemSe(string? cueName) => Active ? Play(cueName) : new FenwaEmptySoundHandler();
    public ISoundHandler PlaySystemSe(SoundParam.SEList cue) => PlaySystemSe(cue.ToString());
    public ISoundHandler PlayScenarioSe(SoundParam.SeScenarioCueName cue) => PlaySystemSe(cue.ToString());

    public ISoundHandler PlayBGM(SoundParam.BGM cue) => PlayBGM(cue.ToString());

    public ISoundHandler PlayBGM(string? cueName)
    {
        if (!Active) return new FenwaEmptySoundHandler();
        _bgmCueName = cueName;
        if (CheckVolume) RestoreBGM();
        return bgm.Change(cueName) ?? new FenwaEmptySoundHandler();
    }

    public void StopBGM()
    {
        _bgmCueName = null;
        bgm.StopAllForLayer();
    }

    [Spare] public string? CurrentCueName() => Active ? _bgmCueName : "";

    public ISoundHandler PlayAmbient(string cueName, float fadeTime = 0) =>
        Active ? env.Play(cueName, fadeTime) : new FenwaEmptySoundHandler();

    public void StopAmbient() => env.StopAll(AmbientFadeTime);
    public void StopAmbient(string soundKey, float fadeoutTime) => env.Stop(soundKey, fadeoutTime);

    /// <summary>
    /// Stops all but the music of layer 0, ambient sounds, and sounds that this or an earlier call spared.
    /// </summary>
    public void StopSe(params IEnumerable<string>? ignoreSoundKeys)
    {
        var lasting = bgm.GetAllForLayer(0).Concat(env.GetAll()).Select(handler => handler.soundKey).ToHashSet();
        foreach (var source in _module.GetActiveSources().Where(source => !lasting.Contains(source.SoundKey!)))
        {
            var isNamed = ignoreSoundKeys?.Contains(source.SoundKey) ?? false;
            source.IgnoreStopSoundSource |= isNamed;
            if (source.IgnoreStopSoundSource)
            {
                SoundLogger.LogFormat("IgnoreStopSoundSource({0}) -> {1}", isNamed ? "A" : "B", source.SoundKey);
                continue;
            }
            SoundLogger.LogFormat("Stop -> {0}", source.SoundKey);
            source.Stop();
        }
    }

    public ISoundLoader CreateLoader() => _module.CreateLoader();
    [Spare] public List<ISoundLoader> GetAllSoundLoader() => _module.GetAllSoundLoader();
    public Task PreLoadAsync(params IEnumerable<string> cueSheetNames) => _module.PreLoadAsync(cueSheetNames);
    public void UnloadPreloadSound(params IEnumerable<string> cueSheetNames) =>
        _module.UnloadPreLoadSound(cueSheetNames);
    [Spare] public void UnloadAllPreloadSound() => _module.UnloadAllPreLoadSound();

    private sealed class Slot
    {
        public SoundManager? Instance;
    }
}
