namespace Tarnel.Engine.Content;

/// <summary>What a catalogue says of one bundle.</summary>
/// <param name="Name">The same for all its versions, such as "views.bundle".</param>
/// <param name="Digest">The <see cref="BundleDigest"/> of its file, in hexadecimal digits.</param>
/// <param name="Files">The addresses of what it holds, with their extensions.</param>
public sealed record BundleInfo(string Name, long Size, string Digest, IReadOnlyList<string> Files)
{
    public const string Extension = ".bundle";

    private static readonly char[] HexDigits = "0123456789abcdef".ToCharArray();

    public string Version => Digest[..32];

    /// <summary>The name of its file beside the program or on a server, where versions lie side by side.</summary>
    public string InternalId => $"{Name[..^Extension.Length]}-{Digest[..16]}{Extension}";

    /// <summary>Whether it can be believed to make paths of.</summary>
    public bool IsWellFormed =>
        ContentNames.IsName(Name) && Name.EndsWith(Extension, StringComparison.Ordinal)
        && Size > 0 && Digest.Length == 64 && Digest.TrimStart(HexDigits) is "";

    public override string ToString() => Name;
}
