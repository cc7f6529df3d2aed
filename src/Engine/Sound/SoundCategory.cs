namespace Tarnel.Engine.Sound;

/// <summary>Sounds that share a volume, such as music or voices.</summary>
public sealed class SoundCategory(string name)
{
    private const float LeaveTime = 0.1f, ReturnTime = 0.8f;

    private readonly List<(SoundCategory To, float Background)> _ways = [];
    private float _way = 1;

    public string Name => name;
    public float Volume { get; set; } = 1;

    internal float Level => Volume * _way;
    internal int Sounding { get; set; }

    /// <summary>While another one is heard, this category steps back to a share of its volume.</summary>
    public void GiveWayTo(SoundCategory other, float background) => _ways.Add((other, background));

    internal void Step(float delta)
    {
        var wanted = 1f;
        foreach (var (other, background) in _ways)
            if (other is { Sounding: > 0, Volume: > 0 }) wanted = Math.Min(wanted, background);
        _way = _way > wanted ? Math.Max(wanted, _way - delta / LeaveTime) : Math.Min(wanted, _way + delta / ReturnTime);
    }
}
