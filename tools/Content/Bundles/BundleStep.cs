using System.Security.Cryptography;
using System.Text;
using Tarnel.Engine.Content;

namespace Tarnel.Content.Bundles;

/// <summary>
/// Packs what the game reads, sources and compiled files, into bundles with their catalogue. Only bundles with a
/// changed file are written anew. It comes after all other steps.
/// </summary>
public sealed class BundleStep : IContentStep
{
    /// <summary>Raise it when programs that are out there can't read the content, or play with this one, any more.</summary>
    private const string AssetVersion = "3";
    private const string Environment = "local";

    public void Run(ContentJob job)
    {
        var began = DateTime.UtcNow;
        var folder = Path.Combine(job.Output, BuiltInContent.FolderName);
        var files = BundlePlan.FilesOf(job);
        if (job.Problems.Count > 0) return;

        var (before, packed) = ReadLast(folder);
        var bundles = BundlePlan.Divide(files)
            .Select(plan => Unchanged(plan.Name, plan.Files) ?? Write(plan.Name, plan.Files)).ToList();
        var build = new BuildInfo(AssetVersion, Environment, HashOfFights(files) + HashOf(bundles));
        var catalog = Path.Combine(folder, CatalogFile.PathOf(build.AssetHash, AssetVersion));
        var buildInfo = Path.Combine(folder, BuildInfo.FileName);
        WholeFile.Write(catalog, CatalogFile.Write(new Catalog(build.AssetHash, bundles)));
        WholeFile.Write(buildInfo, Encoding.UTF8.GetBytes(build.ToString()));
        // What is newer than the catalogue counts as edited, here and in the game.
        File.SetLastWriteTimeUtc(catalog, began);
        Sweep.Folder(
            folder, [catalog, buildInfo, .. bundles.Select(bundle => Path.Combine(folder, bundle.InternalId))]);

        BundleInfo? Unchanged(string name, List<string> addresses) =>
            before?.Bundles.FirstOrDefault(bundle =>
                bundle.Name == name && bundle.Files.SequenceEqual(addresses)
                && addresses.TrueForAll(address => files[address].LastWriteTimeUtc <= packed)
                && new FileInfo(Path.Combine(folder, bundle.InternalId)) is { Exists: true } file
                && file.Length == bundle.Size);

        BundleInfo Write(string name, List<string> addresses) =>
            Bundle.Write(folder, name, addresses, address => File.ReadAllBytes(files[address].FullName));
    }

    private static (Catalog? Catalog, DateTime Packed) ReadLast(string folder)
    {
        try
        {
            var build = BuildInfo.Load(folder);
            var path = Path.Combine(folder, CatalogFile.PathOf(build.AssetHash, AssetVersion));
            return (CatalogFile.Read(File.ReadAllBytes(path), build.AssetHash), File.GetLastWriteTimeUtc(path));
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return (null, default);
        }
    }

    private static string HashOf(List<BundleInfo> bundles)
    {
        var digests = string.Concat(bundles.Select(bundle => bundle.Name + bundle.Digest));
        return Half(SHA256.HashData(Encoding.UTF8.GetBytes(digests)));
    }

    /// <summary>
    /// The same on each machine that builds the same sources: bundles and pictures may differ there, and so may the ends
    /// of lines.
    /// </summary>
    private static string HashOfFights(Dictionary<string, FileInfo> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(AssetVersion));
        foreach (var address in files.Keys.Where(BundlePlan.IsOfFights).Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(address));
            hash.AppendData([.. File.ReadAllBytes(files[address].FullName).Where(letter => letter != '\r')]);
        }
        return Half(hash.GetHashAndReset());
    }

    private static string Half(byte[] digest) => Convert.ToHexStringLower(digest, 0, 8);
}
