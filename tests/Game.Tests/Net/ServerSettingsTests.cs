using Tarnel.Master;

namespace Tarnel.Tests.Net;

public sealed class ServerSettingsTests : IDisposable
{
    private readonly string _directory = Directory.CreateTempSubdirectory("tarnel-settings-").FullName;

    public void Dispose()
    {
        (TPRegion.CurrentRegion, TPLanguage.CurrentLanguage) = (TPRegion.Japan, TPLanguage.Japanese);
        Directory.Delete(_directory, recursive: true);
    }

    [Theory]
    [InlineData("EU", "ko", "http://127.0.0.1:7/", "US", "http://127.0.0.1:7/html/ko/terms.html", "http://127.0.0.1:7/html/contact.html?action=inquiry_form&app_id=4&lang=ko&version=1.10.0(abc-ja)")]
    [InlineData("AP", "en", "https://ap.example/", "JP", "http://127.0.0.1:7/html/en/terms.html", "http://127.0.0.1:7/html/contact.html?action=inquiry_form&app_id=2&version=1.10.0(abc-ja)")]
    public void Addresses_follow_region_language_and_the_players_own_file(
        string region, string language, string api, string platform, string terms, string contact)
    {
        var own = Path.Combine(_directory, "servers.json");
        File.WriteAllText(own, """{ "regions": { "AP": { "api": "https://ap.example/" } } }""");
        var file = ServersFile.Load(Path.Combine(AppContext.BaseDirectory, "settings", "servers.json"), new("http://127.0.0.1:7"), own);
        ServerSettings.Start(new RemoteServerSettings(file), "1.10.0", () => "abc/ja");
        TPRegion.CurrentRegion = TPRegion.GetRegion(region)!;
        TPLanguage.CurrentLanguage = TPLanguage.GetLanguage(language)!;

        Assert.Equal(api, ServerSettings.ApiServerHost);
        Assert.Equal(platform, ServerSettings.WyvServerRegionCode);
        Assert.Equal(file.Regions[region].AppId, ServerSettings.AppId);
        Assert.Equal(terms, ServerSettings.GetAgreementUrl());
        Assert.Equal(contact, ServerSettings.GetContactUrl());
        Assert.Equal("abc-j", ServerSettings.ShortAssetHash);
        Assert.Equal(api + "web/announcement?userId=5&region=EU&language=en&phoneType=1", ServerSettings.GetNoticeUrl("5", "EU", "en", "1", false));
        Assert.Equal(api + "web/help/1234?userId=5&region=EU&language=en&phoneType=1&noBack=true", ServerSettings.GetHelpUrl(1234, "5", "EU", "en", "1", true));
    }

    [Fact]
    public void A_damaged_file_is_named()
    {
        var path = Path.Combine(_directory, "servers.json");
        File.WriteAllText(path, "{ \"hdr\": ");
        Assert.Contains(path, Assert.Throws<InvalidDataException>(() => ServersFile.Load(path, new("http://127.0.0.1:7"))).Message);
    }
}
