namespace VkoUI;

/// <summary>Sample ids of pictures, picked at random or in turn.</summary>
/// <param name="pathFormat">Makes an address of an id.</param>
public sealed class TestControllerTableSetting(string pathFormat, IReadOnlyList<string> ids)
{
    private int _next;

    public IReadOnlyList<string> pathTable { get; } = ids;

    /// <summary>The ids of all pictures in the content whose addresses have the format.</summary>
    public static TestControllerTableSetting OfPictures(ContentFolder content, string pathFormat)
    {
        var (folder, name) = (Path.GetDirectoryName(pathFormat)!, Path.GetFileName(pathFormat).Split("{0}"));
        var found = content.Paths.Select(root => Path.Combine(root, "pictures", folder)).Where(Directory.Exists)
            .SelectMany(path => Directory.EnumerateFiles(path, $"{name[0]}*{name[^1]}.png"))
            .Select(file => Path.GetFileNameWithoutExtension(file)[name[0].Length..^name[^1].Length]);
        return new TestControllerTableSetting(pathFormat, [.. found.Distinct().Order(StringComparer.Ordinal)]);
    }

    public string GetRandomPath(Random random, bool isComplete = false) => At(random.Next(), isComplete);

    /// <param name="count">Where to go on from; below 0, from the last pick.</param>
    public string GetRotationRepeatPath(bool isComplete = false, int count = -1)
    {
        if (count >= 0) _next = count;
        return At(_next++, isComplete);
    }

    private string At(int index, bool isComplete) => pathTable.Count == 0
        ? ""
        : TextFormatUtil.FormatIgnoreErrorFormat(isComplete ? pathFormat : null, pathTable[index % pathTable.Count]);
}
