namespace Tarnel.Engine.Raylib;

/// <summary>Says how many logical frames are due before the next picture, and whether there is one to show.</summary>
internal sealed class FramePacer(int most = 4)
{
    // Screens tick unevenly by a little. Without this, one at 60 pictures a second would now and then show a frame
    // twice and skip the next.
    private const double Slack = 0.35;

    // What comes sooner isn't the tick of such a screen. A frame that was taken early on a fast one would soon be gone.
    private const double ShortTick = 0.85;

    // On a fast screen, or where nothing waits for it, the same picture needn't be drawn again. A slower one would miss
    // its turn.
    private const double ShortInterval = 0.6;

    /// <summary>By how many frames real time is ahead. What rounding gives or takes stays in it.</summary>
    private double _due;

    /// <summary>Until the next frame is due, where nothing is worth showing before; else 0.</summary>
    public double SecondsToWait { get; private set; }

    public int Take(double seconds)
    {
        var frames = seconds / World.FrameTime;
        _due += frames;
        var steps = Math.Round(frames);
        if (frames < ShortTick || _due - steps is < -Slack or > 1 + Slack) steps = Math.Max(0, Math.Floor(_due));
        _due -= steps;
        SecondsToWait = steps == 0 && frames < ShortInterval ? (1 - _due) * World.FrameTime : 0;
        return (int)Math.Min(steps, most);
    }
}
