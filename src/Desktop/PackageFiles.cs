namespace Tarnel.Desktop;

/// <summary>What must have come out of the archive beside the program.</summary>
internal static class PackageFiles
{
    /// <summary>Written by Package.targets. Without it a package is incomplete, and the sources need none.</summary>
    private const string List = "content/files.txt";

    /// <summary>Whoever opens the program inside an archive has nothing else of it.</summary>
    public static void Check(DataFolder data)
    {
        if (Missing().ToList() is not { Count: > 0 } missing) return;
        throw new RefusedStartException($"Missing beside the program: {missing[0]}", "Error.FilesMissing", data.Location)
        {
            // It needs fonts, and a library that comes out of the archive with them.
            LeavesWindow = IsThere("fonts/serif.otf")
                && missing.TrueForAll(file => file.StartsWith("content/", StringComparison.Ordinal)),
        };
    }

    private static IEnumerable<string> Missing()
    {
        if (IsThere(List)) return File.ReadLines(PathOf(List)).Where(file => !IsThere(file));
        return Tools.AreHere ? [] : [List];
    }

    private static bool IsThere(string file) => File.Exists(PathOf(file));

    private static string PathOf(string file) => Path.Combine(AppContext.BaseDirectory, file);
}
