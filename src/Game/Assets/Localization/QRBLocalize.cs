namespace Tarnel;

/// <summary>
/// The language that texts are translated into and drawn in. It can differ for a while from the player's
/// <see cref="TPLanguage.CurrentLanguage"/>: the first choice of a language is offered in English.
/// </summary>
public static class QRBLocalize
{
    public const string DEFAULT_CALLBACK_IDENTIFIER = "";
    public const string SKIP_AUTO_UPDATE_VKOUI_COMP_CALLBACK_IDENTIFIER = "skip_vkoui_components_callback_identifier";

    /// <summary>Raised after each update, with the identifier that was given to it.</summary>
    public static event Action<string>? OnUpdatedCurrentLanguage
    {
        add => Current.Updated += value;
        remove => Current.Updated -= value;
    }

    /// <summary>Whether an update writes all translated texts anew.</summary>
    public static bool IsAutoUpdateVkoUIComponents
    {
        get => Current.RefreshesTexts;
        set => Current.RefreshesTexts = value;
    }

    /// <summary>The languages that the game has texts for.</summary>
    public static IEnumerable<TPLanguage.Language> Languages => Current.Source?.Languages ?? [];

    private static State Current => World.Current.Only<State>();

    [Spare] public static string GetCurrentLanguage() => Current.Language.Name;
    [Spare] public static string GetCurrentLanguageCode() => Current.Language.Code;

    /// <summary>False, and nothing changes, when there are no texts in the language of that name.</summary>
    public static bool TryUpdateCurrentLanguage(
        string language, string callbackIdentifier = DEFAULT_CALLBACK_IDENTIFIER)
    {
        if (Languages.FirstOrDefault(offered => offered.Name == language) is not { } found) return false;
        Current.Language = found;
        World.Current.Texts.Language = found.Code;
        if (IsAutoUpdateVkoUIComponents && callbackIdentifier != SKIP_AUTO_UPDATE_VKOUI_COMP_CALLBACK_IDENTIFIER)
            RefreshVkoUIComponents();
        Current.Updated?.Invoke(callbackIdentifier);
        return true;
    }

    [Spare] public static bool TryUpdateCurrentLanguageByCode(
        string languageCode, string callbackIdentifier = DEFAULT_CALLBACK_IDENTIFIER) =>
        TPLanguage.GetLanguage(languageCode) is { } language
        && TryUpdateCurrentLanguage(language.Name, callbackIdentifier);

    /// <summary>Has every text that is translated written anew, hidden ones included.</summary>
    public static void RefreshVkoUIComponents()
    {
        var all = World.Current.Scenes.All<ITranslatedText>().ToList();
        var translated = all.FindAll(text => text.hasTranslator);
        foreach (var text in translated) World.Current.Guard(text, "Refreshing", text.Refresh);
        UILogger.LogFormat("[RefreshVkoUIComponents] XIUIText => {0}/{1}", translated.Count, all.Count);
    }

    internal static void Install(LanguageSource source) => Current.Source = source;

    internal static string? Find(string text) => Find(Current.Language, text);
    internal static string? Find(TPLanguage.Language language, string text) => Current.Source?.Find(language, text);

    private sealed class State
    {
        public LanguageSource? Source;
        public TPLanguage.Language Language = TPLanguage.English;
        public bool RefreshesTexts = true;
        public Action<string>? Updated;
    }
}
