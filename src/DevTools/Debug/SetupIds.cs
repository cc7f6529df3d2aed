namespace Tarnel;

/// <summary>The ids of what a test account is given, in a document that is named as its class.</summary>
public abstract class SetupIds
{
    [Field] public List<long> idList { get; set; } = [];

    public static async Task<List<long>> LoadAsync<T>() where T : SetupIds
    {
        var loader = PrimitiveAssetLoader<T>.Instantiate($"Debug/{typeof(T).Name}");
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

public sealed class SetupCharacterIds : SetupIds;
public sealed class SetupMemoryGemIds : SetupIds;
