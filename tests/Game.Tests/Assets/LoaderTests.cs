/*
 * Checks the loaders through which the game gets sprites, components, tables, scenes and whole
 * trees of assets. A loader counts its uses: loads add one, Unload gives one back, and the asset
 * leaves the AssetStore with the last. The tests therefore pair loads with unloads and then look
 * at the loader's asset and at what the store still holds. Failures are followed along two paths,
 * the exception in each wait and the error dialog, which needs some frames to appear.
 */
using Tarnel.Master;

namespace Tarnel.Tests.Assets;

public sealed class LoaderTests
{
    // A picture is decoded outside the frame, so its load is on its way for a while.
    private const string Picture = "Ui/panel";

    [Fact]
    public void Each_load_is_one_use_and_an_await_only_while_the_asset_is_absent()
    {
        using var game = new TestGame();
        // The address is in capitals, and the load must still find the picture.
        var loader = PrimitiveAssetLoader<Sprite>.Instantiate(Picture.ToUpperInvariant());
        var told = 0;
        loader.Load(_ => told++);
        // The picture isn't there yet, so this await counts as a use. The one after it finds the
        // asset, completes at once and adds none.
        var awaited = Await(loader);
        Assert.True(loader.running);
        Assert.NotSame(game.World.Sprites.Missing, game.Await(awaited));
        Assert.True(Await(loader).IsCompletedSuccessfully);
        loader.Load(_ => told++);
        // The second callback has run without another frame, because the asset was already loaded.
        Assert.Equal(2, told);

        // Two loads and one await while absent make three uses. Two unloads leave the asset in
        // place, the third frees it, and a fourth is one too many that must not upset the count:
        // the load at the end works again.
        loader.Unload();
        loader.Unload();
        Assert.NotNull(loader.asset);
        loader.Unload();
        loader.Unload();

        Assert.Null(loader.asset);
        Assert.Empty(game.Get<AssetStore>().Loaded);
        Assert.NotNull(game.Await(loader.LoadAsync()));
    }

    [Fact]
    public void Who_leaves_during_a_load_takes_nothing_from_the_others_and_the_last_ends_the_wait()
    {
        using var game = new TestGame();
        using var leaving = new CancellationTokenSource();
        var loader = PrimitiveAssetLoader<Sprite>.Instantiate(Picture);
        var (cancelled, staying) = (loader.GetAwaiter(leaving.Token), loader.LoadAsync());
        leaving.Cancel();

        Assert.ThrowsAny<OperationCanceledException>(() => game.Await(cancelled));
        Assert.Same(game.Await(staying), loader.asset);
        // One unload empties the store, so the cancelled wait has given its own use back.
        loader.Unload();
        Assert.Empty(game.Get<AssetStore>().Loaded);

        var other = PrimitiveAssetLoader<Sprite>.Instantiate("Ui/window");
        var abandoned = other.LoadAsync();
        // This was the only use, so the wait that is still open ends as cancelled and does not
        // hang.
        other.Unload();
        Assert.ThrowsAny<OperationCanceledException>(() => game.Await(abandoned));
    }

    /// <summary>
    /// The first address has no document. The second has one, but its object carries no Image. The
    /// switch silences only the dialog: the waits fail in the same way in all rows.
    /// </summary>
    [Theory]
    [InlineData("parts/Nothing", false, "There is no parts/Nothing.xml")]
    [InlineData("parts/Plain", false, "The component is null")]
    [InlineData("parts/Plain", true, "The component is null")]
    public void A_failed_load_ends_every_wait_and_is_shown_unless_switched_off(
        string address, bool isIgnored, string why)
    {
        using var tree = new ContentTree { ["parts/Plain.xml"] = "<Object/>" };
        tree.Build();
        using var game = tree.Start();
        var dialog = ShownErrors.Of(game);
        AssetLoaderExtension.IsIgnoreAssetErrors = isIgnored;
        var loader = PrimitiveAssetLoader<Image>.Instantiate(address);

        var error = Assert.Throws<AssetLoadException>(() => game.Await(loader.LoadAsync()));
        // A wait through the awaiter must fail like the one through LoadAsync, yet the dialog
        // below shows one message for both.
        Assert.Throws<AssetLoadException>(() => game.Await(Await(loader)));
        game.World.StepUntil(() => false, mostFrames: 60);

        Assert.Equal(
            $"[PrimitiveAssetLoader<Image>]Failed to load async resource. address: {address}\n{why}", error.Message);
        Assert.Equal(isIgnored ? 0 : 1, dialog.Messages.Count);
        // A failed load must also leave the observer's count, or it would look as if it were still
        // running.
        Assert.Equal(0, AssetLoadObserver.GetInstance().Count);
    }

    [Fact]
    public void A_missing_table_fails_its_wait_and_is_shown()
    {
        using var tree = new ContentTree { ["looks.xml"] = "<looks/>" };
        tree.Build();
        using var game = tree.Start();
        var dialog = ShownErrors.Of(game);

        Assert.Throws<InvalidDataException>(
            () => game.Await(game.Get<MasterAssetLoader<MasterTipsContainer>>().LoadAsync()));

        // The pattern asks for exactly one message, and for one that begins with [C4.
        Assert.True(game.World.StepUntil(() => dialog.Messages is [['[', 'C', '4', ..]]));
    }

    [Fact]
    public void Releasing_all_reaches_every_kind_of_loader_even_one_that_was_partly_unloaded()
    {
        using var game = new TestGame();
        using var collector = new AddressCollectManager();
        var (shared, image) = (PrimitiveAssetLoader<Sprite>.Instantiate(Picture), new SelectableAssetImageLoader());
        var table = game.Get<MasterAssetLoader<MasterTipsContainer>>();
        image.Load<Sprite>("Ui/window");
        game.Await(Task.WhenAll(shared.LoadAsync(), shared.LoadAsync(), table.LoadAsync()));
        // One of the two uses is given back, so the sprite is still held once when everything is
        // released.
        shared.Unload();

        AddressableManager.ReleaseAll();

        Assert.All<object?>([shared.asset, image.asset, table.asset], Assert.Null);
        Assert.Equal(0, game.World.Sprites.Count);
        // The addresses come in lower case and in order, and the picture that was loaded twice is
        // listed once.
        Assert.Equal(["master/mastertips", "ui/panel", "ui/window"], collector.GetAddressCollection());
    }

    [Fact]
    public void An_image_loader_takes_one_load_at_a_time_and_is_silent_after_its_unload()
    {
        using var game = new TestGame();
        var completed = 0;
        var loader = new SelectableAssetImageLoader { onComplete = () => completed++ };
        loader.Load<Sprite>("Ui/window");
        Assert.Throws<InvalidOperationException>(() => loader.Load<Sprite>(Picture));
        // Unloading in the middle of the load frees the loader for another and silences the
        // callback of the first.
        loader.Unload();

        // Index 5 asks for a sixth sprite, which the picture lacks. The load still completes, with
        // no asset, and that is the single completion counted below.
        loader.LoadMultipleSprite(Picture, index: 5);
        game.World.StepUntil(() => false, mostFrames: 5);

        Assert.Equal((1, null), (completed, loader.asset));
    }

    [Fact]
    public void A_scene_opens_once_beside_or_in_place_of_the_others_and_goes_with_its_unload()
    {
        using var tree = new ContentTree { ["stages/Lane.xml"] = """<Object name="lane" space="true"/>""" };
        tree.Build();
        using var game = tree.Start();
        var (scenes, start) = (game.World.Scenes, game.World.Scenes.Active);
        var added = SceneAssetLoader.Instantiate("Lane", LoadSceneMode.Additive);

        var both = game.Await(Task.WhenAll(added.LoadAsync(), added.LoadAsync()));
        // Two loads of one loader open one scene, and an additive scene does not become the active
        // one.
        Assert.Same(both[0], both[1]);
        Assert.Equal(("lane", start), (Assert.Single(both[0].Roots).Name, scenes.Active));

        var single = SceneAssetLoader.Instantiate("Lane", LoadSceneMode.Single);
        // Opening in place of the others closes the start scene and the added one. Only the
        // lasting scene stays beside the new one, and the first loader loses its asset without
        // being unloaded.
        Assert.Equal([scenes.Lasting, game.Await(single.LoadAsync())], scenes.Loaded);
        Assert.Null(added.asset);
        // The scene of this loader is already closed, but its use must still be given back or the
        // store would not be empty at the end.
        added.Unload();
        single.Unload();
        Assert.Null(scenes.Find("lane"));
        Assert.Empty(game.Get<AssetStore>().Loaded);
    }

    [Theory]
    [InlineData("parts/TapEffect", true)]
    [InlineData("parts/Nothing", false)]
    public void A_tree_of_loads_works_from_its_leaves_and_ends_with_a_failure_too(string address, bool succeeds)
    {
        using var game = new TestGame();
        var (picture, part) =
            (PrimitiveAssetLoader<Sprite>.Instantiate(Picture), PrimitiveAssetLoader<Template>.Instantiate(address));
        var failures = 0;
        // This node loads nothing, so it has to report its own completion once its children are
        // done.
        var root = new SynchronizingObject(node => node.Complete());
        var middle = part.ToSynchronizingObject(_ => failures++);
        middle.Add(picture.ToSynchronizingObject());
        // The same child is added twice. It must still run once: a failing load is counted as one
        // failure, and the root does not wait for a second end.
        root.Add(middle, middle);

        root.Start();
        // The root counts as running from the start, but of the two loads only the leaf has begun.
        // The part waits for the picture.
        Assert.Equal((true, true, false), (root.running, picture.running, part.running));
        Assert.True(game.World.StepUntil(() => root.Completion.IsCompleted));

        Assert.Equal(
            (succeeds, succeeds ? 0 : 1, false), (root.Completion.IsCompletedSuccessfully, failures, root.running));
    }

    /// <summary>
    /// Awaits the loader itself, which goes through its awaiter and not through LoadAsync, and
    /// gives a Task that the game can wait for.
    /// </summary>
    private static async Task<T> Await<T>(IAssetLoader<T> loader) where T : class => await loader;
}
