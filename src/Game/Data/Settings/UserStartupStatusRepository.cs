namespace Tarnel.Repositories;

/// <summary>What the player chose and agreed to before the game began.</summary>
public sealed class UserStartupStatusRepository : PrefsRepository
{
    public const string LanguageKey = "SelectedLanguage";

    private const string Region = "SelectedRegion";
    private const string Terms = "AgreedTermsOfService";
    private const string ForcedTutorial = "ForcedTutorial";
    private const string TutorialSkip = "TutorialSkipAvailable";
    private const string GdprChecked = "IsGDPRChecked";
    private const string OverSixteen = "IsOverSixteenYearsOld";
    private const string AdTargeting = "AgreedGDPRAdTargeting";
    private const string Analytics = "AgreedGDPRAlanytics";
    private const string UnsentLanguageLog = "HasUnsentLanguageChangeLog";
    private const string StoreReviewCount = "StoreReviewCheckCountKey";

    public int StoreReviewCheckCount
    {
        get => GetInt(StoreReviewCount);
        set => SetInt(StoreReviewCount, value);
    }

    /// <summary>Null until one is chosen.</summary>
    public string? GetSelectedLanguage() => HasKey(LanguageKey) ? GetString(LanguageKey) : null;
    public void SetSelectedLanguage(string languageCode) => SetString(LanguageKey, languageCode);

    /// <summary>Null until one is chosen.</summary>
    public string? GetSelectedRegion() => HasKey(Region) ? GetString(Region) : null;
    public void SetSelectedRegion(string regionCode) => SetString(Region, regionCode);

    public bool IsAgreedTermsOfService() => GetBool(Terms);
    public void SetAgreedTermsOfService(bool isAgreed) => SetBool(Terms, isAgreed);

    public bool GetForcedTutorial() => GetBool(ForcedTutorial, true);
    public void SetForcedTutorial(bool isForced) => SetBool(ForcedTutorial, isForced);

    public bool GetTutorialSkipAvailable() => GetBool(TutorialSkip);
    public void SetTutorialSkipAvailableKey(bool isAvailable) => SetBool(TutorialSkip, isAvailable);

    public bool IsGDPRChecked() => GetBool(GdprChecked);
    public void SetGDPRChecked(bool isChecked) => SetBool(GdprChecked, isChecked);

    public bool IsOverSixteenYearsOld() => GetBool(OverSixteen);
    public void SetOverSixteenYearsOld(bool isOver) => SetBool(OverSixteen, isOver);

    public bool IsAgreedGDPRAdTargeting() => GetBool(AdTargeting);
    public void SetAgreedGDPRAdTracking(bool isAgreed) => SetBool(AdTargeting, isAgreed);

    public bool IsAgreedGDPRAnalytics() => GetBool(Analytics);
    public void SetAgreedGDPRAnalytics(bool isAgreed) => SetBool(Analytics, isAgreed);

    public bool HasUnsentLanguageChangeLog() => GetBool(UnsentLanguageLog);
    public void SetHasUnsentLanguageChangeLog(bool hasUnsentLog) => SetBool(UnsentLanguageLog, hasUnsentLog);

    /// <summary>Makes the next start ask everything again. The two marks of the tutorial stay.</summary>
    [Spare] public static void DeleteAllKey()
    {
        string[] keys =
        [
            LanguageKey, Region, Terms, AdTargeting, GdprChecked, OverSixteen, Analytics, UnsentLanguageLog,
            StoreReviewCount,
        ];
        foreach (var key in keys) Store.DeleteKey(key);
    }
}
