namespace Tarnel.Tests.Screens;

public sealed class WatchedTimeTests
{
    [Fact]
    public void A_show_that_ends_lets_the_clock_stand_for_another()
    {
        using var game = new TestGame();
        var (app, clock) = (game.World.App, game.World.Clock);
        var (below, above) = (new WatchedTime(), new WatchedTime());

        app.IsPaused = true;
        above.Dispose();
        Assert.True(clock.Paused);
        app.IsPaused = false;
        Assert.False(clock.Paused);
        app.IsPaused = true;
        below.Dispose();
        Assert.False(clock.Paused);
    }
}
