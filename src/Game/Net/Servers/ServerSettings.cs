namespace Tarnel;

/// <summary>Where the servers and pages of the current region are, asked anew at each call.</summary>
public static class ServerSettings
{
    /// <summary>Keys, constants and pages, which are the same in every region.</summary>
    public static ServersFile File => GameServices.Get<ServersFile>();

    public static string AppId => ByRegion(s => s.AppId_JP, s => s.AppId_US, s => s.AppId_EU, s => s.AppId_AP);
    public static string AppSecret =>
        ByRegion(s => s.AppSecret_JP, s => s.AppSecret_US, s => s.AppSecret_EU, s => s.AppSecret_AP);
    public static string WyvServerRegionCode => ByRegion(
        s => s.WyvServerRegionCode_JP, s => s.WyvServerRegionCode_US, s => s.WyvServerRegionCode_EU,
        s => s.WyvServerRegionCode_AP);
    public static string AppScramble => Selection.AppScramble;
    public static string ApiServerHost => Selection.ApiServerHost;
    public static string MaintenanceUrl => Selection.MaintenanceUrl;
    public static string WebHtmlHost => Selection.WebHtmlHost;

    /// <summary>For the title screen and the version display.</summary>
    public static string ShortAssetHash => GetAssetHash() is { Length: > 5 } hash ? hash[..5] : GetAssetHash();

    public static string NoticeUrlFormat(
        long noticeId, string userId, string region, string language, string phoneType, bool noBack) =>
        Page("announcement", noticeId, userId, region, language, phoneType, noBack);

    public static string HelpUrlFormat(
        long helpId, string userId, string region, string language, string phoneType, bool noBack) =>
        Page("help", helpId, userId, region, language, phoneType, noBack);

    public static string GetNoticeUrl(
        long noticeId, string userId, string region, string language, string phoneType, bool noBack) =>
        NoticeUrlFormat(noticeId, userId, region, language, phoneType, noBack);

    public static string GetNoticeUrl(string userId, string region, string language, string phoneType, bool noBack) =>
        NoticeUrlFormat(0, userId, region, language, phoneType, noBack);

    public static string GetNoticeUrl(string region, string language, string phoneType, bool noBack) =>
        NoticeUrlFormat(0, "", region, language, phoneType, noBack);

    public static string GetHelpUrl(
        long helpId, string userId, string region, string language, string phoneType, bool noBack) =>
        HelpUrlFormat(helpId, userId, region, language, phoneType, noBack);

    public static string GetHelpUrl(string userId, string region, string language, string phoneType, bool noBack) =>
        HelpUrlFormat(0, userId, region, language, phoneType, noBack);

    public static string GetHelpUrl(string region, string language, string phoneType, bool noBack) =>
        HelpUrlFormat(0, "", region, language, phoneType, noBack);

    public static string GetAgreementUrl() => StaticPage("terms");

    /// <param name="osType">"android" or "ios".</param>
    public static string GetLicenseUrl(string osType) => StaticPage("licence_" + osType);
    public static string GetSpecifiedCommercialTransactionsUrl() => StaticPage("specified-commercial-transactions");
    public static string GetFundSettlementUrl() => StaticPage("fund-settlement");
    public static string GetGdprUrl() => StaticPage("opt-in-vendor-android");
    public static string GetFaqUrl() => Choose(Pages.Faq, TPLanguage.CurrentLanguage.Code);
    public static string GetPrivacyUrl() => Choose(Pages.Privacy, TPLanguage.CurrentLanguage.Code);
    public static string GetProfileMakerUrl() => Pages.ProfileMaker;
    public static string GetStoreUrl() => Pages.Store;

    /// <summary>Where a player who likes the game may say so.</summary>
    public static string GetReviewUrl() => StaticPage("review");
    public static string GetNicoNicoLinkUrl() => "";

    /// <summary>The caller appends its token.</summary>
    public static string GetZrntMailMagazineBaseUrl() => Pages.MailMagazine;

    public static string GetContactUrl()
    {
        var url = Choose(Pages.Contact, TPRegion.CurrentRegion.Code);
        if (TPLanguage.CurrentLanguage.Code is "zh" or "fr" or "de" or "ko")
            url += "&lang=" + TPLanguage.CurrentLanguage.Code;
        if (SignatureProvider.Instance?.XUID() is { Length: > 0 } id) url += "&x_uid=" + id;
        return $"{url}&version={Application.Version}({GetAssetHash()})";
    }

    /// <summary>That of the last download, with its language; without one, the one in use.</summary>
    public static string GetAssetHash()
    {
        var downloaded = GameServices.Get<CachedAssetHashRepository>().Collection.FirstOrDefault();
        return (string.IsNullOrEmpty(downloaded) ? AssetHashManager.CurrentAssetHash : downloaded).Replace('/', '-');
    }

    private static RemoteServerSettings Selection => GameServices.Get<RemoteServerSettings>();

    private static PageAddresses Pages => File.Pages;

    private static string ByRegion(
        Func<IServerSettings, string> jp, Func<IServerSettings, string> us, Func<IServerSettings, string> eu,
        Func<IServerSettings, string> ap) =>
        (TPRegion.CurrentRegion.Code switch { "US" => us, "EU" => eu, "AP" => ap, _ => jp })(Selection);

    private static string StaticPage(string name) => $"{WebHtmlHost}{TPLanguage.CurrentLanguage.Code}/{name}.html";

    private static string Page(
        string page, long id, string userId, string region, string language, string phoneType, bool noBack)
    {
        var number = id >= 1 ? $"/{id}" : "";
        var url = $"{ApiServerHost}web/{page}{number}"
            + $"?userId={userId}&region={region}&language={language}&phoneType={phoneType}";
        return noBack ? url + "&noBack=true" : url;
    }

    private static string Choose(Dictionary<string, string> pages, string code) =>
        pages.GetValueOrDefault(code, pages[""]);
}
