using System.Text.RegularExpressions;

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
        var address = new Regex($"^{string.Join("(.+)", pathFormat.Split("{0}").Select(Regex.Escape))}\\.png$");
        var found =
            from root in content.Paths
            let pictures = Path.Combine(root, "pictures")
            where Directory.Exists(pictures)
            from file in Directory.EnumerateFiles(pictures, "*.png", SearchOption.AllDirectories)
            let match = address.Match(Path.GetRelativePath(pictures, file).Replace('\\', '/'))
            where match.Success
            select match.Groups[1].Value;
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
