using Tarnel.Master;
using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>The combat power of a player's characters and parties: one number that sums up the statuses.</summary>
public sealed class PartyStrength(Player player, MasterData master)
{
    // Health and magic points are numbers of another size than the other statuses.
    private const int HpPerPoint = 5;

    public long Of(string? characterId) =>
        player.characters.Find(c => c.characterId == characterId) is { } character ? Of(character) : 0;

    public int AttributeOf(string characterId) =>
        player.characters.Find(c => c.characterId == characterId) is { } character && Row(character) is { } row
            ? (int)row.Attribute
            : 0;

    /// <summary>The strongest first; places for which there is nobody are empty texts.</summary>
    /// <param name="attribute">0 takes everybody.</param>
    public (string Id, long Power)[] Strongest(int attribute, int count)
    {
        var best = player.characters
            .Where(c => Row(c) is { CharacterType: CharacterType.Playable or CharacterType.MainCharacter } row
                && (attribute == 0 || (int)row.Attribute == attribute))
            .Select(c => (c.characterId!, Power: Of(c)))
            .OrderByDescending(c => c.Power)
            .Take(count);
        return [.. best.Concat(Enumerable.Repeat(("", 0L), count)).Take(count)];
    }

    /// <summary>Brings the numbers that parties show up to date.</summary>
    public void WriteToParties()
    {
        foreach (var party in player.parties)
        {
            foreach (var slot in party.slots!)
            {
                (slot.mainScore, slot.subScore) = (Of(slot.mainCharacterId), Of(slot.subCharacterId));
            }
            party.score = party.slots!.Sum(slot => slot.mainScore + slot.subScore);
        }
        foreach (var party in player.multiParties)
        {
            foreach (var slot in party.slots!) slot.score = Of(slot.characterId);
            party.score = party.slots!.Sum(slot => slot.score);
        }
        foreach (var party in player.rankingParties)
        {
            foreach (var slot in party.slots!)
            {
                (slot.mainScore, slot.subScore) = (Of(slot.mainCharacterId), Of(slot.subCharacterId));
            }
            party.score = party.slots!.Sum(slot => slot.mainScore + slot.subScore);
        }
        foreach (var slot in player.supportParty.slots!) slot.score = Of(slot.characterId);
    }

    private long Of(Character character)
    {
        if (Row(character) is not { } row
            || !master.Table<MasterCharacterStatusContainer>()
                .MasterCharacterStatusIdIndexer.TryGetValue(row.MasterCharacterStatusId, out var status))
            return 0;
        var top = Math.Max(2, master.Define($"character.max_level_rarity_{master.Define("character.max_rarity")}"));
        var least = (status.MinHp + status.MinMp) / HpPerPoint + status.MinPhyAtk + status.MinPhyDef
            + status.MinMagAtk + status.MinMagDef;
        var most = (status.MaxHp + status.MaxMp) / HpPerPoint + status.MaxPhyAtk + status.MaxPhyDef
            + status.MaxMagAtk + status.MaxMagDef;
        return least + (most - least) * (Math.Min(character.level, top) - 1) / (top - 1);
    }

    private MasterCharacter? Row(Character character) =>
        master.Table<MasterCharacterContainer>()
            .MasterCharacterIdIndexer.GetValueOrDefault(character.masterCharacterId);
}
