using Tarnel.Engine.Sound;

namespace Tarnel;

/// <summary>
/// Finds cue sheets. The asset store counts their uses: a sheet stays as long as any loader holds it.
/// </summary>
public sealed class CueSheetManager
{
    private readonly AssetStore _assets;
    private readonly Dictionary<string, string> _addresses = [];

    public CueSheetManager(AssetStore assets)
    {
        _assets = assets;
        Ready = LoadKeyTableAsync();
    }

    /// <summary>Empty until it has loaded, and when that failed.</summary>
    public SoundKeyTable KeyTable { get; private set; } = new([]);

    public Task Ready { get; }

    public static void AddKindsTo(AssetStore assets) => assets
        .AddData<SoundKeyTable>()
        .Add(async context => CueSheet.Read(await context.ReadAsync(context.Address + CueSheet.Extension)));

    /// <summary>Begins a use, which its caller ends by disposing it.</summary>
    public Asset<CueSheet> AddReference(string cueSheetName) => _assets.Load<CueSheet>(
        _addresses.GetValueOrDefault(cueSheetName) ?? (_addresses[cueSheetName] = CueSheet.AddressOf(cueSheetName)));

    private async Task LoadKeyTableAsync()
    {
        using var table = _assets.Load<SoundKeyTable>(SoundKeyTable.Address);
        try
        {
            KeyTable = await table;
        }
        catch (Exception e)
        {
            Log.Error($"There will be no sound: {e.Message}");
        }
    }
}
