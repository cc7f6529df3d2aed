using System.Text.Json.Serialization;

namespace Tarnel.Repositories;

/// <summary>A notification that is still to come.</summary>
public sealed record NotificationStackData
{
    [JsonPropertyName("title")] public string Title { get; set; } = "";
    [JsonPropertyName("text")] public string Text { get; set; } = "";
    [JsonPropertyName("fireUnixTime")] public long FireUnixTime { get; set; }
    [JsonPropertyName("notificationChannelId")] public string NotificationChannelId { get; set; } = "";
    [JsonPropertyName("notificationid")] public int NotificationId { get; set; }

    [JsonIgnore] public DateTime FireUtcTime => DateTime.UnixEpoch.AddSeconds(FireUnixTime);
}

/// <summary>The scheduled notifications, in the order of adding, kept across restarts.</summary>
public sealed class NotificationStackRepository
{
    private const string Key = "NotificationStackHandler.StackList";

    private readonly PrefsRepository _prefs = new();
    private List<NotificationStackData> _queue = [];

    public IReadOnlyList<NotificationStackData> NotificationStackDataList => _queue;

    public void Initialize()
    {
        _queue.Clear();
        LoadStack();
    }

    public void LoadStack()
    {
        if (_prefs.Get<Stored>(Key)?.Items is { } items) _queue = [.. items.OfType<NotificationStackData>()];
    }

    public void Add(NotificationStackData stackData)
    {
        TrimExpired();
        _queue.Add(stackData);
        SaveStack();
    }

    public void Remove(int notificationId)
    {
        if (_queue.RemoveAll(entry => entry.NotificationId == notificationId) > 0) SaveStack();
    }

    public void TrimExpired()
    {
        var now = DateTimeService.CurrentUnixTime();
        _queue.RemoveAll(entry => entry.FireUnixTime <= now);
    }

    public void SaveStack()
    {
        _prefs.Set(Key, new Stored(_queue));
        PrefsRepository.Store.Flush();
    }

    /// <summary>Deletes the stored queue; the one in memory stays.</summary>
    [Spare] public void DeleteStack()
    {
        _prefs.DeleteKey(Key);
        PrefsRepository.Store.Flush();
    }

    private sealed record Stored(List<NotificationStackData>? Items);
}
