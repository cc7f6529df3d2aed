/*
 * Answers the measurement calls without a server: Call either changes a consent flag in the device
 * vault, starts the dependency check, or has Record log the call. The check and the logging run on
 * after Call has returned null, and both follow the fault mode of the analytics service.
 */
using System.Text.Json;
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>Analytics, attribution and crash reports. All of it goes to the log; nothing leaves this machine.</summary>
public sealed class MeasurementPlugin(DeviceVault vault, PhoneFaults faults, NativeMessages messages) : INativePlugin
{
    public string ClassName => NativeClass.Measurement;

    public object? Call(string method, object?[] args)
    {
        switch (method)
        {
            case "checkDependencies": CheckDependencies().Forget(method); break;
            case "setCollectionEnabled": vault["collects"] = args[0] is true ? "yes" : ""; break;
            case "forgetMe": vault["forgotten"] = "yes"; break;
            // With its guard unmet, either name falls to the default case and is logged. So
            // consent is read anew at each call.
            case "logEvent" when vault["collects"] == "":
            case "trackEvent" when vault["forgotten"] != "":
                break;
            default: Record($"[Analytics] {method} {JsonSerializer.Serialize(args)}").Forget(method); break;
        }
        return null;
    }

    private async Task CheckDependencies()
    {
        var status = await faults.Meet(PhoneService.Analytics) switch
        {
            ServiceMode.Fails => "UnavailableMissing",
            ServiceMode.Refuses => "UnavailablePermission",
            _ => FirebaseSetting.Available,
        };
        messages.Send(FirebaseSetting.ReceiverName, FirebaseSetting.DependenciesChecked, status);
    }

    private async Task Record(string line)
    {
        // A failing or refusing service loses the line silently.
        if (await faults.Meet(PhoneService.Analytics) is ServiceMode.Works or ServiceMode.Late) Log.Debug(line);
    }
}
