namespace Tarnel.Engine.Content;

/// <summary>
/// Waits for a file that another program has open for a moment, as scanners, backups and synchronisers do with each one
/// that changes. On Windows nobody else can replace or delete it meanwhile, and often not even read it.
/// </summary>
public static class HeldFile
{
    // Two seconds in all, or three where the system's clock is coarse.
    private const int Tries = 100, Pause = 20;

    // Windows' codes for a folder with an open file in it, and for a file that is shared with nobody, locked or mapped;
    // those of Linux and macOS for a lock.
    private static readonly int[] Codes = OperatingSystem.IsWindows() ? [5, 32, 33, 1224] : [11, 35];

    /// <exception cref="IOException">
    /// The work has failed, whatever the system throws for it: Windows calls most held files an access that is denied.
    /// </exception>
    public static T Try<T>(Func<T> work)
    {
        for (var left = Tries;; left--)
        {
            try
            {
                return work();
            }
            catch (Exception e) when (IsHeld(e) && left > 0)
            {
#pragma warning disable RS0030 // Who saves must know how it ends, also when the game closes and no frame follows.
                Thread.Sleep(Pause);
#pragma warning restore RS0030
            }
            catch (UnauthorizedAccessException e)
            {
                throw new IOException(e.Message, e);
            }
        }
    }

    /// <returns>True, for callers that take a value.</returns>
    /// <inheritdoc cref="Try{T}"/>
    public static bool Try(Action work) => Try(() =>
    {
        work();
        return true;
    });

    private static bool IsHeld(Exception e) => e switch
    {
        UnauthorizedAccessException => OperatingSystem.IsWindows(),
        IOException => Codes.Contains(e.HResult & 0xFFFF),
        _ => false,
    };
}
