namespace Tarnel;

/// <summary>Changes words that other players read.</summary>
public abstract class PublicWordsModalState<TView> : RequestModalState<TView> where TView : UIClassBase
{
    [Inject] protected readonly UserService _userService = null!;

    /// <summary>Tells the player where they don't.</summary>
    protected async Task<bool> PassFilterAsync(string words)
    {
        var answer = new TaskCompletionSource<bool>();
        UserService.Filter(words, () => answer.TrySetResult(true), () => answer.TrySetResult(false));
        if (await answer.Task.During(Visit)) return true;
        await TellAsync("Error.Error", "Error.KeywordFilter.Input");
        return false;
    }
}

public sealed class UserNameInputModalState : PublicWordsModalState<UIUserNameInputModal>
{
    [Inject] private readonly UserNameInputModalConfig _config = null!;

    protected override void Show() => view.Initialize(new UIUserNameInputModal.Entity
    {
        layout = UIUserNameInputModal.Layout.PROFILE,
        userName = _userService.GetSync()?.Name is { Length: > 0 } name ? name : LuaScriptManager.Instance.GetName(),
        okButton = { onClick = () => Act(SaveAsync) },
        cancelButton = { onClick = Cancel },
        modal = { onClickBackground = Cancel },
    });

    private async Task SaveAsync(CancellationToken visit)
    {
        var name = view.GetUserName();
        if (!await PassFilterAsync(name)) return;
        await _userService.Update(name).During(visit);
        LuaScriptManager.Instance.SetName(name);
        ExitAfter(_config.RemoveUserNameInputModalConfig)();
    }
}

public sealed class UserCommentInputModalState : PublicWordsModalState<UIUserCommentInputModal>
{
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
        if (comment != "" && !await PassFilterAsync(comment)) return;
        await _userService.Update(comment: comment).During(visit);
        ExitAfter(_config.OnOkButton)();
    }
}
