using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Tarnel;

/// <summary>What this program is, and what it runs on.</summary>
public static class Application
{
    public const string Title = "Orvane";
    public const string Version = "1.10.0";
    public const int BuildNumber = 6413;

    public static string DeviceModel { get; } = $"Desktop {RuntimeInformation.OSArchitecture}";

    /// <summary>The same at every start by this user on this machine, without telling the name of either.</summary>
    public static string DeviceIdentifier { get; } = Convert.ToHexStringLower(
        SHA256.HashData(Encoding.UTF8.GetBytes($"Tarnel/{Environment.MachineName}/{Environment.UserName}")), 0, 16);
}
