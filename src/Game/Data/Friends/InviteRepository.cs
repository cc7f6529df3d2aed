/*
 * Builds the invitation campaigns from the master table, each with the release that decides
 * whether it is active.
 */
namespace Tarnel.Repositories;

public sealed class InviteRepository : LocalRepository<long, MasterInvite, ModelInvite>
{
    protected override IEnumerable<MasterInvite> Rows() => Masters.Invite.DataList;
    protected override ModelInvite Build(MasterInvite row) => new(row, Releases.Of(row.ReleaseLabel), Masters);
    protected override long KeyOf(ModelInvite model) => model.MasterInviteId;
}
