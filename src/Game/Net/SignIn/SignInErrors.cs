/*
 * Turns a failed sign-in into an error dialog in two steps. MessageOf reduces a platform code and
 * its error text to one of the constants, or to a text that begins with "[Wyv]"; Report then picks
 * the label for the player and keeps the message for debugging. TarnelPrologue.DialogError calls
 * the first and hands the result to its listeners, or to Report where it has none. Maintenance
 * goes its own way, without a message. Nothing is stored here: each call passes its callback on to
 * the error handle.
 */
using PelkKestLib;
using WyvSequences;

namespace Tarnel;

/// <summary>Tells the player why the sign-in stopped, and leads back to the title.</summary>
public static class SignInErrors
{
    public const string DoubleXuid = "WyvPrologueFatalDoubleXUID";
    public const string InvalidUserStatus = "InvalidUserStatus";
    public const string MigratedDevice = "MigratedDevice";
    public const string OldHostCode = "OldHostCode";
    public const string TooManyGuests = "TooManyGuests";
    public const string HostIsAway = "HostIsAway";
    public const string ServerFailed = "ServerFailed";
    public const string CanNotSave = "CanNotSave";
    public const string KeyNotSaved = "KeyNotSaved";
    public const string InvalidApplicationStatus = "WyvCommonInvalidApplicationStatus";

    /// <summary>Players read a text of the game's, never the message itself.</summary>
    public static void Report(string message, Action reset)
    {
        // A null code with the text "timeout", for a player who is no guest, arrives as "[Wyv]
        // timeout". It matches no constant, so the player reads Error.ToTitle and only
        // DebugMessage keeps the cause.
        var label = message switch
        {
            InvalidApplicationStatus => "Error.MaintenanceMessage",
            MigratedDevice => "Error.MigratedDevice",
            InvalidUserStatus => "Error.InvalidUserStatus",
            OldHostCode => "Error.HostCodeOld",
            TooManyGuests => "Error.HostTooManyGuests",
            HostIsAway => "Error.HostUnreachable",
            ServerFailed => "Error.ServerFailed",
            CanNotSave => ErrorMessageHelper.FullDisk,
            KeyNotSaved => "Error.KeyNotSaved",
            _ => "Error.ToTitle",
        };
        // DoubleXuid has no label above and gets the general one; only its ClientError sets it
        // apart.
        ErrorManager.Instance.HandleClientError(
            message == DoubleXuid ? ClientError.WyvPrologueFatalDoubleXUID : ClientError.WyvPrologue,
            new ErrorHandle { Message = label, DebugMessage = message, OnFinish = (_, _) => reset() });
    }

    /// <summary>
    /// The parameters match OnDialogMaintenance, so TarnelPrologue can fall back on this method.
    /// Args takes the cause first, then the times.
    /// </summary>
    public static void ReportMaintenance(double start, double end, string cause, Action restart) =>
        ErrorManager.Instance.HandleClientError(
            ClientError.Maintenance,
            new ErrorHandle
            {
                ActionArgs = new MaintenanceOnTitleAction.Args(cause, start, end),
                OnFinish = (_, _) => restart(),
            });

    /// <param name="isGuest">Whether the server runs in another player's game, which he may close.</param>
    internal static string MessageOf(int? code, string error, bool isGuest) => (PlatformCode?)code switch
    {
        _ when error.StartsWith(Prologue.DoubleXuidError, StringComparison.Ordinal) => DoubleXuid,
        PlatformCode.COMMON_INVALID_USER_STATUS => InvalidUserStatus,
        PlatformCode.COMMON_MIGRATED_DEVICE => MigratedDevice,
        PlatformCode.COMMON_AUTHORIZE_SERVER_ERROR => OldHostCode,
        PlatformCode.COMMON_AUTHORIZE_APP_ERROR => TooManyGuests,
        PlatformCode.COMMON_INTERNAL_SERVER_ERROR => ServerFailed,
        PlatformFailure.CanNotSave => CanNotSave,
        PlatformCode.UPDATE_USER_TOKEN_SAVE_KEYPAIR_FAILED => KeyNotSaved,
        PlatformCode.COMMON_INVALID_APPLICATION_STATUS => InvalidApplicationStatus,
        null when isGuest => HostIsAway,
        null => $"[Wyv] {error}",
        _ => $"[Wyv] {code} {error}",
    };
}
