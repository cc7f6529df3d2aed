using PelkKestLib;

namespace Tarnel;

/// <summary>Attribution: tells which of the players that an advertisement brought buy, rise and stay.</summary>
public static class AdjustSDKManager
{
    private const string AppToken = "orvane0local";
    private const string PaymentEventToken = "pay001";
    private const string TutorialEndEventToken = "tut001";

    private static readonly Dictionary<int, string> RankEventTokenMap = new()
    {
        [5] = "rank05",
        [6] = "rank06",
        [12] = "rank12",
        [19] = "rank19",
    };

    public static void Initialize()
    {
        DefaultLogger.Log("Attribution starts");
        Call("startAttribution", AppToken, new Dictionary<string, object>
        {
            ["environment"] = "production",
            ["logLevel"] = "error",
            ["sendInBackground"] = false,
            ["eventBuffering"] = false,
            ["launchDeferredDeeplink"] = true,
        });
    }

    public static void PaymentTrackEvent(Order order) => Track(PaymentEventToken, order.mPrice, order.mCurrencyCode);

    /// <summary>Only a few ranks are told of.</summary>
    public static void RankTrackEvent(int rank)
    {
        if (!RankEventTokenMap.TryGetValue(rank, out var token)) return;
        Track(token);
        FirebaseSetting.EventLogRankUp(rank);
    }

    public static void TutorialEndTrackEvent()
    {
        Track(TutorialEndEventToken);
        FirebaseSetting.EventLogTutorialEnd();
    }

    public static void GdprForgetMe() => Call("forgetMe");

    private static void Track(params object?[] tokenAndRevenue)
    {
        DefaultLogger.Log($"Attribution event {tokenAndRevenue[0]}");
        Call("trackEvent", tokenAndRevenue);
    }

    private static void Call(string method, params object?[] args) =>
        Native.Call(NativeClass.Measurement, method, args);
}
