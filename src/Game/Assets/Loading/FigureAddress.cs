namespace Tarnel;

/// <summary>Where the figure lies that a path of the master tables names.</summary>
public static class FigureAddress
{
    private const string Folder = "figures/";

    /// <summary>One figure serves battles, views and the home, so the paths of these variants lead to it too.</summary>
    private static readonly string[] Variants = ["_UI", "_Home"];

    /// <summary>"a/b/Foo", "a/b_UI/Foo_UI" and "a/b_Home/Foo_Home" all give "figures/a/b/Foo".</summary>
    public static string Of(string assetPath)
    {
        var path = Path.ChangeExtension(assetPath.Replace('\\', '/'), null);
        if (Array.Find(Variants, variant => path.EndsWith(variant, StringComparison.Ordinal)) is { } suffix)
        {
            var file = path.LastIndexOf('/') + 1;
            path = (path[..file].Replace(suffix + "/", "/") + path[file..^suffix.Length]).TrimStart('/');
        }
        return path.StartsWith(Folder, StringComparison.Ordinal) ? path : Folder + path;
    }
}
