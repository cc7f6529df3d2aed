/*
 * Checks the packing of a source tree into bundles, and how a game then reads them. Each test
 * writes sources into a ContentTree, builds it, starts a game on the output and reads files back
 * or compares hashes, times and folders. The order matters: a game started before the first build
 * finds no content, and an edit reaches the bundles only with the next build, unless the game was
 * started with its sources.
 */
using System.Text;
using Tarnel.Content;

namespace Tarnel.Tests.Assets;

public sealed class PackingTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so every test starts from these three
    /// sources, not yet built.
    /// </summary>
    private readonly ContentTree _tree = new()
    {
        ["views/Home.xml"] = "<Object/>",
        ["stages/Lane.xml"] = "<Object/>",
        ["pictures/moon.svg"] = "moon",
    };

    public void Dispose() => _tree.Dispose();

    [Fact]
    public void Only_what_changed_is_packed_anew_and_what_lost_its_source_goes()
    {
        var step = new Shouting();
        // Wraps the step so that it runs only when the pictures folder has changed. The same two
        // objects serve all builds of the test, so Runs counts across them.
        var drawings = new WhenChanged(step, Path.Combine(_tree.Sources, "pictures"));
        _tree.Build(drawings);
        var (hash, stages) =
            (BuildInfo.Load(_tree.Bundles).AssetHash, new FileInfo(_tree.BundleOf("stages")).LastWriteTimeUtc);
        _tree.Build(drawings);
        // The second build changes nothing: the hash is the same and the step was not run again,
        // yet its earlier result is still packed, as the next read shows.
        Assert.Equal((hash, 1), (BuildInfo.Load(_tree.Bundles).AssetHash, step.Runs));
        using (var game = _tree.Start()) Assert.Equal("MOON", Read(game, "Pictures/Moon.png"));

        _tree["views/Home.xml"] = "<Image/>";
        File.Delete(Path.Combine(_tree.Sources, "pictures/moon.svg"));
        _tree.Build(drawings);

        var build = BuildInfo.Load(_tree.Bundles);
        Assert.NotEqual(hash, build.AssetHash);
        // A changed view and a lost picture give a new asset hash, but the build still fights like
        // the old one. Only the edited stage at the end breaks that.
        Assert.True(build.FightsLike(hash));
        // The bundle of the untouched stages was not even written again.
        Assert.Equal(stages, File.GetLastWriteTimeUtc(_tree.BundleOf("stages")));
        // The pictures lost their only source, so no folder for them may stay beside the bundles.
        Assert.Equal([_tree.Bundles], Directory.GetDirectories(_tree.Output));
        // Two bundles, their catalogue and the build's names.
        Assert.Equal(4, Directory.GetFiles(_tree.Bundles, "*", SearchOption.AllDirectories).Length);
        using var next = _tree.Start();
        Assert.Equal("<Image/>", Read(next, "views/Home.xml"));
        Assert.Throws<FileNotFoundException>(() => Read(next, "pictures/moon.png"));

        _tree["stages/Lane.xml"] = "<Image/>";
        _tree.Build(drawings);
        Assert.False(BuildInfo.Load(_tree.Bundles).FightsLike(hash));
    }

    [Fact]
    public void In_the_source_tree_an_edit_counts_at_once_and_a_build_beside_the_game_does_no_harm()
    {
        _tree["views/Shop.xml"] = "<Object/>";
        _tree.Build();
        using var game = _tree.Start(withSources: true);
        var assets = game.Get<AssetStore>();
        // Right after a build no source counts as edited, so the bundle answers.
        Assert.Null(game.Get<BuiltInContent>().FindEdited("views/Home.xml"));

        _tree["views/Home.xml"] = "<Object>\n<Imagee/></Object>";
        var error = Assert.Throws<DocumentException>(() => game.Await(assets.Load<Template>("views/Home").AsTask()));
        Assert.Equal(("views/Home.xml", 2), (error.File, error.Line));
        Assert.Contains("Imagee", Read(game, "VIEWS/home.xml"));
        // This path leads back to a file that exists, but it leaves the content folder on the way
        // and is refused for that.
        Assert.Throws<FileNotFoundException>(() => Read(game, "../content/views/Home.xml"));

        // The build replaces the bundles while the game is running, and the game must still be
        // able to read from them.
        _tree.Build();
        Assert.Equal("<Object/>", Read(game, "views/Shop.xml"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut")]
    [InlineData("changed")]
    [InlineData("foreign")]
    public void A_damaged_bundle_of_the_program_is_refused_and_not_taken_for_a_view_without_a_document(string fault)
    {
        _tree.Build();
        // The foreign bundle is sound in itself and merely stands in the wrong place.
        Damage.Do(fault, _tree.BundleOf("views"), foreign: _tree.BundleOf("stages"));
        using var game = _tree.Start();
        var dialog = ShownErrors.Of(game);

        var error = Assert.Throws<AssetLoadException>(() => game.Await(UIAssetLoader<Home>.Instantiate().LoadAsync()));

        Assert.Contains("The bundle views.bundle is refused", error.Message);
        Assert.True(game.World.StepUntil(() => dialog.Messages is [['[', 'C', '3', ..]]));
        // Only the damaged bundle is refused; the others keep working.
        Assert.Equal("<Object/>", Read(game, "stages/Lane.xml"));
    }

    [Fact]
    public void A_start_that_failed_can_be_tried_again()
    {
        using var game = _tree.Start();
        // Nothing has been built yet. The start of the game passes, and the missing content shows
        // only on initialization, which the same game can repeat after a build.
        Assert.Throws<InvalidDataException>(() => game.Await(AddressableManager.InitializeAsync()));
        Assert.False(AddressableManager.Initialized);

        _tree.Build();
        game.Await(AddressableManager.InitializeAsync());

        Assert.True(AddressableManager.Initialized);
    }

    [Fact]
    public void Addresses_that_differ_only_in_case_are_a_problem()
    {
        _tree["views/HOME.xml"] = "<Object/>";
        // Where the file system ignores case, the second name wrote over the first file, and there
        // is no clash to find.
        Assert.SkipWhen(
            Directory.GetFiles(Path.Combine(_tree.Sources, "views")).Length == 1, "This file system ignores case");
        Assert.Contains("only its case", Assert.Single(_tree.Build().Problems).Text);
    }

    private static string Read(TestGame game, string file) =>
        Encoding.UTF8.GetString(game.Await(game.Get<IContentSource>().ReadAsync(file)));

    /// <summary>
    /// Exists only to give UIAssetLoader a view type whose name matches views/Home.xml.
    /// </summary>
    private sealed class Home : VkoUI.UIClassBase;

    /// <summary>Compiles each drawing into its own text in capitals.</summary>
    private sealed class Shouting : IContentStep
    {
        public int Runs { get; private set; }

        public void Run(ContentJob job)
        {
            // Counts before any work is done. The step itself never looks at what changed, so a
            // count that stays the same means that it was not called.
            Runs++;
            foreach (var file in Directory.GetFiles(Path.Combine(job.Source, "pictures")))
            {
                var text = File.ReadAllText(file).ToUpperInvariant();
                job.Write($"pictures/{Path.GetFileNameWithoutExtension(file)}.png", Encoding.UTF8.GetBytes(text));
            }
        }
    }
}
