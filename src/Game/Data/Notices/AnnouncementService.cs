/*
 * Hands out page addresses by passing the player, region, language and phone type to
 * ServerSettings, which makes the address itself. Each property is worked out again when it is
 * read, so a change of player or language shows in the next address without any reset. Notices on
 * a lottery, event or abyss take their announcement id from NoticeAbout, those on fixed topics
 * from a constant, and both end in GetNoticeUrlByAnnouncementId.
 */
namespace Tarnel.Services;

/// <summary>
/// The addresses of all web pages that the game opens, for the player, region and language of the moment.
/// </summary>
public static class AnnouncementService
{
    /// <summary>
    /// Empty while there is no provider or it gives no id, so an address can still be asked for
    /// then.
    /// </summary>
    public static string UserId => SignatureProvider.Instance?.XUID() ?? "";
    public static string Region => TPRegion.CurrentRegion.TarnelServerCode;
    public static string Language => TPLanguage.CurrentLanguage.TarnelServerCode;
    /// <summary>
    /// Decides both PhoneType and the licence page: macOS gives "2" and "ios", any other system "1"
    /// and "android".
    /// </summary>
    public static bool IsApple => OperatingSystem.IsMacOS();
    public static string PhoneType => IsApple ? "2" : "1";

    public static string GetNoticeUrl =>
        ServerSettings.GetNoticeUrl(UserId, Region, Language, PhoneType, noBack: false);
    [Spare]
    public static string GetHelpUrl => ServerSettings.GetHelpUrl(UserId, Region, Language, PhoneType, noBack: false);

    /// <summary>One page of the help, without a way back to the others.</summary>
    public static string GetHelpUrlById(long helpId) =>
        ServerSettings.GetHelpUrl(helpId, UserId, Region, Language, PhoneType, noBack: true);

    public static string GetMigrationDetailUrl => GetNoticeUrlByAnnouncementId(99991001);
    public static string GetMigrationFailedUrl => GetNoticeUrlByAnnouncementId(99991002);
    public static string LotteryExchangeNoticeUrl => GetNoticeUrlByAnnouncementId(99991003);
    public static string HowToPlayEventNoticeUrl => GetNoticeUrlByAnnouncementId(99991004);
    public static string HowToPlayRankingEventNoticeUrl => GetNoticeUrlByAnnouncementId(99991042);
    public static string HowToPlayBossRushEventNoticeUrl => GetNoticeUrlByAnnouncementId(99991208);
    public static string HowToPlayAbyssNoticeUrl => GetNoticeUrlByAnnouncementId(99991175);

    public static string GetAgreementUrl => ServerSettings.GetAgreementUrl();
    public static string GetLicenseUrl => ServerSettings.GetLicenseUrl(IsApple ? "ios" : "android");
    public static string GetFundSettlementUrl => ServerSettings.GetFundSettlementUrl();
    public static string GetSpecialCommercialCodeUrl => ServerSettings.GetSpecifiedCommercialTransactionsUrl();
    public static string GetGdprUrl => ServerSettings.GetGdprUrl();
    public static string GetFaqUrl => ServerSettings.GetFaqUrl();
    public static string GetPrivacyPolicyUrl => ServerSettings.GetPrivacyUrl();
    public static string GetContactUrl => ServerSettings.GetContactUrl();
    public static string GetZrntMailMagazineBaseUrl => ServerSettings.GetZrntMailMagazineBaseUrl();
    public static string GetProfileMakerUrl => ServerSettings.GetProfileMakerUrl();
    public static string GetNicoNicoLinkUrl => ServerSettings.GetNicoNicoLinkUrl();

    /// <summary>One notice, without a way back to the list.</summary>
    public static string GetNoticeUrlByAnnouncementId(long announcementId) =>
        ServerSettings.GetNoticeUrl(announcementId, UserId, Region, Language, PhoneType, noBack: true);

    public static string GetLotteryNoticeUrl(long lotteryShopId) => NoticeAbout(lotteryShopId);
    /// <summary>
    /// Differs from the lottery's notice by the page alone: shop 123 has its notice at 12310 and
    /// its rates at 12311.
    /// </summary>
    public static string GetLotteryRatesUrl(long lotteryShopId) => NoticeAbout(lotteryShopId, page: 11);
    public static string GetEventNoticeUrl(long eventEpisodeId) => NoticeAbout(eventEpisodeId);
    public static string GetAbyssNoticeUrl(long masterAbyssId) => NoticeAbout(masterAbyssId);

    /// <summary>
    /// The last two digits of the announcement id hold the page, the digits before them the table
    /// id: 123 with page 10 gives 12310. A page must stay below 100, since 110 would give 12410,
    /// which is page 10 of id 124.
    /// </summary>
    private static string NoticeAbout(long masterId, int page = 10) =>
        GetNoticeUrlByAnnouncementId(masterId * 100 + page);
}
