namespace Tarnel.Battle;

/// <summary>A mode with this AI's own timers, which run only while it is the current one.</summary>
internal sealed class AIModeCache(AIMode mode)
{
    public float ElapseTime;

    /// <summary>Since this mode began there was a moment in which nobody was left to fight.</summary>
    public bool HasSeenNobody;

    public AIMode Mode => mode;
    public AIEventCache[] Events { get; } = [.. mode.Events.Select(static one => new AIEventCache(one))];

    public void Update(float delta)
    {
        ElapseTime += delta;
        foreach (var cache in Events)
        {
            cache.IntervalTime -= delta;
            foreach (var entry in cache.Entries) entry.IntervalTime -= delta;
        }
    }
}

internal sealed class AIEventCache(AIEvent source)
{
    /// <summary>Seconds until it may fire again.</summary>
    public float IntervalTime;

    public bool ModeAtOnce;

    public AIEvent Event { get; } = source;
    public AIDataCache[] Entries { get; } = [.. source.Data.Select(data => new AIDataCache(data, source))];
}

internal sealed class AIDataCache(AIData data, AIEvent? source)
{
    public float IntervalTime;

    /// <summary>Seconds in its present step.</summary>
    public float ElapsedTime;

    public AIData Data => data;
    public AIEvent? Event => source;
}
