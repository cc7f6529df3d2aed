namespace Tarnel.Repositories;

public enum NotificationSettingBoolKey { STAMINA_NOTIFICATION, EVENT_STAMINA_NOTIFICATION }

/// <summary>Which kinds of notification the player wants: all, until one is switched off.</summary>
public sealed class GlobalNotificationSettingRepository : PrefsRepository
{
    public bool IsEnable(NotificationSettingBoolKey notificationSettingKey) =>
        GetBool(notificationSettingKey.ToString(), true);

    public void SetEnable(NotificationSettingBoolKey notificationSettingKey, bool value) =>
        SetBool(notificationSettingKey.ToString(), value);
}
