using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>What a phone tells about itself. A desktop has no game mode, and no id for advertisers.</summary>
public sealed class ActivityPlugin(PhoneFaults faults) : INativePlugin
{
    public string ClassName => NativeClass.Activity;

    public object? Call(string method, object?[] args) => method switch
    {
        "getGameMode" => 0,
        "getAdId" => "",
        "isAdvertisingTrackingEnabled" => faults.AllowsTracking,
        _ => throw new MissingMethodException(ClassName, method),
    };
}
