namespace Tarnel.Server.Routes;

/// <summary>What holds for the members, battle items and titles of every kind of party.</summary>
sealed class PartyRules(Call call, ErrorCode refusal)
{
    public T Find<T>(IEnumerable<T> parties, Func<T, bool> same) where T : class =>
        parties.FirstOrDefault(same) ?? throw new Refused(refusal, "There is no such party");

    /// <summary>Those that are sent with what the player has of them. Nobody sends one twice.</summary>
    public IEnumerable<(T Sent, T Party)> Match<T>(T[]? sent, List<T> parties, Func<T, T, bool> same) where T : class
    {
        if (sent?.Length > parties.Count) throw new Refused(refusal, "There are fewer parties");
        return (sent ?? []).Select(one => (one, Find(parties, party => same(party, one))));
    }

    /// <summary>Empty places are empty texts; nobody stands in two.</summary>
    public string[] Members(IEnumerable<string?>? characterIds, int count)
    {
        var members = (characterIds ?? []).Select(id => id ?? "").ToArray();
        var characters = members.Where(id => id != "").ToList();
        if (members.Length != count || characters.Distinct().Count() != characters.Count)
            throw new Refused(refusal, "The party has another size or somebody twice");
        if (characters.Exists(id => call.Player.characters.Find(c => c.characterId == id) is not { } member
            || !call.Strength.CanFight(member)))
            throw new Refused(refusal, "A member is not the player's, or a material");
        return members;
    }

    /// <summary>Those who fight together: the first leads, and no two are copies of one character.</summary>
    public string[] Fighters(IEnumerable<string?>? characterIds, int count, string? formerLeader)
    {
        var members = Members(characterIds, count);
        if (members[0] == "" && (!string.IsNullOrEmpty(formerLeader) || members.Any(id => id != "")))
            throw new Refused(refusal, "The party has no leader");
        var kinds = call.Player.characters.Where(c => members.Contains(c.characterId))
            .CountBy(c => c.masterCharacterId);
        return kinds.All(kind => kind.Value == 1) ? members : throw new Refused(refusal, "Two members are one person");
    }

    /// <summary>The slots of a party whose members stand in pairs.</summary>
    public T[] Pairs<T>(T[]? sent, T[]? former) where T : PartySlot, new()
    {
        var ids = sent?.SelectMany(slot => (string?[])[slot.mainCharacterId, slot.subCharacterId]);
        return [.. Fighters(ids, 6, former?[0].mainCharacterId).Chunk(2)
            .Select(pair => new T { mainCharacterId = pair[0], subCharacterId = pair[1] })];
    }

    /// <summary>The first three stand in front. Who is left, if anybody, stands behind them.</summary>
    public static T[] Propose<T>((string Id, long Power)[] best) where T : PartySlot, new()
    {
        return [.. best.Take(3).Select(SlotOf)];

        T SlotOf((string Id, long Power) main, int place)
        {
            var (sub, power) = best.ElementAtOrDefault(place + 3);
            return new()
            {
                mainCharacterId = main.Id, mainScore = main.Power, subCharacterId = sub ?? "", subScore = power,
            };
        }
    }

    /// <summary>What a party takes along.</summary>
    public void Pack(PartyRow party, PartyRow sent)
    {
        party.masterItemIds = Items(sent.masterItemIds);
        party.masterUserTitleId = Title(sent.masterUserTitleId);
        party.masterUserTitleIdForEfficacy = Title(sent.masterUserTitleIdForEfficacy);
    }

    /// <summary>Those that the player still has: the last one may have been used since the party was made.</summary>
    private long[] Items(long[]? chosen)
    {
        if (chosen?.Length > call.Master.Define("QUEST_ITEM_MAX_SELECT_COUNT", 3))
            throw new Refused(refusal, "The party takes too many battle items");
        return [.. (chosen ?? []).Distinct()
            .Where(id => call.Player.items.Exists(i => i.masterItemId == id && i.quantity > 0))];
    }

    private long Title(long chosen) =>
        chosen == 0 || call.Player.titles.Exists(t => t.masterUserTitleId == chosen)
            ? chosen
            : throw new Refused(refusal, "The title is not the player's");
}
