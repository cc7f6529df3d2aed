/*
 * Lists the bundles of a catalogue that must still be fetched, and keeps one current operation
 * that it steps from the frame's update phase. A new operation and a failed one that is retried
 * both enter through MakeCurrent, which refuses them while the current one runs or is paused.
 * After Dispose nothing steps the operation any more.
 */
using static Tarnel.AddressableBundleDownloadOperationStatus;

namespace Tarnel;

/// <summary>Tells what is missing of a catalogue, and runs one download at a time.</summary>
public sealed class AddressableBundleDownloadManager : IDisposable
{
    internal const string AlreadyRunning = "The download process is already running.";

    private readonly BuiltInContent _builtIn;
    private readonly BundleCache _cache;
    private readonly BundleFetcher _fetcher;
    private readonly IDisposable _step;
    private AddressableBundleDownloadOperation? _current;

    public AddressableBundleDownloadManager(BuiltInContent builtIn, BundleCache cache, BundleFetcher fetcher)
    {
        (_builtIn, _cache, _fetcher) = (builtIn, cache, fetcher);
        var world = World.Current;
        _step = world.On(FramePhase.Update, () => _current?.UpdateRequest(world.RealClock.Delta));
    }

    /// <summary>The bundles that are neither in the program nor in the cache.</summary>
    public IReadOnlyList<AddressableBundleDownloadRequest> CreateDownloadRequests(Catalog catalog) =>
    [
        .. from bundle in catalog.Bundles.DistinctBy(bundle => (CachedBundle)bundle)
           where !_builtIn.Has(bundle)
           let size = _cache.MissingBytes(bundle)
           where size > 0
           select new AddressableBundleDownloadRequest(bundle, size),
    ];

    /// <summary>Fails while another download runs or is paused.</summary>
    public AddressableBundleDownloadOperation Downloads(IReadOnlyList<AddressableBundleDownloadRequest> requests)
    {
        // MakeCurrent goes along as the callback for Retry: a failed operation may have been
        // replaced since, and without becoming current again it would get no more steps.
        var operation = new AddressableBundleDownloadOperation(requests, _fetcher.FetchAsync, MakeCurrent);
        MakeCurrent(operation);
        return operation;
    }

    public void Dispose()
    {
        _current?.Abort();
        _step.Dispose();
    }

    /// <summary>
    /// The throw comes before the assignment, so a refused operation leaves the running one in
    /// place.
    /// </summary>
    private void MakeCurrent(AddressableBundleDownloadOperation operation) =>
        _current =
            _current is { Status: None or Pause } ? throw new InvalidOperationException(AlreadyRunning) : operation;
}
