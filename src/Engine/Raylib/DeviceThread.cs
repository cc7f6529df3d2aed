using System.Runtime.InteropServices;

namespace Tarnel.Engine.Raylib;

/// <summary>
/// The thread on which a sound device asks for samples. On Linux it sleeps until the sound server wants more. One that has
/// died never does, and whoever closes the device waits for this thread: so it can be woken up by a signal.
/// </summary>
internal static unsafe class DeviceThread
{
    /// <summary>Means nothing here; but only a signal that somebody handles ends a wait.</summary>
    private const int UrgentData = 23;

    private static readonly delegate* unmanaged<int> OwnNumber = (delegate* unmanaged<int>)Find("gettid");
    private static readonly delegate* unmanaged<int, int, int, int> Signal =
        (delegate* unmanaged<int, int, int, int>)Find("tgkill");

    private static readonly PosixSignalRegistration? Handler = OperatingSystem.IsLinux()
        ? PosixSignalRegistration.Create((PosixSignal)UrgentData, static _ => { })
        : null;

    private static int _number;

    /// <summary>To be called on it.</summary>
    public static void Remember()
    {
        if (_number == 0 && OwnNumber != null) _number = OwnNumber();
    }

    /// <summary>The next device has another one.</summary>
    public static void Forget() => _number = 0;

    public static void Wake()
    {
        if (_number != 0 && Signal != null && Handler is not null) _ = Signal(Environment.ProcessId, _number, UrgentData);
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library)
            && NativeLibrary.TryGetExport(library, function, out var address)
                ? address
                : 0;
}
