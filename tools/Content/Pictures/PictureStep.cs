using System.Collections.Concurrent;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Pictures;

/// <summary>Renders the drawings in content/pictures/ to pictures/ADDRESS.png.</summary>
public sealed class PictureStep : IContentStep
{
    public void Run(ContentJob job)
    {
        // A change of how they are rendered changes them all.
        var renderer = Path.Combine(job.Source, "../tools/Content/Pictures/Drawing.cs");
        var stale =
            new DrawingFolder(job).Drawings.Where(drawing => job.IsStale(drawing.File, [renderer, .. drawing.Sources]));
        var rendered = new ConcurrentBag<(string File, byte[] Bytes)>();
        // One at a time to each thread: a background takes as long as a hundred icons.
        var queue = Partitioner.Create(stale, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(queue, drawing =>
        {
            try
            {
                rendered.Add((drawing.File, drawing.Render()));
            }
            catch (DocumentException e)
            {
                lock (job.Problems) job.Problems.Add(new Problem(e.File, e.Line, e.What));
            }
        });
        foreach (var (file, bytes) in rendered) job.Write(file, bytes);
    }
}
