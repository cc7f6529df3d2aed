namespace Tarnel.Repositories;

/// <summary>
/// The parties of one kind. A save sends all their records; the edited one among them is a copy, so that nothing
/// changes here until the server has answered.
/// </summary>
public abstract class PartyRepositoryBase<TKey, TRow, TModel> : UserRepository<TKey, TRow, TModel>
    where TKey : notnull
    where TModel : ModelPartyBase
{
    [Inject] private readonly TitleRepository _titles = null!;

    protected override IEnumerable<IRepository> Needs => [_titles];

    [Spare] public bool RemoveBattleItem(long masterItemId) => RemoveBattleItems([masterItemId]);

    /// <summary>For items that are sold or used up. True when a party had one, which calls for a save.</summary>
    public bool RemoveBattleItems(IReadOnlyCollection<long> masterItemIds) =>
        GetsSync().Count(party => party.RemoveBattleItems(masterItemIds)) > 0;

    protected PartyKit KitOf(Struct.PartyRow row)
    {
        var items = (row.masterItemIds ?? [])
            .Select(id => Masters.BattleItem.Find(id).OrLog("Not Found MasterBattleItem {0}", id))
            .OfType<MasterBattleItem>();
        return new(
            [.. items], _titles.GetSync(row.masterUserTitleId), _titles.GetSync(row.masterUserTitleIdForEfficacy));
    }

    protected static string[] MembersOf(IEnumerable<TModel> parties) =>
        [.. parties.SelectMany(party => party.FindCharacterIds()).Where(id => id != "")];

    protected static string IdAt(IReadOnlyList<ModelCharacter?>? members, int place) =>
        members?.ElementAtOrDefault(place)?.CharacterId ?? "";
}
