namespace Tarnel;

/// <summary>The ids of what a test account is given.</summary>
public sealed class SetupIds
{
    public const string SetupCharacterIds = "Debug/SetupCharacterIds", SetupMemoryGemIds = "Debug/SetupMemoryGemIds";

    [Field] public List<long> idList { get; set; } = [];

    public static async Task<List<long>> LoadAsync(AssetStore assets, string address)
    {
        assets.AddData<SetupIds>();
        var loader = PrimitiveAssetLoader<SetupIds>.Instantiate(address);
        try
        {
            await loader.UseAsync();
            return loader.asset!.idList;
        }
        finally
        {
            loader.ForceUnload();
        }
    }
}
