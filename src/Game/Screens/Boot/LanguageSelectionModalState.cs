namespace Tarnel;

/// <summary>
/// Asks for the language, at the first start or from a menu. It only stores the choice: the preparation applies it.
/// </summary>
public sealed class LanguageSelectionModalState : BootModalState<UILanguageSelectionModal>
{
    [Field] private readonly StateLink? regionSelectionModalState;

    [Inject] private readonly UserService _userService = null!;

    private bool _isFirstSelection;

    protected override void Show(UILanguageSelectionModal view)
    {
        _isFirstSelection = TPLanguage.GetLanguage(startup.GetSelectedLanguage()) is null;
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
            uiFade.FadeIn(0);
        }
        else
        {
            entity.currentLanguage = TPLanguage.CurrentLanguage;
            entity.closeButton.onClick = entity.modal.onClickBackground = Exit;
        }
        view.Initialize(entity);
    }

    private Action Offer(TPLanguage.Language language) => () => Guard(visit => ChooseAsync(language, visit));

    private async Task ChooseAsync(TPLanguage.Language language, CancellationToken visit)
    {
        var question = messages.GetMessage(
            _isFirstSelection ? "Other.FirstLanguageSelectConfirm" : "Other.LanguageSelectConfirm",
            messages.GetMessage(language.MessageDefineName));
        if (!await ConfirmAsync("Other.LanguageSelectTitle", question)) return;

        startup.SetSelectedLanguage(language.Code);
        startup.DeleteKey("DebugLanguage");
        if (!_isFirstSelection) startup.SetHasUnsentLanguageChangeLog(true);
        PrefsRepository.Store.Flush();
        await (_isFirstSelection ? GoOnAsync() : StartOverAsync(language, visit));
    }

    private async Task GoOnAsync()
    {
        await CoverAsync();
        Follow(TPRegion.GetRegion(startup.GetSelectedRegion()) is null ? regionSelectionModalState : exitState);
    }

    private async Task StartOverAsync(TPLanguage.Language language, CancellationToken visit)
    {
        if (_userService.GetSync() is not null) await _userService.SendLanguageAsync(language).WaitAsync(visit);
        await AlertAsync("General.Notice", "Other.LanguageChanged", "General.Close");
        GoToTitle();
    }
}
