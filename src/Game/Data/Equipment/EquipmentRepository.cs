/*
 * Holds the player's equipment by equipment id and gives it out filtered and sorted. GetsSync does
 * the filtering and sorting on the models at hand, and the loading variants await LoadAsync and
 * then call it. Rows that arrive later go through UpdateDataAsync, which links each new model to
 * the one it replaces.
 */
using static VkoUI.UIConstant;

namespace Tarnel.Repositories;

/// <summary>The player's equipment. Its lists are dictionaries of their own that keep the order asked for.</summary>
public sealed class EquipmentRepository : UserRepository<string, Struct.Equipment, ModelEquipment>
{
    /// <summary>
    /// A piece already held is rebuilt from its new row and the old model, so that screens can
    /// compare before and after. An unknown one goes through Build and has no earlier values.
    /// </summary>
    public override Task<IReadOnlyDictionary<string, ModelEquipment>?> UpdateDataAsync(
        IEnumerable<Struct.Equipment>? updatedData) =>
        UpdateFromAsync(updatedData, row => GetSync(row.equipmentId ?? "") is { } held ? new(row, held) : Build(row));

    [Spare]
    public Task<ModelEquipment?[]> CreateUserEquipments(IEnumerable<Struct.Equipment> rows) => CreateEachAsync(rows);

    /// <summary>An empty list, like the filter id 0, lets everything through.</summary>
    public IReadOnlyDictionary<string, ModelEquipment> GetsSync(
        SortOrder sortOrder,
        SortKey sortKey,
        IReadOnlyList<UIConstant.Rarity> rarities,
        IReadOnlyList<UIConstant.EquipmentType> equipmentTypes,
        long masterEquipmentFilterId,
        bool isPrimarySortOnly)
    {
        var pieces = Models.Values
            .Where(piece => masterEquipmentFilterId == 0 || piece.MasterEquipmentFilterId == masterEquipmentFilterId)
            .Where(piece => rarities.Lets((UIConstant.Rarity)piece.CurrentRarity))
            .Where(piece => equipmentTypes.Lets((UIConstant.EquipmentType)piece.EquipmentType));
        // Further keys for pieces that are equal in the primary one: of two at level 10, rarity
        // decides, then the master id. Sorting by time of receipt goes without them.
        Func<ModelEquipment, long>[] ties = isPrimarySortOnly || sortKey == SortKey.SORT_BY_GET
            ? []
            : [piece => piece.CurrentRarity, piece => piece.CurrentLevel, piece => piece.MasterEquipmentId];
        // Equipment ids must be unique among the models, since ToDictionary throws on a second
        // equal key.
        return pieces.SortedBy(sortOrder, [PrimaryKey(sortKey), .. ties]).ToDictionary(KeyOf);
    }

    [Spare] public async Task<IReadOnlyDictionary<string, ModelEquipment>> GetOrLoadAsync(
        SortOrder sortOrder,
        SortKey sortKey,
        IReadOnlyList<UIConstant.Rarity> rarities,
        IReadOnlyList<UIConstant.EquipmentType> equipmentTypes,
        long masterEquipmentFilterId,
        bool isPrimarySortOnly)
    {
        // The outcome of the load isn't looked at: after a failed one the list is made of the
        // models at hand. The shorter overload gives null instead.
        await LoadAsync();
        return GetsSync(sortOrder, sortKey, rarities, equipmentTypes, masterEquipmentFilterId, isPrimarySortOnly);
    }

    [Spare] public async Task<IReadOnlyDictionary<string, ModelEquipment>?> GetOrLoadAsync(
        SortOrder sortOrder, SortKey sortKey, long masterEquipmentFilterId) =>
        await LoadAsync() ? GetsSync(sortOrder, sortKey, [], [], masterEquipmentFilterId, false) : null;

    /// <summary>
    /// Null both where the list can't be had and where it has no such id.
    /// </summary>
    [Spare] public async Task<ModelEquipment?> GetByEquipmentId(string? equipmentId) =>
        (await GetOrLoadAsync())?.GetValueOrDefault(equipmentId ?? "");

    public int GetEquipmentCount(long masterEquipmentId) =>
        GetsSync().Count(piece => piece.MasterEquipmentId == masterEquipmentId);

    /// <summary>
    /// Rounded up, so 12.1 percent shows as 13. No series gives 0.
    /// </summary>
    public int GetEquipmentSeriesParameterToPercentage(MasterEquipmentSeries? series) =>
        series is null ? 0 : (int)MathF.Ceiling(PassiveEffects.Percent(series.Value));

    protected override IEnumerable<Struct.Equipment> Rows(Response.User.Gets payload) => payload.equipments ?? [];
    protected override ModelEquipment Build(Struct.Equipment row) => new(row, Masters);
    protected override string KeyOf(ModelEquipment model) => model.EquipmentId;

    /// <summary>
    /// The named keys are tried first, then those that stand for an effect, which sort by the
    /// summed value of that effect. Whatever is left sorts by equipment type.
    /// </summary>
    private static Func<ModelEquipment, long> PrimaryKey(SortKey key) => key switch
    {
        SortKey.SORT_BY_RARITY => piece => piece.CurrentRarity,
        SortKey.SORT_BY_LEVEL => piece => piece.CurrentLevel,
        SortKey.SORT_BY_GET => piece => piece.RegisteredAt,
        SortKey.SORT_BY_SET_OPTION => piece => piece.MasterEquipmentSeriesId,
        _ when key.SortedStatus() is { } type =>
            piece => piece.GetEquipmentEffectDirectValue((EfficacyStatusType)type),
        _ => piece => (long)piece.EquipmentType,
    };
}
