namespace Tarnel.Engine.Sound;

/// <summary>Sounds that share a volume, such as music or voices.</summary>
public sealed class SoundCategory(string name)
{
    private const float Background = 0.25f, LeaveTime = 0.15f, ReturnTime = 1.2f;

    private float _way = 1;

    public string Name => name;
    public float Volume { get; set; } = 1;

    /// <summary>While one of these sounds, this category steps back.</summary>
    public SoundCategory? GivesWayTo { get; set; }

    internal float Level => Volume * _way;
    internal int Sounding { get; set; }

    internal void Step(float delta) => _way = GivesWayTo is { Sounding: > 0 }
        ? Math.Max(Background, _way - delta / LeaveTime)
        : Math.Min(1, _way + delta / ReturnTime);
}
