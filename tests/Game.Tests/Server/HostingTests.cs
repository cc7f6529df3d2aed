using System.Diagnostics;
using System.Net;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server;
using Tarnel.Server.Hosting;
using Tarnel.Server.Players;

namespace Tarnel.Tests.Server;

public sealed class HostingTests
{
    private const long Gold = 1002, Loaf = 1010001, FirstStory = 210010001101, FirstFight = 210010001102;
    private const long OpeningFight = 210010000102, ComingToday = 2001;

    [Fact]
    public async Task A_guest_plays_as_at_home_but_for_what_only_the_host_may()
    {
        await using var server = await TestServer.StartHostingAsync();
        using var guest = await TestPlayer.SignInAsync(server);
        Assert.NotNull(await guest.PostAsync<Response.User.Gets>(new Request.User.Gets()));

        var refused = await Assert.ThrowsAsync<HttpRequestException>(
            () => guest.AskPlatformAsync("socialLogin", 1, "somebody", ""));
        Assert.Equal(HttpStatusCode.BadRequest, refused.StatusCode);
        var debug = guest.Prepare("debug/user/sets", new RawRequestPayload { body = "{}" });
        Assert.Equal(HttpStatusCode.NotFound, (await guest.SendAsync(debug)).StatusCode);
    }

    [Fact]
    public async Task A_player_from_home_is_one_from_whichever_machine()
    {
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        await using var home = await TestServer.StartAsync(content);
        home.NewPlayers = PlayerStart.Veteran;
        using var player = await TestPlayer.SignInAsync(home);
        await home.ChangeAsync(player, stored => stored.status.name = "Aria");
        await player.PostAsync<Response.User.Update>(
            new Request.User.Update { name = "Aria", comment = "Just now", gender = 1 });
        // His game still runs.
        var brought = $"{Traveller.Read(home.Folder, player.PublicKey)}";
        Assert.Contains("Just now", brought);
        Assert.Null(Traveller.Read(home.Folder, "somebody else's"));

        await using var host = await TestServer.StartHostingAsync(content);
        using var key = DeviceKey.Create();
        Assert.NotEqual(key.PublicKey, key.Derive("a").PublicKey);
        Assert.NotEqual(key.Derive("b").PublicKey, key.Derive("a").PublicKey);
        var ids = new HashSet<string>();
        foreach (var name in new[] { "Aria", "Mira" })
        {
            // Two machines with one player at home, and a restart between them.
            using var guest = new TestPlayer(() => host.Settings, host.Time, host.HostCode!.Secret, key.Derive("a"))
            {
                AssetHash = content.BuildInfo.AssetHash,
            };
            await guest.AuthorizeAsync();
            await guest.SignInWithAsync(brought.Replace("Aria", name));
            ids.Add(guest.XUID());
            var status = (await guest.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!;
            Assert.Equal((name, 30), (status.name, status.userRank!.level));
            await host.RestartAsync();
        }
        Assert.Single(ids);
    }

    [Fact]
    public async Task Who_has_won_nothing_at_a_friends_comes_anew_and_keeps_what_he_was_given_there()
    {
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        await using var home = await TestServer.StartAsync(content);
        home.NewPlayers = PlayerStart.Home;
        using var player = await TestPlayer.SignInAsync(home);
        await using var host = await TestServer.StartHostingAsync(content);
        using var friend = await JoinAsync(host, content);
        await friend.SignInAsync();
        using var guest = await JoinAsync(host, content);
        await ComeAsync(gold: 500, level: 3);
        var gift = await guest.PostAsync<Response.LoginBonus.Receive>(new Request.LoginBonus.Receive());
        var given = gift.reward!.points!.Single(point => point.masterPointId == Gold).quantity - 500;
        Assert.True(given > 0);
        // What newcomers are given isn't only gems and stacks, and he has had it at home.
        Assert.Equal([1L], gift.updatedLoginBonuses!.Select(bonus => bonus.masterLoginBonusId));
        await guest.PostAsync<Response.Quest.Start>(QuestRouteTests.StartOf(FirstFight));
        var lost = QuestRouteTests.FinishOf(FirstFight, isCleared: false);
        lost.consumeBattleItems = [new() { masterItemId = Loaf, quantity = 2 }];
        await guest.PostAsync<Response.Quest.Finish>(lost);
        await host.ChangeAsync(guest, here =>
        {
            (here.gem.freeAmount, here.status.stamina!.quantity) = (77, 400);
            // Whom he has dressed otherwise or locked he hasn't won.
            (here.characters[0].isLocked, here.characters[1].masterCostumeId) = (true, 1);
            here.friendUserIds.Add(long.Parse(friend.XUID()));
            // He left a fight together in the middle.
            here.openQuest = new() { masterQuestChapterId = FirstFight, questMultiRoomId = "1" };
        });

        // Weeks later.
        host.Time.Now += TimeSpan.FromDays(20);
        await ComeAsync(gold: 900, level: 9);
        Assert.Equal((9, 900 + given, 77), await LookAsync());
        Assert.Equal(400, (await guest.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!.stamina!.quantity);
        var errands = (await guest.PostAsync<Response.Mission.Gets>(new Request.Mission.Gets())).missions!;
        Assert.Equal(MissionStatus.Clear, errands.Single(errand => errand.masterMissionId == ComingToday).status);
        Assert.Single((await guest.PostAsync<Response.Friend.Gets>(new Request.Friend.Gets())).userProfiles!);
        await host.ChangeAsync(
            guest, here => Assert.Equal(3, here.items.Single(item => item.masterItemId == Loaf).quantity));
        await ComeAsync(gold: 800, level: 10);
        Assert.Equal((10, 800 + given, 77), await LookAsync());

        // From now on he has something to lose.
        await host.ChangeAsync(guest, here => here.characters[1].exp++);
        await ComeAsync(gold: 5000, level: 20);
        Assert.Equal((10, 800 + given, 77), await LookAsync());

        async Task ComeAsync(int gold, int level)
        {
            await home.ChangeAsync(player, stored =>
            {
                stored.points = [new() { masterPointId = Gold, quantity = gold }];
                stored.questChapters = [new() { masterQuestChapterId = FirstStory, clearCount = 1 }];
                stored.characters[0].level = level;
            });
            await guest.SignInWithAsync($"{Traveller.Read(home.Folder, player.PublicKey)}");
        }

        async Task<(int Level, int Gold, int Gems)> LookAsync()
        {
            var tables = new Request.User.Gets { tables = ["character", "point"] };
            var here = await guest.PostAsync<Response.User.Gets>(tables);
            var gems = 0;
            await host.ChangeAsync(guest, stored => gems = stored.gem.freeAmount);
            return (here.characters![0].level, here.points!.Single(point => point.masterPointId == Gold).quantity, gems);
        }
    }

    [Fact]
    public async Task Who_has_only_looked_in_before_he_began_at_home_is_not_held_by_the_opening()
    {
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        await using var host = await TestServer.StartHostingAsync(content);
        host.NewPlayers = PlayerStart.Opening;
        using var guest = await JoinAsync(host, content);
        await guest.SignInAsync();
        await guest.PostAsync<Response.Quest.Start>(QuestRouteTests.StartOf(OpeningFight));

        await using var home = await TestServer.StartAsync(content);
        home.NewPlayers = PlayerStart.Home;
        using var player = await TestPlayer.SignInAsync(home);
        await home.ChangeAsync(player, stored => stored.status.name = "Mira");
        await guest.SignInWithAsync($"{Traveller.Read(home.Folder, player.PublicKey)}");
        await host.ChangeAsync(guest, here =>
        {
            Assert.Equal(("Mira", null), (here.status.name, here.openQuest));
            Assert.True(Traveller.HasComeThrough(here.tutorials));
            // Nor may he choose another hero.
            Assert.True(here.hasFirstPrize);
            Assert.Equal(5, here.items.Single(item => item.masterItemId == Loaf).quantity);
        });
    }

    [Fact]
    public async Task Bingo_goes_on_for_a_guest_whose_lines_were_never_counted()
    {
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        await using var host = await TestServer.StartHostingAsync(content);
        using var guest = await JoinAsync(host, content);
        await guest.SignInAsync();
        await host.ChangeAsync(guest, stored =>
        {
            stored.missions = [.. Enumerable.Range(3001, 9).Select(id => Cell(id, MissionStatus.Received))];
            stored.missions.Add(Cell(3101, MissionStatus.Clear));
            stored.gem.freeAmount = 0;
        });

        await guest.SignInAsync();
        foreach (var (sheet, paid) in new[] { (1, 0), (2, 1) })
        {
            var answer = await guest.PostAsync<Response.BingoMission.Receive>(
                new Request.BingoMission.Receive { masterBingoMissionSheetId = sheet });
            Assert.Equal(paid, answer.updatedBingoMissionSheets!.Length);
            Assert.Null(answer.reward?.gems);
        }

        static Struct.Mission Cell(int id, MissionStatus status) => new() { masterMissionId = id, status = status };
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void A_player_is_read_as_of_one_moment_while_his_game_goes_on_writing(int times)
    {
        const int Rows = 8;
        using var folder = new TemporaryFolder();
        string path = Path.Combine(folder.Path, "held.db"), copy = Path.Combine(folder.Path, "copy.db");
        using var database = new Database(path);
        var step = 0;
        while (step < Rows) Write();

        var left = 30;
        var (file, journal) = DatabaseCopy.Snapshot(path, (name, most) =>
        {
            var bytes = DatabaseCopy.ReadShared(name, most);
            for (var i = 0; i < times && left > 0; i++, left--) Write();
            return bytes;
        })!.Value;
        File.WriteAllBytes(copy, file);
        File.WriteAllBytes(copy + "-wal", journal);
        using var read = new Database(copy);
        var found = read.Row("SELECT group_concat(document ->> 'step') FROM player")![0];
        var steps = $"{found}".Split(',').Select(int.Parse).Order().ToArray();
        Assert.Equal(Enumerable.Range(steps[0], Rows), steps);
        Assert.True(steps[^1] >= Rows);

        // A few of them fill the journal.
        void Write()
        {
            var document = $$"""{"step":{{++step}},"rest":"{{new string('x', 1_000_000)}}"}""";
            database.Execute("REPLACE INTO player VALUES ($1, $1, $2)", 1 + step % Rows, document);
        }
    }

    [Fact]
    public async Task Who_is_new_on_a_server_without_a_window_has_the_opening_before_him()
    {
        using var folder = new TemporaryFolder();
        var program = Path.Combine(AppContext.BaseDirectory, typeof(LocalServer).Assembly.GetName().Name!);
        using var running = Process.Start(
            new ProcessStartInfo(program, [folder.Path, "0"]) { RedirectStandardOutput = true })!;
        try
        {
            var line = await running.StandardOutput.ReadLineAsync();
            var settings = ServersFile.Load(
                Path.Combine(AppContext.BaseDirectory, "settings", "servers.json"), new Uri(line!.Split(' ')[^1]));
            using var player = await TestPlayer.SignInAsync(() => settings, TimeProvider.System);
            var start = await player.PostAsync<Response.Title.Start>(new Request.Title.Start());
            Assert.Equal("", start.userStatus!.name ?? "");
            var lessons = new Request.User.Gets { tables = ["tutorial"] };
            Assert.Empty((await player.PostAsync<Response.User.Gets>(lessons)).tutorials!);
        }
        finally
        {
            running.Kill();
            await running.WaitForExitAsync();
        }
    }

    [Fact]
    public async Task One_address_makes_only_so_many_players()
    {
        await using var server = await TestServer.StartHostingAsync();
        for (var i = 0; i < 20; i++) (await TestPlayer.SignInAsync(server)).Dispose();
        await Assert.ThrowsAsync<HttpRequestException>(() => TestPlayer.SignInAsync(server));
        server.Time.Now += TimeSpan.FromHours(1);
        (await TestPlayer.SignInAsync(server)).Dispose();
    }

    [Fact]
    public async Task Only_who_knows_the_present_code_joins_and_who_has_joined_stays()
    {
        await using var server = await TestServer.StartHostingAsync();
        var old = server.HostCode!.Secret;
        using var guest = await TestPlayer.SignInAsync(server);
        await server.RestartAsync();
        Assert.Equal(old, server.HostCode!.Secret);
        await server.RenewCodeAsync();

        await guest.AuthorizeAsync();
        await guest.SignInAsync();
        foreach (var wrong in new[] { old, "" })
            await Assert.ThrowsAsync<HttpRequestException>(() => TestPlayer.SignInAsync(server, wrong));
        (await TestPlayer.SignInAsync(server)).Dispose();
    }

    [Theory]
    [InlineData("")]
    [InlineData("00ff")]
    public void Damaged_files_of_the_door_let_nobody_in_and_are_made_anew(string damaged)
    {
        using var folder = new TemporaryFolder();
        var (secret, certificate) = (Path.Combine(folder.Path, "secret"), Path.Combine(folder.Path, "certificate"));
        foreach (var file in new[] { secret, certificate }) File.WriteAllText(file, damaged);

        var invitation = new Invitation(secret, isNew: false);
        Assert.False(invitation.Admits(damaged));
        Assert.True(new Invitation(secret, isNew: false).Admits(File.ReadAllText(secret)));
        using var made = HostCertificate.LoadOrCreate(certificate, new ManualTime());
        using var kept = HostCertificate.LoadOrCreate(certificate, new ManualTime());
        Assert.Equal(made.Thumbprint, kept.Thumbprint);
    }

    [Fact]
    public async Task A_guest_can_not_have_the_host_pack_content_that_is_not_announced()
    {
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        await using var server = await TestServer.StartHostingAsync(content);
        using var http = new HttpClient();
        var catalogue = $"{server.Settings.Regions["EU"].Assets}{content.BuildInfo.TrialAssetHash}/a";
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(catalogue)).StatusCode);
        Assert.False(Directory.Exists(server.AssetFolder));
    }

    [Fact]
    public async Task A_guest_with_other_stages_is_told_to_update_and_one_with_other_pictures_plays()
    {
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        await using var server = await TestServer.StartHostingAsync(content);
        using var guest = new TestPlayer(() => server.Settings, server.Time, server.HostCode!.Secret);
        await guest.AuthorizeAsync();

        var refused = await Assert.ThrowsAsync<ResultCode>(guest.SignInAsync);
        // His game may verify signatures otherwise.
        Assert.Equal((ErrorCode.AppVersionError, false), (refused.Code, refused.IsSigned));
        guest.AssetHash = content.BuildInfo.AssetHash[..16] + new string('0', 16);
        await guest.SignInAsync();
    }

    [Fact]
    public void The_log_shows_what_comes_from_outside_as_text_and_many_refusals_as_few()
    {
        var (time, lines) = (new ManualTime(), new List<string>());
        var log = new ServerLog(lines.Add, time);
        log.Write("rooms: \u001b[2J\u202e\r\nplayer 1");
        Assert.Equal("rooms: �[2J�\n    player 1", Assert.Single(lines));

        lines.Clear();
        for (var i = 0; i < 2000; i++) log.WriteRefusal("route 1", $"{i}");
        log.WriteRefusal("route 2", "another");
        Assert.Equal(
            ["0", "1", "2", "3", "4", "9 (10 like it within a minute)", "99 (100 like it within a minute)",
                "999 (1000 like it within a minute)", "another"], lines);
        time.Now += TimeSpan.FromMinutes(1);
        log.WriteRefusal("route 1", "again");
        Assert.Equal("again", lines[^1]);
    }

    [Fact]
    public async Task Only_the_host_of_the_code_is_joined()
    {
        await using var server = await TestServer.StartHostingAsync();
        await using var other = await TestServer.StartHostingAsync();
        var code = server.HostCode!;
        Assert.Equal(HostProblem.None, await CheckAsync(code));
        Assert.Equal(HostProblem.Stranger, await CheckAsync(code with { Port = other.HostCode!.Port }));
        Assert.Equal(HostProblem.Unreachable, await CheckAsync(code with { Port = 1 }));

        using var tunnel = new HostTunnel(code with { Port = other.HostCode.Port });
        await Assert.ThrowsAsync<HttpRequestException>(() => new HTTPComm.WebRequest(tunnel.Address, 10).SendAsync());

        static async Task<HostProblem> CheckAsync(HostCode code)
        {
            using var tunnel = new HostTunnel(code);
            return await tunnel.CheckAsync();
        }
    }

    [Fact]
    public void A_code_is_read_as_it_was_written_or_not_at_all()
    {
        var code = new HostCode(IPAddress.Parse("0.1.2.255"), 5081, "000102030405060708090a0b", "00ff000102");
        var text = code.ToString();
        Assert.Equal(49, text.Length);
        Assert.Equal(code, HostCode.Parse(text));
        Assert.Equal(code, HostCode.Parse($" {text.Replace("-", "").ToLowerInvariant()} "));
        var wide = text.Select(sign => sign == '-' ? '　' : (char)(sign + 'Ａ' - 'A'));
        Assert.Equal(code, HostCode.Parse(string.Concat(wide)));
        var mistyped = text[..^1] + (text[^1] == 'A' ? 'B' : 'A');
        foreach (var wrong in new[] { "", "hello", mistyped, text + "A", text[1..], new string('9', 40) })
            Assert.Null(HostCode.Parse(wrong));
    }

    /// <summary>As far as the sign-in.</summary>
    private static async Task<TestPlayer> JoinAsync(TestServer host, BuiltInContent content)
    {
        var guest = new TestPlayer(() => host.Settings, host.Time, host.HostCode!.Secret)
        {
            AssetHash = content.BuildInfo.AssetHash,
        };
        await guest.AuthorizeAsync();
        return guest;
    }
}
