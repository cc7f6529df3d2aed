namespace Tarnel;

/// <summary>Where content is downloaded from.</summary>
public static class RemoteCDNSettings
{
    private static readonly string Platform =
        OperatingSystem.IsWindows() ? "StandaloneWindows64"
        : OperatingSystem.IsMacOS() ? "StandaloneOSX"
        : "StandaloneLinux64";

    /// <summary>Asked for each request: the player can change the region.</summary>
    public static string RemoteUrl => $"{ServerSettings.File.Regions[TPRegion.CurrentRegion.Code].Assets}{Platform}/";
}
