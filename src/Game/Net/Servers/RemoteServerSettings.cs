namespace Tarnel;

/// <summary>The values of "settings/servers.json".</summary>
public sealed class RemoteServerSettings(ServersFile file) : IServerSettings
{
    public string AppId_JP => file.Regions["JP"].AppId;
    public string AppId_US => file.Regions["US"].AppId;
    public string AppId_EU => file.Regions["EU"].AppId;
    public string AppId_AP => file.Regions["AP"].AppId;
    public string AppSecret_JP => file.Regions["JP"].AppSecret;
    public string AppSecret_US => file.Regions["US"].AppSecret;
    public string AppSecret_EU => file.Regions["EU"].AppSecret;
    public string AppSecret_AP => file.Regions["AP"].AppSecret;
    public string WyvServerRegionCode_JP => file.Regions["JP"].PlatformRegion;
    public string WyvServerRegionCode_US => file.Regions["US"].PlatformRegion;
    public string WyvServerRegionCode_EU => file.Regions["EU"].PlatformRegion;
    public string WyvServerRegionCode_AP => file.Regions["AP"].PlatformRegion;
    public string AppScramble => XORScrambler.Decoder.Decode(file.AppScramble[0], file.AppScramble[1]);
    public string ApiServerHost => Current.Api;
    public string MaintenanceUrl => Current.Maintenance;
    public string WebHtmlHost => Current.Web;

    private RegionServers Current => file.Regions[TPRegion.CurrentRegion.Code];
}
