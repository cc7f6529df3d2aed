using Tarnel.Server.Rules;

namespace Tarnel.Server.Routes;

/// <summary>What holds for the characters that a request names, whatever is done to them.</summary>
sealed class CharacterRules(Call call, ErrorCode refusal)
{
    public void Require(bool holds, string otherwise)
    {
        if (!holds) throw new Refused(refusal, otherwise);
    }

    public Character Owned(string? characterId) => call.Player.characters.Find(it => it.characterId == characterId)
        ?? throw new Refused(refusal, "The character is not the player's");

    public MasterCharacter RowOf(Character character) => call.Master.Character.Require(character.masterCharacterId);
    public CharacterGrowth GrowthOf(Character character) => new(RowOf(character), call.Master);

    /// <summary>At least one, and none twice.</summary>
    public T[] Distinct<T>(IEnumerable<T>? ids)
    {
        T[] all = [.. ids ?? []];
        Require(all.Length > 0 && all.Distinct().Count() == all.Length, "Nothing is named, or something twice");
        return all;
    }

    /// <summary>Stacks of one category, each named once and with something in it.</summary>
    public (IMasterItem Row, int Quantity)[] Stacks(IEnumerable<(long Id, int Quantity)>? chosen, ItemCategory category)
    {
        (long Id, int Quantity)[] stacks = [.. chosen ?? []];
        Distinct(stacks.Select(stack => stack.Id));
        return Array.ConvertAll(stacks, stack =>
            call.Master.FindItem(stack.Id) is { } row && row.ItemCategory == category && stack.Quantity > 0
                ? (row, stack.Quantity)
                : throw new Refused(refusal, $"{stack.Quantity} of {stack.Id} are no {category} items"));
    }

    /// <summary>Whether it has gone down the abyss of a season that still runs.</summary>
    public bool IsInAbyss(Character character) => call.Player.abyssCharacters.Exists(use =>
        use.characterId == character.characterId && use.useCount > 0
        && call.Releases.IsOpen(call.Master.Abyss.Find(use.masterAbyssId)?.ReleaseLabel));

    /// <summary>Those that may go: not the hero, not locked, in no party or abyss, and wearing nothing.</summary>
    public Character[] Spares(string[]? characterIds)
    {
        var (spares, members) = (Array.ConvertAll(Distinct(characterIds), Owned), MemberIds());
        foreach (var spare in spares)
        {
            Require(RowOf(spare).CharacterType != CharacterType.MainCharacter && !spare.isLocked, "It is kept safe");
            Require(!members.Contains(spare.characterId) && !IsInAbyss(spare), "It is in a party or in the abyss");
            Require(spare.equipmentIds is null or [] && string.IsNullOrEmpty(spare.memoryGemId), "It still wears something");
        }
        return spares;
    }

    /// <summary>They also leave the parties of events that have ended.</summary>
    public void Dismiss(Character[] spares)
    {
        var ids = spares.Select(spare => spare.characterId).ToHashSet();
        call.Player.characters.RemoveAll(character => ids.Contains(character.characterId));
        call.Player.abyssCharacters.RemoveAll(use => ids.Contains(use.characterId));
        foreach (var slot in call.Player.rankingParties.SelectMany(party => party.slots ?? []))
        {
            if (ids.Contains(slot.mainCharacterId)) slot.mainCharacterId = "";
            if (ids.Contains(slot.subCharacterId)) slot.subCharacterId = "";
        }
    }

    /// <summary>Pays gold, and gives the wallet as it is then.</summary>
    public Point? PayGold(int amount) => call.Pay(Cost.Gold(amount)).Points.FirstOrDefault();

    /// <summary>What follows every growth: parties are weighed anew, and the missions are told.</summary>
    public Mission[] Conclude()
    {
        call.Strength.WriteToParties();
        return call.Missions.All;
    }

    private HashSet<string?> MemberIds()
    {
        var player = call.Player;
        var running = call.Master.Event.DataList.Where(row => call.Releases.IsOpen(row.ReleaseLabel))
            .Select(row => row.MasterQuestEpisodeId).ToHashSet();
        return
        [
            .. player.parties.SelectMany(party => party.slots ?? []).SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId }),
            .. player.multiParties.SelectMany(party => party.slots ?? []).Select(slot => slot.characterId),
            .. player.rankingParties.Where(party => running.Contains(party.masterQuestEpisodeId))
                .SelectMany(party => party.slots ?? []).SelectMany(slot => new[] { slot.mainCharacterId, slot.subCharacterId }),
            .. (player.supportParty.slots ?? []).Select(slot => slot.characterId),
        ];
    }
}
