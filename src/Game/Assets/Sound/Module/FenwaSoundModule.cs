/*
 * Plays cues by key over a fixed pool of sources, holds preloaded cue sheets, and combines the
 * stored and the temporary volume of each category. Play looks the key up in the table, takes a
 * free source and lets that source's own loader see to the sheet, so the handle it returns may
 * still be loading. The loaders share one CueSheetManager. Category volumes go to the engine,
 * while the volume given to Play belongs to the single handle.
 */
using Tarnel.Engine.Sound;

namespace Tarnel;

public sealed class FenwaSoundModule : ISoundModule
{
    /// <summary>
    /// The size of the pool, and so the most cues at once: with 48 sources busy, the 49th play gets
    /// an empty handle.
    /// </summary>
    public const int CueSheetLoadMaxSize = 48;
    public const float DefaultSystemVolume = 0.5f;

    /// <summary>
    /// The category name follows without a separator, as in "CategoryVolumeBGM". If the prefix or a
    /// category's name changes, stored settings are no longer found and the default applies.
    /// </summary>
    private const string VolumeKey = "FenwaSound.CueSoundModule.CategoryVolume";

    private readonly PreferenceStore _preferences;
    private readonly CueSheetManager _cueSheetManager;
    private readonly List<FenwaSoundSource> _sourceList = [];
    private readonly Dictionary<string, FenwaSoundLoader> _retained = [];
    private readonly Dictionary<string, float> _internalVolumes = [];
    private readonly HashSet<string> _missing = [];
    /// <summary>
    /// Raised before each use, so the first stamp is 1 and a source that never played, still at 0,
    /// comes before all used ones.
    /// </summary>
    private long _reuseCounter;

    public FenwaSoundModule(AssetStore assets, PreferenceStore preferences)
    {
        _preferences = preferences;
        _cueSheetManager = new CueSheetManager(assets);
        for (var i = 0; i < CueSheetLoadMaxSize; i++) _sourceList.Add(new FenwaSoundSource(new(_cueSheetManager)));
    }

    /// <summary>Ends when the key table has loaded or failed; until then no key exists.</summary>
    public Task Ready => _cueSheetManager.Ready;

    /// <summary>What was asked for in vain.</summary>
    public IReadOnlyCollection<string> Missing => _missing;

    public SoundKeyTable KeyTable => _cueSheetManager.KeyTable;

    public ISoundLoader CreateLoader() => new FenwaSoundLoader(_cueSheetManager);

    public bool ExistsSoundKey(string soundKey) => KeyTable.ExistsSoundKey(soundKey);

    public ISoundHandler Play(string? soundKey, float volume)
    {
        if (string.IsNullOrEmpty(soundKey)) return Refuse("soundKeyが空です");
        if (!ExistsSoundKey(soundKey))
        {
            // Until the table is there every key looks missing, so none is recorded before that.
            // Add is true only for a new key, which limits the warning to one per key.
            if (Ready.IsCompleted && _missing.Add(soundKey)) Log.Warning($"There is no sound {soundKey}");
            return Refuse($"{soundKey} は音源にありませんでした");
        }
        return GetReusableSource(KeyTable.GetCueSheetName(soundKey))?.Play(soundKey, volume, ++_reuseCounter)
            ?? Refuse("Sound Sourceが取得できませんでした");
    }

    /// <summary>Those that play, and those that will when their sheet is there.</summary>
    public IEnumerable<FenwaSoundSource> GetActiveSources() => _sourceList.Where(source => source.IsBusy);

    public List<ISoundLoader> GetAllSoundLoader() =>
        [.. KeyTable.List.Select(entry => new FenwaSoundLoader(_cueSheetManager).LoadOnly(entry.SoundKey))];

    public Task PreLoadAsync(IEnumerable<string> cueSheetNames) =>
        Task.WhenAll(cueSheetNames.Where(name => !string.IsNullOrEmpty(name)).Select(Retain));

    public void UnloadPreLoadSound(IEnumerable<string> cueSheetNames)
    {
        foreach (var name in cueSheetNames.OfType<string>())
        {
            // A name that isn't held is skipped; nulls were dropped above, as Remove would throw
            // on them.
            if (_retained.Remove(name, out var loader)) loader.Unload();
        }
    }

    /// <summary>
    /// Passes a copy of the keys, because the call removes entries while it walks through them.
    /// </summary>
    public void UnloadAllPreLoadSound() => UnloadPreLoadSound([.. _retained.Keys]);

    public float GetInternalVolume(string category) => _internalVolumes.GetValueOrDefault(category, 1);
    public float GetSystemVolume(string category) => _preferences.GetFloat(VolumeKey + category, DefaultSystemVolume);
    public float GetVolume(string category) => GetSystemVolume(category) * GetInternalVolume(category);

    public void SetInternalVolume(string category, float volume)
    {
        _internalVolumes[category] = volume;
        Apply(category);
    }

    public void SetSystemVolume(string category, float volume)
    {
        _preferences.SetFloat(VolumeKey + category, volume);
        Apply(category);
    }

    public void Dispose()
    {
        // Disposing the latest handle also unloads the source's sheet. A source that never played
        // has no handle.
        foreach (var source in _sourceList) source.Handle?.Dispose();
        UnloadAllPreLoadSound();
    }

    private static ISoundHandler Refuse(string why)
    {
        SoundSourceLogger.Log(why);
        return new FenwaEmptySoundHandler();
    }

    /// <summary>
    /// The engine holds only the product, so each change of either factor must end here: 0.5 stored
    /// and 0.5 internal give 0.25. A stored setting takes effect only after such a call, which
    /// SoundManager's constructor makes for each category.
    /// </summary>
    private void Apply(string category) => World.Current.Sound.Category(category).Volume = GetVolume(category);

    private Task Retain(string name)
    {
        // One loader per name, however often it is preloaded, so a single unload lets go of the
        // sheet.
        if (!_retained.TryGetValue(name, out var loader)) _retained[name] = loader = new(_cueSheetManager);
        return loader.RetainCueSheetAsync(name);
    }

    /// <summary>A free source that holds the sheet, or else the one that has been free for longest.</summary>
    private FenwaSoundSource? GetReusableSource(string cueSheetName)
    {
        FenwaSoundSource? oldest = null;
        foreach (var source in _sourceList)
        {
            if (source.IsBusy) continue;
            if (source.CueSheetName == cueSheetName) return source;
            // UsedOrder is stamped when a play starts. Of free sources with 0, 3 and 7, none
            // holding the sheet, the one with 0 is taken, so loaded sheets stay while unused
            // sources remain.
            if (oldest is null || source.UsedOrder < oldest.UsedOrder) oldest = source;
        }
        return oldest;
    }
}
