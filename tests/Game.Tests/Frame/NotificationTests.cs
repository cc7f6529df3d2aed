using Tarnel.Master;
using Tarnel.StandIns;

namespace Tarnel.Tests.Frame;

public sealed class NotificationTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Log.LogCapture _log = Log.Capture();
    private readonly long _start = ServerTime.UnixSeconds;

    public NotificationTests()
    {
        _game.Get<GameStarter>().Prepare();
        _game.Await(_game.Get<LanguageSwitch>().RestoreAsync());
        _game.Await(_game.Get<MessageRepository>().LoadAsync());
    }

    private MobileNotificationResolver Resolver => _game.Get<MobileNotificationResolver>();

    public void Dispose()
    {
        _log.Dispose();
        _game.Dispose();
    }

    [Theory]
    [InlineData(new[] { 239 }, null)]
    [InlineData(new[] { 300 }, 300)]
    [InlineData(new[] { 600, 839 }, 600)]
    [InlineData(new[] { 600, 840 }, 840)]
    [InlineData(new[] { 600, 100 }, null)]
    public void One_notification_stands_for_the_latest_time_that_is_worth_one(int[] fullIn, int? shownAt)
    {
        foreach (var seconds in fullIn) Schedule(NotificationType.Stamina, seconds);
        _game.World.App.IsPaused = true;

        Assert.Empty(ShownBy((shownAt ?? 1000) - 1));
        if (shownAt is null) return;
        Assert.Contains("AP", Assert.Single(ShownBy(shownAt.Value)));
        Assert.Single(ShownBy(1000));
    }

    [Fact]
    public void What_was_switched_off_is_not_shown_and_comes_back_when_it_is_switched_on()
    {
        _game.Await(_game.Get<Masters>().Load());
        var settings = _game.Get<UserSettingsRepository>().Get();
        var status = new Struct.UserStatus
        {
            eventStamina = new() { quantity = 8, maxQuantity = 10, lastUpdatedTime = _start },
        };
        Resolver.OnUpdateStaminaNotification(new UserStatus(status, _game.Get<Masters>()));
        Schedule(NotificationType.Stamina, 600);
        settings.SetEnabledLocalNotification(false);
        Schedule(NotificationType.Stamina, 900);
        settings.SetEnabledLocalNotification(true);
        // Behind another window it is as far away as when it is minimised.
        _game.World.App.HasFocus = false;
        _game.World.App.IsPaused = true;
        _game.World.App.IsPaused = false;

        Assert.Contains("SP", Assert.Single(ShownBy(1000)));
    }

    [Theory]
    [InlineData(ServiceMode.Works, false)]
    [InlineData(ServiceMode.Fails, true)]
    [InlineData(ServiceMode.Refuses, true)]
    public void Nothing_is_shown_to_who_plays_or_by_a_service_that_does_not_work(ServiceMode mode, bool staysAway)
    {
        _game.Get<PhoneFaults>()[PhoneService.Notifications] = mode;
        Schedule(NotificationType.Stamina, 600);
        _game.World.App.IsPaused = true;
        _game.World.App.IsPaused = staysAway;

        Assert.Empty(ShownBy(1000));
        Assert.Empty(_log.Errors);
    }

    private void Schedule(NotificationType type, int seconds) =>
        Resolver.SendNotificationByType(type, DateTime.UnixEpoch.AddSeconds(_start + seconds));

    private string[] ShownBy(int seconds)
    {
        ServerTime.ResetServerTime(_start + seconds);
        _game.World.Step();
        return [.. _log.Lines.Select(line => line.Text).Where(text => text.StartsWith("[Notification]"))];
    }
}
