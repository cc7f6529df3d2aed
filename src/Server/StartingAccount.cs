using Tarnel.Server.Players;

namespace Tarnel.Server;

/// <summary>What a player owns on his first day.</summary>
static class StartingAccount
{
    private const int Parties = 8;
    private const int Slots = 3;
    private const int SupportAttributes = 9;

    public static Player Create(long userId, string region, long now)
    {
        var player = new Player
        {
            userId = userId,
            region = region,
            status = new()
            {
                name = "",
                userRank = new() { level = 1 },
                stamina = new() { quantity = 30, maxQuantity = 30, lastUpdatedTime = now },
                eventStamina = new() { quantity = 30, maxQuantity = 30, lastUpdatedTime = now },
                partyId = 1,
                multiPartyId = 1,
                registeredAt = now,
            },
            supportParty = new()
            {
                slots = [.. Enumerable.Range(0, SupportAttributes).Select(a => new SupportPartySlot { attribute = a, characterId = "" })],
            },
        };
        // A party's id is its place in the list, counted from 1.
        for (var id = 1; id <= Parties; id++)
        {
            player.parties.Add(new()
            {
                partyId = id,
                masterItemIds = [],
                slots = [.. Enumerable.Range(0, Slots).Select(_ => new PartySlot { mainCharacterId = "", subCharacterId = "" })],
            });
            player.multiParties.Add(new()
            {
                partyId = id,
                masterItemIds = [],
                slots = [.. Enumerable.Range(0, Slots).Select(_ => new MultiPartySlot { characterId = "" })],
            });
        }
        return player;
    }
}
