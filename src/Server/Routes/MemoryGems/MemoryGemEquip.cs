namespace Tarnel.Server.Routes;

/// <summary>
/// Gives each character that is sent the gem that its row names. Whoever carried that gem loses it, whatever the
/// client says of the gems themselves.
/// </summary>
sealed class MemoryGemEquip : Route<Request.MemoryGem.Equip, Response.MemoryGem.Equip>
{
    protected override Response.MemoryGem.Equip Answer(Request.MemoryGem.Equip request, Call call)
    {
        var (player, rules) = (call.Player, new CharacterRules(call, ErrorCode.PartyIsInvalid));
        var wanted = Wanted(request.characters ?? [], player.memoryGems, rules);
        var changed = new List<Character>();
        foreach (var character in player.characters)
        {
            var had = character.memoryGemId ?? "";
            var isGivenAway = had != "" && wanted.ContainsValue(had);
            var gets = wanted.GetValueOrDefault(character.characterId!, isGivenAway ? "" : had);
            rules.Require(gets == had || !rules.IsInAbyss(character), "One who is in the abyss keeps its gem");
            if (gets != had || wanted.ContainsKey(character.characterId!)) changed.Add(character);
            if (gets != had) character.memoryGemId = gets;
        }

        var carriers = player.characters.ToLookup(c => c.memoryGemId, c => c.characterId);
        var moved = player.memoryGems.FindAll(gem => (gem.characterId ?? "") != CarrierOf(gem));
        foreach (var gem in moved) gem.characterId = CarrierOf(gem);
        call.Strength.WriteToParties();
        return new() { characters = [.. changed], memoryGems = [.. moved] };

        string CarrierOf(MemoryGem gem) => carriers[gem.memoryGemId].FirstOrDefault() ?? "";
    }

    private static Dictionary<string, string> Wanted(Character?[] rows, List<MemoryGem> gems, CharacterRules rules)
    {
        var wanted = new Dictionary<string, string>();
        foreach (var row in rows)
        {
            var (characterId, gemId) = (rules.Owned(row?.characterId).characterId!, row?.memoryGemId ?? "");
            rules.Require(gemId == "" || gems.Exists(gem => gem.memoryGemId == gemId), "The gem is not the player's");
            rules.Require(
                (gemId == "" || !wanted.ContainsValue(gemId)) && wanted.TryAdd(characterId, gemId),
                "A gem or a character is named twice");
        }
        return wanted;
    }
}
