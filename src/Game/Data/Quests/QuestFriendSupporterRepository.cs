/*
 * Turns the supporters in a server response into models keyed by the lending player's user id, and
 * hands them out filtered and sorted by their first character. Rows, Build and KeyOf supply the
 * steps for that, while ModelOf runs Build on a single row given by the caller. Build reads the
 * character, memory gem and equipment repositories without waiting, so they have to be loaded
 * before it runs; Needs names the same three that ModelOf loads itself.
 */
using static VkoUI.UIConstant;

namespace Tarnel.Repositories;

/// <summary>
/// The supporters that were offered last, by their player. One without a known character is left out.
/// </summary>
public sealed class QuestFriendSupporterRepository(
    CharacterRepository characters, MemoryGemRepository gems, EquipmentRepository equipment)
    : SharedResponseRepository<long, Response.Quest.Supporter.Gets, Struct.QuestFriendSupporter, QuestFriendSupporter>
{
    protected override IEnumerable<IRepository> Needs => [characters, gems, equipment];

    /// <summary>Null when the load is refused.</summary>
    public async Task<IReadOnlyList<QuestFriendSupporter>?> GetOrLoadAsync(
        SortConfig sort, QuestSupporterFilterConfig filter) =>
        (await Gets(supporter => filter.IsOn(supporter.ModelCharacter)))?.SortedBy(sort.Order, KeysOf(sort.Key))
            .ToList();

    /// <summary>One who was chosen earlier, and may not be among those offered now.</summary>
    public async Task<QuestFriendSupporter?> ModelOf(Struct.QuestFriendSupporter row)
    {
        // Build can't await, so its three sources are loaded here first. The result is null when
        // no character could be built from the row.
        await Task.WhenAll(characters.LoadAsync(), gems.LoadAsync(), equipment.LoadAsync());
        return Build(row);
    }

    protected override IEnumerable<Struct.QuestFriendSupporter> Rows(Response.Quest.Supporter.Gets payload) =>
        payload.supporters ?? [];

    protected override long KeyOf(QuestFriendSupporter model) => model.questFriendSupporter.userId;

    /// <summary>
    /// The equipment comes first because Dress looks up each character's pieces in it. A row that
    /// yields no character gives null, so a finished model has a first character to sort and filter
    /// by.
    /// </summary>
    protected override QuestFriendSupporter? Build(Struct.QuestFriendSupporter row)
    {
        var pieces = equipment.CreateForeign(row.equipments ?? []);
        ModelCharacter[] lent = [.. (row.characters ?? []).SelectMany(character => Dress(character, pieces))];
        if (lent is []) return null;
        var status = new UserStatus(row.userStatus ?? new(), Masters);
        return new(status, lent, gems.CreateForeign(row.memoryGems ?? []), pieces, row);
    }

    /// <summary>From a bare copy of the row: its ids mean nothing among the player's own things.</summary>
    private ModelCharacter[] Dress(Struct.Character row, ModelEquipment[] pieces)
    {
        // Only the copy loses its ids; the row itself is still read below to match equipment by id
        // among the lent pieces.
        var built = characters.CreateForeign([row with { equipmentIds = [], memoryGemId = null }]);
        foreach (var character in built)
            character.SetUserEquipments(
                (row.equipmentIds ?? []).Select(id => Array.Find(pieces, p => p.EquipmentId == id)));
        return built;
    }

    private static Func<QuestFriendSupporter, long>[] KeysOf(SortKey key)
    {
        // The range pattern relies on the numeric order of SortKey: a member placed between
        // SORT_BY_HP and SORT_BY_LUCK is read through GetParameterValue. A key without a case adds
        // nothing, which leaves the tie-breakers below to decide alone.
        Func<ModelCharacter, long>[] chosen = key switch
        {
            SortKey.SORT_BY_RARITY => [lent => lent.CurrentRarity],
            SortKey.SORT_BY_LEVEL => [lent => lent.CurrentLevel],
            >= SortKey.SORT_BY_HP and <= SortKey.SORT_BY_LUCK => [lent => lent.GetParameterValue(key)],
            SortKey.SORT_BY_MATERIAL =>
                [lent => lent.CurrentLevel, lent => lent.CurrentLimitBreakCount, lent => lent.CurrentRarity],
            _ => [],
        };
        // Ties fall through to identity, limit break, level and rarity in that order.
        // SORT_BY_LEVEL thus compares level, identity, limit break, level and rarity, where the
        // second level no longer changes anything.
        Func<ModelCharacter, long>[] keys =
        [
            .. chosen, lent => lent.MasterIdentityId, lent => lent.CurrentLimitBreakCount, lent => lent.CurrentLevel,
            lent => lent.CurrentRarity,
        ];
        return [.. keys.Select(of => new Func<QuestFriendSupporter, long>(supporter => of(supporter.ModelCharacter)))];
    }
}
