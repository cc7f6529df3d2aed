using System.Diagnostics;
using Tarnel.Engine.Content;
using Tarnel.Engine.Sound;

namespace Tarnel.Bench;

/// <summary>A folder with a few scores, and what the content step makes of them.</summary>
internal sealed class ScoreDesk : IDisposable
{
    private static readonly string Root = Path.Combine(ContentFolder.OfProgram().Paths[0], "..");

    private readonly TemporaryFolder _folder = new();

    public ScoreDesk(params ReadOnlySpan<string> shipped)
    {
        // The step reads all sources. Without any tables it finds fault with them, and goes on with the music.
        foreach (var source in (string[])["master", "text", "pages", "figures/Enemy", "sounds"])
            Directory.CreateDirectory(Path.Combine(_folder.Path, "content", source));
        Directory.CreateDirectory(Path.Combine(_folder.Path, "settings"));
        foreach (var name in shipped) File.Copy(Shipped(name), PathOf(name));
    }

    public static string[] AllShipped => Directory.GetFiles(Shipped(""), "*.score");

    public static string Shipped(string name) => Path.Combine(Root, "content/sounds", name);

    public string PathOf(string name) => Path.Combine(_folder.Path, "content/sounds", name);

    public void Compile()
    {
        // The one that was built along with this bench.
        var build = Path.GetFileName(AppContext.BaseDirectory.TrimEnd(Path.DirectorySeparatorChar));
        var start = new ProcessStartInfo(Path.Combine(Root, "artifacts/bin/Content", build, "Tarnel.Content"), [_folder.Path])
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

    public CueSheet Read(string sheet) => CueSheet.Read(File.ReadAllBytes(
        Path.Combine(_folder.Path, "artifacts/content", CueSheet.AddressOf(sheet) + CueSheet.Extension)));

    public void Dispose() => _folder.Dispose();
}
