using Tarnel.Bench;

if (args is [CatalogStart.ColdOption, var content]) return CatalogStart.Cold(content);

// Prints "name value bound" for each figure; with --check the exit code is 1 when one is over its bound.
// Names of benches, such as UpdateLoop, run only those. Some open a window: without a screen, use xvfb-run.
if (args is [StartUp.EmptyWindow]) return StartUp.OpenEmptyWindow();

Func<IEnumerable<(string Name, double Value, double Bound)>>[] benches =
[
    UpdateLoop.Run,
    StillScreen.Run,
    StartUp.Run,
    TitleStart.Run,
    HomeEntry.Run,
    ViewMemory.Run,
    MasterTables.Run,
    CatalogStart.Run,
    Downloads.Run,
    CueStart.Run,
    Repositories.Run,
    ApiCalls.Run,
    ObjectTrees.Run,
    Views.Run,
    TriggersAndWays.Run,
    FiguresAndTimelines.Run,
];
var names = args.Where(argument => argument != "--check").ToArray();
var chosen = benches.Where(bench => names.Length == 0 || names.Contains(bench.Method.DeclaringType!.Name));
var over = 0;
foreach (var (name, value, bound) in chosen.SelectMany(bench => bench()))
{
    Console.WriteLine($"{name} {value:0.###} {bound:0.###}");
    if (!(value <= bound)) over++;
}
return args.Contains("--check") && over > 0 ? 1 : 0;
