namespace Tarnel.Models;

/// <summary>The towers whose story has been read on this device.</summary>
public sealed class QuestTowerInfo : PrefsRepository
{
    public const string ReadTowerStoryEpisodeIdsKey = "ReadTowerStoryEpisodeIds";

    public List<long> GetReadTowerStoryEpisodeIds() => Get<Stored>(ReadTowerStoryEpisodeIdsKey)?.readEpisodeIds ?? [];
    public bool IsReadTowerStory(long episodeId) => GetReadTowerStoryEpisodeIds().Contains(episodeId);

    public void SetReadTowerStoryEpisodeIds(long episodeId) =>
        Set(ReadTowerStoryEpisodeIdsKey, new Stored([.. GetReadTowerStoryEpisodeIds(), episodeId]));

    private sealed record Stored(List<long>? readEpisodeIds);
}
