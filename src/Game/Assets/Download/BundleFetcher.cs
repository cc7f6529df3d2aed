namespace Tarnel;

/// <summary>
/// Brings bundles from the current region's server into the cache. All who want a bundle share one transfer, and every
/// failure is an <see cref="AddressableBundleDownloadException"/>.
/// </summary>
public sealed class BundleFetcher(BundleCache cache) : IDisposable
{
    private const int LargestCatalog = 64 << 20;

    private readonly Dictionary<string, Task<bool>> _waits = [];
    private readonly List<Task> _transfers = [];
    private readonly CancellationTokenSource _end = new();

    /// <summary>How long the server may stay silent.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(25);

    public Task FetchAsync(BundleInfo bundle)
    {
        if (_waits.TryGetValue(bundle.Digest, out var wait) && !wait.IsCompleted) return wait;
        if (cache.Has(bundle)) return Task.CompletedTask;
        return _waits[bundle.Digest] = Run(bundle.InternalId, async transfer =>
        {
            await transfer.ToFileAsync(bundle, cache.PartOf(bundle));
            WholeFile.Replace(cache.PathOf(bundle), by: cache.PartOf(bundle));
            return true;
        });
    }

    /// <summary>A small file, such as a catalogue, by its path below the server's folder.</summary>
    public Task<byte[]> GetAsync(string path) => Run(path, transfer => transfer.ToMemoryAsync(LargestCatalog));

    /// <summary>Cuts all transfers. What they have written stays, for the next to go on from.</summary>
    public void Dispose()
    {
        _end.Cancel();
        // They must have let go of their files.
        Task.WaitAny([Task.WhenAll(_transfers)], Patience);
    }

    private Task<T> Run<T>(string path, Func<Transfer, Task<T>> work)
    {
        var transfer = new Transfer(new Uri(RemoteCDNSettings.RemoteUrl + path), Patience, _end.Token);
        var running = Task.Run(async () =>
        {
            try
            {
                return await work(transfer);
            }
            catch (Exception e) when (!_end.IsCancellationRequested)
            {
                var why = e is OperationCanceledException ? "the server stays silent" : e.Message;
                throw new AddressableBundleDownloadException($"{path} can't be downloaded: {why}", e);
            }
            finally
            {
                transfer.Dispose();
            }
        });
        _transfers.RemoveAll(other => other.IsCompleted);
        _transfers.Add(running);
        return World.Current.Outside.Follow(running);
    }
}
