namespace Tarnel.Engine;

/// <summary>How long the last pictures took, for the overlay and the trackers. The window fills it in.</summary>
public sealed class FrameStats
{
    private const int Kept = 240;

    private readonly float[] _intervals = new float[Kept];
    private readonly float[] _work = new float[Kept];

    /// <summary>How many pictures were shown.</summary>
    public long Pictures { get; private set; }

    /// <summary>Milliseconds from one picture to the next, the latest last.</summary>
    public ReadOnlySpan<float> Intervals => _intervals;

    /// <summary>Milliseconds that stepping and drawing took for each of them.</summary>
    public ReadOnlySpan<float> Work => _work;

    /// <summary>Milliseconds that the last picture waited for the graphics card and the screen.</summary>
    public float Shown { get; private set; }

    /// <summary>Milliseconds of each <see cref="FramePhase"/>, smoothed over the last frames.</summary>
    public float[] Phases { get; } = new float[Enum.GetValues<FramePhase>().Length];

    /// <summary>Whether <see cref="Phases"/> is kept up.</summary>
    public bool MeasuresPhases { get; set; }

    public void Add(TimeSpan interval, TimeSpan work, TimeSpan shown)
    {
        Pictures++;
        Append(_intervals, interval);
        Append(_work, work);
        Shown = (float)shown.TotalMilliseconds;
    }

    internal void Add(FramePhase phase, TimeSpan took) =>
        Phases[(int)phase] = float.Lerp(Phases[(int)phase], (float)took.TotalMilliseconds, 0.1f);

    private static void Append(Span<float> values, TimeSpan time)
    {
        values[1..].CopyTo(values);
        values[^1] = (float)time.TotalMilliseconds;
    }
}
