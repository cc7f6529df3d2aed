using PelkKestLib;

namespace Tarnel;

/// <summary>The id under which advertisers know the device.</summary>
public static class AdvertisingIdPlugin
{
    public const string NoId = "00000000-0000-0000-0000-000000000000";

    public static string GetAdId()
    {
        var id = Native.Call(NativeClass.Activity, "getAdId") is string { Length: > 0 } given ? given : NoId;
        BridgeLogger.Log($"GetAdId:{id}");
        return id;
    }

    public static bool IsAdvertisingTrackingEnabled()
    {
        var isEnabled = Native.Call(NativeClass.Activity, "isAdvertisingTrackingEnabled") is true;
        BridgeLogger.Log($"IsAdvertisingTrackingEnabled:{isEnabled}");
        return isEnabled;
    }
}
