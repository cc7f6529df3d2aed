using System.Text.RegularExpressions;
using Tarnel.Engine;

namespace Tarnel.Tests.Screens;

public sealed partial class RoughPlayTests : IDisposable
{
    private const int Rounds = 8;

    private readonly TemporaryFolder _folder = new();

    /// <summary>A few by default; MONKEY_SEEDS=100-200 hunts with those.</summary>
    public static TheoryData<int> Seeds() =>
        Environment.GetEnvironmentVariable("MONKEY_SEEDS")?.Split('-').Select(int.Parse).ToArray() is [var from, var to]
            ? [.. Enumerable.Range(from, to - from + 1)]
            : [1, 2, 3];

    public static TheoryData<int> Moments() => [.. Enumerable.Range(0, 90).Select(i => i * 10)];

    public void Dispose() => _folder.Dispose();

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Whatever_a_monkey_does_there_is_a_way_home(int seed)
    {
        using var log = Log.Capture();
        using var game = Start(withDownload: seed % 8 == 0);
        var (player, random) = (new Player(game), new Random(seed));
        var monkey = new Monkey(game, player, random);
        try
        {
            // It takes over somewhere on the way in.
            var takeOver = random.Next(600);
            player.GoHome(() => game.World.Frame >= takeOver);
            for (var round = 0; round < Rounds; round++)
            {
                if (round > 0) monkey.Wander();
                for (var acts = random.Next(4, 40); acts > 0; acts--)
                {
                    monkey.Act();
                    AssertNothingIsDoubled(player);
                }
                monkey.Relent();
                player.GoHome();
                AssertNoSurprise(log);
                AssertHomeWorks(game);
            }
            File.WriteAllLines($"/tmp/pt-diary/{seed}.txt", [.. player.Diary, .. log.Lines.Where(l => l.Level >= LogLevel.Warning).Select(l => "LOG " + l.Text.Split('\n')[0])]); //DUMP
            if (!monkey.HasChangedTheDay) AssertHasTheFirstDaysGifts(game);
        }
        catch (Exception e)
        {
            var errors = log.Lines.Where(IsSurprise).Take(2);
            Assert.Fail(string.Join('\n', [e.Message, .. errors.Select(line => $"{line}"), .. player.Diary.TakeLast(70)]));
        }
    }

    [Theory]
    [MemberData(nameof(Moments))]
    public void Closed_on_the_way_in_the_next_start_has_the_same_player_and_each_gift_once(int frame)
    {
        using var log = Log.Capture();
        string known;
        using (var first = Start())
        {
            new Player(first).GoHome(() => first.World.Frame >= frame);
            known = first.Preferences.GetString("xuid");
        }

        using var game = Start();
        new Player(game).GoHome();

        if (known != "") Assert.Equal(known, game.Preferences.GetString("xuid"));
        AssertHasTheFirstDaysGifts(game);
        Assert.Empty(log.Errors);
    }

    private TestGame Start(bool withDownload = false)
    {
        var game = new TestGame(withServer: true, directory: _folder.Path);
        if (withDownload) game.Server!.Assets.AnnouncedHash = game.TrialAssetHash;
        game.Start();
        return game;
    }

    private static void AssertHasTheFirstDaysGifts(TestGame game)
    {
        var points = game.Get<PointRepository>();
        Assert.Equal((12_000, 450), (points.GetGoldSync()!.CurrentQuantity, points.GetGemSync()!.CurrentQuantity));
    }

    private static void AssertHomeWorks(TestGame game)
    {
        Assert.True(game.Root.uiFader.canvasGroup.Alpha == 0, "Home is covered");
        Assert.False(string.IsNullOrEmpty(SoundManager.Instance.CurrentCueName()), "Home is silent");
        Assert.Equal("Home", game.Place);
        var running = game.World.Scenes.All<VkoStateBehaviour>().Where(state => state.IsRunning);
        Assert.DoesNotContain(running.Select(state => state.GetType().Name), name => name.EndsWith("ModalState"));
    }

    /// <summary>One dialog may lie over another: an error can come at any time.</summary>
    private static void AssertNothingIsDoubled(Player player)
    {
        var views = player.Standing.Where(view => view != "UIGenericModal").ToList();
        Assert.True(views.Distinct().Count() == views.Count, $"A view is there twice: {player.Sight}");
    }

    private static void AssertNoSurprise(Log.LogCapture log) =>
        Assert.False(log.Lines.Exists(IsSurprise), "An error was logged");

    private static bool IsSurprise(LogLine line) => line.Level == LogLevel.Error && !ToldError().IsMatch(line.Text);

    /// <summary>What the monkey brings about, and the player is told.</summary>
    [GeneratedRegex(@"^\[(Server \w+|KestLib \w+|Client (DateChanged|Maintenance|WyvPrologue)|[A-Z]\d+-\d+)\]")]
    private static partial Regex ToldError();
}
