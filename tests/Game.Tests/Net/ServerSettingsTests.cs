/*
 * Checks the addresses and ids that ServerSettings makes from the region, the language and the
 * servers.json in the game's data directory. Region and language are static, and the settings are
 * read through static members, so a test writes the file and sets both before it reads the first
 * address.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Net;

public sealed class ServerSettingsTests : IDisposable
{
    private readonly TestGame _game = new();

    private string OwnFile => Path.Combine(_game.Get<GameHost>().DataDirectory, "servers.json");

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The player's file names only the API address of AP, so EU keeps its default, and the terms
    /// and contact pages of AP stay where they were. The contact address has a lang part for ko but
    /// none for en.
    /// </summary>
    [Theory]
    [InlineData("EU", "ko", "http://127.0.0.1:1/", "US", "http://127.0.0.1:1/html/ko/terms.html",
        $"http://127.0.0.1:1/html/contact.html?action=inquiry_form&app_id=4&lang=ko&version={Application.Version}(abc-ja)")]
    [InlineData("AP", "en", "https://ap.example/", "JP", "http://127.0.0.1:1/html/en/terms.html",
        $"http://127.0.0.1:1/html/contact.html?action=inquiry_form&app_id=2&version={Application.Version}(abc-ja)")]
    public void Addresses_follow_region_language_and_the_players_own_file(
        string region, string language, string api, string platform, string terms, string contact)
    {
        File.WriteAllText(OwnFile, """{ "regions": { "AP": { "api": "https://ap.example/" } } }""");
        // Hash and language appear together as "abc-ja" in the contact address, and as "abc-j" in
        // the short form.
        _game.Get<Repositories.CachedAssetHashRepository>().Add("abc", "ja");
        TPRegion.CurrentRegion = TPRegion.GetRegion(region)!;
        TPLanguage.CurrentLanguage = TPLanguage.GetLanguage(language)!;

        Assert.Equal(api, ServerSettings.ApiServerHost);
        Assert.Equal(platform, ServerSettings.WyvServerRegionCode);
        Assert.Equal(ServerSettings.File.Regions[region].AppId, ServerSettings.AppId);
        Assert.Equal(terms, ServerSettings.GetAgreementUrl());
        Assert.Equal(contact, ServerSettings.GetContactUrl());
        Assert.Equal("abc-j", ServerSettings.ShortAssetHash);
        // Region and language come from the arguments, not from the current ones, and noBack is
        // added only when the last argument is true.
        Assert.Equal(
            api + "web/announcement?userId=5&region=EU&language=en&phoneType=1",
            ServerSettings.GetNoticeUrl("5", "EU", "en", "1", false));
        Assert.Equal(
            api + "web/help/1234?userId=5&region=EU&language=en&phoneType=1&noBack=true",
            ServerSettings.GetHelpUrl(1234, "5", "EU", "en", "1", true));
    }

    [Fact]
    public void A_damaged_file_is_named()
    {
        // The JSON breaks off after the colon. The error comes when an address is first read, and
        // its message has to hold the file's path.
        File.WriteAllText(OwnFile, "{ \"hdr\": ");
        Assert.Contains(OwnFile, Assert.Throws<InvalidDataException>(() => ServerSettings.ApiServerHost).Message);
    }
}
