using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Services;

/// <summary>
/// Remembers on the device what the player has seen, for "new" badges and for pages that are shown once. All but the
/// two stored times need <see cref="Prepare"/> first.
/// </summary>
public sealed partial class ReadStateService : PrefsRepository
{
    private const string MissionUpdateTimeKey = "MissionUpdateAt";
    private const string LoginBonusReadStateKey = "LoginBonusLastReceivedAt";

    [Inject] private readonly ForceDisplayAnnouncementRepository _forced = null!;
    [Inject] private readonly IgnoreMasterRepository _ignored = null!;
    [Inject] private readonly LoginAnnouncementRepository _announcements = null!;
    [Inject] private readonly LoginBonusRepository _loginBonuses = null!;
    [Inject] private readonly MissionRepository _missions = null!;
    [Inject] private readonly ReleaseRepository _releases = null!;
    [Inject] private readonly QuestChapterRepository _chapters = null!;
    [Inject] private readonly UserAbyssRepository _abysses = null!;
    [Inject] private readonly Masters _masters = null!;

    private DataStoreLocal _record = new();
    private bool _wasAbyssAdvRead;

    private static string PlayerId => SignatureProvider.Instance?.XUID() ?? "";
    private static string ReadStateKey => "ReadStateKey" + PlayerId;

    private IEnumerable<IRepository> Sources =>
    [
        _characters, _exchangeShops, _forced, _ignored, _announcements, _loginBonuses, _lotteryShops, _memoryGems,
        _missions, _releases, _abysses,
    ];

    /// <summary>Reads the record of who is signed in now, and loads all that can be new.</summary>
    public Task Prepare()
    {
        _record = Get<DataStoreLocal>(ReadStateKey) ?? new();
        _wasAbyssAdvRead = _record.AbyssAdvRead.Value;
        // The load below brings them as they are now.
        if (!_missions.Initialized) SetMissionLastUpdatedAt();
        return Task.WhenAll(Sources.Select(repository => repository.LoadAsync()));
    }

    /// <summary>For another account on this device: the two times are the device's, not the player's.</summary>
    public void Reset()
    {
        SetLong(LoginBonusReadStateKey, 0);
        SetLong(MissionUpdateTimeKey, 0);
    }

    public long GetMissionLastUpdatedAt() => GetLong(MissionUpdateTimeKey);
    public void SetMissionLastUpdatedAt() => SetLong(MissionUpdateTimeKey, DateTimeService.CurrentUnixTime());

    public long GetLastReceivedAt() => GetLong(LoginBonusReadStateKey);
    public void SetAlreadyReadLoginBonus() => SetLong(LoginBonusReadStateKey, DateTimeService.CurrentUnixTime());

    /// <summary>Seen on this game day, and no campaign has opened since.</summary>
    public bool IsLoginBonusRead()
    {
        var last = GetLastReceivedAt();
        return last != 0
            && !DateTimeService.IsLastAnnouncedDateChanged(last)
            && !_masters.LoginBonus.DataList.Any(campaign => _releases.HasOpenedSince(campaign.ReleaseLabel, last));
    }

    public List<long> FetchMissionIds(MissionCategory category = MissionCategory.Event) =>
    [
        .. _missions.GetsSync(mission => mission.MissionCategory == category)
            .Where(mission => mission.Status != MissionStatus.Received && mission.IsActive)
            .Select(mission => mission.MasterMissionId)
            .Where(id => !_record.MissionIdList.Has(id)),
    ];

    public bool ExistsNewMission(MissionCategory category = MissionCategory.Event) =>
        FetchMissionIds(category).Count > 0;

    public void SetAlreadyReadAllMission(MissionCategory category) =>
        Mark(_record.MissionIdList, "MissionReadState", FetchMissionIds(category));

    public int GetHighestActiveTowerFloor(long masterQuestEpisodeId) =>
        _record.TowerEpisodeList.Value?.GetValueOrDefault(masterQuestEpisodeId) ?? 0;

    /// <summary>Notes the top floor of each tower that can be entered. The chapters must be loaded.</summary>
    public void SetHighestActiveTowerFloor()
    {
        var floors = _record.TowerEpisodeList.Value ?? [];
        var towers = _chapters.GetQuestEpisodesSync().Where(episode => episode.IsTower);
        foreach (var tower in towers.Where(tower => tower.IsEnableOpenQuestChapter))
            floors[tower.MasterQuestEpisodeId] = tower.questChapters.Last(floor => floor.IsActive).ChapterNumber;
        Write(_record.TowerEpisodeList, "TowerHighestFloorInfo", floors);
    }

    /// <summary>As it was at the last <see cref="Prepare"/>.</summary>
    public bool GetAlreadyAbyssAdvRead() => _wasAbyssAdvRead;

    public void SetAlreadyAbyssAdvRead() => Write(_record.AbyssAdvRead, "AbyssAdvReadState", true);

    public bool ExistAbyssTopFloorReached(long masterEpisodeId) =>
        _record.AbyssTopFloorReachedEpisodeIdList.Has(masterEpisodeId);

    public void SetAbyssTopFloorReachedEpisodeId(long masterEpisodeId) =>
        Mark(_record.AbyssTopFloorReachedEpisodeIdList, "AbyssTopFloorReached", [masterEpisodeId]);

    public void DeleteAbyssTopFloorReachedEpisodeId(long masterEpisodeId)
    {
        if (_record.AbyssTopFloorReachedEpisodeIdList.Value?.Remove(masterEpisodeId) == true)
            Set(ReadStateKey, _record);
    }

    /// <returns>Whether this is the first time for that round, or a later one.</returns>
    public bool SetAlreadyReadRanking(long masterEventId, long round)
    {
        var rounds = _record.RankingRoundList.Value ?? [];
        if (rounds.GetValueOrDefault(masterEventId, -1) >= round) return false;
        rounds[masterEventId] = round;
        Write(_record.RankingRoundList, "RankingRound", rounds);
        return true;
    }

    private void Mark<T>(DataStoreLocal.Family<HashSet<T>> family, string name, IEnumerable<T> ids) =>
        Write(family, name, [.. family.Value ?? [], .. ids]);

    private void Write<T>(DataStoreLocal.Family<T> family, string name, T value)
    {
        (family.Key, family.Value) = (name + PlayerId, value);
        Set(ReadStateKey, _record);
    }
}
