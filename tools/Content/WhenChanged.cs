using System.Security.Cryptography;
using System.Text;
using Tarnel.Engine.Content;
using Tarnel.Master;

namespace Tarnel.Content;

/// <summary>
/// Skips a step that reads all its sources each time, as long as they and this program are what they were.
/// </summary>
/// <param name="folders">All that the step reads.</param>
public sealed class WhenChanged(IContentStep step, params string[] folders) : IContentStep
{
    private static readonly Type[] Compilers = [typeof(WhenChanged), typeof(TableSettings), typeof(Cryptograph)];

    public void Run(ContentJob job)
    {
        // Its first line stands for the sources, the others name what was made of them.
        var mark = Path.Combine(job.Output, $".{step.GetType().Name}");
        var sources = Fingerprint();
        var (others, problems) = (job.Wanted.ToHashSet(), job.Problems.Count);
        if (File.Exists(mark) && File.ReadAllLines(mark) is [var before, .. var made] && before == sources
            && !made.Any(address => job.IsStale(address))) return;

        step.Run(job);
        if (job.Problems.Count == problems) File.WriteAllLines(mark, [sources, .. job.Wanted.Except(others)]);
    }

    private string Fingerprint()
    {
        var files = folders
            .SelectMany(folder => new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories))
            .Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")
            .Order(StringComparer.Ordinal);
        var all = string.Join('\n', files.Concat(Compilers.Select(type => type.Module.ModuleVersionId.ToString())));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all)));
    }
}
