/*
 * Files the support party under the fixed key 0, which KeyOf gives for whatever row comes in and
 * GetSupportParty asks for; a payload without support parties counts as an empty list.
 */
namespace Tarnel.Repositories;

/// <summary>The player's one support party, under the key 0.</summary>
public sealed class SupportPartyRepository : UserRepository<int, Struct.SupportParty, ModelSupportParty>
{
    public ModelSupportParty? GetSupportParty() => GetSync(0);

    protected override IEnumerable<Struct.SupportParty> Rows(Response.User.Gets payload) =>
        payload.supportParties ?? [];

    protected override ModelSupportParty Build(Struct.SupportParty row) => new(row);
    protected override int KeyOf(ModelSupportParty model) => 0;
}
