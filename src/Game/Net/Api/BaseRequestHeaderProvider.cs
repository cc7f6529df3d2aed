namespace Tarnel;

/// <summary>The description of device and build that goes with every call of the game.</summary>
public sealed class BaseRequestHeaderProvider
{
    private readonly Dictionary<string, string> _headers = new()
    {
        ["x-client-version"] = Application.Version,
        ["x-platform"] = OperatingSystem.IsWindows() ? "win64" : OperatingSystem.IsMacOS() ? "osx" : "linux",
        ["x-os-type"] = OperatingSystem.IsMacOS() ? "IOS" : "Android",
        ["x-device"] = "unknown",
        ["x-fingerprint"] = Application.DeviceModel,
        ["x-os-version"] = Environment.OSVersion.Version.ToString(),
        ["x-platform-user-id"] = Application.DeviceIdentifier,
        ["x-asset-version"] = AddressableManager.BuildInfo.AssetVersion.TrimEnd(),
        ["x-asset-hash"] = AddressableManager.BuildInfo.AssetHash.TrimEnd(),
        ["x-asset-environment"] = AddressableManager.BuildInfo.Environment.TrimEnd(),
    };

    /// <summary>An entry that is changed here goes with every later call.</summary>
    public static Dictionary<string, string> Instance => World.Current.Only<BaseRequestHeaderProvider>()._headers;
}
