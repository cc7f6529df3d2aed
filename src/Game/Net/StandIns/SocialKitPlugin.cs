using System.Text.Json;
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>
/// Signs in to the local server's stand-ins of the social services. It reports a dismissed login itself: on a desktop a
/// window that gets the focus back tells nothing.
/// </summary>
public sealed class SocialKitPlugin(PlatformLink link, PhoneFaults faults, NativeMessages messages) : INativePlugin
{
    public string ClassName => NativeClass.SocialKit;

    public object? Call(string method, object?[] args)
    {
        if (method == "login") Login((int)args[0]!).Forget(method);
        // It needs no keys and keeps no session.
        else if (method is not ("init" or "logout")) throw new MissingMethodException(ClassName, method);
        return null;
    }

    private async Task Login(int platform)
    {
        var answer = await link.Ask(PhoneService.SocialSignIn, "socialLogin", platform, faults.SocialUser);
        if (answer.IsSuccess)
        {
            messages.Send(SocialKitReceiver.Name, SocialKitReceiver.LoginSuccess, answer.Data.ToJsonString());
            return;
        }
        var code = int.TryParse(answer.Text("code"), out var given)
            ? given
            : (int)PlatformCode.COMMON_JSON_PARSING_ERROR;
        var message = code == SocialKit.ERROR_CODE_LOGIN_FAILED ? "Login Dismissed" : answer.Text("description");
        messages.Send(
            SocialKitReceiver.Name, SocialKitReceiver.LoginFailed, JsonSerializer.Serialize(new { code, message }));
    }
}
