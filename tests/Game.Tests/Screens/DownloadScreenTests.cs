namespace Tarnel.Tests.Screens;

public sealed class DownloadScreenTests : IDisposable
{
    private const string Tap = "click UITitleView/touchArea";

    private readonly TestGame _game;
    private Disk _disk = null!;

    public DownloadScreenTests() => _game = TestGame.AtTitle(prepare: game =>
    {
        game.Container.RebindInstance<Storage>(_disk = new Disk(game.Get<GameHost>()));
        game.Server!.Assets.AnnouncedHash = AddressableManager.BuildInfo.TrialAssetHash;
    });

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_is_announced_is_confirmed_downloaded_and_not_asked_for_again()
    {
        using var log = Log.Capture();
        _game.Drive(Tap, "wait UIDownloadConfirmModal 20", "key Escape", "click okButton");
        _game.WaitForScreen("OutGame");
        Assert.Equal(AddressableManager.BuildInfo.TrialAssetHash, AssetHashManager.CurrentAssetHash);

        _game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        _game.ReachTitle();
        _game.Drive(Tap);

        _game.WaitForScreen("OutGame");
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);

        // Unless a developer wants to see it again.
        EnableDummyDownloadFlag.EnabledDummyDownload = EnableDummyDownloadFlag.EnabledDownloadMovie = true;
        _game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        _game.ReachTitle();
        _game.Drive(Tap, "wait UIDownloadConfirmModal 20", "click okButton", "wait UIDownloadView", "pause 11", "click movieTouchScreen", "key Escape");
        _game.WaitForScreen("OutGame");
    }

    [Fact]
    public void A_full_disk_is_told_and_nothing_is_downloaded()
    {
        _disk.Free = AssetDownloadPrepareState.MinFreeSpaceSize;

        _game.Drive(Tap, "pause 3", "contains UIGenericModal/message \"free space\"", "key Escape");

        _game.ReachTitle();
        Assert.Null(_game.Get<AssetDownloaderBridge>().Operation);
    }

    [Fact]
    public void A_download_that_fails_leads_to_the_title_and_can_be_made_again()
    {
        _game.Drive(Tap, "wait UIDownloadConfirmModal 20");
        _game.Server!.Condition = ServerCondition.Stopped;
        _game.Drive("click okButton", "wait UIGenericModal 120", "expect UIGenericModal/title \"Download stopped\"");

        _game.Server.Condition = ServerCondition.Open;
        _game.Drive("click UIGenericModal/negativeButton");
        _game.ReachTitle();
        _game.Drive(Tap, "wait UIDownloadConfirmModal 20", "click okButton");

        _game.WaitForScreen("OutGame");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_download_shows_the_opening_until_it_ends_or_is_skipped(bool skips)
    {
        _game.Drive(Tap, "wait UIDownloadConfirmModal 20");
        // The local server's players have all tutorials read.
        var downloaded = new Struct.Tutorial { masterTutorialId = (long)MasterTutorialIds.DoneTutorial05 };
        _game.Await(_game.Get<TutorialRepository>().RemoveDataAsync(downloaded));
        _game.Drive("click okButton", "wait UIDownloadView", "gone UIDownloadView/progressBar 30");
        Assert.True(_game.Get<TutorialFlagManager>().IsTutorialDownloadCompleted());
        Assert.Equal("Download", _game.Screen);

        if (skips) _game.Drive("click movieTouchScreen", "key Escape", "gone UIDownloadView 1");

        _game.WaitForScreen("OutGame");
    }

    private sealed class Disk(GameHost host) : Storage(host)
    {
        public long Free { get; set; } = long.MaxValue / 2;

        public override long GetStorageFreeSpace() => Free;
    }
}
