namespace Tarnel.Repositories;

public sealed class UserLinkLevelRepository : UserRepository<long, Struct.LinkLevel, ModelUserLinkLevel>
{
    /// <summary>The closest bond first.</summary>
    public ModelUserLinkLevel[] FindModelUserLinkLevels() =>
    [
        .. GetsSync()
            .OrderByDescending(link => link.CurrentLevel)
            .ThenByDescending(link => link.CurrentExp)
            .ThenBy(link => link.MasterCharacterId),
    ];

    protected override IEnumerable<Struct.LinkLevel> Rows(Response.User.Gets payload) => payload.linkLevels ?? [];
    protected override ModelUserLinkLevel Build(Struct.LinkLevel row) => new(row, Masters);
    protected override long KeyOf(ModelUserLinkLevel model) => model.MasterIdentityId;
}
