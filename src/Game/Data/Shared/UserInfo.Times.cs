namespace Tarnel.Models;

// The two times that outlive a restart, in Unix seconds; 0 is "never".
public sealed partial class UserInfo
{
    public const string LastUpdatedAtKey = "LastUpdatedAt";
    public const string LastAnnouncedAtKey = "LastAnnouncedAt";

    private readonly PrefsRepository _prefs = new();

    /// <summary>The last call to the server that took part in the check of the game day.</summary>
    public long LastUpdatedAt { get; set; }

    public long LastAnnouncedAt { get; set; }

    public void UpdateLastUpdatedAtTime(long updateTime) => Keep(LastUpdatedAtKey, LastUpdatedAt = updateTime);

    /// <summary>True once a game day: asking counts as showing.</summary>
    public bool NeedsDisplayAnnouncement()
    {
        if (LastAnnouncedAt != 0 && !DateTimeService.IsLastAnnouncedDateChanged(LastAnnouncedAt)) return false;
        Keep(LastAnnouncedAtKey, LastAnnouncedAt = DateTimeService.CurrentUnixTime());
        return true;
    }

    private void ReadStoredTimes()
    {
        LastUpdatedAt = _prefs.GetLong(LastUpdatedAtKey);
        LastAnnouncedAt = _prefs.GetLong(LastAnnouncedAtKey);
    }

    private void Keep(string key, long time)
    {
        _prefs.SetLong(key, time);
        PrefsRepository.Store.Flush();
    }
}
