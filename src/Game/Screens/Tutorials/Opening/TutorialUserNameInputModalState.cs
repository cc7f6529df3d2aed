/*
 * Adapts the name modal to the opening: Show prepares the view, and KeepAsync sends the name
 * together with the chosen hero, a greeting and the current language, then marks the step.
 */
namespace Tarnel;

/// <summary>Asks for the hero's name, which can't be put off.</summary>
public sealed class TutorialUserNameInputModalState : NameInputModalState
{
    private const int Man = 1, Woman = 2;

    [Inject] private readonly MessageRepository _texts = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;

    protected override void Show()
    {
        view.Initialize(CreateEntity());

        // The hero's own name may be kept.
        view.okButton.isLock = false;
    }

    protected override async Task KeepAsync(string name)
    {
        // The hero comes from the choice that TutorialGenderSelectState recorded in
        // LuaScriptManager.
        await _userService.Update(
            name, LuaScriptManager.Instance.IsSelectMan() ? Man : Woman,
            _texts.GetMessage(UserService.Greeting),
            _userService.GetLanguageEnum(TPLanguage.CurrentLanguage.TarnelServerCode));
        _startup.SetHasUnsentLanguageChangeLog(false);
        // Saved last, so a failed update doesn't mark the step.
        await _tutorialFlagManager.SaveFlag1();
    }
}
