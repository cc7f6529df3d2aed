namespace Tarnel;

/// <summary>
/// Loads the largest views while the title goes, when there is little else to do. They outlast the unloading that ends
/// the sign-in only where the catalogue is still the one that they came from.
/// </summary>
public sealed class TemplatesAhead(AssetStore assets, AddressableAssetLocationManager locations) : IRunResource, IReset
{
    /// <summary>Longer than all frames that one picture may have to catch up on, so that none bears two loads.</summary>
    public const double Pause = 0.07;

    private static readonly string[] Addresses =
    [
        UIAssetLoader<UIQuestEpisodeView>.Address, UIAssetLoader<UIQuestSelectionView>.Address,
        UIAssetLoader<UIPartyBuildView>.Address, UIAssetLoader<UIPartyFormationView>.Address,
        UIAssetLoader<UIQuestSortiePrepView>.Address, UIAssetLoader<UICharacterDetailsView>.Address,
        UIAssetLoader<UIMemoryGemDetailsView>.Address, UIAssetLoader<UIEquipmentChangeView>.Address,
    ];

    private readonly List<Asset<Template>> _held = [];
    private CancellationTokenSource? _use;
    private Catalog? _catalog;

    private bool IsCurrent => _catalog == locations.ActiveResourceLocator;

    public async Task LoadAsync()
    {
        if (_use is not null) return;
        (_use, _catalog) = (new CancellationTokenSource(), locations.ActiveResourceLocator);
        var end = _use.Token;
        foreach (var address in Addresses)
        {
            if (!IsCurrent) break;
            _held.Add(assets.Load<Template>(address));
            await Wait.RealSeconds(Pause, end);
        }
    }

    /// <summary>Whoever uses one by now keeps it loaded himself.</summary>
    public void LetGo()
    {
        _use?.Cancel();
        _use?.Dispose();
        _use = null;
        foreach (var held in _held) held.Dispose();
        _held.Clear();
    }

    void IReset.Reset() => LetGo();

    void IRunResource.Release()
    {
        if (!IsCurrent) LetGo();
    }
}
