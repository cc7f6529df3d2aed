/*
 * Checks what ServerRequest does when answers are damaged, late, refused or missing. A test plans
 * a harm in the proxy or sets the server's condition, makes its calls, and then compares the
 * headers the proxy saw, the dialogs shown and the returns to the title. The constructor signs in
 * through the same proxy, so Proxy.Seen already holds a request when a test begins, and harms
 * planned afterwards meet the test's own calls.
 */
using R3;
using Tarnel.Error;

namespace Tarnel.Tests.Net;

public sealed class ServerRequestTests : RoadTest
{
    private const string Bonus = "api/loginbonus/receive";

    public ServerRequestTests() => Game.SignIn();

    private ServerRequest Server => Game.Get<ServerRequest>();

    [Theory]
    [InlineData(Harm.Tampered)]
    [InlineData(Harm.Unsigned)]
    [InlineData(Harm.Unreadable)]
    [InlineData(Harm.Oversized)]
    [InlineData(Harm.Bomb)]
    [InlineData(Harm.BadGateway)]
    public void An_answer_that_can_not_be_believed_leads_to_the_title_and_the_next_call_works(Harm harm)
    {
        using var log = Log.Capture();
        Proxy.Do(harm);

        AssertCancelled(UpdateHome());

        AssertShown("[S2-599]");
        Assert.Equal(1, ReturnsToTitle);
        Assert.False(ServerRequest.CurrentStatus.CurrentValue.isBusy);
        // The Unreadable and BadGateway bodies contain this word, so a log that quoted a rejected
        // body would be caught.
        Assert.DoesNotContain(log.Lines, line => line.ToString().Contains("secret"));
        Assert.NotNull(Game.Await(UpdateHome()).userStatus);
    }

    [Theory]
    [InlineData(Harm.CutBeforeServer)]
    [InlineData(Harm.CutBeforeAnswer)]
    [InlineData(Harm.CutInAnswer)]
    [InlineData(Harm.GatewayTimeout)]
    [InlineData(Harm.Late)]
    public void A_call_that_is_tried_again_is_the_same_operation(Harm harm)
    {
        // The proxy never answers a Late call, so only the timeout ends it. The dialog's answer
        // sets 25 again, to give the second try its full time.
        if (harm == Harm.Late) TransportSettings.Current.Timeout = 5;
        Proxy.Do(harm);
        Dialogs.Answer = () =>
        {
            TransportSettings.Current.Timeout = 25;
            return true;
        };

        var answer = Game.Await(Server.PostAsync(new Request.LoginBonus.Receive()));

        // As a new operation it would find the day's bonus taken.
        Assert.NotEmpty(answer.updatedLoginBonuses!);
        AssertShown("Error.NetworkError");
        // Both tries bear one id and differ only in their retry count. That matters after
        // CutBeforeAnswer, where the server has already given out the bonus.
        Assert.Single(Proxy.HeaderOf(Bonus, "x-msgid").Distinct());
        Assert.Equal(["0", "1"], Proxy.HeaderOf(Bonus, "x-retry-count"));
        Assert.Equal(0, ReturnsToTitle);
    }

    [Fact]
    public void A_player_whose_deletion_was_not_answered_is_gone_when_it_is_asked_for_again()
    {
        var deleted = Player;
        // The server deletes the player before the line is cut, so the second try asks for one who
        // is already gone and still has to succeed.
        Proxy.Do(Harm.CutBeforeAnswer, "user/delete");
        Dialogs.Answer = () => true;

        Assert.True(Game.Await(Game.Get<UserService>().DeleteUserData()));

        AssertShown("Error.NetworkError");
        Game.SignIn();
        Assert.NotEqual(deleted, Player);
    }

    [Theory]
    [InlineData(ServerCondition.Stopped, "Error.NetworkError")]
    [InlineData(ServerCondition.Maintenance, "Error.MaintenanceMessage")]
    [InlineData(ServerCondition.Outdated, "ServerError.4000001")]
    public void Leaving_for_the_title_ends_every_open_call(ServerCondition condition, string label)
    {
        // A stopped server is played by cutting connections in front of it; the other conditions
        // are set on the server itself.
        if (condition == ServerCondition.Stopped)
            Array.ForEach([Harm.CutBeforeServer, Harm.CutBeforeServer], harm => Proxy.Do(harm));
        else Game.Server!.Condition = condition;

        // All three are started before the first is awaited, so what goes wrong with one has to
        // end those waiting behind it too.
        Task[] calls = [UpdateHome(), UpdateHome(), UpdateHome()];

        Assert.All(calls, AssertCancelled);
        Assert.All(Dialogs.Messages, message => Assert.Equal(Game.Get<ErrorTexts>()[label], message));
        Assert.False(ServerRequest.CurrentStatus.CurrentValue.isBusy);
        // Only an outdated game opens a page in the browser.
        Assert.Equal(
            condition == ServerCondition.Outdated, ((VkoUI.NotingBrowser)Game.Get<GameHost>().Browser).Shown.Count > 0);
        Game.Server!.Condition = ServerCondition.Open;
        Game.Await(UpdateHome());
    }

    [Fact]
    public void Calls_go_one_at_a_time_each_naming_the_last_that_was_answered()
    {
        var busy = new List<bool>();
        using var watch = ServerRequest.CurrentStatus.Subscribe(status => busy.Add(status.isBusy));

        Game.Await(Task.WhenAll(UpdateHome(), UpdateHome(), UpdateHome()));

        var ids = Proxy.HeaderOf("api/", "x-msgid").Select(long.Parse).ToArray();
        // Three updates make four ids, because the first belongs to the sign-in.
        Assert.Equal([0, 1, 2, 3], ids.Select(id => id - ids[0]));
        // Each request names the signature of the one before it. The first has none to name, and
        // the last signature is left out because no request follows it.
        Assert.Equal(
            ["l-none", .. Proxy.HeaderOf("api/", "x-signature")[..^1]], Proxy.HeaderOf("api/", "x-lastsignature"));
        // The flag stays up from the first call to the last; a drop between two calls would add
        // another false and true.
        Assert.Equal([false, true, false], busy.ToObservable().DistinctUntilChanged().ToLiveList());
    }

    [Fact]
    public void Only_verified_answers_set_the_clock_and_the_hashes()
    {
        const long Announced = 2_000_000_000;
        var assetHashes = new List<string>();
        AssetHashSetEvent.OnSetAssetHash += assetHashes.Add;
        Game.Get<UserInfo>().SetTutorialPlaying(true);
        Proxy.AnswerHeaders["x-server-timestamp"] = $"{Announced}";
        Proxy.AnswerHeaders["x-server-hash"] = "new";
        Proxy.Do(Harm.Unsigned);

        // The unsigned answer bears the new time and hash too, but neither may be taken from it.
        AssertCancelled(UpdateHome());
        Assert.True(ServerTime.UnixSeconds < Announced);
        Assert.Empty(assetHashes);

        Game.Await(UpdateHome());
        Game.Await(Wait.RealSeconds(90), mostFrames: 6000);
        // A time this far off is ignored, and the clock runs on from the one announced 90 seconds
        // before.
        Proxy.AnswerHeaders["x-server-timestamp"] = $"{long.MaxValue}";
        Game.Await(UpdateHome());
        Assert.InRange(ServerTime.UnixSeconds, Announced + 90, Announced + 91);
        // The second update still sends "init", since the first answer was rejected; the third
        // sends the "new" that the second brought.
        Assert.Equal(["init", "init", "new"], Proxy.HeaderOf("home", "x-server-hash"));
        Assert.Equal(2, assetHashes.Count);
    }

    [Fact]
    public void A_new_game_day_stops_the_first_call_that_does_not_finish_something()
    {
        Game.Await(UpdateHome());
        // One day back in seconds, so the last update now lies in an earlier game day.
        Game.Get<UserInfo>().LastUpdatedAt -= 86_400;

        // Talk still goes through on the new day, and it is the update after it that is stopped.
        Game.Await(Server.PostAsync(new Request.Home.Talk()));
        AssertCancelled(UpdateHome());

        AssertShown("Error.Client.DateChanged");
        // Only the update from before the change of day is there, so the stopped one was never
        // sent.
        Assert.Single(Proxy.HeaderOf("home/update", "x-msgid"));
        Game.Get<UserInfo>().LastUpdatedAt -= 86_400;
        Game.Await(Server.PostAsync(new Request.Title.Start()));
        Game.Await(UpdateHome());
    }

    [Fact]
    public void Tries_of_its_own_wait_longer_each_time_and_keep_their_place()
    {
        // Two retries make three tries, so three harms are needed to use them all up.
        TransportSettings.Current.MaxRetryCount = 2;
        for (var i = 0; i < 3; i++) Proxy.Do(Harm.Teapot);
        var start = Game.World.Clock.Time;

        // Sent below ServerRequest, so that the failure comes back as a value to be read.
        var first =
            ApiTransportRequest.Post("api/home/talk", new Request.Home.Talk(), BaseRequestHeaderProvider.Instance)
            .SendAsync<Response.Home.Talk>();
        Game.Await(UpdateHome());

        Assert.Equal(12, first.Result.Failure!.Code);
        // The two waits between the tries add up to 9 seconds on the game's clock.
        Assert.InRange(Game.World.Clock.Time - start, 9, 9.5);
        // The update was asked for during the first call's tries, but its "0" comes after all of
        // them.
        Assert.Equal(["0", "1", "2", "0"], Proxy.HeaderOf("home", "x-retry-count"));
    }

    [Fact]
    public void A_caller_that_stops_waiting_takes_nothing_back()
    {
        // The token is cancelled beforehand, so the caller's task ends at once. The request goes
        // out all the same, which is why two are counted below.
        var call = UpdateHome(new CancellationToken(canceled: true));

        Assert.True(call.IsCanceled);
        Game.Await(UpdateHome());
        Assert.Equal(2, Proxy.HeaderOf("home/update", "x-msgid").Length);
    }

    [Fact]
    public void Without_a_server_answers_come_from_the_content_until_a_real_sign_in()
    {
        var dummies = new DummyResponses(new OneAnswer());
        var server = Game.Container.Create<ServerRequest>(dummies);
        // The flag is static and would outlast this game; the sign-in at the end clears it.
        ServerRequest.IsDummy = true;

        var answer = Game.Await(server.PostAsync(new Request.Home.Update()));
        // OneAnswer has no file for this request, and that failure has to reach the caller and
        // leave nothing busy.
        var missing = server.PostAsync(new Request.Home.Talk());

        Assert.Equal(7, answer.receiveFriendApplicationsCount);
        Assert.Throws<FileNotFoundException>(() => Game.Await(missing));
        Assert.False(ServerRequest.CurrentStatus.CurrentValue.isBusy);
        Game.SignIn();
        Assert.False(ServerRequest.IsDummy);
    }

    private sealed class OneAnswer : IContentSource
    {
        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) =>
            address == "DummyResponse/Tarnel.ApiSchema.Payload.Response.Api.Home.Update.json"
                ? Task.FromResult("""{"receiveFriendApplicationsCount":7}"""u8.ToArray())
                : throw new FileNotFoundException(address);
    }
}
