using System.Runtime.InteropServices;
using Tarnel.Engine;

namespace Tarnel.Desktop;

/// <summary>
/// When the system asks the program to end, it ends as if its window were closed, and so loses nothing. Made before the
/// server starts, which would else take the signal for itself and leave the game running.
/// </summary>
internal sealed class EndFromOutside : IDisposable
{
    private readonly PosixSignalRegistration[] _signals;
    private volatile AppState? _app;
    private volatile bool _isAsked;

    public EndFromOutside() =>
        _signals = Array.ConvertAll([PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], Listen);

    /// <summary>What was asked before counts too.</summary>
    public void Ends(AppState app)
    {
        _app = app;
        if (_isAsked) app.Quit();
    }

    public void Dispose() => Array.ForEach(_signals, signal => signal.Dispose());

    private PosixSignalRegistration Listen(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        _isAsked = true;
        _app?.Quit();
    });
}
