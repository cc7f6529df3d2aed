namespace Tarnel;

/// <summary>Lets go of all that the run has loaded. A step that fails keeps no other from its turn.</summary>
public sealed class UnloadAllState : VkoStateBehaviour
{
    private const float BGMFadeTime = 0.3f;

    [Field] public StateLink nextState = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        await Wait.NextFrame(visit);
        World.Guard(this, "Fading the music", () => SoundManager.Instance.FadeBGM(BGMFadeTime, 0));
        await Wait.Seconds(BGMFadeTime, visit);

        Action[] steps =
        [
            ReleaseResources, () => container.Resolve<LanguageSourceHandler>().Dispose(), UIViewPool.Release,
            SoundManager.Dispose, DeleteSoundCache, AddressableManager.ReleaseAll,
        ];
        foreach (var step in steps) World.Guard(this, step.Method.Name, step);
        UnloadAllFlag.IsAfterUnloadAll = true;
        Follow(nextState);
    }

    private static void DeleteSoundCache()
    {
        if (!UnloadAllFlag.ShouldDeleteSoundCache) return;
        UnloadAllFlag.ShouldDeleteSoundCache = false;
        SoundCacheLoader.DeleteAllSoundCache();
    }

    private void ReleaseResources()
    {
        foreach (var resource in container.ResolveAll<IRunResource>())
            World.Guard(resource, "Release", resource.Release);
    }
}
