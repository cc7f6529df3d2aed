using System.Security;
using System.Security.Cryptography;
using System.Text;

namespace Tarnel.Seal;

/// <summary>
/// The seal that "codesign --sign -" gives a bundle: a list of all its files, bound to its program's signature together with
/// its description. Without one, a Mac with Apple's own processor calls a downloaded program damaged.
/// </summary>
internal static class BundleSeal
{
    public const string Description = "Info.plist", List = "_CodeSignature/CodeResources";

    /// <param name="bundle">Its program is called as the bundle is. Nothing in it may change afterwards.</param>
    public static void Close(string bundle)
    {
        var contents = Path.Combine(bundle, "Contents");
        var program = ProgramOf(bundle);
        var seal = Path.Combine(contents, List);
        Directory.CreateDirectory(Path.GetDirectoryName(seal)!);
        File.Delete(seal);

        var (files, all) = (new StringBuilder(), new StringBuilder());
        foreach (var (name, path) in FilesIn(contents))
        {
            if (name == program || name == Description) continue;
            var key = $"\n<key>{SecurityElement.Escape(name)}</key>";
            if (MacCode.Read(path) is { } library)
            {
                if (!library.IsSigned)
                {
                    library.Sign(Path.GetFileNameWithoutExtension(name));
                    library.Save(path);
                }
                all.Append($"{key}<dict><key>cdhash</key><data>{Convert.ToBase64String(library.Identity)}</data>")
                    .Append($"<key>requirement</key><string>cdhash H\"{Convert.ToHexStringLower(library.Identity)}\"</string></dict>");
                continue;
            }
            var bytes = File.ReadAllBytes(path);
            all.Append($"{key}<dict><key>hash2</key><data>{Convert.ToBase64String(SHA256.HashData(bytes))}</data></dict>");
            // What systems before 10.9 read, who know of no other folder.
            if (name.StartsWith("Resources/", StringComparison.Ordinal))
                files.Append($"{key}<data>{Convert.ToBase64String(SHA1.HashData(bytes))}</data>");
        }
        File.WriteAllText(seal, Template().Replace("{files}", files.ToString()).Replace("{files2}", all.ToString()));

        var code = MacCode.Read(Path.Combine(contents, program))
            ?? throw new InvalidDataException($"{program} is no program for macOS");
        code.Sign(
            Path.GetFileName(program), File.ReadAllBytes(Path.Combine(contents, Description)), File.ReadAllBytes(seal));
        code.Save(Path.Combine(contents, program));
    }

    public static string ProgramOf(string bundle) => "MacOS/" + Path.GetFileNameWithoutExtension(bundle);

    private static IEnumerable<(string Name, string Path)> FilesIn(string contents)
    {
        foreach (var folder in Directory.EnumerateDirectories(contents, "*.*", SearchOption.AllDirectories))
        {
            // The system takes it for a bundle of its own.
            if (Path.GetFileName(folder).Contains('.')) throw new InvalidDataException($"A folder with a dot: {folder}");
        }
        return Directory.EnumerateFiles(contents, "*", SearchOption.AllDirectories)
            .Select(path => (Name: Path.GetRelativePath(contents, path).Replace('\\', '/'), path))
            .OrderBy(file => file.Name, StringComparer.Ordinal);
    }

    private static string Template()
    {
        using var reader = new StreamReader(typeof(BundleSeal).Assembly.GetManifestResourceStream("CodeResources.xml")!);
        return reader.ReadToEnd().ReplaceLineEndings("\n");
    }
}
