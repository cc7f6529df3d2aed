namespace Tarnel.Tests.Ui;

public sealed class TimedPartTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(3, true, "3 2 1 0 end")]
    [InlineData(0, false, "0 end")]
    [InlineData(7, false, "7 8 9 10")]
    public void A_count_shows_each_second_and_ends_at_zero(int from, bool isDown, string expected)
    {
        var label = SceneObject.CreateRect("count").Add<TextLabel>();
        var timer = label.Object.Add<UICountDownTimer>();
        var (seen, ends) = (new List<string>(), new List<string>());
        timer.SetOnCompletedCallback(() => ends.Add("end"));

        timer.StartCountDown(99, isCountDown: true);
        timer.StartCountDown(from, isDown);
        for (var frame = 0; frame < 210; frame++)
        {
            seen.Add(label.Text);
            _game.World.Step();
        }

        Assert.Equal(expected, string.Join(' ', seen.Distinct().Concat(ends)));
    }

    [Theory]
    [InlineData("L10NMovieTitle/Ko/title_movie.usm", MovieStatus.PlayEnd)]
    [InlineData("StreamingAssets/MovieTitle/title_movie.usm", MovieStatus.PlayEnd)]
    [InlineData("MovieTitle/none.usm", MovieStatus.Error)]
    public void Every_movie_ends(string path, MovieStatus end)
    {
        var player = SceneObject.CreateRect("movie").Add<XIUIVideoPlayer>();
        player.Set(new XIUIVideoPlayer.Entity { videoPath = path });

        player.Play();

        // It waits for who has minimised the window.
        _game.Drive("pause 1", "minimize", "pause 60", "restore");
        Assert.Equal(end == MovieStatus.Error, player.HasEnded);
        Assert.True(_game.World.StepUntil(() => player.HasEnded, 3600));
        Assert.Equal(end, player.PlayerStatus());
    }
}
