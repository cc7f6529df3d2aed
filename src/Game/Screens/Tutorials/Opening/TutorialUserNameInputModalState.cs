namespace Tarnel;

/// <summary>Asks for the name until the word filter and the server have taken one.</summary>
public sealed class TutorialUserNameInputModalState : ModalState<UIUserNameInputModal>
{
    private const int Man = 1, Woman = 2;

    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly MessageRepository _texts = null!;
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;

    private bool _isSending;

    private static LuaScriptManager Scripts => LuaScriptManager.Instance;

    protected override void Show()
    {
        view.Initialize(new()
        {
            userName = _userService.GetSync()?.Name is [_, ..] name ? name : Scripts.GetName(),
            okButton = { onClick = () => SendAsync(view.GetUserName()).Forget("Sending the name") },
        });

        // The hero's own name may be kept.
        view.okButton.isLock = false;
    }

    private async Task SendAsync(string name)
    {
        if (_isSending) return;
        _isSending = true;
        try
        {
            var isClean = new TaskCompletionSource<bool>();
            UserService.Filter(name, () => isClean.TrySetResult(true), () => isClean.TrySetResult(false));
            if (await isClean.Task) await KeepAsync(name);
            else if (IsRunning) Refuse();
        }
        finally
        {
            _isSending = false;
        }
    }

    private async Task KeepAsync(string name)
    {
        await _userService.Update(
            name, Scripts.IsSelectMan() ? Man : Woman, _texts.GetMessage("Other.ProfileDefaultComment"),
            _userService.GetLanguageEnum(TPLanguage.CurrentLanguage.TarnelServerCode));
        _startup.SetHasUnsentLanguageChangeLog(false);
        Scripts.SetName(name);
        await _tutorialFlagManager.SaveFlag1();
        if (IsRunning) Exit();
    }

    private void Refuse() => _dialogs.Open(
        UIGenericModal.CreateAlertEntity(
            _texts.GetMessage("Error.Error"), _texts.GetMessage("Error.KeywordFilter.Input"), _texts.Ok()),
        owner: this);
}
