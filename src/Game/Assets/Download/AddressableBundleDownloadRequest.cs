namespace Tarnel;

/// <param name="DownloadSize">The bytes that were missing when the request was made.</param>
public sealed record AddressableBundleDownloadRequest(BundleInfo Location, long DownloadSize);

public static class AddressableBundleDownloadRequestExtensions
{
    public static long GetTotalDownloadSize(this IEnumerable<AddressableBundleDownloadRequest> requests) =>
        requests.Sum(request => request.DownloadSize);
}
