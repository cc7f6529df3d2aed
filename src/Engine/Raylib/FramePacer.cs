namespace Tarnel.Engine.Raylib;

/// <summary>Says how many logical frames are due before the next picture.</summary>
internal sealed class FramePacer(int most = 4)
{
    // Screens tick unevenly by a little. Without this, one at 60 pictures a second would now and then show a frame
    // twice and skip the next.
    private const double Slack = 0.35;

    /// <summary>By how many frames real time is ahead. What rounding gives or takes stays in it.</summary>
    private double _due;

    /// <summary>Until the next frame is due.</summary>
    public double SecondsLeft => (1 - _due) * World.FrameTime;

    public int Take(double seconds)
    {
        var frames = seconds / World.FrameTime;
        _due += frames;
        var steps = Math.Round(frames);
        if (steps < 1 || _due - steps is < -Slack or > 1 + Slack) steps = Math.Max(0, Math.Floor(_due));
        _due -= steps;
        return (int)Math.Min(steps, most);
    }
}
