namespace Tarnel;

/// <summary>
/// Collects every address that loaders are asked for until it is disposed, to make lists of the content in use.
/// </summary>
public sealed class AddressCollectManager : IDisposable
{
    private readonly AssetLoadObserver _observer = AssetLoadObserver.GetInstance();
    private readonly SortedSet<string> _addresses = new(StringComparer.Ordinal);

    public AddressCollectManager() => _observer.OnRequestLoad += AddEntry;

    public IReadOnlyList<string> GetAddressCollection() => [.. _addresses];

    public void AddEntry(string address) => _addresses.Add(address.ToLowerInvariant());

    public void Dispose() => _observer.OnRequestLoad -= AddEntry;
}
