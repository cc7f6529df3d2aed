using System.Text;

namespace PelkKestLib.KeywordFilter;

public enum Result { BLACK, GRAY, OK, ERROR }

/// <summary>Checks what players write against the platform's list of words.</summary>
public static class Service
{
    public const string VERSION = "2.1.7";
    public const string RestrictionNameChat = "chat";

    public static string Version() => VERSION;

    public static bool InitializeService(string appid, string appsecret, Dictionary<string, string> config)
    {
        Call("initialize", appid, appsecret, config);
        return true;
    }

    public static void UpdateKeywordList(Action? onSuccess, Action<int, string>? onFailed) =>
        GameServices.Get<Receiver>().Ask(
            Receiver.UpdateCallback, () => Call("queryKeywordList"), _ => true, _ => onSuccess?.Invoke(), onFailed);

    /// <summary>Every failure completes it with <see cref="Result.ERROR"/>.</summary>
    public static void Filter(string targetString, Action<Result>? onCompleted) =>
        GameServices.Get<Receiver>().Ask(
            Receiver.FilterCallback,
            () => Call("filterWithBase64EncodedString", Convert.ToBase64String(Encoding.UTF8.GetBytes(targetString))),
            data => PluginObjectBase.NumberOrNone(data?["filter_status"]) is >= 0 and < 3 and var status
                ? (Result)status
                : Result.ERROR,
            onCompleted, (_, _) => onCompleted?.Invoke(Result.ERROR));

    public static void SetCacheEnabled(bool enabled) => Call("setCacheEnabled", enabled);

    public static bool isRestricted(string restrictionName) => Call("isRestricted", restrictionName) is true;

    private static object? Call(string method, params object?[] args) =>
        Native.Call(NativeClass.KeywordFilter, method, args);
}

public sealed class Receiver : ResultReceiver
{
    public const string Name = "WyvKReceiver";
    public const string FilterCallback = "keywordfilter_filter";
    public const string UpdateCallback = "keywordfilter_updateKeywordList";

    public Receiver(NativeMessages messages) : base("OK") => messages.Listen(Name, this);
}
