namespace Tarnel;

/// <summary>The raw values by region. The last three follow the current region themselves.</summary>
public interface IServerSettings
{
    string AppId_JP { get; }
    string AppId_US { get; }
    string AppId_EU { get; }
    string AppId_AP { get; }
    string AppSecret_JP { get; }
    string AppSecret_US { get; }
    string AppSecret_EU { get; }
    string AppSecret_AP { get; }
    string WyvServerRegionCode_JP { get; }
    string WyvServerRegionCode_US { get; }
    string WyvServerRegionCode_EU { get; }
    string WyvServerRegionCode_AP { get; }
    string AppScramble { get; }
    string ApiServerHost { get; }
    string MaintenanceUrl { get; }
    string WebHtmlHost { get; }
}
