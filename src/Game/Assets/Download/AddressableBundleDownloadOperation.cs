/*
 * Steps a download on with each UpdateRequest: a call counts down a wait, ends the download,
 * starts one fetch or puts the failed requests back in the queue. A request goes from _remaining
 * to a running fetch, then either counts as completed or lands in _failed. The queue, the
 * failures, WorkingCount and CompletedCount therefore add up to RequestCount between calls.
 */
using static Tarnel.AddressableBundleDownloadOperationStatus;

namespace Tarnel;

/// <summary>
/// Fetches bundles ten at a time, one more each frame. Those that failed are tried again when all others have ended,
/// five times at most. Its pauses are real seconds.
/// </summary>
public sealed class AddressableBundleDownloadOperation : IAddressableBundleDownloadOperation
{
    public const int Capacity = 10;
    public const int MAX_RETRY_COUNT = 5;
    /// <summary>
    /// Compared with _failed, which is emptied for each new round, so it limits the failures of one
    /// round and not of the whole download.
    /// </summary>
    public const int MAX_FAILED_COUNT = 1500;

    private const double WaitWhenFull = 0.1;
    private const double WaitAfterFailure = 1;

    private readonly Queue<AddressableBundleDownloadRequest> _remaining;
    private readonly List<AddressableBundleDownloadRequest> _failed = [];
    private readonly Func<BundleInfo, Task> _fetch;
    private readonly Action<AddressableBundleDownloadOperation> _resuming;
    private int _retryCount;
    private double _waitTime;
    private Exception? _lastException;

    /// <param name="resuming">Asked before it goes on after a failure; throws when it must not.</param>
    internal AddressableBundleDownloadOperation(
        IReadOnlyList<AddressableBundleDownloadRequest> requests, Func<BundleInfo, Task> fetch,
        Action<AddressableBundleDownloadOperation> resuming)
    {
        (_remaining, _fetch, _resuming) = (new(requests), fetch, resuming);
        RequestCount = requests.Count;
        TotalBytes = requests.GetTotalDownloadSize();
    }

    public event Action? Completed;
    public event Action<Exception>? ErrorOccurred;

    public int RequestCount { get; }
    public int CompletedCount { get; private set; }
    public long TotalBytes { get; }
    public long DownloadedBytes { get; private set; }
    public double PercentCompleted => RequestCount == 0 ? 1 : (double)CompletedCount / RequestCount;
    public AddressableBundleDownloadOperationStatus Status { get; private set; }

    /// <summary>How many bundles are on their way.</summary>
    public int WorkingCount { get; private set; }

    public void Pause()
    {
        if (Status == None) Status = AddressableBundleDownloadOperationStatus.Pause;
    }

    public void Retry()
    {
        if (Status is None or Succeeded) return;
        if (Status == Failed)
        {
            // Comes first because it may throw: the status is then still Failed, and the failed
            // requests stay where they are for a later Retry.
            _resuming(this);
            _retryCount = 0;
        }
        Requeue();
        Status = None;
    }

    public void Abort()
    {
        if (Status != Succeeded) Status = Failed;
    }

    internal void UpdateRequest(double seconds)
    {
        // Stands before the status check, so a wait runs down during a pause too. The call that
        // uses it up still returns: 0.1 at 0.04 a frame takes three calls, and the fourth acts.
        if (_waitTime > 0)
        {
            _waitTime -= seconds;
            return;
        }
        if (Status != None) return;
        if (CompletedCount == RequestCount)
        {
            Status = Succeeded;
            Completed?.Invoke();
        }
        else if (_failed.Count > MAX_FAILED_COUNT) GiveUp();
        else if (_remaining.Count > 0) StartNext();
        else if (WorkingCount == 0) RetryFailed();
    }

    private void StartNext()
    {
        if (WorkingCount >= Capacity) return;
        if (++WorkingCount == Capacity) _waitTime = WaitWhenFull;
        // The count has to rise before this call: a bundle that is in the cache by now completes
        // inside it and lowers WorkingCount again at once.
        FetchAsync(_remaining.Dequeue()).Forget();
        DefaultLogger.LogFormat(
            "add download remain:{0} failed:{1} working: {2} wait:{3}",
            _remaining.Count, _failed.Count, WorkingCount, Math.Max(_waitTime, 0));
    }

    private async Task FetchAsync(AddressableBundleDownloadRequest request)
    {
        try
        {
            await _fetch(request.Location);
            CompletedCount++;
            DownloadedBytes += request.DownloadSize;
        }
        catch (Exception e)
        {
            _failed.Add(request);
            _lastException = e;
            // Once a round: with a pause for each bundle, a dead line would hold the player for minutes.
            if (_failed.Count == 1) _waitTime = WaitAfterFailure;
        }
        WorkingCount--;
    }

    private void RetryFailed()
    {
        // The first run and five retries make six tries for a bundle; then it gives up.
        if (++_retryCount > MAX_RETRY_COUNT)
        {
            GiveUp();
            return;
        }
        Requeue();
        DefaultLogger.LogFormat("retry failed request {0}/{1}", _retryCount, MAX_RETRY_COUNT);
    }

    private void Requeue()
    {
        foreach (var request in _failed) _remaining.Enqueue(request);
        _failed.Clear();
    }

    private void GiveUp()
    {
        Abort();
        // Not null here: both ways to this point need at least one entry in _failed, and each
        // entry sets the exception.
        ErrorOccurred?.Invoke(_lastException!);
    }
}
