namespace Tarnel;

public enum AddressableBundleDownloadOperationStatus
{
    /// <summary>Running.</summary>
    None,
    Pause,
    Succeeded,
    Failed,
}

/// <summary>A download of many bundles, as a screen watches and steers it.</summary>
public interface IAddressableBundleDownloadOperation
{
    event Action? Completed;

    /// <summary>Raised when it gives up; single failures are tried again and told to nobody.</summary>
    event Action<Exception>? ErrorOccurred;

    int RequestCount { get; }
    int CompletedCount { get; }
    long TotalBytes { get; }

    /// <summary>Grows with each bundle that is complete.</summary>
    long DownloadedBytes { get; }

    /// <summary>The share of the requests that are done, from 0 to 1.</summary>
    double PercentCompleted { get; }
    AddressableBundleDownloadOperationStatus Status { get; }

    void Pause();

    /// <summary>Goes on after a pause or a failure.</summary>
    void Retry();

    /// <summary>Starts nothing more; what is on its way still arrives. Does nothing after a success.</summary>
    void Abort();
}
