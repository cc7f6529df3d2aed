using MasterConverter;
using Tarnel.Engine.Content;

namespace Tarnel.Master;

/// <summary>A table together with its texts.</summary>
public sealed record CompositeMasterContainer<T>(T Container, MasterLocalizationContainer LocalizationContainer);

/// <summary>
/// Loads a table and, for itself alone, that table's texts in the language that was current when it was made.
/// </summary>
public sealed class CompositeMasterAssetLoader<T>(MasterAssetLoader<T> table, TableReader tables) : IAssetLoader<T>
    where T : class, IMasterContainer<T>, new()
{
    private readonly string _textAddress = MasterAddressableAssetAddressResolver.ToTextAddress(
        TPLanguage.CurrentLanguage, typeof(T).Name.Replace("Container", ""));

    private Task<CompositeMasterContainer<T>>? _load;

    /// <summary>Null until both are loaded.</summary>
    public CompositeMasterContainer<T>? Container => _load is { IsCompletedSuccessfully: true } ? _load.Result : null;

    public T? asset => Container?.Container;
    public MasterLocalizationContainer? L10NContainer => Container?.LocalizationContainer;
    public bool running => _load is { IsCompleted: false };

    /// <summary>Fails when either of the two does; the next call tries again.</summary>
    public Task<CompositeMasterContainer<T>> LoadAsync() =>
        _load is { IsFaulted: false, IsCanceled: false } ? _load : _load = LoadBothAsync();

    public void Unload()
    {
        _load = null;
        table.Unload();
    }

    public void ForceUnload() => Unload();

    async Task<T> IAssetLoader<T>.UseAsync() => (await LoadAsync()).Container;

    private async Task<CompositeMasterContainer<T>> LoadBothAsync() =>
        new(await table, await tables.ReadAsync<MasterLocalizationContainer>(_textAddress));
}
