namespace Tarnel.Engine.Raylib;

/// <summary>Says how many logical frames are due before the next picture.</summary>
internal sealed class FramePacer(int most = 4)
{
    // Screens tick unevenly by a little. Without this, one at 60 pictures a second would now and then show a frame
    // twice and skip the next.
    private const double Slack = 0.2;

    private double _due;

    public int Take(double seconds)
    {
        var frames = seconds / World.FrameTime;
        var whole = Math.Round(frames);
        _due += whole >= 1 && Math.Abs(frames - whole) < Slack ? whole : frames;
        var steps = (int)_due;
        _due -= steps;
        return Math.Min(steps, most);
    }
}
