/*
 * Offers the languages and marks the one in use. With no current language the backdrop shows and
 * the close button is hidden; otherwise it is the other way round, and ButtonOf finds the button
 * to lock and select.
 */
namespace VkoUI;

public sealed partial class UILanguageSelectionModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends closeButton;
    [Part] private readonly XIUIButtonExtends
        englishButton, japaneseButton, chineseButton, koreanButton, germanButton, frenchButton;
    [Part] private readonly XIUIButtonExtends? spanishButton;

    [Field] private readonly SceneObject _backdrop;

    public override void OnSet()
    {
        _backdrop.ActiveSelf = entity.currentLanguage is null;
        closeButton.Object.ActiveSelf = entity.currentLanguage is not null;
        // No current language gives a null code, for which ButtonOf has no button, so nothing is
        // marked.
        if (ButtonOf(entity.currentLanguage?.Code) is not { } current) return;
        current.isLock = true;
        current.button.IsSelected = true;
    }

    /// <summary>
    /// Any code without a case gives null, which OnSet takes as nothing to mark.
    /// </summary>
    private XIUIButtonExtends? ButtonOf(string? languageCode) => languageCode switch
    {
        TPLanguage.EnglishCode => englishButton,
        TPLanguage.JapaneseCode => japaneseButton,
        TPLanguage.ChineseCode => chineseButton,
        TPLanguage.KoreanCode => koreanButton,
        TPLanguage.GermanCode => germanButton,
        TPLanguage.FrenchCode => frenchButton,
        _ => null,
    };

    public partial class Entity
    {
        /// <summary>None at the first start: then nothing lies behind the modal, and it can't be closed.</summary>
        public TPLanguage.Language? currentLanguage;
    }
}
