/*
 * Runs the benches named in the arguments, or the whole list when none is named, and turns the
 * outcome into an exit code. Two special arguments branch off first and return their own code. A
 * bench works either when it is called or while its figures are enumerated; both happen inside
 * Report, which prints them and counts the faults.
 */
using Tarnel.Bench;
using Tarnel.Bench.Story;

if (args is [CatalogStart.ColdOption, var content]) return CatalogStart.Cold(content);

Windowed.DrawOnOneThread();

// Prints "name value bound" for each figure; with --check the exit code is 1 when one is over its bound or
// its bench fails. Names of benches, such as UpdateLoop, run only those. Figures that need a window are skipped where
// there is no screen; xvfb-run makes one.
if (args is [StartUp.EmptyWindow]) return StartUp.OpenEmptyWindow();

Func<IEnumerable<(string Name, double Value, double Bound)>>[] benches =
[
    UpdateLoop.Run,
    StillScreen.Run,
    Pictures.Run,
    StartUp.Run,
    TitleStart.Run,
    HomeEntry.Run,
    QuestEntry.Run,
    FirstBlow.Run,
    ViewMemory.Run,
    MasterTables.Run,
    CatalogStart.Run,
    Downloads.Run,
    CueStart.Run,
    Scores.Run,
    Instruments.Run,
    Repositories.Run,
    CharacterLists.Run,
    GearLists.Run,
    ApiCalls.Run,
    Shops.Run,
    Friends.Run,
    Rankings.Run,
    Missions.Run,
    ObjectTrees.Run,
    Views.Run,
    Texts.Run,
    TriggersAndWays.Run,
    FiguresAndTimelines.Run,
    Fights.Run,
    Blows.Run,
    SmallSpeakers.Run,
    NobodyPlays.Run, FirstQuests.Run,
    AutoPlays.Run,
    GoodPlayerPlays.Run,
    EarlyBosses.Run, LastBoss.Run,
    Talents.Run,
    AnnouncedBlows.Run,
    Charges.Run,
    OtherRoads.Run,
    Suggestions.Run,
    Floors.Run,
    HardGoals.Run,
    Crowding.Run,
    RoomBattles.Run,
    SixTogether.Run,
    BattleScreen.Run,
    BattleSight.Run,
    OwnFigure.Run,
    PartyBuild.Run,
    QuestResults.Run,
    LevelUps.Run,
    Stories.Run,
    RoomRelay.Run,
    HostileGuest.Run,
    BesetHost.Run,
    NestedTags.Run,
    Strangers.Run,
    HourOfPlay.Run,
    Season.Run,
    AfterTheStory.Run,
];
var names = args.Where(argument => argument != "--check").ToArray();
// The first name that matches no bench ends the program with 2 before anything is measured.
if (names.Except(benches.Select(NameOf)).FirstOrDefault() is { } unknown)
{
    Console.Error.WriteLine($"There is no bench {unknown}, but: {string.Join(", ", benches.Select(NameOf))}");
    return 2;
}
// Sum calls Report for one bench after another, in the order of the list.
var faults = benches.Where(bench => names.Length == 0 || names.Contains(NameOf(bench))).Sum(Report);
return args.Contains("--check") && faults > 0 ? 1 : 0;

// Works because the list holds method groups of static methods, whose declaring type is the
// bench's class; a lambda would give another name.
static string NameOf(Delegate bench) => bench.Method.DeclaringType!.Name;

static int Report(Func<IEnumerable<(string Name, double Value, double Bound)>> bench)
{
    var over = 0;
    try
    {
        foreach (var (name, value, bound) in bench())
        {
            var result = value is Windowed.Skipped ? "(skipped: no screen)" : $"{value:0.###} {bound:0.###}";
            Console.WriteLine($"{name} {result}");
            // The negated comparison also counts NaN as over, which value > bound would let
            // through.
            if (!(value <= bound)) over++;
        }
        return over;
    }
    catch (Exception e)
    {
        Console.WriteLine($"{NameOf(bench)}: failed: {e}");
        // Figures that were over before the exception stay counted, the failure adds one, and the
        // next bench still runs.
        return over + 1;
    }
}
