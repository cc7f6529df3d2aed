namespace Tarnel.Server;

/// <summary>A clock that developers can put forward, to see another day without waiting for it.</summary>
public sealed class MovableTime(TimeProvider source) : TimeProvider
{
    private long _ticksAhead;

    public override DateTimeOffset GetUtcNow() => source.GetUtcNow().AddTicks(Interlocked.Read(ref _ticksAhead));

    public void Move(TimeSpan by) => Interlocked.Add(ref _ticksAhead, by.Ticks);
}
