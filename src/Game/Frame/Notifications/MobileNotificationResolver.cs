namespace Tarnel;

public enum NotificationType { Stamina, EventStamina }

/// <summary>Decides when the player is told that a stamina gauge is full again.</summary>
public sealed class MobileNotificationResolver(
    MessageRepository messages, GlobalNotificationSettingRepository switches, MobileNotificationManager manager)
{
    /// <summary>Nothing is told that is so near, and no notification is moved by less.</summary>
    public static readonly TimeSpan ScheduleThreshold = TimeSpan.FromMinutes(4);

    private readonly Dictionary<NotificationType, DateTime> _setTimes = [];
    private UserStatus? _status;

    /// <summary>For the updates of the player's status.</summary>
    public void OnUpdateStaminaNotification(UserStatus? previous, UserStatus? current)
    {
        if (current is not null) OnUpdateStaminaNotification(current);
    }

    public void OnUpdateStaminaNotification(UserStatus status)
    {
        _status = status;
        SetupLocalNotification(status.Stamina, NotificationType.Stamina);
        SetupLocalNotification(status.EventStamina, NotificationType.EventStamina);
    }

    /// <summary>For who has just switched them on, and may leave before his status changes.</summary>
    public void ScheduleAnew()
    {
        if (_status is not null) OnUpdateStaminaNotification(_status);
    }

    public bool IsEnableNotification(NotificationType type) => switches.IsEnable(KindOf(type).Switch);

    public void SendNotificationByType(NotificationType type, DateTime fireTimeUtc, TimeSpan? threshold = null)
    {
        var least = threshold ?? ScheduleThreshold;
        if (_setTimes.TryGetValue(type, out var set) && (fireTimeUtc - set).Duration() < least) return;
        CancelAllNotificationByType(type);
        if (fireTimeUtc - ServerTime.serverTime <= least || !IsEnableNotification(type)) return;

        _setTimes[type] = fireTimeUtc;
        InfraLogger.Log($"NotificationType: {type} 発火日時: {fireTimeUtc:u}\n現在時刻: {ServerTime.serverTime:u}");
        var (id, _, gauge) = KindOf(type);
        manager.SendNotification(
            messages.GetMessage("General.SeriesTitle.Orvane", gauge),
            messages.GetMessage("Other.StaminaAllRecover", gauge),
            fireTimeUtc, id);
    }

    public void CancelNotificationByType(NotificationType type)
    {
        if (_setTimes.ContainsKey(type)) InfraLogger.Log($"NotificationType: {type} Canceled");
        CancelAllNotificationByType(type);
    }

    /// <summary>Also one of an earlier run.</summary>
    public void CancelAllNotificationByType(NotificationType type)
    {
        _setTimes.Remove(type);
        manager.CancelNotification(KindOf(type).Id);
    }

    private static (int Id, NotificationSettingBoolKey Switch, string Gauge) KindOf(NotificationType type) =>
        type switch
    {
        NotificationType.Stamina => (1500001, NotificationSettingBoolKey.STAMINA_NOTIFICATION, "AP"),
        NotificationType.EventStamina => (1500002, NotificationSettingBoolKey.EVENT_STAMINA_NOTIFICATION, "SP"),
        _ => throw new ArgumentException($"{type} type not implemented."),
    };

    private void SetupLocalNotification(UserStamina gauge, NotificationType type)
    {
        var now = ServerTime.serverTime;
        var left = gauge.GetTimeToFullRecover(now);
        if (left == TimeSpan.Zero) CancelNotificationByType(type);
        else SendNotificationByType(type, now + left);
    }
}
