using System.Runtime.InteropServices;
using Microsoft.Win32;
using Tarnel.Engine;

namespace Tarnel.Desktop;

/// <summary>
/// When the system asks the program to end, it ends as if its window were closed, and so loses nothing. Made before the
/// server starts, which would else take the signal for itself and leave the game running.
/// </summary>
internal sealed class EndFromOutside : IDisposable
{
    // Windows waits a second more before it asks the player whether to kill the game.
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(4);

    private readonly PosixSignalRegistration[] _signals;
    private readonly ManualResetEventSlim _hasEnded = new();
    private volatile AppState? _app;
    private volatile bool _isAsked;

    public EndFromOutside()
    {
        _signals = Array.ConvertAll([PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], Listen);
        if (OperatingSystem.IsWindows()) SystemEvents.SessionEnded += EndWithSession;
    }

    /// <summary>Quits this app when the system asks, or at once if it has asked already.</summary>
    public void Ends(AppState app)
    {
        _app = app;
        if (_isAsked) app.Quit();
    }

    public void Dispose()
    {
        _hasEnded.Set();
        if (OperatingSystem.IsWindows()) SystemEvents.SessionEnded -= EndWithSession;
        Array.ForEach(_signals, signal => signal.Dispose());
    }

    /// <summary>
    /// A logoff or a shutdown of Windows sends no signal to a program with a window, and kills it once this returns.
    /// </summary>
    private void EndWithSession(object sender, SessionEndedEventArgs end)
    {
        Ask();
        _hasEnded.Wait(Longest);
    }

    private void Ask()
    {
        _isAsked = true;
        _app?.Quit();
    }

    private PosixSignalRegistration Listen(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        Ask();
    });
}
