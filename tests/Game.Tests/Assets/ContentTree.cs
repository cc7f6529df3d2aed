using System.Text;
using Tarnel.Content;
using Tarnel.Content.Bundles;

namespace Tarnel.Tests.Assets;

/// <summary>A source tree with the content that a test writes down, packed as the build packs it.</summary>
sealed class ContentTree : IDisposable
{
    private readonly TemporaryFolder _root = new();

    public string Sources => Path.Combine(_root.Path, "content");
    public string Output => Path.Combine(_root.Path, "artifacts", "content");
    public string Bundles => Path.Combine(Output, BuiltInContent.FolderName);

    /// <summary>Writes a source, with the exact time: a file system's own clock is coarse.</summary>
    public string this[string file]
    {
        set
        {
            var path = Path.Combine(Sources, file);
            WholeFile.Write(path, Encoding.UTF8.GetBytes(value));
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
        }
    }

    public ContentJob Build(params IContentStep[] steps)
    {
        var job = new ContentJob(_root.Path);
        foreach (var step in steps.Append(new Sweep()).Append(new BundleStep())) step.Run(job);
        return job;
    }

    /// <param name="withSources">Without them it is the program as players get it.</param>
    public TestGame Start(bool withSources = false) =>
        new(host: host => host with { Content = withSources ? new(Sources, Output) : new(Output) });

    public string BundleOf(string stem) => Directory.GetFiles(Bundles, $"{stem}-*").Single();

    public void Dispose() => _root.Dispose();
}
