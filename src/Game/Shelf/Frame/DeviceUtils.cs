/*
 * Tells whether the running system is listed for a kind of problem; while the table is empty, the
 * answer is false.
 */
using System.Collections.Frozen;
using System.Runtime.InteropServices;

namespace Tarnel;

/// <summary>Systems with known problems. None is known at present.</summary>
public static class DeviceUtils
{
    private static readonly FrozenDictionary<ProblemType, string[]> TargetDeviceList =
        FrozenDictionary<ProblemType, string[]>.Empty;

    public enum ProblemType;

    /// <summary>
    /// The whole description must match, apart from case; a part of it isn't enough.
    /// </summary>
    public static bool IsTargetDevice(ProblemType type) =>
        TargetDeviceList.TryGetValue(type, out var models)
        && models.Contains(RuntimeInformation.OSDescription, StringComparer.OrdinalIgnoreCase);
}
