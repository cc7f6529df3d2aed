/*
 * Checks how an edition of content travels from a server into the game: announced, checked for,
 * downloaded, cached, read and cleaned up, also when a bundle, a catalogue, the connection or the
 * disk fails. A typical test puts bundles on a ContentSite, publishes them under a hash, starts
 * the game with that hash and calls Check, which takes the hash over and returns the bytes still
 * missing, before it downloads. Starting the game again on the same site plays a restart that
 * finds the earlier cache. Operations advance with the world's frames, so a test has to step,
 * watch or await them.
 */
using Tarnel.Master;
using static Tarnel.AddressableBundleDownloadOperationStatus;

namespace Tarnel.Tests.Assets;

public sealed class DownloadTests
{
    [Fact]
    public void An_announced_edition_is_used_once_it_is_whole_and_not_fetched_again()
    {
        using var site = new ContentSite();
        site.StartGame("one");
        var builtIn = site.Game.Get<BuiltInContent>().Catalog.Bundles;
        var (looks, news) =
            (site.Put("common", "looks.xml", "<looks/>"), site.Put("news", "News/Today.txt", "lanterns"));
        // The third bundle is one that the game already has built in, so the check below counts
        // only the sizes of the other two.
        site.Publish("one", looks, news, builtIn.First(bundle => bundle.Name == "master.bundle"));
        Assert.True(AssetHashManager.NeedsUpdate());

        Assert.Equal(looks.Size + news.Size, site.Check());
        Assert.False(AssetHashManager.NeedsUpdate());
        Assert.Equal("one", BaseRequestHeaderProvider.Instance["x-asset-hash"]);
        // The check has already made the hash current, but an address of the new edition can't be
        // located before its bundles are there.
        Assert.False(AddressableManager.Locate("News/Today.txt"));
        Assert.Empty(site.Finish(site.Bridge.Download()));
        site.Game.Await(site.Bridge.DeleteUnusedAssetAsync());

        Assert.Equal(site.Bridge.GetTotalDownloadSizeMB(), site.Bridge.GetCurrentDownloadSizeMB());
        Assert.Equal(("lanterns", "<looks/>"), (site.Read("news/TODAY.txt"), site.Read("looks.xml")));
        // The edition has no palette.xml, so this read shows that built-in content still answers
        // for what an edition leaves out.
        Assert.StartsWith("<", site.Read("palette.xml"));
        // Aborting an operation that has ended must not change its status.
        site.Bridge.Operation!.Abort();
        Assert.Equal(Succeeded, site.Bridge.Operation.Status);

        // With the server's files gone, the second start can only succeed from the cached
        // catalogue and bundles: nothing is missing and the text can still be read.
        Directory.Delete(site.Server.Assets.Folder, recursive: true);
        site.StartGame("one");
        Assert.Equal(0, site.Check());
        Assert.Equal("lanterns", site.Read("News/Today.txt"));

        // Going back to the build's own hash hides the edition's addresses again, although nothing
        // was deleted from the cache.
        AssetHashManager.SetAssetHash(AddressableManager.BuildInfo.AssetHash);
        Assert.Equal(0, site.Check());
        Assert.False(AddressableManager.Locate("News/Today.txt"));
    }

    [Fact]
    public void The_trial_edition_serves_tables_and_texts_and_another_language_needs_only_its_texts()
    {
        using var site = new ContentSite();
        site.StartGame();
        AssetHashManager.SetAssetHash(AddressableManager.BuildInfo.TrialAssetHash);
        Assert.Empty(site.Download());
        Assert.True(site.Bridge.GetTotalDownloadSizeMB() > 1);
        var locations = site.Game.Get<AddressableAssetLocationManager>();
        Assert.True(site.Cache.Has(locations.Locate("master/mastertips")!.Bundle));
        site.Game.Await(site.Game.Get<LanguageSwitch>().SwitchAsync(TPLanguage.Japanese));
        // The label is Japanese already, before the check below finds that the Japanese bundles of
        // this edition are still to be fetched.
        Assert.Equal("閉じる", LocalizeTranslator.Translate("General.Close"));

        site.Check();

        // Bundles without a language were cached by the first download, so only the two that end
        // in _ja are requested.
        Assert.Equal(
            ["trial_l10nmaster_ja.bundle", "trial_pages_ja.bundle"],
            site.Bridge.DownloadRequests.Select(request => request.Location.Name).Order());
    }

    [Fact]
    public void The_game_learns_of_new_content_from_any_answer_of_the_server()
    {
        using var game = new TestGame(withServer: true);
        AssetHashManager.Initialize();
        game.SignIn();
        Assert.False(AssetHashManager.NeedsUpdate());

        // The hash changes on a server that is already running. The second sign-in is the only
        // exchange after that, so its answer must have carried the news.
        game.Server!.Assets.AnnouncedHash = "spring";
        game.SignIn();

        Assert.Equal((true, "spring"), (AssetHashManager.NeedsUpdate(), AssetHashManager.RemoteAssetHash));
    }

    [Fact]
    public void Ten_bundles_are_on_their_way_at_most_and_only_one_download_runs()
    {
        using var site = new ContentSite();
        // The 25 bundles differ only in name and have the same padding, which gives the share of
        // 0.4 below its meaning.
        site.Publish(
            "many", [.. Enumerable.Range(0, 25).Select(i => site.Put($"b{i}", $"{i}.txt", "", padding: 100_000))]);
        site.StartGame("many");
        site.Check();
        site.Server.Assets.BytesPerSecond = 2000;
        site.Game.World.Outside.IsAwaited = false;
        var download = (AddressableBundleDownloadOperation)site.Bridge.Download();

        // One bundle is started in each frame: four frames give four at work, and 60 more stop at
        // the limit of ten. The slow server keeps any of them from finishing meanwhile.
        site.Game.World.StepUntil(() => false, mostFrames: 4);
        Assert.Equal(4, download.WorkingCount);
        site.Game.World.StepUntil(() => false, mostFrames: 60);
        Assert.Equal((10, 0), (download.WorkingCount, download.DownloadedBytes));

        download.Pause();
        // A paused download still counts as the running one, so a second is refused.
        Assert.Throws<InvalidOperationException>(site.Bridge.Download);
        // Zero lifts the speed limit, so the ten bundles on their way can finish. The pause only
        // keeps new ones from starting, which leaves 10 of 25 done, or 0.4.
        site.Server.Assets.BytesPerSecond = 0;
        site.Watch(until: () => download.WorkingCount == 0);
        Assert.Equal((Pause, 0.4), (download.Status, download.PercentCompleted));

        download.Retry();
        Assert.Empty(site.Finish(download));
        Assert.Equal((Succeeded, download.TotalBytes), (download.Status, download.DownloadedBytes));
    }

    [Theory]
    [InlineData("missing", "the server answers 404")]
    [InlineData("cut", "it has 100 of")]
    [InlineData("changed", "its digest differs")]
    [InlineData("foreign", "its digest differs")]
    [InlineData("longer", "too long")]
    public void A_bad_bundle_on_the_server_is_tried_six_times_and_never_taken(string fault, string reason)
    {
        using var site = new ContentSite();
        var (good, bad) = (site.Put("good", "good.txt", "good"), site.Put("bad", "bad.txt", "right"));
        // The bad bundle comes first, so the good one arrives only if a failure does not stop the
        // rest.
        site.Publish("one", bad, good);
        var whole = File.ReadAllBytes(site.PathOf(bad));
        // The foreign bundle is sound in itself, has the same file name inside and a text of equal
        // length. Only its digest can give it away, which is why that row expects the same reason
        // as a changed one.
        Damage.Do(fault, site.PathOf(bad), foreign: site.PathOf(site.Put("other", "bad.txt", "wrong")));
        site.StartGame("one");
        site.Check();
        var began = site.Game.World.RealClock.Time;

        var download = site.Bridge.Download();
        var errors = site.Finish(download);

        Assert.Contains(reason, Assert.Single(errors).Message);
        // The good bundle was received and is counted, yet the download as a whole has failed.
        Assert.Equal((Failed, good.Size), (download.Status, download.DownloadedBytes));
        // A second's pause follows each failure.
        Assert.Equal(6, (int)(site.Game.World.RealClock.Time - began));
        // The full size is missing again, so no part of the rejected bundle is kept for a later
        // try to build on.
        Assert.Equal(bad.Size, site.Cache.MissingBytes(bad));
        // The good bundle is in the cache, but its address stays hidden until the whole edition is
        // there.
        Assert.False(AddressableManager.Locate("good.txt"));

        // Once the server's file is whole again, the same operation can be retried. It needs no
        // new check.
        File.WriteAllBytes(site.PathOf(bad), whole);
        download.Retry();
        Assert.Empty(site.Finish(download));
        Assert.Equal("right", site.Read("bad.txt"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut")]
    [InlineData("changed")]
    [InlineData("foreign")]
    public void A_bundle_that_was_damaged_in_the_cache_is_fetched_anew_when_it_is_read(string fault)
    {
        using var site = new ContentSite();
        var bundle = site.Put("news", "news.txt", "right");
        site.Publish("one", bundle);
        site.StartGame("one");
        site.Download();
        Damage.Do(fault, site.Cache.PathOf(bundle), foreign: site.PathOf(site.Put("other", "news.txt", "wrong")));
        // The cached catalogue is spoilt as well, so the next check has to get it from the server
        // again.
        Damage.Do("cut", site.Cache.PathOf(site.Game.Get<AddressableAssetLocationManager>().CachedCatalog("one")));

        site.StartGame("one");
        site.Check();

        // No download is started after the restart. The read itself must notice the damage and
        // fetch the bundle again.
        Assert.Equal("right", site.Read("news.txt"));
    }

    [Fact]
    public void A_bundle_that_another_program_holds_is_not_thrown_away()
    {
        using var site = new ContentSite();
        var bundle = site.Put("news", "news.txt", "right");
        site.Publish("one", bundle);
        site.StartGame("one");
        site.Download();
        // With the server's copy gone, a bundle that was thrown away could not come back. The last
        // read therefore proves that the cached file outlived the failed one.
        File.Delete(site.PathOf(bundle));

        using (File.Open(site.Cache.PathOf(bundle), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<InvalidDataException>(() => site.Read("news.txt"));

        Assert.Equal("right", site.Read("news.txt"));
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("cut")]
    [InlineData("changed")]
    [InlineData("foreign")]
    [InlineData("leaves its folder")]
    public void A_hash_without_a_sound_catalogue_is_reported_once_and_not_claimed(string fault)
    {
        using var site = new ContentSite();
        var bundle = site.Put("news", "news.txt", "news");
        site.Publish("other", bundle);
        // In this case the catalogue itself is intact, but a bundle's name in it climbs out of the
        // cache folder. The other cases spoil the catalogue file after it was published.
        site.Publish("one", fault == "leaves its folder" ? bundle with { Name = "../../news.bundle" } : bundle);
        if (fault != "leaves its folder") Damage.Do(fault, site.CatalogPath("one"), foreign: site.CatalogPath("other"));
        site.StartGame("one");
        var dialog = ShownErrors.Of(site.Game);
        var lines = new List<string>();
        AddressableManager.Message = lines.Add;

        Assert.ThrowsAny<Exception>(() => site.Check());
        // The extra frames give a second report time to appear, so that the single message below
        // means something.
        site.Game.World.StepUntil(() => false, mostFrames: 60);

        Assert.StartsWith("[C3-1000001]", Assert.Single(dialog.Messages));
        Assert.EndsWith("Task END (Failed)", lines[^1]);
        // The game stays on the hash of its build, and the cache folder was not even created.
        Assert.Equal(AddressableManager.BuildInfo.AssetHash, AssetHashManager.CurrentAssetHash);
        Assert.False(Directory.Exists(site.Cache.Folder));
    }

    [Theory]
    [InlineData("../up", false)]
    [InlineData("/root", false)]
    [InlineData(@"a\b", false)]
    [InlineData("a/../b", false)]
    [InlineData("c:", false)]
    [InlineData("", false)]
    [InlineData("spring/ja", true)]
    public void Only_hashes_that_stay_in_their_folder_are_taken(string hash, bool isTaken)
    {
        // A hash that is refused leaves nothing to update to, so NeedsUpdate shows whether it was
        // taken. A slash inside a hash is allowed, as in spring/ja, but not a leading one, a
        // backslash, a colon, two dots or an empty text.
        using var game = new TestGame();
        AssetHashManager.Initialize();
        HTTPComm.AssetHashSetEvent.SetAssetHash(hash);
        Assert.Equal(isTaken, AssetHashManager.NeedsUpdate());
    }

    [Theory]
    [InlineData("the game")]
    [InlineData("the server")]
    public void After_a_stop_in_the_middle_the_next_start_goes_on_where_it_was(string stopped)
    {
        using var site = new ContentSite();
        var (small, large) =
            (site.Put("small", "small.txt", "small"), site.Put("large", "large.txt", "large", padding: 4_000_000));
        site.Publish("one", small, large);
        site.StartGame("one");
        site.Check();
        // At 50,000 bytes a second the padding of 4,000,000 alone would need 80 seconds, so the
        // stop surely falls in the middle of the large bundle.
        site.Server.Assets.BytesPerSecond = 50_000;
        var download = site.Bridge.Download();
        // Waits until the small bundle is complete and more than 1000 bytes of the large one are
        // stored. The range below and the overwritten beginning both rest on these 1000 bytes.
        site.Watch(until: () => download.CompletedCount == 1 && site.Cache.MissingBytes(large) < large.Size - 1000);

        if (stopped == "the server")
        {
            site.Server.Dispose();
            Assert.Single(site.Finish(download));
            // The server must be up again before the game starts, as the check that follows asks
            // it for the edition.
            site.StartServer();
        }
        site.StartGame("one");
        site.Server.Assets.BytesPerSecond = 0;

        // The upper bound shows that the bytes received before the stop are not asked for again;
        // the lower one, that the bundle was not yet whole.
        Assert.InRange(site.Check(), 1, large.Size - 1000);
        Assert.False(site.Cache.Has(large));
        // Were the beginning fetched again, this would spoil it.
        using (var served = File.Open(site.PathOf(large), FileMode.Open, FileAccess.Write, FileShare.ReadWrite))
            served.Write(new byte[1000]);
        Assert.Empty(site.Finish(site.Bridge.Download()));
        Assert.Equal(("small", "large"), (site.Read("small.txt"), site.Read("large.txt")));
    }

    /// <summary>
    /// The rows cover a part that ends exactly on a block, one that ends inside a block with a
    /// wrong last byte, and the whole file, both right and wrong. Take stops at the end of the
    /// file, so int.MaxValue means all of it.
    /// </summary>
    [Theory]
    [InlineData(BundleDigest.BlockSize, false)]
    [InlineData(BundleDigest.BlockSize + 1000, true)]
    [InlineData(int.MaxValue, false)]
    [InlineData(int.MaxValue, true)]
    public void What_an_earlier_run_received_is_verified_with_the_rest(int length, bool isChanged)
    {
        using var site = new ContentSite();
        var large = site.Put("large", "large.txt", "large", padding: 5_000_000);
        site.StartGame();
        byte[] begun = [.. File.ReadAllBytes(site.PathOf(large)).Take(length)];
        if (isChanged) begun[^1]++;
        WholeFile.Write(site.Cache.PartOf(large), begun);

        var failure = Record.Exception(() => site.Game.Await(site.Game.Get<BundleFetcher>().FetchAsync(large)));

        // A changed byte must end in an exception and no bundle, an unchanged part in a bundle and
        // no exception. In both cases the part file is gone afterwards, so a wrong beginning can't
        // spoil the next try.
        Assert.Equal((isChanged, !isChanged), (failure is not null, site.Cache.Has(large)));
        Assert.False(File.Exists(site.Cache.PartOf(large)));
    }

    [Theory]
    [InlineData(-50)]
    [InlineData(0)]
    [InlineData(50)]
    public void What_a_killed_program_left_is_not_believed(int beyondItsSize)
    {
        using var site = new ContentSite();
        var bundle = site.Put("news", "news.txt", "right");
        site.Publish("one", bundle);
        site.StartGame("one");
        // The part file holds only zeros and is 50 bytes too short, exactly as long as the bundle,
        // or 50 bytes too long. Its length alone must therefore never make it pass.
        WholeFile.Write(site.Cache.PartOf(bundle), new byte[bundle.Size + beyondItsSize]);

        Assert.Empty(site.Download());

        Assert.Equal(File.ReadAllBytes(site.PathOf(bundle)), File.ReadAllBytes(site.Cache.PathOf(bundle)));
    }

    [Fact]
    public void A_server_that_falls_silent_is_given_up()
    {
        using var site = new ContentSite();
        var bundle = site.Put("news", "news.txt", "news");
        site.StartGame();
        // One byte a second leaves gaps far longer than the patience of 200 milliseconds set
        // below, so the fetch gives up although the connection stays open.
        site.Server.Assets.BytesPerSecond = 1;
        var fetcher = site.Game.Get<BundleFetcher>();
        fetcher.Patience = TimeSpan.FromMilliseconds(200);

        var error =
            Assert.Throws<AddressableBundleDownloadException>(() => site.Game.Await(fetcher.FetchAsync(bundle)));

        Assert.EndsWith("the server stays silent", error.Message);
    }

    [Fact]
    public void A_full_disk_fails_the_download_and_leaves_no_bundle()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "This system has no device that is always full");
        using var site = new ContentSite();
        var bundle = site.Put("news", "news.txt", "news");
        site.Publish("one", bundle);
        site.StartGame("one");
        // The free space that the game reports is no warning here: the failure comes only when
        // bytes are written.
        Assert.True(site.Game.Get<Storage>().GetStorageFreeSpace() > 0);
        Directory.CreateDirectory(Path.GetDirectoryName(site.Cache.PartOf(bundle))!);
        // The part file is a link to a device on which each write fails for lack of space. Its
        // folder must exist before the link can be made.
        File.CreateSymbolicLink(site.Cache.PartOf(bundle), "/dev/full");

        Assert.Contains("No space left", Assert.Single(site.Download()).Message);
        Assert.False(site.Cache.Has(bundle));

        // Once the link is gone the same game can download the bundle, so the failure leaves
        // nothing behind that blocks it.
        File.Delete(site.Cache.PartOf(bundle));
        Assert.Empty(site.Download());
    }

    [Fact]
    public void Cleaning_deletes_other_bundles_and_old_versions_over_several_frames()
    {
        using var site = new ContentSite();
        var kept = site.Put("kept", "kept.txt", "same");
        var (older, newer) = (site.Put("news", "news.txt", "old"), site.Put("news", "news.txt", "new"));
        site.Publish(
            "one", [kept, older, .. Enumerable.Range(0, 40).Select(i => site.Put($"gone{i}", $"{i}.txt", ""))]);
        site.Publish("two", kept, newer);
        site.StartGame("one");
        site.Download();
        // A folder in the cache that is no bundle has to survive the cleaning.
        Directory.CreateDirectory(Path.Combine(site.Cache.Folder, "sounds"));
        site.StartGame("two");
        Assert.Equal(newer.Size, site.Check());
        site.Finish(site.Bridge.Download());

        var cleaning = site.Bridge.DeleteUnusedAssetAsync();
        // The task is still open when the call returns, because the 40 unneeded bundles are
        // deleted over several frames.
        Assert.False(cleaning.IsCompleted);
        site.Game.Await(cleaning);

        Assert.Equal(
            ["kept.bundle", "news.bundle", "sounds", "two_en_3.bundle"],
            Directory.GetDirectories(site.Cache.Folder).Select(Path.GetFileName).Order());
        // The news.bundle folder stays for the newer version while the older one is gone from it,
        // so the folder names alone would not prove enough.
        Assert.Equal((true, false, true), (site.Cache.Has(kept), site.Cache.Has(older), site.Cache.Has(newer)));
    }

    [Fact]
    public void The_server_serves_nothing_outside_its_folder()
    {
        using var site = new ContentSite();
        site.Put("news", "news.txt", "news");
        site.StartGame();
        // With its slash encoded, the address is not shortened on the way out as a plain ../ might
        // be, so the server itself has to answer it with 404.
        var fetch = site.Game.Get<BundleFetcher>().GetAsync("..%2Fserver.db");
        Assert.EndsWith("404", Assert.Throws<AddressableBundleDownloadException>(() => site.Game.Await(fetch)).Message);
    }

    [Fact]
    public void A_simulated_download_does_not_count_its_pauses()
    {
        using var world = new World();
        var download = TestAddressableBundleDownloadOperation.Instantiate(downloadTime: 2000);
        // A second simulated download is refused while the first is running.
        Assert.Throws<InvalidOperationException>(() => TestAddressableBundleDownloadOperation.Instantiate(1));
        world.StepUntil(() => download.DownloadedBytes >= download.TotalBytes / 2);
        download.Pause();
        world.StepUntil(() => false, mostFrames: 180);
        download.Retry();

        Assert.True(world.StepUntil(() => download.Status == Succeeded));
        // Half of the 2000 milliseconds, then 180 paused frames at 60 a second, then the other
        // half: 1 + 3 + 1 = 5 seconds on the clock. Had the pause counted, the download would have
        // ended sooner.
        Assert.Equal(5, world.RealClock.Time, tolerance: 0.05);
    }
}
