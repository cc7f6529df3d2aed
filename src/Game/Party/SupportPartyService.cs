/*
 * Both methods post a request, wait, and put the party from the answer into the repository. After
 * a save that is the server's version, not the argument, and nothing changes here if the post
 * throws.
 */
namespace Tarnel.Services;

/// <summary>Fetches and saves whom the player lends to others.</summary>
public sealed class SupportPartyService(ServerRequest server, SupportPartyRepository repository)
{
    public async Task RequestSupportPartyGetsAsync()
    {
        var request = new Request.Party.Support.Gets();
        var response = await server.PostAsync(request);
        await repository.UpdateDataAsync(response.supportParty);
    }

    public async Task RequestSupportPartySetsAsync(Struct.SupportParty supportParty)
    {
        var request = new Request.Party.Support.Sets { supportParty = supportParty };
        var response = await server.PostAsync(request);
        await repository.UpdateDataAsync(response.updatedSupportParty);
    }
}
