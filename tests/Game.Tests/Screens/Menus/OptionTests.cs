/*
 * Checks that the options modal applies changes at once, keeps them over a restart, resets one tab
 * at a time and guards the consent switches. ChangeAll moves the controls away from their defaults
 * and AssertChanged reads the outcome from the services, the sound manager and the graphics
 * setting, so the two must be changed together. OpenFromHome reaches the modal through the menu,
 * while OpenAlone runs its graph without going through home.
 */
using Tarnel.Battle;
using Tarnel.Engine.Preferences;
using static VkoUI.GlobalMenuSubFuncCellSetting.ButtonLabelType;

namespace Tarnel.Tests;

public sealed class OptionTests
{
    private const string Options = "UIGlobalMenuOptionModal";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheyActAtOnceAndSurviveARestart(bool quitsWhileOpen)
    {
        using var folder = new TemporaryFolder();
        var file = Path.Combine(folder.Path, "preferences.json");
        // Each game gets a store of its own on the same file, so whatever the second one knows
        // must have been written to disk by the first.
        GameHost Kept(GameHost host) => host with { Preferences = new PreferenceStore(file) };
        // The block disposes the first game before the next one opens the file.
        using (var game = new TestGame(withServer: true, Kept))
        {
            OpenAlone(game);
            ChangeAll(game);
            AssertChanged(game);
            // When it quits while open, the modal is never closed, so the changes must reach the
            // file without its closing step.
            if (!quitsWhileOpen) game.Escape(Options);
        }

        using var next = new TestGame(withServer: true, Kept);
        OpenAlone(next);
        next.Drive("expect bgmSlider \"20\"", "expect seSlider \"80\"", "expect zoomSlider \"37\"");
        AssertChanged(next);
    }

    [Fact]
    public void AResetConcernsItsOwnTabAlone()
    {
        using var game = OpenFromHome();
        // Fetched once and read after each reset, so the checks rely on the service changing this
        // very object.
        var settings = game.Get<UserSettingsService>().Get();
        ChangeAll(game);

        // ChangeAll ends on the battle tab, so this button resets the battle options. Notification
        // and text speed must keep their changed values.
        game.Drive("click resetButton", "expect zoomSlider \"50\"");
        Assert.True(settings is { BattleCameraPosition: BattleCameraPosition.Auto, AttackByTapScreen: true });
        Assert.True(settings is { LocalNotification: false, TextSpeedType: TextSpeedType.FAST });

        game.Drive("click notificationSettingButton", "click resetButton");
        Assert.True(settings.LocalNotification && RemindsOfStamina(game));

        game.Drive("click gameSettingButton", "click resetButton", "expect bgmSlider \"50\"");
        Assert.Equal(1, settings.TextSpeedRatio());
        Assert.Equal(0.5f, SoundManager.Instance.GetSystemVolume(MainGroup.BATTLE_SE));
        Assert.Equal(GraphicQuality.Middle, game.Get<GraphicSettingService>().CurrentGraphicQuality);
    }

    [Fact]
    public void TheGraphicsChangeOnTheWayOutAndUntouchedOptionsAreNotWritten()
    {
        using var game = OpenFromHome();
        // Choosing low quality leaves the effects system as it is until the modal closes.
        game.Drive("click graphicLowQualityToggle");
        Assert.False(KVFXSystem.IsLowSpecMode);

        game.Escape(Options);
        Assert.True(KVFXSystem.IsLowSpecMode);
        // Only the graphics were touched, so no entry for the user settings may appear in the
        // preferences.
        Assert.False(game.Preferences.HasKey("UserSettingsRepository"));
    }

    [Fact]
    public void ConsentCanBeWithdrawnButNotGiven()
    {
        using var game = OpenFromHome(game =>
        {
            var given = game.Get<UserStartupStatusRepository>();
            given.SetGDPRChecked(true);
            given.SetOverSixteenYearsOld(true);
            given.SetAgreedGDPRAdTracking(true);
            given.SetAgreedGDPRAnalytics(true);
        });
        var startup = game.Get<UserStartupStatusRepository>();
        var control = game.World.Scenes.All<UIControlsSwitchSelector>()
            .Single(some => some.Object.Name == "adTrackingSwitch");
        game.Drive("click otherSettingButton");

        // Consent starts as given. Declining the first dialog keeps it, accepting the second
        // withdraws it, and a further click on the switch, now off, must not bring it back. The
        // switch and both stored consents have to agree after each round.
        foreach (var (answer, consents) in new[] { ("negative", true), ("positive", false), ("negative", false) })
        {
            game.Drive("click adTrackingSwitch", $"click UIGenericModal/{answer}Button", "gone UIGenericModal");
            Assert.Equal(
                (consents, consents, consents),
                (control.isOn, startup.IsAgreedGDPRAdTargeting(), startup.IsAgreedGDPRAnalytics()));
        }
    }

    private static TestGame OpenFromHome(Action<TestGame>? prepare = null)
    {
        var game = TestGame.AtHome(prepare: prepare);
        game.OpenMenu();
        game.Choose(OPTION);
        game.Drive($"wait {Options}");
        return game;
    }

    private static void OpenAlone(TestGame game)
    {
        game.Await(game.Await(ShellState.OpenAsync(game.Container)).RunAsync("Menus/Options"));
        game.Drive($"wait {Options}");
    }

    /// <summary>
    /// The order matters: a tab must be opened before its switches are clicked. The battle tab
    /// comes last and stays open, which the reset test builds on.
    /// </summary>
    private static void ChangeAll(TestGame game)
    {
        Slide("bgmSlider", 20);
        Slide("seSlider", 80);
        game.Drive(
            "click speedFastToggle", "click graphicHighResolutionToggle", "click notificationSettingButton",
            "click staminaMaxPushSwitch", "click battleSettingButton", "click cameraPositionSwitch",
            "click elementAttackCutInSwitch", "click attackByTapScreenSwitch");
        Slide("zoomSlider", 37);

        void Slide(string name, float to) =>
            game.World.Scenes.All<XIUISlider>().Single(part => part.Object.Name == name).slider.Value = to;
    }

    private static void AssertChanged(TestGame game)
    {
        var settings = game.Get<UserSettingsService>().Get();
        MainGroup[] groups = [MainGroup.BGM, MainGroup.Jingle, MainGroup.EVENT_SE, MainGroup.Voice];
        // The slider for the music at 20 gives BGM 0.2, the one for effects at 80 gives both
        // Jingle and EVENT_SE 0.8, and the untouched Voice stays at 0.5.
        Assert.Equal([0.2f, 0.8f, 0.8f, 0.5f], groups.Select(SoundManager.Instance.GetSystemVolume));
        Assert.Equal(GraphicQuality.High, game.Get<GraphicSettingService>().CurrentGraphicQuality);
        // The zoom runs against its slider: 37 of 100 gives 1 - 0.37 = 0.63, compared to four
        // decimals.
        Assert.Equal(0.63f, settings.BattleCameraZoom, 4);
        Assert.False(RemindsOfStamina(game));
        Assert.True(settings is
        {
            TextSpeedType: TextSpeedType.FAST, LocalNotification: false,
            BattleCameraPosition: BattleCameraPosition.Free, BattleSpecialAttackCutIn: true,
            BattleElementAttackCutIn: false, AttackByTapScreen: false,
        });
    }

    private static bool RemindsOfStamina(TestGame game) =>
        game.Get<GlobalNotificationSettingRepository>().IsEnable(NotificationSettingBoolKey.STAMINA_NOTIFICATION);
}
