/*
 * Carries a social login from the request to its one answer. Login calls the plug-in and keeps
 * both handlers in _login; Receive takes them out again and calls one of them. While _login is
 * set, further logins are refused, so a login that gets no answer keeps the next ones out.
 */
namespace PelkKestLib;

/// <summary>Runs one social login at a time. Its messages are never logged: they carry access tokens.</summary>
public sealed class SocialKitReceiver : INativeReceiver
{
    public const string Name = "KestLibSocialKitReceiver";
    public const string LoginSuccess = "LoginSuccess";
    public const string LoginFailed = "LoginFailed";

    /// <summary>
    /// Both handlers of the running login, or null when there is none.
    /// </summary>
    private (Action<SocialUserAccount> Succeed, Action<int, string> Fail)? _login;

    public SocialKitReceiver(NativeMessages messages) => messages.Listen(Name, this);

    public bool isLoginDoing => _login is not null;

    public void Login(Platform platform, Action<SocialUserAccount> loginSuccess, Action<int, string> loginFailure)
    {
        // Only the new caller is told, before Login returns; the running login keeps its handlers.
        if (isLoginDoing)
        {
            loginFailure((int)PlatformCode.COMMON_PROCESSING_IS_PROGRESS, "The process is already in progress");
            return;
        }
        // The answer can't come inside the call, and one that throws leaves no login behind.
        Native.Call(NativeClass.SocialKit, "login", (int)platform);
        _login = (loginSuccess, loginFailure);
    }

    public void Receive(string method, string json)
    {
        // A message without a running login, such as a second answer to the same one, ends here.
        if (_login is not var (succeed, fail))
        {
            Log.Warning(method == LoginSuccess ? "loginSuccessAction is not set!" : "loginFailureAction is not set!");
            return;
        }
        // Cleared before a handler runs, so that the handler can start another login.
        _login = null;
        var data = PluginObjectBase.ParseObject(json) ?? [];
        // Everything else is a failure: any other method name, and also a success that names no
        // platform.
        if (method == LoginSuccess && PluginObjectBase.NumberOrNone(data["platform"]) is { } platform)
        {
            succeed(new SocialUserAccount(
                (int)platform, PluginObjectBase.TextOrNone(data["user_id"]),
                PluginObjectBase.TextOrNone(data["access_token"])));
            return;
        }
        // A code of 1100 is passed on as it is. Without one, as when the text could not be parsed
        // and data is empty, JSON_PARSE_ERROR stands in.
        var code = (int?)PluginObjectBase.NumberOrNone(data["code"]) ?? (int)PlatformCode.JSON_PARSE_ERROR;
        fail(code, PluginObjectBase.TextOrNone(data["message"]) ?? "");
    }
}
