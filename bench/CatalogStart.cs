/*
 * Writes a catalogue of 100 bundles with 100 addresses each, then starts this same program anew to
 * look up one of them. Run prepares the folder and takes the best of seven processes; Cold is the
 * side that runs inside each, and it hands its figure back as the one line of its output. Format
 * and parsing both use the invariant culture, so the two sides must change together.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Tarnel.Engine.Content;

namespace Tarnel.Bench;

/// <summary>
/// From a program's first statement to an answer of a catalogue of 10,000 addresses, with nothing warmed up.
/// </summary>
internal static class CatalogStart
{
    public const string ColdOption = "--cold-catalogue";

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var content = new TemporaryFolder();
        Write(Path.Combine(content.Path, BuiltInContent.FolderName));
        var best = Enumerable.Range(0, 7).Min(_ => InNewProcess(content.Path));
        return [("start of a large catalogue, processor ms", best, 50)];
    }

    /// <summary>All that the new process does.</summary>
    public static int Cold(string content)
    {
        // Processor time of the whole process, on all its threads; what was spent before this line
        // is subtracted.
        var start = Environment.CpuUsage.TotalTime;
        var found = Locate(content);
        var spent = Environment.CpuUsage.TotalTime - start;
        Console.WriteLine(spent.TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        return found ? 0 : 1;
    }

    /// <summary>
    /// Asks for the last address of the last bundle, in capitals, so the answer also depends on a
    /// lookup that ignores case.
    /// </summary>
    private static bool Locate(string content) =>
        new BuiltInContent(new ContentFolder(content)).Catalog.Locate(Address(99, 99).ToUpperInvariant()) is not null;

    /// <summary>
    /// Address(99, 99) gives pictures/Folder99/Thumbnail/character_000099.png.
    /// </summary>
    private static string Address(int bundle, int file) =>
        $"pictures/Folder{bundle}/Thumbnail/character_{file:000000}.png";

    private static void Write(string folder)
    {
        var build = new BuildInfo("1", "bench", "0123456789abcdef");
        var bundles = Enumerable.Range(0, 100).Select(bundle => new BundleInfo(
            $"folder{bundle}.bundle", 1, $"{bundle:x64}",
            [.. Enumerable.Range(0, 100).Select(file => Address(bundle, file))]));
        var catalog = CatalogFile.Write(new Catalog(build.AssetHash, [.. bundles]));
        // The catalogue's path comes from the same hash and version that the build info below
        // records.
        WholeFile.Write(Path.Combine(folder, CatalogFile.PathOf(build.AssetHash, build.AssetVersion)), catalog);
        WholeFile.Write(Path.Combine(folder, BuildInfo.FileName), Encoding.UTF8.GetBytes(build.ToString()));
    }

    private static double InNewProcess(string content)
    {
        var start =
            new ProcessStartInfo(Environment.ProcessPath!, [ColdOption, content]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        // Read to the end before waiting: a child whose output pipe is full would never exit.
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0
            ? double.Parse(output, CultureInfo.InvariantCulture)
            : throw new InvalidOperationException("The catalogue didn't answer");
    }
}
