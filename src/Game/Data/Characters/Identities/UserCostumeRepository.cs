namespace Tarnel.Repositories;

public sealed class UserCostumeRepository : UserRepository<long, Struct.Costume, UserCostume>
{
    [Spare] public Task<UserCostume?> GetsByCostumeId(long costumeId) => Get(costume => costume.Id == costumeId);

    [Spare] public async Task<UserCostume[]?> GetsByIdentityId(long identityId) =>
        (await Gets(costume => costume.IdentityId == identityId))?.ToArray();

    protected override IEnumerable<Struct.Costume> Rows(Response.User.Gets payload) => payload.costumes ?? [];
    protected override UserCostume Build(Struct.Costume row) => new(Masters.Costume.Require(row.masterCostumeId), row);
    protected override long KeyOf(UserCostume model) => model.Id;
}
