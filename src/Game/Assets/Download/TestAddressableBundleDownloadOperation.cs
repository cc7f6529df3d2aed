using Tarnel.Engine.Input;
using static Tarnel.AddressableBundleDownloadOperationStatus;

namespace Tarnel;

/// <summary>Developers' switches of the download screens; both are off until the overlay turns them on.</summary>
public static class EnableDummyDownloadFlag
{
    /// <summary>Where nothing is missing, a download is played.</summary>
    public static bool EnabledDummyDownload
    {
        get => Now.HasDummy;
        set => Now.HasDummy = value;
    }

    /// <summary>Plays the first download's movie at every download.</summary>
    public static bool EnabledDownloadMovie
    {
        get => Now.HasMovie;
        set => Now.HasMovie = value;
    }

    private static Switches Now => World.Current.Only<Switches>();

    private sealed class Switches
    {
        public bool HasDummy, HasMovie;
    }
}

/// <summary>
/// Plays a download of a gigabyte, to try the download screens without a server. The key A makes it fail.
/// </summary>
public sealed class TestAddressableBundleDownloadOperation : IAddressableBundleDownloadOperation
{
    public const long DummyTotalByte = 1_000_000_000;

    /// <summary>In milliseconds.</summary>
    public const int UsualTime = 10_000;

    private TestAddressableBundleDownloadOperation(int downloadTime) => RequestCount = downloadTime;

    public event Action? Completed;
    public event Action<Exception>? ErrorOccurred;

    /// <summary>In milliseconds, as is <see cref="CompletedCount"/>.</summary>
    public int RequestCount { get; }
    public int CompletedCount { get; private set; }
    public long TotalBytes => DummyTotalByte;
    public long DownloadedBytes => (long)(TotalBytes * PercentCompleted);
    public double PercentCompleted => CompletedCount < RequestCount ? (double)CompletedCount / RequestCount : 1;
    public AddressableBundleDownloadOperationStatus Status { get; private set; }

    /// <param name="downloadTime">In milliseconds.</param>
    public static TestAddressableBundleDownloadOperation Instantiate(int downloadTime)
    {
        var last = World.Current.Only<Last>();
        if (last.Operation is { Status: not (Succeeded or Failed) })
            throw new InvalidOperationException(AddressableBundleDownloadManager.AlreadyRunning);
        last.Operation = new TestAddressableBundleDownloadOperation(downloadTime);
        last.Operation.RunAsync().Forget();
        return last.Operation;
    }

    public static IReadOnlyList<AddressableBundleDownloadRequest> CreateDummyRequests() =>
        [new(new BundleInfo("dummy.bundle", DummyTotalByte, new string('0', 64), []), DummyTotalByte)];

    public void Pause()
    {
        if (Status == None) Status = AddressableBundleDownloadOperationStatus.Pause;
    }

    /// <summary>Ends a pause; what has failed is not played again.</summary>
    public void Retry()
    {
        if (Status == AddressableBundleDownloadOperationStatus.Pause) Status = None;
    }

    public void Abort()
    {
        if (Status != Succeeded) Status = Failed;
    }

    private async Task RunAsync()
    {
        var (world, seconds, end) = (World.Current, 0.0, Succeeded);
        do
        {
            await Wait.NextFrame();
            if (Status == Failed) return;
            if (Status == None) CompletedCount = (int)((seconds += world.RealClock.Delta) * 1000);
            if (!world.Input.WasPressed(Key.A)) continue;
            end = Failed;
            ErrorOccurred?.Invoke(new AddressableBundleDownloadException("Test Exception"));
        }
        while (CompletedCount < RequestCount);
        Status = end;
        Completed?.Invoke();
    }

    private sealed class Last
    {
        public TestAddressableBundleDownloadOperation? Operation;
    }
}
