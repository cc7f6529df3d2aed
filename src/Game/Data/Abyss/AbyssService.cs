/*
 * Posts each abyss request and then stores the answer in the repositories, so that held models
 * follow the server's reply. Nothing is stored if the request throws.
 */
namespace Tarnel.Services;

/// <summary>Begins and ends challenges of an abyss. Its battles are those of all quests.</summary>
public sealed class AbyssService(
    ServerRequest server, UserAbyssRepository abysses, AbyssCharacterRepository characters, GemUpdater gems)
{
    /// <summary>
    /// Progress and ticket go in together as one pair here, whereas giving up sends only progress
    /// and recovery only a ticket, each leaving the other half as held.
    /// </summary>
    public async Task RequestAbyssStartAsync(long masterAbyssId)
    {
        var response = await server.PostAsync(new Request.Abyss.Start { masterAbyssId = masterAbyssId });
        await abysses.UpdateDataAsync((response.abyss!, response.abyssTicket));
    }

    public async Task RequestAbyssGiveUpAsync(long masterAbyssId)
    {
        var response = await server.PostAsync(new Request.Abyss.Giveup { masterAbyssId = masterAbyssId });
        await abysses.UpdateDataAsync(response.abyss);
        await characters.UpdateDataAsync(response.abyssCharacters);
    }

    public async Task RequestAbyssRecoveryAsync(long masterAbyssId)
    {
        var response = await server.PostAsync(new Request.Abyss.Recovery { masterAbyssId = masterAbyssId });
        await abysses.UpdateDataAsync(response.updatedAbyssTicket);
        await gems.UpdateDataAsync(response.updatedGem);
    }
}
