namespace Tarnel.Engine.Content;

/// <summary>Names the content that came with the program; a file of three lines beside its bundles.</summary>
/// <param name="AssetVersion">The form of content that this program can read.</param>
/// <param name="AssetHash">This one build of it; the first half is that of all that fights are made of.</param>
public sealed record BuildInfo(string AssetVersion, string Environment, string AssetHash)
{
    public const string FileName = "BuildInfo.txt";

    /// <summary>
    /// Under this hash the local server offers the same content in other bundles, to try a download with.
    /// </summary>
    public string TrialAssetHash => $"trial-{AssetHash}";

    /// <summary>Whether a game with that content can play together with one that has this.</summary>
    public bool FightsLike(string? assetHash) =>
        assetHash?.StartsWith(AssetHash[..(AssetHash.Length / 2)], StringComparison.Ordinal) == true;

    public static BuildInfo Load(string folder)
    {
        var path = Path.Combine(folder, FileName);
        return File.ReadAllLines(path) is [var version, var environment, var hash]
            ? new BuildInfo(version, environment, hash)
            : throw new InvalidDataException($"{path} needs three lines: asset version, environment and asset hash");
    }

    public override string ToString() => $"{AssetVersion}\n{Environment}\n{AssetHash}\n";
}
