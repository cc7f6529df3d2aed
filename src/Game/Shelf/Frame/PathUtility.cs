using System.Diagnostics;

namespace Tarnel;

public static class PathUtility
{
    public static string PathCombine(string l, string r) => l.EndsWith('/') ? l + r : $"{l}/{r}";

    /// <summary>All from the first dot on: ".tar.gz".</summary>
    public static string GetFullExt(string path) => path.IndexOf('.') is >= 0 and var dot ? path[dot..] : "";
}

public static class ProcessUtility
{
    /// <summary>Has the system open it with the program that it keeps for such things.</summary>
    public static void Open(string path) =>
        Process.Start(new ProcessStartInfo(path.Replace('\\', '/')) { UseShellExecute = true })?.Dispose();
}
