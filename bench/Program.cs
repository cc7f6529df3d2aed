using Tarnel.Bench;

if (args is [CatalogStart.ColdOption, var content]) return CatalogStart.Cold(content);

// Prints "name value bound" for each figure; with --check the exit code is 1 when one is over its bound.
Func<IEnumerable<(string Name, double Value, double Bound)>>[] benches =
[
    UpdateLoop.Run,
    MasterTables.Run,
    CatalogStart.Run,
    Downloads.Run,
    ObjectTrees.Run,
    TriggersAndWays.Run,
];
var over = 0;
foreach (var (name, value, bound) in benches.SelectMany(bench => bench()))
{
    Console.WriteLine($"{name} {value:0.###} {bound:0.###}");
    if (value > bound) over++;
}
return args.Contains("--check") && over > 0 ? 1 : 0;
