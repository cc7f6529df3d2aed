/*
 * Plays a finished save day after day in a copy of its own and keeps a record of each day in Days.
 * FinishTheStory prepares such a save, the constructor copies and opens it, and Play runs the
 * days: new fights first, then known ones for the minutes left, then growing and spending. What
 * was won and with what power he lost is carried from day to day, and decides which fight Next
 * offers. A battle is either fought through the traveller or merely reported as cleared, and both
 * draw on the same stamina.
 */
using System.Globalization;
using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Screens;

namespace Tarnel.Tests.Battle;

/// <summary>
/// Somebody who has finished the story and plays on for an hour a day. First he tries what he hasn't won yet, in real
/// fights on auto; for the rest of the hour he goes where it pays, which is only reported as won. Then he spends it all.
/// </summary>
sealed partial class Evenings : IDisposable
{
    private const int PartyId = 1, Week = 7, MostFrames = 1_000_000;
    /// <summary>
    /// A reported battle costs 2 + 1 = 3 minutes, so an hour without new fights has room for 20 of
    /// them.
    /// </summary>
    private const double MinutesADay = 60, MinutesOfKnownFight = 2;

    /// <summary>Of results, choosing and setting out.</summary>
    private const double MinutesBetween = 1;

    /// <summary>Of what is suggested: below it he doesn't try.</summary>
    private const double Daring = 0.95;

    /// <summary>By how much he has grown when he tries again what has beaten him.</summary>
    private const double Grown = 1.02;

    private readonly TemporaryFolder _folder = new();
    private readonly TestBattle _test;
    private readonly TestGame _game;
    private readonly Traveller _traveller;
    private readonly Trainer _trainer;
    private readonly Patron _patron;
    /// <summary>
    /// Filled only by Try and empty at the start. Next goes by this set, not by what the save calls
    /// cleared.
    /// </summary>
    private readonly HashSet<long> _won = [];

    /// <summary>With what power he lost there.</summary>
    private readonly Dictionary<long, double> _lost = [];

    /// <summary>
    /// Goes up by one with each real fight. Seed 3 begins at 3000, so runs with neighbouring seeds
    /// share no fight's seed within their first 1000 fights.
    /// </summary>
    private int _seed;

    private readonly bool _trusts;

    /// <param name="end">The folder in which <see cref="FinishTheStory"/> has left the game.</param>
    /// <param name="trusts">Takes every fight for won for which he has the suggested power, and fights none.</param>
    public Evenings(string end, int seed, bool trusts = false)
    {
        _trusts = trusts;
        // The run changes only the copy, so one finished story can serve many runs. Relative paths
        // keep the subfolders, and all of it must be there before Open starts a game on it.
        foreach (var file in Directory.EnumerateFiles(end, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_folder.Path, Path.GetRelativePath(end, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        _seed = 1000 * seed;
        _game = Open(_folder.Path, seed);
        _test = new(_game);
        _traveller = new(_game);
        _trainer = new(_traveller.Player);
        // The party's members are listed once, here; later changes of party don't reach this list.
        _patron = new(_game, [.. Get<PartyRepository>().GetSync(PartyId)!.FindCharacterIds()]);
    }

    /// <param name="Opened">Panels, stars, limit breaks and awakenings.</param>
    /// <param name="Lanterns">What he could set afloat by what the day gave, at the price of ten.</param>
    /// <param name="Left">Of his stamina, and the minutes that it was enough for.</param>
    public sealed record Evening(
        int Day, List<string> Won, int Losses, int Opened, double Lanterns, int Gold, double Power, double Minutes,
        int Left)
    {
        /// <summary>Whether anything happened that hadn't before.</summary>
        public bool IsNew => Won.Count > 0 || Opened > 0;

        /// <summary>
        /// The invariant culture gives the same decimal point on every machine.
        /// </summary>
        public override string ToString() => string.Create(CultureInfo.InvariantCulture,
            $"Day {Day,2}: power {Power:0}; won {Won.Count} ({string.Join(", ", Won)}), lost {Losses}; opened {Opened}; "
            + $"{Lanterns:0.0} lanterns, {Gold} gold; {Minutes:0} min, {Left} stamina left");
    }

    /// <summary>
    /// Set in an object initializer, which runs after the constructor; until then, and without one,
    /// the lines go nowhere.
    /// </summary>
    public Action<string> Tell { get; init; } = _ => { };

    /// <summary>
    /// Its count is also the calendar: zero means that no night has passed yet, and KeepUp goes by
    /// its remainder.
    /// </summary>
    public List<Evening> Days { get; } = [];

    /// <summary>How many battles there are beside the story, for one who plays alone.</summary>
    public int Waiting => Chapters(IsTrial).Count;

    /// <summary>
    /// A number beyond the days played gives the sum of them all, and zero gives zero.
    /// </summary>
    public int WonBy(int day) => Days.Take(day).Sum(evening => evening.Won.Count);

    /// <summary>
    /// Worked out anew at each reading, so it follows every change of party, gear and level.
    /// </summary>
    private double Power => Get<PartyRepository>().GetSync(PartyId)!.PartySlots.Average(slot => slot.MainCombatPower);
    private int Gold => Get<PointRepository>().GetGoldSync()!.CurrentQuantity;
    private int Gems => Get<PointRepository>().GetGemSync()!.CurrentQuantity;
    private UserStatus Status => Get<UserStatusRepository>().GetUserStatus();

    /// <summary>
    /// Counted in single lanterns: 3 of the first item, 2 of the second and gems for half the price
    /// of ten make 3 + 20 + 5 = 28. The 10.0 keeps the fraction that whole numbers would drop.
    /// </summary>
    private double LanternsHeld => Get<ItemRepository>().GetSync(1090001)!.Quantity
        + 10 * Get<ItemRepository>().GetSync(1090002)!.Quantity + 10.0 * Gems / Trainer.PriceOfTen;

    /// <summary>The whole story, which is only reported as won; what it gives is spent on the way.</summary>
    public static void FinishTheStory(string directory)
    {
        using var game = Open(directory, seed: 1);
        var trainer = new Trainer(new Player(game));
        foreach (var chapter in game.Get<QuestChapterRepository>().GetsSync(SeasonPlayer.IsStory).ToList())
        {
            // Cleared chapters aren't reported again, but he still grows after each one that is a
            // battle.
            if (!chapter.IsCleared) Report(game, chapter);
            if (chapter.IsBattleType) Grow(game, trainer);
        }
    }

    public void Play(int days)
    {
        for (var i = 0; i < days; i++)
        {
            // Sleeping comes before a day and not after it, so the first day begins at the save's
            // own time and the last one ends awake.
            if (Days.Count > 0) Sleep();
            // Noted before anything is earned and subtracted after Receive but before Grow and
            // Spend, so the record shows the day's income and not what was left of it.
            var (lanterns, gold) = (LanternsHeld, Gold);
            List<string> won = [];
            // True at counts of 0, 7 and 14, which are days 1, 8 and 15. Coming before Try, it has
            // the first claim on the stamina.
            if (Days.Count % Week == 0) KeepUp();
            var (minutes, losses) = Try(won);
            minutes = Earn(minutes);
            // Must come before Grow and Spend, as gear is locked while an attempt at the abyss is
            // running.
            Rest();
            _game.JumpTo(UIIndex.Home);
            Await(Get<HomeDomainService>().RequestNpcTalkUpdateAsync());
            _trainer.Receive();
            (lanterns, gold) = (LanternsHeld - lanterns, Gold - gold);
            Grow(_game, _trainer);
            var deeds = _patron.Spend();
            // Power and stamina are read after the spending, so they are those with which he goes
            // to bed.
            Days.Add(new(Days.Count + 1, won, losses, _patron.Opened, lanterns, gold, Power, minutes,
                Status.Stamina.Quantity));
            Tell($"{Days[^1]}; {deeds}; left {Gold} gold, {Gems} gems");
        }
        _test.AssertNoErrors();
    }

    public void Dispose()
    {
        // The folder goes last, because the game works in it.
        _test.Dispose();
        _folder.Dispose();
    }

    private static TestGame Open(string directory, int seed)
    {
        // The server draws from a seeded Random, so that a run can be repeated.
        var game = new TestGame(
            withServer: true, directory: directory, serve: options => options with { Random = new(seed) });
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Home), MostFrames);
        return game;
    }

    /// <summary>
    /// Clears the chapter without a fight. It leaves _won alone; noting a victory is up to Try.
    /// </summary>
    private static void Report(TestGame game, UserQuestChapter chapter) =>
        game.Await(game.Container.Create<QuickBattle>().ClearAsync(chapter.MasterQuestChapterId), MostFrames);

    private static void Grow(TestGame game, Trainer trainer)
    {
        game.JumpTo(UIIndex.Home);
        trainer.Receive();
        trainer.Grow();
        // A function and not a number, so that the gems can be counted again while they are being
        // spent.
        int gems() => game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;
        var hasTickets = game.Get<ItemRepository>()
            .GetsSync(item => item is { ItemCategory: ItemCategory.LotteryTicket, Quantity: > 0 }).Any();
        if (hasTickets || gems() >= Trainer.PriceOfTen) trainer.SetLanternsAfloat(gems);
    }

    /// <summary>
    /// Next takes its fights from these, and Earn leaves them out until they are won. Rankings
    /// never count, as KeepUp runs them.
    /// </summary>
    private static bool IsTrial(UserQuestChapter chapter) => chapter.IsBattleType && chapter.Allows(PlayModeType.Solo)
        && (chapter.Difficulty != QuestChapterDifficulty.Normal
            || chapter.masterEpisode.EpisodeType is QuestEpisodeType.Hard or QuestEpisodeType.Event)
        && chapter.masterEpisode.EventType != QuestEventType.Ranking;

    private void Sleep()
    {
        // The clock moves first, so that he comes back from the title on the new day.
        _game.Server!.MoveClock(TimeSpan.FromDays(1));
        _game.ReturnToTheTitle();
        _traveller.Player.GoHome();
    }

    /// <summary>On each road what comes next, until it beats him or the hour is over.</summary>
    private (double Minutes, int Losses) Try(List<string> won)
    {
        var (minutes, losses) = (0.0, 0);
        // The hour is checked only before a fight: one of 5 minutes begun at minute 59 is still
        // fought to its end.
        while (minutes < MinutesADay && Next() is { } chapter)
        {
            if (Fight(chapter))
            {
                _won.Add(chapter.MasterQuestChapterId);
                // The last four digits are enough to tell them apart in a report: 210010001203
                // becomes 1203.
                won.Add($"{chapter.MasterQuestChapterId % 10_000}");
            }
            else
            {
                // Without this Next would offer the same chapter again at once. Lost with a power
                // of 1000, it comes back at 1020.
                _lost[chapter.MasterQuestChapterId] = Power;
                losses++;
            }
            minutes += MinutesBetween + (_trusts ? MinutesOfKnownFight : _traveller.MinutesOfFight);
        }
        return (minutes, losses);
    }

    /// <summary>
    /// Each episode and difficulty is a road, of which only the first chapter not yet won is looked
    /// at. The conditions come after that choice, so a locked or too costly chapter closes its road
    /// instead of being skipped. Of the roads left the easiest wins; null means there is nothing to
    /// try. Abyss floors may be locked, since GoDown opens the way.
    /// </summary>
    private UserQuestChapter? Next() => Chapters(IsTrial)
        .Where(chapter => !_won.Contains(chapter.MasterQuestChapterId))
        .GroupBy(chapter => (chapter.MasterQuestEpisodeId, chapter.Difficulty))
        .Select(road => road.MinBy(chapter => chapter.ChapterNumber)!)
        .Where(chapter => (chapter.IsUnlocked || chapter.QuestEpisode.IsAbyss) && CanPay(chapter)
            && Power >= Daring * chapter.RecommendCombatPower
            && Power >= Grown * _lost.GetValueOrDefault(chapter.MasterQuestChapterId))
        .MinBy(chapter => chapter.RecommendCombatPower);

    private bool CanPay(UserQuestChapter chapter) =>
        Status.GetStamina(chapter.masterEpisode.StaminaType).Quantity >= chapter.masterChapter.ConsumeStamina;

    private bool Fight(UserQuestChapter chapter)
    {
        // Measured with the usual party, before one is chosen for the element.
        var power = Power / chapter.RecommendCombatPower;
        var element = _trusts ? Anybody : ElementFor(chapter);
        // Has to happen before GoDown, which may start an attempt and so lock the gear.
        if (element != Anybody) _trainer.TakeSuggestedParty(element);
        if (chapter.QuestEpisode.IsAbyss && !GoDown(chapter)) return false;
        if (_trusts)
        {
            // Next lets him try from 0.95 on, so a ratio of 0.97 counts as a defeat here.
            if (power >= 1) Report(_game, chapter);
            return power >= 1;
        }
        _test.Enter(chapter.MasterQuestChapterId, _seed++);
        // Keeps the party's lowest point in percent: after 100, 62 and 80 it stays at 62.
        // Multiplying before the whole-number division saves the share, and the 1 avoids dividing
        // by zero.
        var health = 100;
        var isWon = _traveller.Fight(() =>
        {
            var members = BattleManager.Instance!.Members.ToList();
            health = Math.Min(health,
                100 * members.Sum(member => member.CurrentHp) / Math.Max(1, members.Sum(member => member.OriginHp)));
        });
        _traveller.Return();
        _traveller.Player.BackHome();
        if (element != Anybody)
        {
            // The attempt is given up first, or the usual party couldn't be put back.
            Rest();
            _trainer.TakeSuggestedParty(Anybody);
        }
        Tell(string.Create(CultureInfo.InvariantCulture,
            $"  {chapter.MasterQuestChapterId % 10_000} {chapter.QuestTitle,-34} {(isWon ? "won " : "lost")} with {element,-5} "
            + $"in {_traveller.MinutesOfFight,4:0.0} min; power {power:0.00}; health {health,3} %"));
        return isWon;
    }

    /// <summary>To that floor; what he has won before this week is reported.</summary>
    private bool GoDown(UserQuestChapter floor)
    {
        // Walks down from the top and leaves the asked floor itself to the caller. With the cursor
        // on floor 2 and floor 5 asked for, 1 and 2 are skipped and 3 and 4 reported. False means
        // that no attempt is left.
        var abyss = Get<AbyssRepository>().GetByMasterEpisodeId(floor.MasterQuestEpisodeId)!.MasterAbyssId;
        foreach (var above in Chapters(one => one.MasterQuestEpisodeId == floor.MasterQuestEpisodeId)
            .Where(one => one.ChapterNumber <= floor.ChapterNumber).OrderBy(one => one.ChapterNumber))
        {
            // Read anew for each floor, because starting and reporting change it.
            var record = Get<UserAbyssRepository>().GetSync(abyss);
            // Relies on ids that rise with depth. Without a record the comparison is false, and
            // the floor isn't skipped.
            if (record?.CursorMasterQuestChapterId >= above.MasterQuestChapterId) continue;
            if (record is not { IsSectionStarted: true })
            {
                if (record is { IsChallenging: false, RemainingChallengeCount: < 1 }) return false;
                Await(Get<AbyssService>().RequestAbyssStartAsync(abyss));
            }
            if (above != floor) Report(_game, above);
        }
        return true;
    }

    /// <summary>What each week brings again: a run in every ranking, and the floors of the abyss that he knows.</summary>
    private void KeepUp()
    {
        // CanPay is asked lazily, just before each run, so it sees the stamina that the run before
        // has left.
        foreach (var run in Chapters(chapter => chapter is { IsUnlocked: true, masterEpisode.EventType: QuestEventType.Ranking })
            .Where(CanPay)) Report(_game, run);
        if (Chapters(chapter => chapter.QuestEpisode.IsAbyss && _won.Contains(chapter.MasterQuestChapterId))
            .MaxBy(floor => floor.ChapterNumber) is { } deepest && GoDown(deepest)) Report(_game, deepest);
    }

    /// <summary>Who is in the abyss can't change his gear.</summary>
    private void Rest()
    {
        // Listed beforehand, because giving up changes the very records that are searched.
        foreach (var abyss in Get<UserAbyssRepository>().GetsSync(record => record.IsChallenging).ToList())
            Await(Get<AbyssService>().RequestAbyssGiveUpAsync(abyss.MasterAbyssId));
    }

    /// <summary>What he knows, as long as there is time and stamina.</summary>
    private double Earn(double minutes)
    {
        // Stops early when nothing affordable is left, so the minutes returned tell how long the
        // stamina lasted.
        for (var turn = 0; minutes < MinutesADay; minutes += MinutesOfKnownFight + MinutesBetween, turn++)
        {
            // Gathered again every turn, as each report uses up stamina.
            var open = Chapters(chapter => chapter is { IsBattleType: true, IsUnlocked: true }
                && chapter.Allows(PlayModeType.Solo) && chapter.RecommendCombatPower <= Power && CanPay(chapter)
                && (!IsTrial(chapter) || _won.Contains(chapter.MasterQuestChapterId)) && !chapter.QuestEpisode.IsAbyss);
            // At most one chapter of each kind, and none where a kind has nothing open. A main
            // chapter that both drops what is missing and gives the best gold stands here twice
            // and gets two turns.
            UserQuestChapter[] known =
            [
                .. open.Where(chapter => Pays(chapter, _patron.Missing)).TakeLast(1),
                .. open.Where(chapter => chapter.masterEpisode.EpisodeType == QuestEpisodeType.Main)
                    .OrderBy(GoldForAPoint).TakeLast(1),
                .. open.Where(chapter => chapter.masterEpisode.HardType == QuestHardType.Tower).TakeLast(1),
                .. new[] { QuestEpisodeType.Training, QuestEpisodeType.EquipmentDungeon }.SelectMany(type =>
                    open.Where(chapter => chapter.masterEpisode.EpisodeType == type && chapter.masterEpisode is
                        { DefaultPlayCount: 0, EpisodeUnlockType: QuestEpisodeUnlockType.None }).TakeLast(1)),
            ];
            if (known is []) break;
            // Takes them in rotation: with three known, the turns 0 to 3 go to the first, second,
            // third and first again.
            Report(_game, known[turn % known.Length]);
        }
        return minutes;
    }

    /// <summary>
    /// 300 gold for 10 stamina is 30 a point; a free chapter counts as costing one.
    /// </summary>
    private static double GoldForAPoint(UserQuestChapter chapter) =>
        (double)chapter.masterChapter.RewardGold / Math.Max(1, chapter.masterChapter.ConsumeStamina);

    private bool Pays(UserQuestChapter chapter, IReadOnlySet<long> items) => chapter.masterEpisode.EpisodeType
        == QuestEpisodeType.Main && Get<Masters>().Reward
        .MasterRewardGroupIdIndexer[chapter.masterChapter.ClearMasterRewardGroupId]
        .Any(reward => items.Contains(reward.RewardItemId));

    /// <summary>
    /// A new list each time, so callers may report battles while they go through it.
    /// </summary>
    private List<UserQuestChapter> Chapters(Func<UserQuestChapter, bool> isWanted) =>
        [.. Get<QuestChapterRepository>().GetsSync(chapter => isWanted(chapter))];

    private void Await(Task work) => _game.Await(work, MostFrames);
    private T Get<T>() where T : class => _game.Get<T>();
}
