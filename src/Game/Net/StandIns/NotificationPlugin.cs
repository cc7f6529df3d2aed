/*
 * Keeps one cancellation source per notification id, and lets Show wait for the due time in the
 * background while Call returns at once.
 */
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>Shows notifications on the desktop when their time has come, as long as the program runs.</summary>
public sealed class NotificationPlugin(PhoneFaults faults, GameHost host) : INativePlugin
{
    private readonly Dictionary<int, CancellationTokenSource> _scheduled = [];

    public string ClassName => NativeClass.Notifications;

    public object? Call(string method, object?[] args)
    {
        // Thrown to the caller directly, before anything is scheduled or cancelled.
        if (faults[PhoneService.Notifications] == ServiceMode.Fails)
            throw new IOException("The notification service is down");
        switch (method, args)
        {
            case ("registerChannel", _): break;
            // The boxed types must match exactly: a time passed as int ends in the default case
            // and throws.
            case ("schedule", [int id, string title, string text, long time, ..]):
                Show(id, title, text, time).Forget(method);
                break;
            case ("cancel", [int id]): Cancel(id); break;
            // The keys are copied first, because Cancel removes entries from the dictionary.
            case ("cancelAll", _): Array.ForEach([.. _scheduled.Keys], Cancel); break;
            default: throw new MissingMethodException(ClassName, method);
        }
        return null;
    }

    private void Cancel(int id)
    {
        if (_scheduled.Remove(id, out var scheduled)) scheduled.Cancel();
    }

    private async Task Show(int id, string title, string text, long time)
    {
        // Must come before the new source is stored, which would otherwise replace the older one
        // and leave its notification beyond cancelling.
        Cancel(id);
        var scheduled = _scheduled[id] = new CancellationTokenSource();
        await Wait.Until(() => ServerTime.UnixSeconds >= time, scheduled.Token);
        if (await faults.Meet(PhoneService.Notifications) == ServiceMode.Refuses) return;
        Log.Info($"[Notification] {title}: {text}");
        host.Desktop.Notify(title, text);
    }
}
