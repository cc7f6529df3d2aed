/*
 * Checks how the real server treats sign-ins, damaged or repeated requests, parallel calls and
 * maintenance, as seen by a client. xUnit makes a new instance for each test case, so
 * InitializeAsync gives each one its own server, data folder and signed-in player. Most tests go
 * through TestPlayer.PostAsync; those that need a broken or repeated request take a Wire from
 * Prepare, change or keep it, and send it themselves. Refusals are compared by the code in
 * ResultCode, or by the HTTP status where the raw answer is asked for.
 */
using System.Net;
using System.Text;
using Tarnel.Server;

namespace Tarnel.Tests.Server;

/// <summary>What comes over the wire, good and bad, against the real server.</summary>
public sealed class WireTests : IAsyncLifetime
{
    private TestServer _server = null!;
    private TestPlayer _player = null!;

    public async ValueTask InitializeAsync()
    {
        _server = await TestServer.StartAsync();
        _player = await TestPlayer.SignInAsync(_server);
    }

    /// <summary>
    /// The player goes first, while the server he talks to is still there.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        _player.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public async Task A_player_keeps_his_account_over_sign_ins_and_restarts()
    {
        var id = _player.XUID();
        await _player.PostAsync<Response.User.Update>(new Request.User.Update { name = "Aria", gender = 2 });
        await _server.RestartAsync();
        // The same player object still holds its device key, and the restart kept the data folder,
        // so both steps should lead back to the same account.
        await _player.AuthorizeAsync();
        await _player.SignInAsync();

        Assert.Equal(id, _player.XUID());
        Assert.Equal(
            "Aria", (await _player.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.name);
        // No key is passed, so this player makes a new one and counts as another device.
        using var other = await TestPlayer.SignInAsync(_server);
        Assert.NotEqual(id, other.XUID());
    }

    [Fact]
    public async Task A_device_keeps_its_platform_id_when_the_server_has_lost_its_data()
    {
        var id = _player.WyvXUID();
        await _server.RestartAsync(withoutData: true);
        // The player still sends the id from his first sign-in, which the emptied server no longer
        // knows.
        var refused =
            await Assert.ThrowsAsync<ResultCode>(() => _player.PostAsync<Response.Home.Talk>(new Request.Home.Talk()));
        Assert.Equal(ErrorCode.AuthorizationError, refused.Code);

        // Another id would make the client refuse every further sign-in.
        await _player.AuthorizeAsync();
        Assert.Equal(id, _player.WyvXUID());
        // Only a new sign-in gives the emptied server a player again; the request refused above
        // then goes through.
        await _player.SignInAsync();
        await _player.PostAsync<Response.Home.Talk>(new Request.Home.Talk());
    }

    [Theory]
    [InlineData("signature", ErrorCode.AuthorizationError)]
    [InlineData("no signature", ErrorCode.AuthorizationError)]
    [InlineData("body", ErrorCode.AuthorizationError)]
    [InlineData("message id", ErrorCode.AuthorizationError)]
    [InlineData("another player", ErrorCode.AuthorizationError)]
    [InlineData("unknown player", ErrorCode.AuthorizationError)]
    [InlineData("old version", ErrorCode.AppVersionError)]
    [InlineData("not packed", ErrorCode.RequestFailedDecryptGameBody)]
    [InlineData("not json", ErrorCode.InvalidInputData)]
    [InlineData("bomb", ErrorCode.RequestFailedDecryptGameBody)]
    public async Task A_damaged_request_is_refused_and_the_next_one_works(string damage, ErrorCode code)
    {
        // Serves twice: its id is put into the "another player" case, and its name shows
        // afterwards that the damaged request did not reach it either.
        using var other = await TestPlayer.SignInAsync(_server);
        var request = _player.Prepare<Response.User.Update>(new Request.User.Update { name = "Aria" });
        var codec = new GameBody(new BodyChain(_server.Settings.Body));
        // With changes a header and keeps the old signature, so the signature no longer fits.
        // Signed makes a new one, so the request gets past that check and must fail at a later
        // one: the version, the unpacking or the JSON. "body" inverts the last byte, for example
        // 0x0F to 0xF0, which is certain to change it. "not json" is packed properly but holds
        // JSON that breaks off, while "bomb" unpacks to 50 million bytes.
        request = damage switch
        {
            "signature" => With("x-signature", Convert.ToBase64String(new byte[64])),
            "no signature" => With("x-signature", RequestSignature.None),
            "body" => request with { Body = [.. request.Body[..^1], (byte)~request.Body[^1]] },
            "message id" => With("x-msgid", "7"),
            "another player" => With("x-player-id", other.XUID()),
            "unknown player" => With("x-player-id", "999999"),
            "old version" => Signed(request.Body, "1.9.9"),
            "not packed" => Signed(Encoding.UTF8.GetBytes("""{"name":"Aria"}""")),
            "not json" => Signed(codec.Pack("""{"name":"""u8)),
            "bomb" => Signed(codec.Pack(new byte[50_000_000])),
            _ => throw new ArgumentException(damage),
        };

        var refusal = await Assert.ThrowsAsync<ResultCode>(() => _player.SendAsync<Response.User.Update>(request));

        Assert.Equal(code, refusal.Code);
        // Both still have the name they started with, so "Aria" was stored for neither, and the
        // refusal does not block the player's next request.
        foreach (var each in (TestPlayer[])[_player, other])
            Assert.Equal(
                "Corin", (await each.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.name);

        // Copies the headers, as the record's "with" alone would share the dictionary with the
        // first request.
        Wire With(string header, string value) => request with { Headers = new(request.Headers) { [header] = value } };

        Wire Signed(byte[] body, string version = Application.Version)
        {
            var headers = new Dictionary<string, string>(request.Headers) { ["x-client-version"] = version };
            headers["x-signature"] = _player.Sign(headers, body, null)!;
            return new(request.Route, headers, body);
        }
    }

    [Theory]
    [InlineData("api/user/update", 2 << 20, HttpStatusCode.RequestEntityTooLarge, ErrorCode.InvalidInputData)]
    [InlineData("api/no/such/route", 10, HttpStatusCode.NotFound, ErrorCode.InvalidInputData)]
    public async Task What_is_no_request_at_all_gets_an_http_error_with_a_readable_body(
        string route, int length, HttpStatusCode status, ErrorCode code)
    {
        // Sent without headers or packing. 2 << 20 is 2,097,152 bytes, above the 1,048,576 from
        // which TestPlayer waits for the server's consent before sending the body, so the refusal
        // can be read.
        var answer = await _player.SendAsync(new Wire(route, [], new byte[length]));

        Assert.Equal(status, answer.StatusCode);
        // Without a signature SendAsync<T> could not verify the answer, so the body is read by
        // ReadErrorAsync.
        Assert.False(answer.Headers.Contains("x-signature"));
        Assert.Equal((int)code, (await _player.ReadErrorAsync(answer)).code);
    }

    [Fact]
    public async Task What_no_answer_could_repeat_is_refused()
    {
        var request = _player.Prepare<Response.Title.Start>(new Request.Title.Start());
        request.Headers["x-asset-hash"] = "a\u0001b";

        // Uses the untyped SendAsync, because the typed one would throw on this status before it
        // could be compared.
        Assert.Equal(HttpStatusCode.BadRequest, (await _player.SendAsync(request)).StatusCode);
    }

    [Fact]
    public async Task A_repeated_message_id_gets_its_answer_again_and_changes_nothing()
    {
        var first = _player.Prepare<Response.User.Update>(new Request.User.Update { name = "First" });
        await _player.SendAsync<Response.User.Update>(first);
        await _player.PostAsync<Response.User.Update>(new Request.User.Update { name = "Second" });
        await _server.RestartAsync();

        // The client that never got its answer, on the restarted server's new address.
        var again = await _player.SendAsync<Response.User.Update>(first);

        // "First" comes from the answer given before the restart, while the stored name stays
        // "Second". Had the request been carried out again, the stored name would be "First" as
        // well.
        Assert.Equal("First", again.userStatus!.name);
        Assert.Equal(
            "Second", (await _player.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.name);
    }

    [Fact]
    public async Task Message_ids_rise_within_a_sign_in_and_nothing_that_was_recorded_is_done_again()
    {
        var first = Prepare("First");
        // Has the message id of the first request but another body, so it is no repetition and
        // must not get the first one's answer.
        var same = Prepare("Same", first.Headers["x-msgid"]);
        await _player.SendAsync<Response.User.Update>(first);
        // Two machines that signed in at the same moment count on from the same number.
        Assert.Equal(ErrorCode.PlaysElsewhere, await RefusalOf(same));

        // A request whose answer was lost comes again after a few others, but not after many.
        var late = Prepare("Late");
        // The late request took its number before these ten, so it arrives with ten higher ones
        // ahead of it and is still accepted. After twenty more it is refused, as is the first,
        // which by then has 31 accepted after it.
        for (var i = 0; i < 10; i++) await _player.SendAsync<Response.User.Update>(Prepare($"Name {i}"));
        Assert.Null(await RefusalOf(late));
        for (var i = 0; i < 20; i++) await _player.SendAsync<Response.User.Update>(Prepare($"Name {i}"));
        foreach (var old in (Wire[])[first, late]) Assert.Equal(ErrorCode.PlaysElsewhere, await RefusalOf(old));

        var latest = Prepare("Latest");
        await _player.SendAsync<Response.User.Update>(latest);
        await _player.SignInAsync();
        // The new sign-in ends the repeating of answers: the same Wire sent before it would be a
        // plain repetition.
        Assert.Equal(ErrorCode.PlaysElsewhere, await RefusalOf(latest));
        // As after a sign-in with a clock that was set back, for which the old numbers are new.
        _server.Time.Now += TimeSpan.FromDays(2);
        await _player.SignInAsync();
        // The Wire still carries the headers of two days ago, so now its time is refused and no
        // longer its number.
        Assert.Equal(ErrorCode.ClientTimeBadRequest, await RefusalOf(latest));

        Wire Prepare(string name, string? messageId = null) =>
            _player.Prepare("api/user/update", new Request.User.Update { name = name }, messageId: messageId);

        // Gives null if the request was accepted. Only ResultCode is caught, so a plain HTTP
        // failure still fails the test.
        async Task<ErrorCode?> RefusalOf(Wire request)
        {
            try
            {
                await _player.SendAsync<Response.User.Update>(request);
                return null;
            }
            catch (ResultCode refused)
            {
                return refused.Code;
            }
        }
    }

    [Fact]
    public async Task Parallel_requests_lose_nothing()
    {
        using var other = await TestPlayer.SignInAsync(_server);
        // Lazy: the 40 requests, 20 for each player, start when WhenAll runs through them. Each is
        // numbered in turn, but they travel at once and may arrive in another order. The ids run
        // from 14001000911 to 14001000930.
        var reads = Enumerable.Range(1, 20).SelectMany(id => (TestPlayer[])[_player, other], (id, who) =>
            who.PostAsync<Response.Tutorial.Sets>(
                new Request.Tutorial.Sets { tutorials = [new() { masterTutorialId = 14001000910 + id }] }));
        await Task.WhenAll(reads);

        foreach (var who in (TestPlayer[])[_player, other])
        {
            var all = await who.PostAsync<Response.User.Gets>(new Request.User.Gets { tables = ["tutorial"] });
            // Counts above 14001000910, so only the ids sent here are counted, and each player
            // must have all 20 of his own.
            Assert.Equal(20, all.tutorials!.Count(t => t.masterTutorialId > 14001000910));
        }
    }

    [Fact]
    public async Task A_second_server_on_the_same_data_says_why_it_can_not_start()
    {
        // Options names the same data folder that the running server holds.
        var failure = await Assert.ThrowsAsync<IOException>(() => LocalServer.StartAsync(_server.Options()));

        Assert.Contains("another running game", failure.Message);
        // The failed start must not have disturbed the first server.
        await _player.PostAsync<Response.Home.Talk>(new Request.Home.Talk());
    }

    /// <summary>
    /// In the last case the window is one second long and, read as Unix seconds, already past on
    /// the server's clock, so the game stays open.
    /// </summary>
    [Theory]
    [InlineData("""{"enabled":1,"region":"ALL"}""", true)]
    [InlineData("""{"enabled":1,"region":"JP"}""", false)]
    [InlineData($$"""{"enabled":1,"region":"US","pass_versions":["{{Application.Version}}"]}""", false)]
    [InlineData("""{"enabled":2,"start":1900000000,"end":1900000001}""", false)]
    public async Task Maintenance_closes_the_game_while_its_file_says_so(string notice, bool closed)
    {
        // Written while the server runs, so the notice must take effect without a restart.
        await File.WriteAllTextAsync(_server.MaintenanceFile, notice);
        using var http = new HttpClient();
        var file = await http.GetByteArrayAsync(_player.Region.Maintenance + "?t=1.5");
        // Apply works on the array in place, so the file is readable from here on.
        new MaintenanceChain(_server.Settings.Maintenance).Apply(file);
        // The first 11 characters are {"enabled": and are the same in each case; this shows that
        // the file was decoded, not that the whole notice matches.
        Assert.Contains(notice[..11], Encoding.UTF8.GetString(file));

        var call = _player.PostAsync<Response.Home.Talk>(new Request.Home.Talk());
        if (closed) Assert.Equal(ErrorCode.Maintenance, (await Assert.ThrowsAsync<ResultCode>(() => call)).Code);
        else await call;
        // Signing in must work even while the game is closed, so this runs in both cases before
        // the file is deleted.
        await _player.SignInAsync();

        File.Delete(_server.MaintenanceFile);
        await _player.PostAsync<Response.Home.Talk>(new Request.Home.Talk());
    }
}
