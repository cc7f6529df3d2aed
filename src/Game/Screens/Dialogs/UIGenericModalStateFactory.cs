using static VkoUI.UIGenericModal;
using static VkoUI.UIModalWindowBehaviour;

namespace Tarnel;

/// <summary>
/// Opens the generic dialog from anywhere, any number at once. A wait is cancelled where its dialog goes unanswered.
/// </summary>
public sealed class UIGenericModalStateFactory : IErrorDialog
{
    public const string Graph = "UIGenericModal";

    private VkoStateBehaviour? _host;
    private GraphTemplate? _graph;

    public bool IsReady => _host is { IsRunning: true, isBusy: false };

    /// <summary>The state that runs what must outlast every jump.</summary>
    public VkoStateBehaviour? ReadyHost => IsReady ? _host : null;

    /// <summary>Says on which state dialogs open; <see cref="ShellModule"/> does.</summary>
    public void Setup(VkoStateBehaviour host, GraphTemplate graph) => (_host, _graph) = (host, graph);

    public void Open(
        string? title = null, string? message = null, string? positiveButtonLabel = null,
        string? negativeButtonLabel = null, Action? onPositive = null, Action? onNegative = null,
        Action? onCancel = null, Action? onPositiveAfterClosed = null, Action<bool>? onCheckboxValueChanged = null,
        ButtonLayout buttonLayout = ButtonLayout.DIALOG, DisplayType displayType = DisplayType.TITLE_ONLY,
        bool cancelable = false, bool topLevelModal = false, bool exitOnPositiveButtonTouched = true,
        bool exitOnNegativeButtonTouched = true)
    {
        var entity = CreateEntity(title, message, positiveButtonLabel, negativeButtonLabel, onPositive, onNegative,
            buttonLayout, displayType, cancelable, topLevelModal);
        entity.closeButton.onClick = onCancel;
        entity.onPositiveButtonActionAfterClosed = onPositiveAfterClosed;
        entity.exitOnPositiveButtonTouched = exitOnPositiveButtonTouched;
        entity.exitOnNegativeButtonTouched = exitOnNegativeButtonTouched;
        if (buttonLayout == ButtonLayout.CHECK_BOX_DIALOG) entity.checkBox.onValueChanged = onCheckboxValueChanged;
        Open(entity);
    }

    /// <summary>Removing the module from its state closes the dialog.</summary>
    /// <param name="owner">A screen with which the dialog goes; without one it outlasts every jump.</param>
    public SubStateModule Open(Entity entity, VkoStateBehaviour? owner = null)
    {
        if (_host is not { IsRunning: true })
            throw new InvalidOperationException($"\"{entity.title}\" can't be asked: no state hosts dialogs");
        return (owner ?? _host).OpenWith(_graph!, entity);
    }

    /// <param name="token">Ends only the wait: the dialog stays.</param>
    public Task<ReturnValue> OpenAsync(
        string? title = null, string? message = null, string? positiveButtonLabel = null,
        string? negativeButtonLabel = null, ButtonLayout buttonLayout = ButtonLayout.DIALOG,
        DisplayType displayType = DisplayType.TITLE_ONLY, bool cancelable = false, bool topLevelModal = false,
        bool isUnasked = false, CancellationToken token = default)
    {
        var answer = new TaskCompletionSource<ReturnValue>();
        var entity = CreateEntity(title, message, positiveButtonLabel, negativeButtonLabel,
            () => answer.TrySetResult(ReturnValue.Positive), () => answer.TrySetResult(ReturnValue.Negative),
            buttonLayout, displayType, cancelable, topLevelModal);
        entity.heed = isUnasked ? Heed.Unasked : Heed.None;
        if (cancelable) entity.closeButton.onClick = () => answer.TrySetResult(ReturnValue.Cancel);
        Open(entity).Ended += () => answer.TrySetCanceled();
        return answer.Task.WaitAsync(token);
    }

    /// <summary>One button, over everything else.</summary>
    /// <param name="isUnasked">It may come while somebody clicks on, who must see it first.</param>
    public Task OpenAlertAsync(
        string? title = null, string? message = null, string? buttonLabel = null, CancellationToken token = default,
        bool isUnasked = false) => OpenAsync(title, message, null, buttonLabel, ButtonLayout.ALERT, topLevelModal: true,
            isUnasked: isUnasked, token: token);

    async Task<bool> IErrorDialog.OpenAsync(string title, string message, string? positiveButton, string negativeButton)
    {
        var layout = positiveButton is null ? ButtonLayout.ALERT : ButtonLayout.DIALOG;
        var answer = await OpenAsync(
            title, message.TrimEnd(), positiveButton, negativeButton, layout, topLevelModal: true, isUnasked: true);
        return answer == ReturnValue.Positive;
    }
}
