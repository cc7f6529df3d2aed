namespace Tarnel;

/// <summary>The paths of assets that exist once a language. The Japanese one is at the plain path.</summary>
public static class L10NPathResolver
{
    /// <summary>The path of the current language's variant, where there is one; else the path itself.</summary>
    public static string LPath(string originalPath, bool outputLog = false)
    {
        if (TPLanguage.CurrentLanguage == TPLanguage.Japanese) return originalPath;
        var candidate = ToL10NPath(originalPath, TPLanguage.CurrentLanguage);
        if (AssetPathChecker.Exists(candidate)) return candidate;
        if (outputLog) DefaultLogger.LogError($"ローカライズアセットが見つかりません! : {candidate}");
        return originalPath;
    }

    public static string ToL10NPath(string originalPath, TPLanguage.Language language) =>
        $"L10NAssets/{language.UpperCode}/{Trim(originalPath)}";

    /// <summary>
    /// For kinds that keep their variants in a folder of their own: "Movie/a" becomes "L10NMovie/En/a".
    /// </summary>
    public static string ToL10NCustomAssetPath(string originalPath, TPLanguage.Language language)
    {
        var path = Trim(originalPath);
        return language != TPLanguage.Japanese && path.Split('/', 2) is [var folder, var rest]
            ? $"L10N{folder}/{language.UpperCode}/{rest}"
            : path;
    }

    private static string Trim(string path) => path.TrimStart(' ', '/');
}
