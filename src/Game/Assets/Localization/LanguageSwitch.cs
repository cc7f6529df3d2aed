namespace Tarnel;

/// <summary>Changes the language of everything: tables' texts, translated texts, fonts and localised paths.</summary>
public sealed class LanguageSwitch(
    LanguageSourceHandler source, GlobalL10NMasterContainer tableTexts, UserStartupStatusRepository startup,
    GameHost host)
{
    /// <summary>Switches to the language that the player has chosen, or else to the system's.</summary>
    public Task RestoreAsync()
    {
        var language = TPLanguage.GetLanguage(startup.GetSelectedLanguage()) ?? host.SystemLanguage;
        // What fails before its texts are loaded is told in it all the same.
        TPLanguage.CurrentLanguage = language;
        return SwitchAsync(language);
    }

    /// <summary>
    /// A language that the game has no texts for is shown in English. After a failure all stays as it was.
    /// </summary>
    public async Task SwitchAsync(TPLanguage.Language language)
    {
        await source.RefreshAsync();
        var shown = QRBLocalize.Languages.Contains(language) ? language : TPLanguage.English;
        if (shown != language) DefaultLogger.LogError($"存在しない言語: {language.Name}");
        // The tables come first: who redraws at the update reads them.
        await tableTexts.RefreshAsync(shown);
        TPLanguage.CurrentLanguage = language;
        QRBLocalize.TryUpdateCurrentLanguage(shown.Name);
        World.Current.Texts.Language = language.Code;
    }
}
