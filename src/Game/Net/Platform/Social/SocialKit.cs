namespace PelkKestLib;

/// <summary>The social services, by the numbers that links to them are stored under.</summary>
public enum Platform { Facebook = 1, Twitter, Google, Line, Apple, DMM }

public sealed class SocialUserAccount(int platform, string? userID, string? accessToken)
{
    public int platform { get; } = platform;
    public string? userID { get; } = userID;
    public string? accessToken { get; } = accessToken;
}

/// <summary>Signs the player in to a social service, whose account can then be linked to the game's.</summary>
public static class SocialKit
{
    public const string WYV_SOCIALKIT_VERSION = "1.1.20";

    /// <summary>The player left the service's page without signing in.</summary>
    public const int ERROR_CODE_LOGIN_FAILED = 1100;

    /// <summary>Tells the plug-in the services that are set up.</summary>
    public static void Init()
    {
        var settings = SocialKitSettings.Instance;
        var config = new Dictionary<string, string>();
        var platforms = new List<Platform>();
        if (settings.FacebookLoginAndroid) platforms.Add(Platform.Facebook);
        if (settings.IsValidTwitterAndroidSettings())
        {
            config["twitter_api_key"] = settings.TwitterAPIKey;
            config["twitter_api_secret"] = settings.TwitterAPISecret;
            platforms.Add(Platform.Twitter);
        }
        if (settings.IsValidGoogleAndroidSettings())
        {
            config["google_client_id"] = settings.GoogleAndroidClientID;
            if (settings.GoogleUseForIAP) config["google_use_for_iap"] = "true";
            platforms.Add(Platform.Google);
        }
        if (settings.IsValidLineAndroidSettings())
        {
            config["line_channel_id"] = settings.LineChannelID;
            platforms.Add(Platform.Line);
        }
        Native.Call(NativeClass.SocialKit, "init", config, platforms.Select(platform => (int)platform).ToArray());
    }

    public static void Login(
        Platform platform, Action<SocialUserAccount> successCallback, Action<int, string> failureCallback) =>
        GameServices.Get<SocialKitReceiver>().Login(platform, successCallback, failureCallback);

    public static void Logout(Platform platform) => Native.Call(NativeClass.SocialKit, "logout", (int)platform);
}
