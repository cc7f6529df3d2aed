using Tarnel.Engine.Graphics;

namespace Tarnel.Tests.Data;

public sealed class SettingsTests : DataFixture
{
    private const string OptionsKey = "UserSettingsRepository";

    [Theory]
    [InlineData("""{ "textSpeedType": 1 }""", TextSpeedType.FAST, 0)]
    [InlineData("", TextSpeedType.NORMAL, 0)]
    [InlineData("null", TextSpeedType.NORMAL, 0)]
    [InlineData("""{ "textSpeedType": 1, "battleCam""", TextSpeedType.NORMAL, 1)]
    public void Options_that_are_not_stored_or_cannot_be_read_are_the_defaults(
        string stored, TextSpeedType speed, int errors)
    {
        Game.Preferences.SetString(OptionsKey, stored);

        var options = Get<UserSettingsService>().Get();

        Assert.Equal((speed, 50, true, false),
            (options.TextSpeedType, options.BattleCameraZoomValue, options.AttackByTapScreen, options.IsDirty));
        Assert.Equal(errors, Errors.Count());
    }

    [Fact]
    public void Options_are_written_from_their_first_change_on()
    {
        var (service, options) = (Get<UserSettingsService>(), Get<UserSettingsService>().Get());
        options.SetBattleCameraZoomValue(50);
        service.Save(options);
        Assert.False(Game.Preferences.HasKey(OptionsKey));

        options.BattleCameraPosition = BattleCameraPosition.Free;
        service.Save(options);

        Assert.StartsWith(
            """{"textSpeedType":0,"localNotification":true,"battleCameraZoom":0.5,"battleCameraPosition":1,""",
            Game.Preferences.GetString(OptionsKey));
    }

    [Fact]
    public void Stored_lists_that_cannot_be_read_are_logged_and_begun_anew()
    {
        foreach (var key in new[] { "CachedAssetHashCollection", "NotificationStackHandler.StackList",
            "ReadTowerStoryEpisodeIds" })
            Game.Preferences.SetString(key, "[1, 2");
        var (hashes, queue, towers) =
            (new CachedAssetHashRepository(), new NotificationStackRepository(), new QuestTowerInfo());

        hashes.Add("abc", "ja");
        hashes.Save();
        queue.Initialize();
        queue.Add(new() { NotificationId = 1, FireUnixTime = ServerTime.UnixSeconds });
        queue.Add(new() { NotificationId = 2, FireUnixTime = ServerTime.UnixSeconds + 1 });
        towers.SetReadTowerStoryEpisodeIds(10);

        Assert.Equal(3, Errors.Count());
        Assert.Equal(["abc/ja"], new CachedAssetHashRepository().Collection);
        queue.Initialize();
        Assert.Equal(2, queue.NotificationStackDataList.Single().NotificationId);
        Assert.Equal("""{"readEpisodeIds":[10]}""", Game.Preferences.GetString("ReadTowerStoryEpisodeIds"));
    }

    [Theory]
    [InlineData("LLVM pipe (LLVM 15.0.6, 256 bits)", null, DeviceSetting.GraphicsMode.Low)]
    [InlineData("llvm", null, DeviceSetting.GraphicsMode.Standard)]
    [InlineData("llvmpipe", 2, DeviceSetting.GraphicsMode.High)]
    [InlineData("llvmpipe", 7, DeviceSetting.GraphicsMode.Standard)]
    public void The_graphics_follow_the_players_choice_or_else_the_chip(
        string chip, int? chosen, DeviceSetting.GraphicsMode mode)
    {
        ((WindowlessGraphics)Game.World.Graphics).DeviceName = chip;
        if (chosen is { } quality) Game.Preferences.SetInt("GraphicQuality", quality);
        var graphics = Get<GraphicSettingService>();

        Game.Await(graphics.RestoreAsync());

        Assert.Equal((mode, true), (DeviceSetting.CurrentGraphicsMode, graphics.HasGraphicQualityKey()));
        var isCoarse = Game.World.Cameras.Quality is { Smoothing: Smoothing.Figures, RenderScale: < 0.6f };
        Assert.Equal(mode == DeviceSetting.GraphicsMode.Low, isCoarse);
    }
}
