namespace Tarnel.Models;

public enum TextSpeedType { NORMAL, FAST, ALLDISPLAY }

public enum BattleCameraPosition { Auto, Free }

/// <summary>
/// The player's options. All screens share the one object, so a change shows everywhere before it is saved.
/// </summary>
public sealed class UserSettings(
    UserSettings.Stored values, GlobalNotificationSettingRepository switches, MobileNotificationResolver notifications)
{
    private const float DefaultVolume = 0.5f;

    private static readonly Stored Defaults = new();

    /// <summary>What is written; a member that the stored text lacks keeps the value given here.</summary>
    public sealed record Stored
    {
        public TextSpeedType textSpeedType;
        public bool localNotification = true;
        public float battleCameraZoom = 0.5f;
        public BattleCameraPosition battleCameraPosition;
        public bool battleSpecialAttackCutIn = true;
        public bool battleElementAttackCutIn = true;
        public bool attackByTapScreen = true;
    }

    /// <summary>From the first change on.</summary>
    public bool IsDirty { get; private set; }

    public TextSpeedType TextSpeedType
    {
        get => values.textSpeedType;
        set => SetParam(ref values.textSpeedType, value);
    }

    public bool LocalNotification
    {
        get => values.localNotification;
        set => SetParam(ref values.localNotification, value);
    }

    /// <summary>From 0, the nearest view, to 1, the farthest.</summary>
    public float BattleCameraZoom
    {
        get => values.battleCameraZoom;
        set
        {
            var tolerance = 1e-6f * Math.Max(Math.Abs(value), Math.Abs(BattleCameraZoom));
            if (Math.Abs(value - BattleCameraZoom) >= tolerance) SetParam(ref values.battleCameraZoom, value);
        }
    }

    public BattleCameraPosition BattleCameraPosition
    {
        get => values.battleCameraPosition;
        set => SetParam(ref values.battleCameraPosition, value);
    }

    public bool BattleSpecialAttackCutIn
    {
        get => values.battleSpecialAttackCutIn;
        set => SetParam(ref values.battleSpecialAttackCutIn, value);
    }

    public bool BattleElementAttackCutIn
    {
        get => values.battleElementAttackCutIn;
        set => SetParam(ref values.battleElementAttackCutIn, value);
    }

    public bool AttackByTapScreen
    {
        get => values.attackByTapScreen;
        set => SetParam(ref values.attackByTapScreen, value);
    }

    /// <summary>From 0 to 100, as the slider shows it: the more, the nearer.</summary>
    public float BattleCameraZoomValue => (1 - BattleCameraZoom) * 100;

    internal Stored Values => values;

    public void SetBattleCameraZoomValue(float value) => BattleCameraZoom = 1 - value * 0.01f;
    public bool IsBattleCameraPositionFree() => BattleCameraPosition == BattleCameraPosition.Free;

    public int TextSpeedRatio() => TextSpeedType switch
    {
        TextSpeedType.FAST => 2,
        TextSpeedType.ALLDISPLAY => 10,
        _ => 1,
    };

    /// <summary>Switching off also takes back what is scheduled, and switching on schedules it again.</summary>
    public void SetEnabledLocalNotification(bool enabled)
    {
        LocalNotification = enabled;
        switches.SetEnable(NotificationSettingBoolKey.STAMINA_NOTIFICATION, enabled);
        switches.SetEnable(NotificationSettingBoolKey.EVENT_STAMINA_NOTIFICATION, enabled);
        if (enabled)
        {
            notifications.ScheduleAnew();
            return;
        }
        notifications.CancelAllNotificationByType(NotificationType.Stamina);
        notifications.CancelAllNotificationByType(NotificationType.EventStamina);
    }

    public void ResetGameSettings()
    {
        MainGroup[] groups =
        [
            MainGroup.BGM, MainGroup.Jingle, MainGroup.SYSTEM_SE, MainGroup.BATTLE_SE, MainGroup.EVENT_SE,
            MainGroup.Voice,
        ];
        foreach (var group in groups) SoundManager.Instance.SetSystemVolume(group, DefaultVolume);
        TextSpeedType = Defaults.textSpeedType;
    }

    public void ResetNotificationSettings() => SetEnabledLocalNotification(Defaults.localNotification);

    public void ResetBattleSettings()
    {
        BattleCameraZoom = Defaults.battleCameraZoom;
        BattleCameraPosition = Defaults.battleCameraPosition;
        BattleSpecialAttackCutIn = Defaults.battleSpecialAttackCutIn;
        BattleElementAttackCutIn = Defaults.battleElementAttackCutIn;
        AttackByTapScreen = Defaults.attackByTapScreen;
    }

    private void SetParam<T>(ref T stored, T value)
    {
        IsDirty |= !EqualityComparer<T>.Default.Equals(stored, value);
        stored = value;
    }
}
