namespace Tarnel;

/// <summary>Asks for a name until the word filter and the server have taken one.</summary>
public abstract class NameInputModalState : ModalState<UIUserNameInputModal>
{
    [Inject] protected readonly UserService _userService = null!;

    protected abstract Task KeepAsync(string name);

    /// <summary>Runs when the name is the player's.</summary>
    protected virtual void Close() => Exit();

    protected UIUserNameInputModal.Entity CreateEntity() => new()
    {
        userName = _userService.GetSync()?.Name is { Length: > 0 } name ? name : LuaScriptManager.Instance.GetName(),
        okButton = { onClick = () => Act(SaveAsync) },
    };

    private async Task SaveAsync(CancellationToken visit)
    {
        var name = PlayerText.Clean(view.GetUserName());
        var isNew = name != _userService.GetSync()?.Name;
        if (isNew && PlayerText.FaultOf(name) is not NameFault.None and var fault)
        {
            await TellAsync("Error.Error", $"Error.Name.{fault}");
            return;
        }
        if (isNew && !await IsReadableAsync(name)) return;
        if (!await UserService.PassesFilterAsync(name, visit))
        {
            await TellAsync("Error.Error", "Error.KeywordFilter.Input");
            return;
        }
        await KeepAsync(name).During(visit);
        LuaScriptManager.Instance.SetName(name);
        Close();
    }
}

public sealed class UserNameInputModalState : NameInputModalState
{
    [Inject] private readonly UserNameInputModalConfig _config = null!;

    protected override void Show()
    {
        var entity = CreateEntity();
        entity.layout = UIUserNameInputModal.Layout.PROFILE;
        entity.cancelButton.onClick = entity.modal.onClickBackground = Cancel;
        view.Initialize(entity);
    }

    protected override Task KeepAsync(string name) => _userService.Update(name);
    protected override void Close() => ExitAfter(_config.RemoveUserNameInputModalConfig)();
}

public sealed class UserCommentInputModalState : ModalState<UIUserCommentInputModal>
{
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly UserCommentInputModalConfig _config = null!;

    protected override void Show() => view.Initialize(new UIUserCommentInputModal.Entity
    {
        placeholder = _userService.GetSync()?.userStatus.comment,
        okButton = { onClick = () => Act(SaveAsync) },
        cancelButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    private async Task SaveAsync(CancellationToken visit)
    {
        var comment = view.GetComment();
        if (comment != _userService.GetSync()?.userStatus.comment && !await IsReadableAsync(comment)) return;
        if (comment != "" && !await UserService.PassesFilterAsync(comment, visit))
        {
            await TellAsync("Error.Error", "Error.KeywordFilter.Input");
            return;
        }
        await _userService.Update(comment: comment).During(visit);
        ExitAfter(_config.OnOkButton)();
    }
}
