/*
 * Hands the asset hash from an answer's headers to the listeners of the current World, before the
 * request that brought it returns its result.
 */
namespace HTTPComm;

/// <summary>Tells the asset hash that each verified answer announces.</summary>
public static class AssetHashSetEvent
{
    public static event Action<string>? OnSetAssetHash
    {
        add => World.Current.Only<Listeners>().All += value;
        remove => World.Current.Only<Listeners>().All -= value;
    }

    public static void SetAssetHash(string assetHash) => World.Current.Only<Listeners>().All?.Invoke(assetHash);

    private sealed class Listeners
    {
        public Action<string>? All;
    }
}
