namespace Tarnel;

/// <summary>Tells analytics of the download of content.</summary>
public sealed class LogAnalytics
{
    private long downloadStartTimeStamp;

    public double downloadSizeMb { get; set; }

    public void LogDownloadStart()
    {
        downloadStartTimeStamp = ServerTime.UnixSeconds;
        FirebaseSetting.LogEvent("asset_download_start", new()
        {
            ["start_timestamp"] = downloadStartTimeStamp,
            ["size_mb"] = downloadSizeMb,
        });
    }

    public void LogDownloadFinish() => FirebaseSetting.LogEvent("asset_download_finish", new()
    {
        ["start_timestamp"] = downloadStartTimeStamp,
        ["finish_timestamp"] = ServerTime.UnixSeconds,
        ["size_mb"] = downloadSizeMb,
    });
}
