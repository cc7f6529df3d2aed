/*
 * Lets time-based stream operators run on a game clock instead of the system's. CreateTimer hands
 * out a Timer that registers with the frame provider while it has a due time, and MoveNext
 * compares that time with the clock once a frame. Callbacks thus run inside the frame loop, never
 * within Change, even when the due time is zero.
 */
using R3;

namespace Tarnel.Engine.Streams;

/// <summary>A clock as a provider of time. Its timers fire in the frame loop, at most once a frame.</summary>
internal sealed class ClockTime(Clock clock, FrameProvider frames) : TimeProvider
{
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (long)(clock.Time * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(clock, frames, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    private sealed class Timer(Clock clock, FrameProvider frames, TimerCallback callback, object? state)
        : ITimer, IFrameRunnerWorkItem
    {
        private const double Rounding = 1e-6;

        private double? _due;
        private double _period;
        /// <summary>
        /// Whether the frame provider holds this timer; it keeps Change from registering it twice.
        /// </summary>
        private bool _isListed;
        private bool _isDisposed;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            if (_isDisposed) return false;
            _due = dueTime == Timeout.InfiniteTimeSpan ? null : clock.Time + dueTime.TotalSeconds;
            // An infinite period is -1 ms, so like zero it fails the test for a positive one and
            // the timer fires once.
            _period = period.TotalSeconds;
            if (_due is null || _isListed) return true;
            _isListed = true;
            frames.Register(this);
            return true;
        }

        public bool MoveNext(long frameCount)
        {
            // Due at 1.0 with a period of 0.1, a timer seen at 1.35 fires once and is next due at
            // 1.35, not 1.1.
            if (_due is { } due && clock.Time >= due - Rounding)
            {
                // Periods that a long frame has passed over are not made up for.
                _due = _period > 0 ? Math.Max(due + _period, clock.Time) : null;
                // The next due time is set before the call, so a callback that calls Change or
                // Dispose has the last word.
                callback(state);
            }
            return _isListed = _due is not null;
        }

        /// <summary>
        /// The timer stays registered until its next MoveNext, which finds no due time and returns
        /// false.
        /// </summary>
        public void Dispose() => (_isDisposed, _due) = (true, null);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
