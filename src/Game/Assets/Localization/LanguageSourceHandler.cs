namespace Tarnel;

/// <summary>
/// Loads the language source and has texts translated with it. The last one loaded serves until another is there: what
/// stays on the screen through a return to the title keeps its words.
/// </summary>
public sealed class LanguageSourceHandler : IDisposable
{
    private PrimitiveAssetLoader<LanguageSource>? _loader;

    public async Task InitializeIfNeedAsync()
    {
        _loader ??= PrimitiveAssetLoader<LanguageSource>.Instantiate(LanguageSource.Address);
        QRBLocalize.Install(await _loader);
    }

    /// <summary>Loads it anew, from the catalogue that is active now.</summary>
    public Task RefreshAsync()
    {
        UnloadLanguageSource();
        return InitializeIfNeedAsync();
    }

    public void UnloadLanguageSource()
    {
        if (!AssetLoadObserver.isInstanceNull) _loader?.ForceUnload();
        _loader = null;
    }

    public void Dispose() => UnloadLanguageSource();
}
