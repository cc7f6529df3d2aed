using System.Runtime.InteropServices;

namespace Tarnel.Desktop;

/// <summary>A part of Linux that the runtime signs and encrypts with. Where it is missing, the runtime ends the program.</summary>
internal static partial class OpenSsl
{
    public static void Check(DataFolder data)
    {
        if (!OperatingSystem.IsLinux() || IsAvailable() != 0) return;
        throw new RefusedStartException("OpenSSL is missing on this system", "Error.NoOpenSsl", data.Location);
    }

    [LibraryImport("libSystem.Security.Cryptography.Native.OpenSsl", EntryPoint = "CryptoNative_OpenSslAvailable")]
    private static partial int IsAvailable();
}
