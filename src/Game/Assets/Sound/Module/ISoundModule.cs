namespace Tarnel;

/// <summary>Plays cues by their names, and keeps the volumes of their categories.</summary>
public interface ISoundModule : IDisposable
{
    /// <summary>A loader that its caller owns. It needs the key table.</summary>
    ISoundLoader CreateLoader();

    /// <summary>What can't be played gives an empty handle.</summary>
    ISoundHandler Play(string? soundKey, float volume);

    /// <summary>Holds cue sheets until they are unloaded by name. Fails when one of them can't be loaded.</summary>
    Task PreLoadAsync(IEnumerable<string> cueSheetNames);
    void UnloadPreLoadSound(IEnumerable<string> cueSheetNames);
    void UnloadAllPreLoadSound();

    /// <summary>The game's own attenuation, for fades and scenes.</summary>
    void SetInternalVolume(string category, float volume);
    float GetInternalVolume(string category);

    /// <summary>The player's setting, which is stored.</summary>
    void SetSystemVolume(string category, float volume);
    float GetSystemVolume(string category);

    /// <summary>The product of both.</summary>
    float GetVolume(string category);

    bool ExistsSoundKey(string soundKey);

    /// <summary>A loader for each key, waiting to be started.</summary>
    List<ISoundLoader> GetAllSoundLoader();
}
