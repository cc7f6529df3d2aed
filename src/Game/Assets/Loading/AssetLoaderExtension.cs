using System.Runtime.CompilerServices;

namespace Tarnel;

/// <summary>
/// The ways to wait for a loader. Each ends: with the asset, with the failure, or cancelled by an unload.
/// </summary>
public static class AssetLoaderExtension
{
    public const string IgnoreAssetErrorsPrefsKeyName = "Tarnel.IgnoreAssetErrors";

    /// <summary>A developer's switch: failed loads show no error dialog.</summary>
    public static bool IsIgnoreAssetErrors
    {
        get => GameServices.Get<PreferenceStore>().GetInt(IgnoreAssetErrorsPrefsKeyName) > 0;
        set => GameServices.Get<PreferenceStore>().SetInt(IgnoreAssetErrorsPrefsKeyName, value ? 1 : 0);
    }

    /// <summary>Begins one use. A failure is shown to the player, and fails the task.</summary>
    public static async Task<T> LoadAsync<T>(this IAssetLoader<T> loader) where T : class?
    {
        try
        {
            return await loader.UseAsync();
        }
        catch (AssetLoadException e) when (!IsIgnoreAssetErrors)
        {
            GameServices.Get<ErrorManager>().HandleClientError(ClientError.AssetLoader, e);
            throw;
        }
    }

    /// <summary>Begins one use. Neither callback runs when the loader is unloaded before its asset is there.</summary>
    public static void Load<T>(
        this IAssetLoader<T> loader, Action<IAssetLoader<T>>? onSuccess = null, Action<Exception>? onFailed = null)
        where T : class?
    {
        Run().Forget("A loader's callback");

        async Task Run()
        {
            try
            {
                await loader.UseAsync();
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                onFailed?.Invoke(e);
                return;
            }
            onSuccess?.Invoke(loader);
        }
    }

    /// <summary>"await loader" begins a use only when the asset isn't there yet.</summary>
    public static TaskAwaiter<T> GetAwaiter<T>(this IAssetLoader<T> loader) where T : class? =>
        loader.GetAwaiter(CancellationToken.None).GetAwaiter();

    /// <param name="unloadOnCancel">Whether a cancelled wait gives back the use that it began.</param>
    public static async Task<T> GetAwaiter<T>(
        this IAssetLoader<T> loader, CancellationToken ct, bool unloadOnCancel = true)
        where T : class?
    {
        if (loader.asset is { } asset) return asset;
        ct.ThrowIfCancellationRequested();
        var use = loader.UseAsync();
        try
        {
            return await use.WaitAsync(ct);
        }
        catch (OperationCanceledException) when (unloadOnCancel && !use.IsCanceled)
        {
            loader.Unload();
            throw;
        }
    }
}
