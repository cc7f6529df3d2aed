using Tarnel.Engine.Raylib;

namespace Tarnel.Engine.Tests.Raylib;

public sealed class FramePacerTests
{
    /// <summary>Screens tick unevenly, each by up to a thousandth of a second.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(50)]
    [InlineData(52)]
    [InlineData(59.94)]
    [InlineData(72)]
    [InlineData(75)]
    [InlineData(100)]
    [InlineData(120)]
    [InlineData(144)]
    [InlineData(240)]
    public void The_game_runs_at_one_speed_on_every_screen(double rate)
    {
        var steps = Show(rate, seconds: 100);

        Assert.InRange(steps.Sum(), 5999, 6001);
        // And pictures are no further apart than the screen makes them.
        Assert.All(steps, frames => Assert.InRange(frames, Math.Floor(60 / rate), Math.Ceiling(60 / rate)));
    }

    [Fact]
    public void At_60_pictures_a_second_each_shows_the_next_frame() =>
        Assert.All(Show(rate: 60, seconds: 100), frames => Assert.Equal(1, frames));

    [Fact]
    public void A_slow_machine_loses_time_rather_than_catching_up_for_ever()
    {
        var pacer = new FramePacer();
        Assert.Equal(4, pacer.Take(3));
        Assert.Equal(1, pacer.Take(World.FrameTime));
    }

    private static List<int> Show(double rate, int seconds)
    {
        var (pacer, random, last) = (new FramePacer(), new Random(1), 0.0);
        return [.. Enumerable.Range(1, (int)(rate * seconds)).Select(picture =>
        {
            var (before, now) = (last, last = picture / rate + random.NextDouble() / 1000);
            return pacer.Take(now - before);
        })];
    }
}
