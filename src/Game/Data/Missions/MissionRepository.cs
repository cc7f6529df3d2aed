using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Repositories;

/// <summary>The missions that the server has told of. "Cleared" ones wait for their reward to be received.</summary>
public sealed class MissionRepository
    : SharedResponseRepository<long, Response.Mission.Gets, Struct.Mission, ModelMission>
{
    /// <summary>The active ones, as the mission screen lists them: the nearest to its end first.</summary>
    public IReadOnlyList<ModelMission> FindByCategory(MissionCategory missionCategory) =>
    [
        .. GetsSync(mission => mission.MissionCategory == missionCategory && mission.IsActive)
            .OrderBy(mission => mission.SortOrder)
            .ThenBy(mission => GetStatusOrder(mission.Status))
            .ThenByDescending(mission => (double)mission.Progress / mission.GetProgressMax()),
    ];

    public IReadOnlyList<ModelMission> GetClearedMission() =>
        Cleared(mission => mission.MissionCategory is not (MissionCategory.None or MissionCategory.Beginner));

    public IReadOnlyList<ModelMission> GetClearedMission(MissionCategory missionCategory) =>
        Cleared(mission => mission.MissionCategory == missionCategory);

    /// <summary>Of bingo missions only those of these sheets; without a sheet, all.</summary>
    public IReadOnlyList<ModelMission> GetClearedMission(IReadOnlyList<ModelBingoMission> sheets) =>
        [.. GetClearedMission().Where(mission => sheets.Count == 0 || !mission.IsBingo || IsOn(sheets, mission))];

    public IReadOnlyList<ModelMission> GetClearedBingoMission(IReadOnlyList<ModelBingoMission> sheets) =>
        Cleared(mission => mission.IsBingo && IsOn(sheets, mission));

    /// <summary>The first that leads to an episode and is about one of these chapters, active or not.</summary>
    [Spare] public ModelMission? GetUnreceivedQuestEpisodeMission(long[] questChapterIds) => GetSync(mission =>
        mission is
        {
            MissionTransitionState: MissionTransitionState.QuestEpisode,
            MissionCategory: MissionCategory.Normal,
            Status: MissionStatus.Progress or MissionStatus.Clear,
        }
        && mission.GetTargetIdsA().Intersect(questChapterIds).Any());

    protected override IEnumerable<Struct.Mission> Rows(Response.Mission.Gets payload) => payload.missions ?? [];
    protected override long KeyOf(ModelMission model) => model.MasterMissionId;

    protected override ModelMission Build(Struct.Mission row)
    {
        var master = Masters.Mission.Require(row.masterMissionId);
        return new(master, row, Releases.Of(master.ReleaseLabel));
    }

    private static bool IsOn(IEnumerable<ModelBingoMission> sheets, ModelMission mission) =>
        sheets.Any(sheet => sheet.MissionIds.Contains(mission.MasterMissionId));

    private static int GetStatusOrder(MissionStatus status) => status switch
    {
        MissionStatus.Clear => 1,
        MissionStatus.Progress => 2,
        MissionStatus.None => 3,
        MissionStatus.Received => 4,
        _ => 5,
    };

    private List<ModelMission> Cleared(Func<ModelMission, bool> predicate) =>
        [.. GetsSync(mission => mission.Status == MissionStatus.Clear && predicate(mission) && mission.IsActive)];
}
