namespace Tarnel;

public static class AssetLoaderUtility
{
    /// <summary>
    /// A node that loads when all its children have completed. Without a callback a failure is logged.
    /// </summary>
    [Spare] public static SynchronizingObject ToSynchronizingObject<T>(
        this IAssetLoader<T> loader, Action<Exception>? onFailed = null)
        where T : class? =>
        new(async node =>
        {
            try
            {
                await loader.UseAsync();
            }
            catch (Exception e)
            {
                if (e is not OperationCanceledException) (onFailed ?? DefaultLogger.LogException)(e);
                node.Fail(e);
                return;
            }
            node.Complete();
        });

    /// <summary>Gives the use back, if there is a loader, and forgets the loader.</summary>
    public static void SafeUnload<TLoader>(ref TLoader? loader) where TLoader : class, IAssetLoader
    {
        var held = loader;
        loader = null;
        held?.Unload();
    }

    public static void SafeUnload<TLoader>(TLoader?[]? loaders) where TLoader : class, IAssetLoader
    {
        for (var i = 0; i < loaders?.Length; i++) SafeUnload(ref loaders[i]);
    }
}
