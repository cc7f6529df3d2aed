using System.Diagnostics;
using Tarnel.Engine.Content;

namespace Tarnel.Bench;

/// <summary>What whoever writes music waits for after each change.</summary>
internal static class Scores
{
    private static readonly string[] Files = ["_instruments.score", "bgm_boss03.score"];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        // The step reads tables and texts too. Without any it finds fault with them, and goes on with the music.
        foreach (var source in (string[])["settings", "content/master", "content/text", "content/sounds"])
            Directory.CreateDirectory(Path.Combine(folder.Path, source));
        var sounds = Path.Combine(folder.Path, "content/sounds");
        var root = Path.Combine(ContentFolder.OfProgram().Paths[0], "..");
        foreach (var file in Files) File.Copy(Path.Combine(root, "content/sounds", file), Path.Combine(sounds, file));

        Compile();
        var time = Timing.BestOf(3, () =>
        {
            File.SetLastWriteTimeUtc(Path.Combine(sounds, Files[^1]), DateTime.UtcNow);
            Compile();
        });
        yield return ("rendering the longest of the bosses' tunes again, s", time / 1000, 3);

        void Compile()
        {
            var program = Path.Combine(root, "artifacts/bin/Content/debug/Tarnel.Content");
            var start = new ProcessStartInfo(program, [folder.Path])
            {
                RedirectStandardOutput = true, RedirectStandardError = true,
            };
            using var process = Process.Start(start)!;
            process.ErrorDataReceived += static (_, _) => { };
            process.BeginErrorReadLine();
            var said = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            if (!said.StartsWith("content:", StringComparison.Ordinal)) throw new InvalidOperationException(said);
        }
    }
}
