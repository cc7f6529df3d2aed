using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Error;

/// <summary>Tells why the server refused something; the screen stays as it is.</summary>
public sealed class ShowErrorAlertAction(ErrorTexts texts) : ErrorAction(9)
{
    /// <summary>A refusal with a text of its own: trying again would not help.</summary>
    public override bool Match(ErrorData data) =>
        // A garbled request may arrive whole the next time, and a full disk have room by then; maintenance is the server's,
        // not the platform's.
        data.ResultCode() is not (ErrorCode.None or ErrorCode.RequestFailedDecryptGameBody or ErrorCode.CanNotSave
            or ErrorCode.Maintenance)
        && !ShowErrorAlertToTitleAction.Codes.Contains(data.ResultCode())
        && texts.Find(ErrorMessageHelper.LabelOf((long)data.ResultCode())) is not null;

    public override async Task ExecuteAsync(ErrorData data)
    {
        await Dialogs.AlertAsync(
            "General.Confirm", ErrorMessageHelper.LabelOf(data.ErrorHandle.SubErrorCode), "General.Close");
        data.GiveUp();
        World.Current.Messages.Publish(new ErrorHandlerEvent(data.ErrorHandle.SubErrorCode));
    }
}
