namespace Tarnel.Models;

public enum MultiRoomEntryMode { JoinOrCreate, Create, Join }

/// <summary>The co-op room that the player is in, and what is gathered there for its requests.</summary>
public sealed class MultiInfo
{
    public readonly List<Struct.QuestStampLog> questStampLogs = [];
    public readonly List<long> kickedUserIdList = [];

    public UserQuestMultiRoom? room { get; set; }
    public bool canAutoPlay { get; set; }
    public Action? OnLeaveRoom { get; set; }
    public MultiRoomEntryMode roomEntryMode { get; set; }

    /// <summary>Forgets the stamps, and only them.</summary>
    public void Clear() => questStampLogs.Clear();

    public void AddStampCount(long id)
    {
        var log = questStampLogs.Find(used => used.stampId == id);
        if (log is null) questStampLogs.Add(log = new() { stampId = id });
        log.count++;
    }
}
