namespace Tarnel;

/// <summary>What the program takes at one moment, in bytes.</summary>
/// <param name="UsedHeap">What is in memory beside the managed heap: code, native libraries and their heaps.</param>
internal readonly record struct MemoryFigures(long UsedHeap, long Managed, long Gfx)
{
    public long Total => UsedHeap + Managed + Gfx;

    /// <summary>How many bundles of content are open.</summary>
    public static int BundleCount => Bundle.OpenCount;

    public static MemoryFigures Read()
    {
        var managed = GC.GetTotalMemory(forceFullCollection: false);
        return new MemoryFigures(Math.Max(0, Environment.WorkingSet - managed), managed, Texture.BytesOfAll);
    }

    /// <summary>Whole mebibytes, in columns.</summary>
    public static string Format(params long[] bytes) =>
        string.Join('\t', bytes.Select(count => $"{count / 1_048_576,4}"));
}
