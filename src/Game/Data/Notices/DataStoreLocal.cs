namespace Tarnel.Services;

/// <summary>What one player has seen, as it is stored on the device: a named value for each family of things.</summary>
public sealed class DataStoreLocal
{
    public Family<HashSet<string>> CharacterIdList { get; init; } = new();
    public Family<HashSet<string>> MemoryGemIdList { get; init; } = new();
    public Family<HashSet<long>> ExchangeShopIdList { get; init; } = new();
    public Family<HashSet<long>> ExchangeItemIdList { get; init; } = new();
    public Family<HashSet<long>> ForceDisplayAnnouncementIdList { get; init; } = new();
    public Family<HashSet<long>> LoginAnnouncementIdList { get; init; } = new();
    public Family<HashSet<long>> LotteryIdList { get; init; } = new();
    public Family<HashSet<long>> MissionIdList { get; init; } = new();
    public Family<Dictionary<long, int>> TowerEpisodeList { get; init; } = new();
    public Family<bool> AbyssAdvRead { get; init; } = new();
    public Family<HashSet<long>> AbyssTopFloorReachedEpisodeIdList { get; init; } = new();
    public Family<Dictionary<long, long>> RankingRoundList { get; init; } = new();
    public Family<HashSet<string>> BondTalkList { get; init; } = new();

    /// <summary>Both are empty until the family is first written.</summary>
    public sealed class Family<T>
    {
        public string? Key { get; set; }
        public T? Value { get; set; }
    }
}

internal static class FamilyExtensions
{
    public static bool Has<T>(this DataStoreLocal.Family<HashSet<T>> family, T id) =>
        family.Value?.Contains(id) ?? false;
}
