/*
 * Finds the language to use by asking the system which ones the player prefers. Wished chooses the
 * source by platform, and each source returns names in order of preference, or none. Find cuts
 * each name to the part before the first "-", "_" or ".", so "de_DE.UTF-8" becomes "de", and takes
 * the first that TPLanguage knows.
 */
using System.Runtime.InteropServices;
using System.Text;
using Tarnel.Master;

namespace Tarnel.Desktop;

/// <summary>The language of the system, which the runtime can't tell: it is built without cultures.</summary>
internal static partial class SystemLanguage
{
    private const uint ByName = 8;

    /// <summary>The first that the game speaks, too, or else English.</summary>
    public static TPLanguage.Language Find() =>
        Wished().Select(name => TPLanguage.GetLanguage(name.Split('-', '_', '.')[0].ToLowerInvariant()))
            .FirstOrDefault(language => language is not null)
        ?? TPLanguage.English;

    /// <summary>Such as "de-DE" or "de_DE.UTF-8", the dearest first.</summary>
    private static string[] Wished() => OperatingSystem.IsWindows() ? OfWindows()
        : OperatingSystem.IsMacOS() ? OfMac()
        : OfEnvironment();

    private static string[] OfEnvironment()
    {
        string[] places = ["LC_ALL", "LC_MESSAGES", "LANG"];
        // The first variable that isn't empty wins, so LC_ALL overrules LC_MESSAGES, and that
        // overrules LANG.
        var locale = places.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => value is { Length: > 0 });
        // Who asks for no language at all doesn't get the list of others either.
        if (locale is null or "C" or "POSIX" || locale.StartsWith("C.", StringComparison.Ordinal)) return [];
        // With LANGUAGE "de:fr" and LANG "en_US.UTF-8" the result is "de", "fr", "en_US.UTF-8":
        // the list goes before the locale.
        return [.. Environment.GetEnvironmentVariable("LANGUAGE")?.Split(':') ?? [], locale];
    }

    /// <summary>Names, each with a zero behind it.</summary>
    private static string[] OfWindows()
    {
        var names = new byte[2048];
        // Counted in characters, not bytes: 2048 bytes hold 1024. The call replaces it by the
        // number written, zeros included.
        var length = (uint)names.Length / sizeof(char);
        // One more zero ends the whole list, hence the removal of empty entries. A failed call
        // gives no names, which leads to English.
        return GetUserPreferredUILanguages(ByName, out _, names, ref length)
            ? Encoding.Unicode.GetString(names, 0, (int)length * sizeof(char))
                .Split('\0', StringSplitOptions.RemoveEmptyEntries)
            : [];
    }

    private static string[] OfMac()
    {
        // A "Copy" function hands over ownership, so the array must be released below. Its items
        // are only borrowed and must not be.
        var languages = CFLocaleCopyPreferredLanguages();
        var names = new string[CFArrayGetCount(languages)];
        // Shared by all rounds of the loop. Each name is read up to its first zero, so the rest of
        // a longer one before it does no harm.
        var name = new byte[64];
        for (var i = 0; i < names.Length; i++)
        {
            const uint Utf8 = 0x08000100;
            CFStringGetCString(CFArrayGetValueAtIndex(languages, i), name, name.Length, Utf8);
            names[i] = Encoding.UTF8.GetString(name, 0, Array.IndexOf<byte>(name, 0));
        }
        // Only after the loop, since the strings live as long as the array that holds them.
        CFRelease(languages);
        return names;
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetUserPreferredUILanguages(uint kind, out uint count, [Out] byte[] names, ref uint length);

    private const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    [LibraryImport(Foundation)]
    private static partial nint CFLocaleCopyPreferredLanguages();

    [LibraryImport(Foundation)]
    private static partial nint CFArrayGetCount(nint array);

    [LibraryImport(Foundation)]
    private static partial nint CFArrayGetValueAtIndex(nint array, nint index);

    [LibraryImport(Foundation)]
    private static partial byte CFStringGetCString(nint text, [Out] byte[] buffer, nint size, uint encoding);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint what);
}
