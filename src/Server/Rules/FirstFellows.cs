using Tarnel.Server.Players;
using Tarnel.Server.Routes;

namespace Tarnel.Server.Rules;

/// <summary>
/// Who stands in a player's first co-op party until he has chosen somebody himself: those whom he has trained best. It
/// changes only with the answer that tells him, so whatever else his client sends is his own choice.
/// </summary>
static class FirstFellows
{
    private const int PartyId = 1;

    public static void Follow(Call call)
    {
        var player = call.Player;
        if (player.multiParties.Find(party => party.partyId == PartyId) is not { } party) return;
        player.hasChosenFellows ??= !IsAsAtFirst(player, call.Master);
        if (player.hasChosenFellows == true) return;

        var best = call.Strength.Trio();
        // Among the same three, whoever leads goes on leading.
        if (!IdsOf(party.slots).ToHashSet().SetEquals(IdsOf(best)))
        {
            party.slots = best;
            call.Strength.WriteToParties();
        }
        LetAnotherLead(party, call);
    }

    /// <summary>Those of whom one can lead him into another's room: the leader he chose, or any of his first three.</summary>
    public static IEnumerable<Character> LeadersOf(Player player)
    {
        var party = MultiRoom.PartyOf(player);
        return IdsOf(party?.slots).Take(party?.partyId == PartyId && player.hasChosenFellows == false ? 3 : 1)
            .Select(id => player.characters.Find(one => one.characterId == id)).OfType<Character>();
    }

    /// <summary>
    /// Nearly everybody has trained the same one best. So whoever comes into another's room is led by the one of his
    /// three who leads the fewest there, of those whose level the host admits.
    /// </summary>
    private static void LetAnotherLead(MultiParty party, Call call)
    {
        var player = call.Player;
        var room = call.MultiRooms.At(call).FirstOrDefault(room => room.Members.Contains(player.userId));
        if (room is null || room.HostId == player.userId) return;
        var leaders = room.Members.Where(id => id != player.userId).Select(call.Players.Look).OfType<Player>()
            .Select(other => MultiRoom.LeaderOf(other)?.masterCharacterId).ToList();
        var leader = party.slots!.Select(slot => player.characters.Find(one => one.characterId == slot.characterId))
            .OfType<Character>().Where(one => one.level >= room.Row.minCharacterLevel)
            .MinBy(one => leaders.Count(id => id == one.masterCharacterId));
        party.slots = [.. party.slots!.OrderBy(slot => slot.characterId != leader?.characterId)];
    }

    /// <summary>Takes note of a party that is about to be stored.</summary>
    public static void Note(Player player, MultiParty party, string[] members)
    {
        if (party.partyId == PartyId && !IdsOf(party.slots).SequenceEqual(members)) player.hasChosenFellows = true;
    }

    /// <summary>Whether those still stand there whom every new player is given.</summary>
    private static bool IsAsAtFirst(Player player, Masters master)
    {
        var newcomer = StartingAccount.Create(player.userId, player.region, now: 0, master, new Random(0));
        return KindsIn(player).SequenceEqual(KindsIn(newcomer));

        // The hero may have become the heroine.
        IEnumerable<long> KindsIn(Player one) =>
            IdsOf(one.multiParties.Find(party => party.partyId == PartyId)!.slots)
                .Select(id => one.characters.Find(character => character.characterId == id)?.masterCharacterId ?? 0)
                .Select(kind => master.Character.Find(kind)?.CharacterType == CharacterType.MainCharacter ? 0 : kind);
    }

    private static IEnumerable<string> IdsOf(MultiPartySlot[]? slots) =>
        (slots ?? []).Select(slot => slot.characterId ?? "");
}
