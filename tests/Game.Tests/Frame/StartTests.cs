using Tarnel.Engine.Graphs;
using Tarnel.StandIns;

namespace Tarnel.Tests.Frame;

public sealed class StartTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Graphs _graphs = new();

    public StartTests() => _game.Container.RebindInstance(new GraphLibrary(_graphs, typeof(World).Assembly));

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("click ErrorDialog/positive", true)]
    [InlineData("click ErrorDialog/negative", false)]
    [InlineData("key Escape", false)]
    public void A_failed_start_is_told_without_any_content_and_can_be_tried_again(string answer, bool runs)
    {
        var starter = _game.Get<GameStarter>();
        var start = starter.StartAsync();
        _graphs.AreThere = true;

        _game.Drive("wait ErrorDialog", answer, "gone ErrorDialog");

        _game.Await(start);
        _game.Await(starter.StartAsync());
        _game.World.Scenes.Open("Next");
        Assert.Equal(runs ? ["Root"] : [], _game.World.Scenes.All<StateGraph>().Select(graph => graph.Current!.Name));
        Assert.Equal(!runs, _game.World.App.WantsToQuit);
    }

    [Fact]
    public void Errors_can_be_read_where_the_tables_have_loaded_and_their_texts_have_not()
    {
        var builtIn = _game.Get<Error.ErrorTexts>()["Error.NetworkError"];

        _game.Await(_game.Get<Repositories.MessageRepository>().LoadAsync());

        Assert.Equal(builtIn, _game.Get<Error.ErrorTexts>()["Error.NetworkError"]);
    }

    [Fact]
    public void Analytics_hear_of_some_ranks_and_only_with_consent()
    {
        using var log = Log.Capture();
        AdjustSDKManager.RankTrackEvent(5);
        FirebaseSetting.SetAnalyticsCollectionEnabled(true);
        AdjustSDKManager.GdprForgetMe();
        AdjustSDKManager.RankTrackEvent(6);
        AdjustSDKManager.RankTrackEvent(7);

        Assert.Equal(
            [
                """[Analytics] trackEvent ["rank05"]""",
                """[Analytics] logEvent ["level_up",{"level":6,"character":"user_rank"}]""",
            ],
            log.Lines.Select(line => line.Text).Where(text => text.StartsWith("[Analytics]")));
    }

    [Theory]
    [InlineData(ServiceMode.Late, true)]
    [InlineData(ServiceMode.Fails, false)]
    public void The_start_waits_for_no_analytics(ServiceMode mode, bool startLater)
    {
        _graphs.AreThere = true;
        _game.Get<PhoneFaults>()[PhoneService.Analytics] = mode;

        _game.Await(_game.Get<GameStarter>().StartAsync());

        Assert.False(FirebaseSetting.Initialized);
        Assert.Equal(startLater, _game.World.StepUntil(() => FirebaseSetting.Initialized));
    }

    private sealed class Graphs : IContentSource
    {
        public bool AreThere { get; set; }

        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
            AreThere ? Task.FromResult("""{ "Root": [] }"""u8.ToArray()) : throw new IOException("The disk is gone");
    }
}
