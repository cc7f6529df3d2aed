using Tarnel.Engine.Documents;

namespace Tarnel.Content.Figures;

/// <summary>Compiles nothing: an enemy's figure that lacks a clip would stand still in the middle of a fight.</summary>
public sealed class FighterStep : IContentStep
{
    /// <summary>What any fighter does.</summary>
    public static readonly IReadOnlyList<string> Clips =
    [
        "Idle", "Run", "Turn", "Step", "Attack1", "Attack2", "Attack3", "Charge", "Skill1", "Skill2", "Special", "Hit",
        "Down", "Up", "Die", "Appear", "Win",
    ];

    public void Run(ContentJob job)
    {
        var figures = Path.Combine(job.Source, "figures", "Enemy");
        foreach (var file in Directory.GetFiles(figures, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            try
            {
                var missing = Clips.Except(ClipsOf(job, file)).ToList();
                if (missing.Count > 0)
                    job.Problems.Add(new(file, 1, $"a fighter also needs the clips {string.Join(", ", missing)}"));
            }
            catch (DocumentException e)
            {
                job.Problems.Add(new(e.File, e.Line, e.What));
            }
        }
    }

    /// <summary>Its own, those of the figure that it goes on from, and those of its sets.</summary>
    private static IEnumerable<string> ClipsOf(ContentJob job, string file)
    {
        var root = XmlSource.Parse(File.ReadAllBytes(file), file);
        var sources = new[] { "from", "ClipPlayer.sets" }.SelectMany(name => ((string?)root.Attribute(name) ?? "")
            .Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        return root.Descendants("clip").Select(clip => (string?)clip.Attribute("name") ?? "")
            .Concat(sources.Select(address => Path.Combine(job.Source, address + ".xml")).Where(File.Exists)
                .SelectMany(source => ClipsOf(job, source)));
    }
}
