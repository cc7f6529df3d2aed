namespace Tarnel.Services;

/// <summary>Fetches and saves the player's parties.</summary>
public sealed partial class PartyDomainService(
    ServerRequest server, PartyRepository parties, MultiPartyRepository multiParties, UserStatusRepository status)
{
    public async Task RequestPartyGetsAsync()
    {
        var response = await server.PostAsync<Response.Party.Gets>("api/party/gets", new Request.Party.Gets());
        await parties.UpdateDataAsync(response.parties);
    }

    /// <summary>Sends the co-op parties as they stand.</summary>
    public async Task RequestMultiPartySetsAsync()
    {
        var records = (await multiParties.Gets() ?? []).Select(party => party.UserData);
        await RequestMultiPartySetsAsync(multiParties.CurrentPartyId, [.. records]);
    }

    /// <param name="partyId">The party that is the player's choice from then on.</param>
    public async Task RequestMultiPartySetsAsync(int partyId, Struct.MultiParty[] records)
    {
        var request = new Request.Party.Multi.Sets { partyId = partyId, multiParties = records };
        var response = await server.PostAsync<Response.Party.Multi.Sets>("api/party/multi/sets", request);
        await status.UpdateDataAsync(status.GetUserStatus().userStatus with { multiPartyId = partyId });
        await multiParties.UpdateDataAsync(response.multiParties);
    }
}
