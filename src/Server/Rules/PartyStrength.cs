using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>The combat power of a player's characters and parties: one number that sums up the statuses.</summary>
public sealed class PartyStrength(Player player, Masters master)
{
    public long Of(string? characterId) =>
        player.characters.Find(c => c.characterId == characterId) is { } character ? Of(character) : 0;

    public int AttributeOf(string characterId) =>
        player.characters.Find(c => c.characterId == characterId) is { } character && Row(character) is { } row
            ? (int)row.Attribute
            : 0;

    /// <summary>False for materials.</summary>
    public bool CanFight(Character character) => Row(character)?.CanFight() == true;

    /// <summary>The strongest first; places for which there is nobody are empty texts.</summary>
    /// <param name="attribute">Those of this element come before all others; 0 prefers none.</param>
    public (string Id, long Power)[] Strongest(int attribute, int count)
    {
        var best = player.characters
            .Where(CanFight)
            .OrderByDescending(c => attribute != 0 && AttributeOf(c.characterId!) == attribute)
            .ThenByDescending(Of)
            .DistinctBy(c => c.masterCharacterId)
            .Select(c => (c.characterId!, Of(c)))
            .Take(count);
        return [.. best.Concat(Enumerable.Repeat(("", 0L), count)).Take(count)];
    }

    /// <summary>The strongest, as a co-op party has them.</summary>
    /// <inheritdoc cref="Strongest"/>
    public MultiPartySlot[] Trio(int attribute = 0) =>
        [.. Strongest(attribute, 3).Select(best => new MultiPartySlot { characterId = best.Id, score = best.Power })];

    /// <summary>Brings the numbers that parties show up to date.</summary>
    public void WriteToParties()
    {
        foreach (var party in player.parties) party.score = Weigh(party.slots!);
        foreach (var party in player.rankingParties) party.score = Weigh(party.slots!);
        foreach (var party in player.multiParties)
        {
            foreach (var slot in party.slots!) slot.score = Of(slot.characterId);
            party.score = party.slots!.Sum(slot => slot.score);
        }
        foreach (var slot in player.supportParty.slots!) slot.score = Of(slot.characterId);

        long Weigh(PartySlot[] slots)
        {
            foreach (var slot in slots)
                (slot.mainScore, slot.subScore) = (Of(slot.mainCharacterId), Of(slot.subCharacterId));
            return slots.Sum(slot => slot.mainScore + slot.subScore);
        }
    }

    /// <summary>With its memory gem, as it goes into battle, and what its equipment is worth.</summary>
    private long Of(Character character)
    {
        if (Row(character) is not { } row) return 0;
        var growth = new CharacterGrowth(row, master);
        var gem = player.memoryGems.Find(held => held.memoryGemId == character.memoryGemId);
        var stone = gem is null ? null : new MemoryGemGrowth(master.MemoryGem.Require(gem.masterMemoryGemId), master);
        var worn = (character.equipmentIds ?? []).Select(id => player.equipments.Find(e => e.equipmentId == id));
        return CombatPower.Of(type => Own(character, growth, type) + (stone?.StatusAt(gem!.level, type) ?? 0))
            + worn.Sum(piece => piece is null ? 0 : CombatPower.OfEquipment(piece.rarity, piece.level));
    }

    private int Own(Character character, CharacterGrowth growth, StatusType type)
    {
        var water = character.statusItems?.Sum(used => growth.WaterStatus(used.masterItemId, used.quantity, type)) ?? 0;
        if (character.rarity > growth.MaxRarity) return water + growth.AwakingMax[type];
        var board = (character.masterAumraBoardPanelIds ?? []).Select(master.AumraBoardPanel.Find)
            .Sum(panel => panel?.RewardType == (AumraBoardRewardType)type ? panel.RewardValue : 0);
        return water + (int)board + growth.StatusAt(character.level, type);
    }

    private MasterCharacter? Row(Character character) =>
        master.Character
            .MasterCharacterIdIndexer.GetValueOrDefault(character.masterCharacterId);
}
