/*
 * Shared checks for the routes that work on characters, built for one request with the error code
 * its refusals carry. Routes get a character through Owned, and its master row and growth figures
 * from that. Those that use characters up call Spares, which checks and changes nothing, and later
 * Dismiss, which removes them and clears what still points to them.
 */
namespace Tarnel.Server.Routes;

/// <summary>What holds for the characters that a request names, whatever is done to them.</summary>
sealed class CharacterRules(Call call, ErrorCode refusal) : GrowthRules(call, refusal)
{
    /// <summary>
    /// Refusing here means that callers never get a null, and it lets Spares turn a whole list of
    /// ids into characters.
    /// </summary>
    public Character Owned(string? characterId) => Call.Player.characters.Find(it => it.characterId == characterId)
        ?? throw Refusal("The character is not the player's");

    public MasterCharacter RowOf(Character character) => Call.Master.Character.Require(character.masterCharacterId);
    public CharacterGrowth GrowthOf(Character character) => new(RowOf(character), Call.Master);

    private bool IsHero(Character character) => RowOf(character).CharacterType == CharacterType.MainCharacter;

    /// <summary>Whether it has gone down the abyss of a season that still runs.</summary>
    public bool IsInAbyss(Character character) => Call.Player.abyssCharacters.Exists(use =>
        use.characterId == character.characterId && use.useCount > 0
        && Call.Releases.IsOpen(Call.Master.Abyss.Find(use.masterAbyssId)?.ReleaseLabel));

    /// <summary>
    /// Those that may go: not the last of the hero, not locked, in no party or abyss, and wearing nothing.
    /// </summary>
    public Character[] Spares(string[]? characterIds)
    {
        var (spares, members) = (Array.ConvertAll(Distinct(characterIds), Owned), MemberIds());
        // This looks at what is left after all the spares are gone. Of two hero characters one may
        // go, but naming both leaves none and is refused, which a check of one at a time would
        // miss.
        var keepsHero = Call.Player.characters.Except(spares).Any(IsHero);
        foreach (var spare in spares)
        {
            Require((keepsHero || !IsHero(spare)) && !spare.isLocked, "It is kept safe");
            Require(!members.Contains(spare.characterId) && !IsInAbyss(spare), "It is in a party or in the abyss");
            Require(spare.equipmentIds is null or [] && string.IsNullOrEmpty(spare.memoryGemId),
                "It still wears something");
        }
        return spares;
    }

    /// <summary>They also leave the parties of events that have ended.</summary>
    public void Dismiss(Character[] spares)
    {
        var ids = spares.Select(spare => spare.characterId).ToHashSet();
        Call.Player.characters.RemoveAll(character => ids.Contains(character.characterId));
        Call.Player.abyssCharacters.RemoveAll(use => ids.Contains(use.characterId));
        foreach (var slot in Call.Player.rankingParties.SelectMany(party => party.slots ?? []))
        {
            if (ids.Contains(slot.mainCharacterId)) slot.mainCharacterId = "";
            if (ids.Contains(slot.subCharacterId)) slot.subCharacterId = "";
        }
    }

    /// <summary>
    /// Empty slots may add null or "" to the set. Ranking parties count while an event with their
    /// episode is open.
    /// </summary>
    private HashSet<string?> MemberIds()
    {
        var player = Call.Player;
        var running = Call.Master.Event.DataList.Where(row => Call.Releases.IsOpen(row.ReleaseLabel))
            .Select(row => row.MasterQuestEpisodeId).ToHashSet();
        return
        [
            .. player.parties.SelectMany(party => party.slots ?? [])
            .SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId }),
            .. player.multiParties.SelectMany(party => party.slots ?? []).Select(slot => slot.characterId),
            .. player.rankingParties.Where(party => running.Contains(party.masterQuestEpisodeId))
                .SelectMany(party => party.slots ?? [])
                .SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId }),
            .. (player.supportParty.slots ?? []).Select(slot => slot.characterId),
        ];
    }
}
