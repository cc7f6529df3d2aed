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

    /// <summary>Where the driver holds each picture until it is shown, whatever time drawing takes.</summary>
    [Theory]
    [InlineData(50, 1, 1)]
    [InlineData(60, 1, 1)]
    [InlineData(75, 1, 2)]
    [InlineData(120, 2, 2)]
    [InlineData(144, 2, 3)]
    [InlineData(165, 2, 3)]
    [InlineData(240, 4, 4)]
    public void Each_frame_stays_for_its_time_on_every_screen(double rate, int least, int most)
    {
        foreach (var work in (double[])[0.001, 0.0035, 0.005])
        {
            var (frames, ticks) = Hold(rate, work, seconds: 60);
            Assert.InRange(frames.Sum(), 3597, 3601);
            Assert.Equal(rate < 60 ? 2 : 1, frames.Max());
            Assert.Equal((least, most), (ticks.Min(), ticks.Max()));
        }
    }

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

    /// <summary>By how many frames each new picture advances, and for how many ticks of the screen it stays.</summary>
    private static (List<int> Frames, List<int> Ticks) Hold(double rate, double work, int seconds)
    {
        var (pacer, random, frames, ticks) = (new FramePacer(), new Random(1), new List<int>(), new List<int>());
        var (now, last, tick) = (0.0, 0.0, 0);
        while (now < seconds)
        {
            var steps = pacer.Take(now - last);
            last = now;
            if (pacer.SecondsToWait > 0)
            {
                now += pacer.SecondsToWait + random.NextDouble() / 10000;
                continue;
            }
            var shown = Math.Max(tick + 1, (int)Math.Ceiling((now + work * (1 + random.NextDouble() / 25)) * rate));
            if (ticks.Count > 0) ticks[^1] += shown - tick;
            if (steps > 0)
            {
                frames.Add(steps);
                ticks.Add(0);
            }
            tick = shown;
            now = shown / rate + random.NextDouble() / 3000;
        }
        // The first ones come at any moment of a tick.
        return (frames, ticks[10..^1]);
    }
}
