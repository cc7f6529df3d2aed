using PelkKestLib;

namespace Tarnel;

/// <summary>Analytics, crash reports and push messages.</summary>
public static class FirebaseSetting
{
    public const string ReceiverName = "MeasurementReceiver";
    public const string DependenciesChecked = "dependenciesChecked";
    public const string Available = "Available";

    [Spare] public static bool Initialized => World.Current.Only<Receiver>().IsAvailable;

    public static void Initialize()
    {
        GameServices.Get<NativeMessages>().Listen(ReceiverName, World.Current.Only<Receiver>());
        Call("checkDependencies");
    }

    public static void SetUserId()
    {
        if (GameServices.Get<PreferenceStore>().GetString(SignatureProvider.WyvXuidKey) is { Length: > 0 } id)
            SetUserId(id);
    }

    public static void SetUserId(string wyvxuid)
    {
        var analyticsId = $"{TPRegion.CurrentRegion.Code}:{wyvxuid}";
        Call("setCrashUserId", wyvxuid);
        Call("setUserId", analyticsId);
        DefaultLogger.Log($"Analytics user id: {analyticsId}");
    }

    public static void SetAnalyticsCollectionEnabled(bool enabled) => Call("setCollectionEnabled", enabled);

    public static void EventLogin() => LogEvent("login", []);
    public static void EventLogTutorialEnd() => LogEvent("tutorial_complete", []);
    public static void EventLogRankUp(int rank) =>
        LogEvent("level_up", new() { ["level"] = rank, ["character"] = "user_rank" });

    internal static void LogEvent(string name, Dictionary<string, object> parameters) =>
        Call("logEvent", name, parameters);

    private static void Call(string method, params object?[] args) =>
        Native.Call(NativeClass.Measurement, method, args);

    private sealed class Receiver : INativeReceiver
    {
        public bool IsAvailable { get; private set; }

        public void Receive(string method, string text)
        {
            switch (method)
            {
                case DependenciesChecked when text == Available:
                    IsAvailable = true;
                    SetUserId();
                    break;
                case DependenciesChecked: DefaultLogger.LogError($"Analytics can't start: {text}"); break;
                case "messageReceived": DefaultLogger.Log("A push message has arrived"); break;
                case "tokenReceived": DefaultLogger.Log("A registration token has arrived"); break;
            }
        }
    }
}
