using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Error;

/// <summary>Lets the player try again what failed, or give up and go to the title.</summary>
public sealed class ShowRetryDialogAction(ErrorMessageHelper messages) : ErrorAction(11)
{
    /// <summary>
    /// What the player's answer does. Exactly one of the two is called, whatever becomes of the error.
    /// </summary>
    public sealed class Args : IAwaitedArgs
    {
        private bool _isAnswered;

        public Action? Cancel { get; init; }
        public Action? Retry { get; init; }

        /// <summary>The label of the message; null for the usual one.</summary>
        public string? Question { get; init; }

        public void TryAgain() => Answer(Retry);
        public void GiveUp() => Answer(Cancel);

        private void Answer(Action? answer)
        {
            if (_isAnswered) return;
            _isAnswered = true;
            answer?.Invoke();
        }
    }

    public override bool Match(ErrorData data) => data.ErrorHandle.ActionArgs is Args { Retry: not null };

    public override async Task ExecuteAsync(ErrorData data)
    {
        DefaultLogger.LogError(messages.GetMessage(data));
        var args = (Args)data.ErrorHandle.ActionArgs!;
        var message = data.ResultCode() == ErrorCode.CanNotSave
            ? ErrorMessageHelper.FullDisk
            : args.Question ?? "Error.NetworkError";
        if (await Dialogs.OpenAsync("Error.Error", message, "General.Retry", "General.ToTitle"))
        {
            args.TryAgain();
            return;
        }
        args.GiveUp();
        World.Current.Messages.Publish(new ErrorHandlerEvent(data.ErrorHandle.SubErrorCode));
        Title.Go(this);
    }
}
