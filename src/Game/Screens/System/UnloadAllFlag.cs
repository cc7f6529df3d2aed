namespace Tarnel;

/// <summary>What the states before and after an unloading of everything tell each other.</summary>
public sealed class UnloadAllFlag
{
    private bool _isAfterUnloadAll, _shouldDeleteSoundCache, _shouldSkipSetup;

    public static bool IsAfterUnloadAll { get => Now._isAfterUnloadAll; set => Now._isAfterUnloadAll = value; }

    public static bool ShouldDeleteSoundCache
    {
        get => Now._shouldDeleteSoundCache;
        set => Now._shouldDeleteSoundCache = value;
    }

    /// <summary>The game begins with its start-up screens all the same.</summary>
    public static bool ShouldSkipSetup { get => Now._shouldSkipSetup; set => Now._shouldSkipSetup = value; }

    private static UnloadAllFlag Now => World.Current.Only<UnloadAllFlag>();
}
