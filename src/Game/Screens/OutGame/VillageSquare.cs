namespace Tarnel;

/// <summary>
/// Keeps the square and its people loaded while the player is in the village: home and every hub make their own copy,
/// and none of them waits for it to be built.
/// </summary>
public sealed class VillageSquare
{
    public const string UsualAddress = "stages/" + SceneName;

    private const string SceneName = "MainScene";

    private readonly Dictionary<string, PrimitiveAssetLoader<Template>> _kept = [];

    /// <summary>An empty scene takes the place of whatever is open.</summary>
    public async Task OpenAsync()
    {
        if (_kept.Count == 0) World.Current.Scenes.Open(SceneName);
        await Load(await FieldScript.SquareAsync());
    }

    public void Keep(IEnumerable<string> addresses)
    {
        foreach (var address in addresses) Load(address).Forget();
    }

    public void Close()
    {
        foreach (var loader in _kept.Values) loader.ForceUnload();
        _kept.Clear();
    }

    /// <summary>What can't be had is reported by the script that needs it.</summary>
    private async Task Load(string address)
    {
        if (!_kept.TryGetValue(address, out var loader))
            _kept[address] = loader = PrimitiveAssetLoader<Template>.Instantiate(address);
        if (loader.asset is null) await ((Task)loader.UseAsync()).Settled();
    }
}
