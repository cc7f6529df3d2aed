/*
 * Sends the player to the title, with one class for each cause. BackToTitleAction goes there
 * without a word; the others hand AlertToTitle their labels and override only what differs. Match
 * looks either at the client's own error code, through Is, or at the result code that the sub code
 * holds.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Error;

public sealed class BackToTitleAction() : ErrorAction(0)
{
    public override bool Match(ErrorData data) => Is(data, ClientError.BackToTitle);

    public override Task ExecuteAsync(ErrorData data)
    {
        Title.Go(this);
        // Nothing is shown, so there is no closing to wait for.
        return Task.CompletedTask;
    }
}

public sealed class AppForceUpdateAction()
    : AlertToTitle(1, "General.Notice", "ServerError.4000001", "General.Close")
{
    public override bool Match(ErrorData data) => data.ResultCode() == ErrorCode.AppVersionError;

    protected override void OnClosed() => Browser.OpenURL(ServerSettings.GetStoreUrl());
}

public sealed class AssetForceUpdateAction()
    : AlertToTitle(2, "Error.Error", "ServerError.4000002", "General.Close")
{
    public override bool Match(ErrorData data) => data.ResultCode() == ErrorCode.AssetVersionError;
}

public sealed class WyvPrologueErrorAction() : AlertToTitle(3, "Error.Error", "Error.ToTitle", "General.Close")
{
    public override bool Match(ErrorData data) => Is(data, ClientError.WyvPrologue);

    /// <summary>
    /// A Message set by whoever reported the error goes before the label; null falls back to the
    /// base text.
    /// </summary>
    protected override string GetMessage(ErrorData data) => data.ErrorHandle.Message ?? base.GetMessage(data);
}

public sealed class MaintenanceAction()
    : AlertToTitle(5, "Error.MaintenanceTitle", "Error.MaintenanceMessage", "General.Close")
{
    /// <summary>
    /// The group counts too: HandleKestLibError puts the library's own code into SubErrorCode, and
    /// an equal number from there must not pass for the server's maintenance.
    /// </summary>
    public override bool Match(ErrorData data) =>
        Is(data, ErrorGroup.Server) && data.ErrorHandle.SubErrorCode == (long)ErrorCode.Maintenance;
}

public sealed class PlaysElsewhereAction()
    : AlertToTitle(7, "General.Notice", "ServerError.1000010", "General.ToTitle")
{
    public override bool Match(ErrorData data) => data.ResultCode() == ErrorCode.PlaysElsewhere;
}

public sealed class HostGoneAction() : AlertToTitle(7, "Multi.RoomDeleted", "Error.HostGone", "General.ToTitle")
{
    public override bool Match(ErrorData data) => Is(data, ClientError.HostGone);
}

public sealed class DateChangedAction()
    : AlertToTitle(8, "General.Notice", "Error.Client.DateChanged", "General.ToTitle")
{
    public override bool Match(ErrorData data) => Is(data, ClientError.DateChanged);
}
