using System.Diagnostics;

namespace Tarnel.Server.Assets;

/// <summary>
/// A slow line that all connections share: each waits until the line has had time for all that was sent.
/// </summary>
internal sealed class Throttle
{
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private TimeSpan _busyUntil;

    public async Task PassAsync(TimeSpan duration, CancellationToken aborted)
    {
        TimeSpan wait;
        lock (_clock)
        {
            var now = _clock.Elapsed;
            _busyUntil = (_busyUntil > now ? _busyUntil : now) + duration;
            wait = _busyUntil - now;
        }
        await Task.Delay(wait, aborted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
    }
}
