/*
 * Builds the home screen's offers from the master rows, the release of each and the player's
 * registration time, and lists those on show.
 */
namespace Tarnel.Repositories;

public sealed class HomePackRepository(UserStatusRepository status)
    : LocalRepository<long, MasterHomePack, ModelHomePack>
{
    /// <summary>
    /// Build reads the registration time from the user status, so that repository has to be loaded
    /// before this one.
    /// </summary>
    protected override IEnumerable<IRepository> Needs => [status];

    /// <summary>Those on show, the highest priority first.</summary>
    /// <param name="excludeBeginnerMission">Leaves out the packs for beginners that name no sheet.</param>
    public ModelHomePack[] Find(bool excludeMission, bool excludeBeginnerMission)
    {
        return [.. GetsSync(pack => pack.IsActive() && !IsExcluded(pack)).OrderByDescending(pack => pack.Priority)];

        // With only excludeBeginnerMission set, a beginner pack with transition value 0 goes and
        // one with value 5 stays; excludeMission drops both.
        bool IsExcluded(ModelHomePack pack) => pack.TransitionType switch
        {
            HomePackTransition.CampaignMission => excludeMission,
            HomePackTransition.BeginnerMission =>
                excludeMission || (excludeBeginnerMission && pack.TransitionValue == 0),
            _ => false,
        };
    }

    protected override IEnumerable<MasterHomePack> Rows() => Masters.HomePack.DataList;
    protected override long KeyOf(ModelHomePack model) => model.MasterHomePackId;

    protected override ModelHomePack Build(MasterHomePack row) =>
        new(row, Releases.Of(row.ReleaseLabel), status.GetUserStatus().RegisteredAt);
}
