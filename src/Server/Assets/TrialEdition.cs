using Tarnel.Engine.Content;

namespace Tarnel.Server.Assets;

/// <summary>
/// The program's own content packed anew, so that a client has none of its bundles and downloads them all.
/// </summary>
internal static class TrialEdition
{
    private const string Prefix = "trial_";

    /// <summary>Writes it into a server's folder, with a catalogue for each language, and gives its size.</summary>
    public static long Publish(BuiltInContent content, string folder)
    {
        foreach (var old in Directory.CreateDirectory(folder).GetFileSystemInfos("trial*"))
        {
            if (old is DirectoryInfo catalogs) catalogs.Delete(recursive: true);
            else old.Delete();
        }
        var hash = content.BuildInfo.TrialAssetHash;
        var bundles = content.Catalog.Bundles
            .Select(bundle => Bundle.Write(folder, Prefix + bundle.Name, bundle.Files, content.Read, comment: "trial"))
            .ToList();
        foreach (var language in TPLanguage.Languages)
        {
            var catalog = new Catalog(hash, bundles.FindAll(bundle => IsNeeded(bundle, language)));
            var path = CatalogFile.PathOf(hash, content.BuildInfo.AssetVersion, language.Code);
            WholeFile.Write(Path.Combine(folder, path), CatalogFile.Write(catalog));
        }
        return bundles.Sum(bundle => bundle.Size);
    }

    /// <summary>All but the texts and pages of the other languages.</summary>
    private static bool IsNeeded(BundleInfo bundle, TPLanguage.Language language) =>
        bundle.Files[0].Split('/') is not ["l10nmaster" or "pages", var code, ..] || code == language.Code;
}
