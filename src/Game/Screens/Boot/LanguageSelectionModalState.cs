/*
 * Offers six languages and stores the one that the player confirms. Show finds out whether this is
 * the first choice, and each button leads through Offer to ChooseAsync, which asks, stores and
 * flushes. After a first choice the screen goes black and the modal exits; after a later one
 * StartOverAsync tells the server where there is a sync, then asks for the title.
 */
using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>
/// Asks for the language, at the first start or from a menu. It only stores the choice: the preparation applies it.
/// </summary>
public sealed class LanguageSelectionModalState : ModalState<UILanguageSelectionModal>
{
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private bool _isFirstSelection;

    protected override void Show()
    {
        // A stored code that matches no language counts as no choice too.
        _isFirstSelection = TPLanguage.GetLanguage(_startup.GetSelectedLanguage()) is null;
        var entity = new UILanguageSelectionModal.Entity
        {
            englishButton = { onClick = Offer(TPLanguage.English) },
            japaneseButton = { onClick = Offer(TPLanguage.Japanese) },
            chineseButton = { onClick = Offer(TPLanguage.Chinese) },
            koreanButton = { onClick = Offer(TPLanguage.Korean) },
            germanButton = { onClick = Offer(TPLanguage.German) },
            frenchButton = { onClick = Offer(TPLanguage.French) },
        };
        if (_isFirstSelection)
        {
            uiFade.FadeOutToBlack(UIConstant.FADE_DURATION);
        }
        else
        {
            entity.currentLanguage = TPLanguage.CurrentLanguage;
            // Wired only for a later visit: at the first start there is no way out but to choose.
            entity.closeButton.onClick = entity.modal.onClickBackground = Exit;
        }
        view.Initialize(entity);
    }

    /// <summary>
    /// The choice is tied to the view's lifetime, so its waits end when the view goes.
    /// </summary>
    private Action Offer(TPLanguage.Language language) =>
        () => ChooseAsync(language, view.Object.Lifetime).Forget("Choosing the language");

    private async Task ChooseAsync(TPLanguage.Language language, CancellationToken token)
    {
        // Whoever hasn't chosen yet may read no other.
        if (_isFirstSelection) QRBLocalize.TryUpdateCurrentLanguage(language.Name);
        var question = Translate(
            _isFirstSelection ? "Other.FirstLanguageSelectConfirm" : "Other.LanguageSelectConfirm",
            Translate(language.MessageDefineName));
        if (!await _dialogs.ConfirmAsync("Other.LanguageSelectTitle", question, token))
        {
            // The question was put in the tapped language; after a No the texts return to the
            // current one.
            if (_isFirstSelection) QRBLocalize.TryUpdateCurrentLanguage(TPLanguage.CurrentLanguage.Name);
            return;
        }

        _startup.SetSelectedLanguage(language.Code);
        _startup.DeleteKey("DebugLanguage");
        if (!_isFirstSelection) _startup.SetHasUnsentLanguageChangeLog(true);
        // Written out before the modal is left or the title begins anew, since the choice takes
        // effect only when it is read back from the store.
        PrefsRepository.Store.Flush();
        if (_isFirstSelection) uiFade.FadeInToBlack(UIConstant.FADE_DURATION, Exit);
        else await StartOverAsync(language, token);
    }

    /// <summary>
    /// Without a sync nothing is sent and the notice comes at once; otherwise it comes only if the
    /// sending returned true. The jump to the title follows in both cases, as the stored language
    /// has changed already.
    /// </summary>
    private async Task StartOverAsync(TPLanguage.Language language, CancellationToken token)
    {
        // A failure has had its own dialog.
        if (_userService.GetSync() is null || await _userService.SendLanguageAsync(language).WaitAsync(token))
            await _dialogs.TellAsync("General.Notice", "Other.LanguageChanged", "General.Close", token);
        World.Messages.Publish(new OutGameTransition(UIIndex.Title));
    }
}
