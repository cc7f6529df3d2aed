using System.Runtime.InteropServices;
using System.Security;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Win32;

namespace Tarnel;

/// <summary>What this program is, and what it runs on.</summary>
public static class Application
{
    public const string Title = "Orvane";
    public const string Version = "1.11.0";
    public const int BuildNumber = 6414;

    public static string DeviceModel { get; } = $"Desktop {RuntimeInformation.OSArchitecture}";

    /// <summary>
    /// The same at every start by this user on this machine, whatever that is called, without telling who and what it is.
    /// </summary>
    public static string DeviceIdentifier { get; } = Identify(MachineId() ?? Environment.MachineName);

    /// <summary>What the device went by as long as it was known by its name.</summary>
    public static string DeviceIdentifierByName { get; } = Identify(Environment.MachineName);

    private static string Identify(string machine) => Convert.ToHexStringLower(
        SHA256.HashData(Encoding.UTF8.GetBytes($"Tarnel/{machine}/{Environment.UserName}")), 0, 16);

    /// <summary>What the system drew for itself when it was installed, on a Mac the machine's own; null where it tells
    /// none.</summary>
    private static string? MachineId()
    {
        const string LinuxFile = "/etc/machine-id", WindowsKey = @"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography";
        try
        {
            var id = OperatingSystem.IsWindows() ? Registry.GetValue(WindowsKey, "MachineGuid", null) as string
                : OperatingSystem.IsLinux() && File.Exists(LinuxFile) ? File.ReadAllText(LinuxFile).Trim()
                : OperatingSystem.IsMacOS() ? MacHardwareId()
                : null;
            return string.IsNullOrEmpty(id) ? null : id;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SecurityException
            or DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    private static string? MacHardwareId()
    {
        var id = new byte[16];
        return gethostuuid(id, new SystemTime.TimeSpec(Seconds: 1, Nanoseconds: 0)) == 0 ? Convert.ToHexString(id) : null;
    }

    /// <param name="longestWait">The system may have to ask for the id first.</param>
    [DllImport("libSystem.dylib")]
    private static extern int gethostuuid([Out] byte[] id, in SystemTime.TimeSpec longestWait);
}
