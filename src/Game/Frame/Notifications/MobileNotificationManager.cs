using PelkKestLib;

namespace Tarnel;

/// <summary>
/// Keeps the notifications that are to come. The device's service has them only while the game isn't in front: who plays
/// needs no reminder.
/// </summary>
public sealed class MobileNotificationManager
{
    private const string ChannelId = "qvx_channel_id";

    private readonly NotificationStackRepository _stack = new();
    private bool _isAway;

    public MobileNotificationManager() => _stack.Initialize();

    public void Initialize()
    {
        Call("registerChannel", ChannelId, "qvx_notification", "qvx_local_push");
        var app = World.Current.App;
        app.PauseChanged += _ => Follow(app);
        app.FocusChanged += _ => Follow(app);
    }

    public void SendNotification(string title, string notificationText, DateTime fireTimeUtc, int identifier) =>
        _stack.Add(new NotificationStackData
        {
            Title = title,
            Text = notificationText,
            FireUnixTime = fireTimeUtc.ToUnixTime(),
            NotificationChannelId = ChannelId,
            NotificationId = identifier,
        });

    /// <summary>From the list too, which would else hand it in again at the next pause.</summary>
    public void CancelNotification(int identifier)
    {
        _stack.Remove(identifier);
        Call("cancel", identifier);
    }

    /// <summary>A window that is minimised, or lies behind another one, is away.</summary>
    private void Follow(AppState app)
    {
        var isAway = app.IsPaused || !app.HasFocus;
        if (isAway == _isAway) return;
        _isAway = isAway;
        OnApplicationPause(isAway);
    }

    private void OnApplicationPause(bool isPause)
    {
        if (!isPause)
        {
            Call("cancelAll");
            return;
        }
        _stack.TrimExpired();
        _stack.SaveStack();
        foreach (var entry in _stack.NotificationStackDataList)
            Call("schedule", entry.NotificationId, entry.Title, entry.Text, entry.FireUnixTime, ChannelId);
    }

    /// <summary>The game goes on without its reminders.</summary>
    private static void Call(string method, params object?[] args)
    {
        try
        {
            Native.Call(NativeClass.Notifications, method, args);
        }
        catch (IOException e)
        {
            Log.Warning($"Notifications: {method} failed: {e.Message}");
        }
    }
}
