/*
 * Runs the files of a content folder through the loaders of an asset store and gathers the
 * failures in one shared list. RunAsync prepares the timeline check, loads the XML and JSON files
 * concurrently through CheckAsync, and then runs the checks of scripts, units, AI, stages and
 * graphs. CheckAsync picks what a file is loaded as, by root element for XML and by folder for
 * JSON. Faults arrive either through the callback given to the store and the checks or as
 * exceptions caught per file, and become sorted text only at the end.
 */
namespace Tarnel;

/// <summary>Loads every document of a content folder as the game would, and collects what is wrong with them.</summary>
public sealed class ContentCheck
{
    /// <summary>
    /// What the JSON documents below a folder are loaded as. Those of other folders must at least parse.
    /// </summary>
    private static readonly (string Folder, Func<AssetStore, string, Task> Load)[] JsonKinds =
    [
        ("trees", Load<TreeTemplate>),
        ("AI", static (assets, address) => address.Contains("/AI_Range")
            ? Load<Battle.AIRange>(assets, address)
            : Load<Battle.AIAsset>(assets, address)),
        ("Debug", Load<SetupIds>),
        ("timelines", Load<Timeline>),
        ("scripts", static (assets, address) => address == LuaDictionary.Address
            ? Load<LuaDictionary>(assets, address)
            : Load<Fadv.FadvSettings>(assets, address)),
        ("Stage/SpawnPosition/Enemy", Load<StageEnemies>),
        ("Stage/SpawnPosition/Character", Load<Battle.StageCharacterSpawnPositions>),
        ("Stage/MiniMap", Load<MiniMapSetting>),
        ("Stage/TreasureChest", Load<TreasureChestLabelSetting>),
    ];

    /// <summary>Where the sets of timelines stand.</summary>
    private static readonly string[] SetFolders = ["timelines/Battle/", "timelines/Enemy/"];

    // The content step compiles and checks these.
    private static readonly string[] Compiled = ["master/", "text/"];

    private readonly List<DocumentException> _faults = [];
    private readonly string _folder;
    private readonly AssetStore _assets;
    /// <summary>
    /// Null until RunAsync sets it, which has to happen before the first file is checked, since
    /// CheckSetAsync uses it.
    /// </summary>
    private TimelineCheck _timelines = null!;

    private ContentCheck(ContentFolder content)
    {
        // Files are listed from the first path alone, while the store is given the whole content.
        _folder = content.Paths[0];
        _assets = AssetsInstaller.CreateStore(content, [typeof(ContentCheck).Assembly], _faults.Add)
            .AddData<SetupIds>(_faults.Add);
        // This changes the current world, not just this check, and isn't set back afterwards.
        World.Current.Sprites.IsStrict = true;
    }

    /// <summary>Each fault once, as "file:line: what". Needs a world of its own.</summary>
    public static async Task<IReadOnlyList<string>> RunAsync(ContentFolder content)
    {
        var check = new ContentCheck(content);
        check._timelines = await TimelineCheck.CreateAsync(check._assets, check._faults.Add);
        // CheckAsync turns exceptions into faults, so one bad document doesn't keep the others
        // from being checked.
        await Task.WhenAll(check.Files("*.xml").Concat(check.Files("*.json")).Select(check.CheckAsync));
        await ScriptCheck.RunAsync(check._folder, check._assets, check._faults.Add);
        await check._timelines.CheckUnitsAsync(check.IsShipped);
        await new AiCheck(check._assets, check.IsShipped, check._faults.Add).RunAsync();
        await StageCheck.RunAsync(check._assets, check.IsShipped, check._faults.Add);
        check._faults.AddRange(await CheckGraphsAsync(content));
        // Files finish in no fixed order, so sorting keeps the report stable. Distinct works on
        // the finished text, where a rooted and a relative path to the same file have become
        // equal.
        return [.. check._faults.Select(check.Describe).Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>What is wrong in the graphs alone, which takes no world and no time.</summary>
    public static Task<IReadOnlyList<DocumentException>> CheckGraphsAsync(ContentFolder content)
    {
        // Graphs are named by their path below this folder, with forward slashes and no extension:
        // "a/b.json" becomes "a/b". Without the folder there is nothing to check.
        var folder = Path.Combine(content.Paths[0], GraphLibrary.Folder);
        var graphs = Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories).Select(file =>
                Path.ChangeExtension(Path.GetRelativePath(folder, file).Replace('\\', '/'), null))
            : [];
        return RootFSMInstaller.CreateLibrary(content, typeof(ContentCheck).Assembly).CheckAsync(graphs);
    }

    private static async Task Load<T>(AssetStore assets, string address) where T : class
    {
        // Awaiting brings a failed load out as an exception, which CheckAsync records; the asset
        // is released either way.
        using var asset = assets.Load<T>(address);
        await asset;
    }

    private bool IsShipped(string file) => File.Exists(Path.Combine(_folder, file));

    private IEnumerable<string> Files(string pattern) =>
        Directory.EnumerateFiles(_folder, pattern, SearchOption.AllDirectories).Select(Relative)
            .Where(file => !Compiled.Any(file.StartsWith));

    private async Task CheckAsync(string file)
    {
        try
        {
            var bytes = await _assets.Source.ReadAsync(file);
            var address = Path.ChangeExtension(file, null);
            await (file.EndsWith(".xml")
                ? CheckTree(XmlSource.Parse(bytes, file).Name.LocalName, address)
                : CheckData(bytes, file));
        }
        catch (Exception e)
        {
            _faults.Add(e as DocumentException ?? new DocumentException(file, 1, e.Message));
        }
    }

    /// <summary>
    /// An upper-case root makes a template. Roots other than that and "clips" get no further check
    /// than the parsing that has already happened.
    /// </summary>
    private Task CheckTree(string root, string address) =>
        char.IsUpper(root[0]) ? Load<Template>(_assets, address)
        : root == "clips" ? Load<ClipSet>(_assets, address)
        : Task.CompletedTask;

    private Task CheckData(byte[] json, string file)
    {
        DataNode.Parse(json, file);
        // This has to come before the search in JsonKinds, whose "timelines" entry would also
        // match these folders and load a set as a single timeline.
        if (SetFolders.Any(file.StartsWith)) return CheckSetAsync(Path.ChangeExtension(file, null));
        // The first matching entry wins. The added slash keeps "AI" from matching a folder that
        // merely starts with those letters. Without a match the tuple is the default one, whose
        // Load is null, and parsing was the whole check.
        var kind = Array.Find(JsonKinds, kind => file.StartsWith(kind.Folder + "/", StringComparison.Ordinal));
        return kind.Load?.Invoke(_assets, Path.ChangeExtension(file, null)) ?? Task.CompletedTask;
    }

    private async Task CheckSetAsync(string address)
    {
        using var set = _assets.Load<TimelineSet>(address);
        // The check runs before the set is disposed at the end of the method.
        _timelines.Check(await set);
    }

    private string Describe(DocumentException fault) => $"{Relative(fault.File)}:{fault.Line}: {fault.What}";

    private string Relative(string file) =>
        Path.IsPathRooted(file) ? Path.GetRelativePath(_folder, file).Replace('\\', '/') : file;
}
