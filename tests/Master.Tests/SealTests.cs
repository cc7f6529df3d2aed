/*
 * Builds a small app bundle in a temporary folder, closes it with BundleSeal, packs it with
 * BundleArchive and asks SealCheck what is wrong with the archive. xUnit makes a new instance for
 * each case, so each one spoils a bundle of its own, which Dispose removes. A change has to come
 * after the seal and before the archive, since the check reads only the archive.
 */
using System.IO.Compression;
using Tarnel.Seal;

namespace Tarnel.Master.Tests;

/// <summary>A small bundle of real libraries: one that its linker has signed plays the program, the other is unsigned.</summary>
public sealed class SealTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("seal-").FullName;

    private string Bundle => Path.Combine(_folder, "Small.app");
    private string Archive => Path.Combine(_folder, "Small.zip");

    public SealTests()
    {
        Write("Info.plist", "<plist/>"u8.ToArray());
        Write("MacOS/Small", Library("osx-arm64"));
        Write("MacOS/library.dylib", Library("osx-x64"));
        Write("MacOS/texts/Q&A.txt", "?"u8.ToArray());
        Write("Resources/sign.icns", [1, 2, 3]);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ASealedBundleHoldsAndItsProgramStarts()
    {
        // Makes sure of the two libraries first: the other tests need one that is signed and one
        // that isn't.
        Assert.Empty(SealCheck.ReadSignature(Library("osx-arm64")).Problems);
        Assert.Equal(["isn't signed"], SealCheck.ReadSignature(Library("osx-x64")).Problems);

        BundleSeal.Close(Bundle);
        BundleArchive.Write(Bundle, Archive);

        Assert.Empty(SealCheck.Read(Archive));
        using var packed = ZipFile.OpenRead(Archive);
        Assert.Equal("-rwxr-xr-x", Rights(packed.GetEntry("Small.app/Contents/MacOS/Small")!));
        Assert.Equal("-rw-r--r--", Rights(packed.GetEntry("Small.app/Contents/Info.plist")!));
    }

    [Theory]
    [InlineData("Info.plist", "MacOS/Small: doesn't vouch for the description")]
    [InlineData("_CodeSignature/CodeResources", "MacOS/Small: doesn't vouch for the seal")]
    [InlineData("MacOS/Small", "MacOS/Small: page 100 isn't what was signed")]
    [InlineData("MacOS/library.dylib", "MacOS/library.dylib: page 100 isn't what was signed")]
    [InlineData("MacOS/texts/Q&A.txt", "MacOS/texts/Q&A.txt: isn't what was sealed")]
    [InlineData("MacOS/new.txt", "MacOS/new.txt isn't sealed")]
    [InlineData("Resources/sign.icns", "Resources/sign.icns: isn't what was sealed")]
    public void WhateverChangesAfterwardsBreaksTheSeal(string file, string problem)
    {
        BundleSeal.Close(Bundle);
        var path = Path.Combine(Bundle, "Contents", file);
        var bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
        // A library is longer than 409,600 bytes, so the first byte of its page 100, counted from
        // 0, changes and its length stays. A short file gets a line break at its end instead, and
        // an absent one, MacOS/new.txt, comes into being with it.
        if (bytes.Length > 100 * 4096) bytes[100 * 4096]++;
        else bytes = [.. bytes, (byte)'\n'];
        File.WriteAllBytes(path, bytes);
        BundleArchive.Write(Bundle, Archive);

        Assert.Equal([problem], SealCheck.Read(Archive));
    }

    [Fact]
    public void AFolderThatAMacTakesForABundleIsRefused()
    {
        // The dot in the folder's name is what makes it look like a bundle.
        Write("MacOS/version.1/a.txt", []);
        Assert.Throws<InvalidDataException>(() => BundleSeal.Close(Bundle));
    }

    private void Write(string file, byte[] bytes)
    {
        var path = Path.Combine(Bundle, "Contents", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    private static byte[] Library(string system) =>
        File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "runtimes", system, "native/libraylib.dylib"));

    private static string Rights(ZipArchiveEntry entry)
    {
        // The upper 16 bits hold the Unix mode. Its lowest nine are read from bit 8 down, so octal
        // 755 gives -rwxr-xr-x; the sign that the shift may bring along lies above them.
        var bits = entry.ExternalAttributes >> 16;
        return "-" + string.Concat("rwxrwxrwx".Select((right, i) => (bits >> (8 - i) & 1) == 1 ? right : '-'));
    }
}
