/*
 * Lets a Monkey loose on the game, or closes it at awkward moments, and checks that home can be
 * reached and that nothing is lost or given twice. Start opens a game on the folder of the test,
 * and the server's data there outlives the game, which lets the next start be compared with the
 * last. Play alternates wild acts with the way home and the checks made there. Errors in the log
 * count as failures unless ToldError knows them as something the player is told.
 */
using System.Text.RegularExpressions;
using Tarnel.Master;

namespace Tarnel.Tests.Screens;

public sealed partial class RoughPlayTests : IDisposable
{
    private const int Rounds = 6, Visits = 4, FramesOfTheWayIn = 600, Woman = 2;
    private const long TopOfTheWell = 210010003201;

    /// <summary>Whoever is spared all tutorials is let in before he has won the fight that opens it.</summary>
    private static readonly RowEdits WithOpenWell = new()
    {
        ["MasterQuestChapter"] = row =>
        {
            // Start passes these edits for new players alone; a veteran plays with the table as it
            // is.
            if (row["MasterQuestChapterId"] is TopOfTheWell) row["ChapterUnlockType"] = QuestChapterUnlockType.None;
        },
    };

    /// <summary>
    /// xUnit makes a new instance for each case, so games within one case share this folder and
    /// different seeds don't.
    /// </summary>
    private readonly TemporaryFolder _folder = new();

    /// <summary>A few by default; MONKEY_SEEDS=100-200 hunts with those.</summary>
    public static TheoryData<int> Seeds() =>
        Environment.GetEnvironmentVariable("MONKEY_SEEDS")?.Split('-').Select(int.Parse).ToArray() is [var from, var to]
            ? [.. Enumerable.Range(from, to - from + 1)]
            : [1, 2, 3];

    public void Dispose() => _folder.Dispose();

    /// <summary>
    /// The seed also picks the setting: odd ones start new and even ones as veterans, every eighth
    /// downloads assets, and a remainder of 1 by 4 chooses the heroine. So 1 is new with the
    /// heroine, 2 a veteran, 3 new without her.
    /// </summary>
    [Theory]
    [MemberData(nameof(Seeds))]
    public void Whatever_a_monkey_does_there_is_a_way_home(int seed)
    {
        // Opened before the game and closed after it, so that errors from starting and from
        // closing are caught too.
        using var log = Log.Capture();
        using (var game = Start(withDownload: seed % 8 == 0, seed % 2 == 0 ? PlayerStart.Veteran : PlayerStart.New))
        {
            var player = new Player(game);
            try
            {
                // Handed over as a function because the log grows: Play asks again in each round
                // and can stop near the cause.
                Play(game, player, new Random(seed), isHeroine: seed % 4 == 1, () => Surprises(log).FirstOrDefault());
            }
            catch (Exception e)
            {
                Assert.Fail(string.Join('\n', [e.Message, .. log.Errors, .. player.Diary.TakeLast(70)]));
            }
        }
        // Asked once more after the game is disposed, for what the last romp and the closing have
        // logged.
        if (Surprises(log).Any()) Assert.Fail(string.Join('\n', log.Errors));
    }

    [Theory]
    [InlineData(60)]
    [InlineData(200)]
    [InlineData(220)]
    [InlineData(260)]
    [InlineData(340)]
    public void Closed_on_the_way_in_the_next_start_has_the_same_player_and_each_gift_once(int frame)
    {
        using var log = Log.Capture();
        string known;
        // The first game is disposed before the second starts on the same folder.
        using (var first = Start())
        {
            // GoHome looks every 10 frames, so it stops at the given frame or shortly after.
            new Player(first).GoHome(() => first.World.Frame >= frame);
            known = first.Preferences.GetString("xuid");
        }

        using var game = Start();
        new Player(game).GoHome();

        // A game closed very early may not have stored an id yet, and then there is none to
        // compare.
        if (known != "") Assert.Equal(known, game.Preferences.GetString("xuid"));
        AssertHasTheFirstDaysGifts(game);
        Assert.Empty(log.Errors);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Closed_wherever_it_is_the_next_start_has_all_that_there_was_and_no_more(int seed)
    {
        // One Random serves all visits, so they differ from each other and still repeat for the
        // same seed.
        var random = new Random(seed);
        Totals? before = null;
        for (var visit = 0; visit < Visits; visit++)
        {
            bool hasLeft;
            using (var game = Start(player: PlayerStart.Veteran))
            {
                var player = new Player(game);
                player.GoHome();
                var monkey = new Monkey(game, player, random);
                // Read before the monkey acts, so that a difference can come just from the closing
                // or the new start. Where a quest result was seen, more than expected is allowed
                // but not less: 120 for 100 passes, 90 doesn't.
                var changes = before is null ? [] : Totals.OfServer(_folder.Path).DifferencesFrom(before);
                // A battle that was won and not yet paid is paid now.
                if (!player.Diary.Any(note => note.Contains("UIQuestResult"))) Assert.Empty(changes);
                else Assert.DoesNotContain(changes, change => change.Count < change.Expected);
                new Complaints(game, player, random).AssertTotalsAgree();
                // After 5 to 59 acts the game is closed as it stands, without Relent.
                for (var acts = random.Next(5, 60); acts > 0; acts--) monkey.Act();
                // The diary belongs to this visit's player and has to be read before the block
                // ends; the totals are taken after it, when the game is closed.
                hasLeft = player.Diary.Any(note => note.Contains("removeUserDataButton"));
            }
            // Who has had his data removed comes back as somebody new.
            before = hasLeft ? null : Totals.OfServer(_folder.Path);
        }
    }

    private TestGame Start(bool withDownload = false, PlayerStart player = PlayerStart.New)
    {
        var game = new TestGame(
            withServer: true, directory: _folder.Path, edits: player == PlayerStart.New ? WithOpenWell : null);
        // Set before Start, as is the announced hash, because the game meets the server while it
        // starts.
        game.Server!.NewPlayers = player;
        if (withDownload) game.Server.Assets.AnnouncedHash = game.TrialAssetHash;
        game.Start();
        return game;
    }

    private static void Play(
        TestGame game, Player player, Random random, bool isHeroine, Func<string?> surprise)
    {
        var (monkey, complaints) = (new Monkey(game, player, random), new Complaints(game, player, random));
        // The exact sum of the first gifts is known for new players alone, so for others the check
        // is off from the beginning.
        var mayTrade = game.Server!.NewPlayers != PlayerStart.New;
        // The monkey takes over at a frame from 0 to 599. With 0 GoHome returns at once, and the
        // monkey has the whole way in to itself.
        var takeOver = random.Next(FramesOfTheWayIn);
        player.GoHome(isOver: () => game.World.Frame >= takeOver);
        for (var round = 0; round < Rounds; round++)
        {
            Romp();
            // The troubles must end before the way home is sought; with the server still stopped
            // GoHome could run into its limit.
            monkey.Relent();
            complaints.Check();
            player.GoHome();
            AssertHomeWorks(game);
            if (isHeroine && round == 0) ChooseTheHeroine(game, player);
            complaints.AssertTotalsAgree();
            if (surprise() is { } unforeseen) Assert.Fail(unforeseen);
            // Once true it stays true, since what was spent or won in one round still counts in
            // the next.
            mayTrade |= monkey.MayHaveGained || player.Diary.Any(MayTrade);
            if (!mayTrade) AssertHasTheFirstDaysGifts(game);
            monkey.Wander();
        }

        // The game is closed wherever this leaves it.
        Romp();

        // Does 4 to 49 acts and looks after each whether a view stands there twice. Standing tells
        // dialogs apart by their words, so two different ones may be open together.
        void Romp()
        {
            for (var acts = random.Next(4, 50); acts > 0; acts--)
            {
                monkey.Act();
                Assert.Distinct(player.Standing);
            }
        }
    }

    /// <summary>A day that has changed meanwhile leads to the title instead.</summary>
    private static void ChooseTheHeroine(TestGame game, Player player)
    {
        var choice = game.Get<UserService>().Update(gender: Woman);
        // The world has to be stepped for the request to get on; it has 3600 frames for that.
        Assert.True(game.World.StepUntil(() => choice.IsCompleted, 3600));
        player.GoHome();
    }

    /// <summary>Beyond home, in quests and in the gem shop, gold and gems come and go.</summary>
    private static bool MayTrade(string note) => note.Contains("UIHcShop") || note.Contains(" Battle/")
        || (note.Contains(" OutGame/") && !note.Contains(" OutGame/Home") && !note.Contains(" OutGame/Root")
            && !note.Contains("Login"));

    private static void AssertHasTheFirstDaysGifts(TestGame game)
    {
        var points = game.Get<PointRepository>();
        // Compared exactly, so a gift that is missing shows as well as one given twice.
        Assert.Equal((7_000, 450), (points.GetGoldSync()!.CurrentQuantity, points.GetGemSync()!.CurrentQuantity));
    }

    private static void AssertHomeWorks(TestGame game)
    {
        Assert.True(game.Root.uiFader.canvasGroup.Alpha == 0, "Home is covered");
        Assert.False(string.IsNullOrEmpty(SoundManager.Instance.CurrentCueName()), "Home is silent");
        Assert.Equal("HomeScreen", game.Place);
        // A dialog's state that still runs would go unseen at home, so the running states are
        // searched by name.
        var running = game.World.Scenes.All<VkoStateBehaviour>().Where(state => state.IsRunning);
        Assert.DoesNotContain(running.Select(state => state.GetType().Name), name => name.EndsWith("ModalState"));
    }

    /// <summary>
    /// Evaluated anew at each enumeration, so it sees lines logged since. An error beginning with
    /// [S12-5] is left out as told to the player, while [S12-1000004] is kept, because the pattern
    /// bars that number after an S.
    /// </summary>
    private static IEnumerable<string> Surprises(Log.LogCapture log) => log.Lines
        .Where(line => line.Level == LogLevel.Error && !ToldError().IsMatch(line.Text)).Select(line => line.ToString());

    /// <summary>
    /// What the monkey brings about, and the player is told. A request that is refused as invalid is none of it: there
    /// the game knows something else than its server.
    /// </summary>
    [GeneratedRegex(@"^\[(?!S\d+-1000004\])(Server \w+|KestLib \w+|Client (DateChanged|Maintenance|WyvPrologue)" +
        @"|[A-Z]\d+-\d+)\]|^\[Client AssetLoader\] EXCEPTION: \S+ can't be downloaded")]
    private static partial Regex ToldError();
}
