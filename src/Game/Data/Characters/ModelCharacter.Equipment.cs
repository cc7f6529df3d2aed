namespace Tarnel.Models;

// What it wears, and the selection that the player is trying on. Three pieces of a series make a set.
public sealed partial class ModelCharacter
{
    private static readonly EquipmentType[] Protection = [EquipmentType.Head, EquipmentType.Body, EquipmentType.Arm];

    private static readonly EquipmentType[] Accessories =
        [EquipmentType.Necklace, EquipmentType.Ring, EquipmentType.Special];

    public ModelMemoryGem? ModelMemoryGem { get; set; }
    public ModelEquipment[] ModelEquipments { get; set; } = [];
    public List<ModelEquipment> TemporaryModelEquipments { get; set; } = [];
    public bool WearsAnything => ModelMemoryGem is not null || ModelEquipments is not [];
    [Spare] public IReadOnlyList<ModelEquipment> GetModelEquipmentList => [.. ModelEquipments];

    public void UpdateModelMemoryGem(ModelMemoryGem? modelMemoryGem) => ModelMemoryGem = modelMemoryGem;

    public void SetUserEquipments(IEnumerable<ModelEquipment?> pieces) =>
        ModelEquipments = [.. pieces.OfType<ModelEquipment>()];

    public ModelEquipment? GetEquipment(EquipmentType type) => PieceOf(ModelEquipments, type);
    public void UpdateEquipment(ModelEquipment after) => ModelEquipments = [.. Replaced(ModelEquipments, after)];

    public void ClearTemporaryModelEquipment() => TemporaryModelEquipments = [];
    public ModelEquipment? GetTemporaryModelEquipment(EquipmentType type) => PieceOf(TemporaryModelEquipments, type);

    public bool IsEquippedTemporaryModelEquipment(string? equipmentId) =>
        TemporaryModelEquipments.Exists(piece => piece.EquipmentId == equipmentId);

    public void UpdateTemporaryModelEquipment(ModelEquipment after) =>
        TemporaryModelEquipments = [.. Replaced(TemporaryModelEquipments, after)];

    /// <summary>Puts a piece in place of the one of its kind; one that is selected already is taken off.</summary>
    public void SetTemporaryModelEquipment(ModelEquipment? chosen)
    {
        if (chosen is null) return;
        var selection = TemporaryModelEquipments;
        var place = selection.FindIndex(piece => piece.EquipmentType == chosen.EquipmentType);
        if (place < 0) selection.Add(chosen);
        else if (selection[place].EquipmentId == chosen.EquipmentId) selection.RemoveAt(place);
        else selection[place] = chosen;
    }

    public bool IsEquipmentsDirty() => !ModelEquipments.Select(piece => piece.EquipmentId).ToHashSet()
        .SetEquals(TemporaryModelEquipments.Select(piece => piece.EquipmentId));

    /// <summary>The rate is in ten-thousandths above the whole: 500 is 5 %.</summary>
    public (int Flat, int Rate) GetEquipmentParam(EfficacyStatusType checkType, ModelEquipment piece)
    {
        var (flat, rate) = (0, 0);
        foreach (var option in piece.GetEquipmentOutGameParameters().Where(option => option.efficacyType == checkType))
        {
            if (option.valueType == EfficacyValueType.Direct) flat += option.value;
            if (option.valueType == EfficacyValueType.Ratio) rate += option.value - Ratios.Whole;
        }
        return (flat, rate);
    }

    public int GetEquipmentTotalParam(EfficacyStatusType checkType, int baseParam) =>
        GetEquipmentTotalParam(checkType, baseParam, ModelEquipments);

    /// <summary>Rates apply to the base alone.</summary>
    public int GetEquipmentTotalParam(EfficacyStatusType checkType, int baseParam, ModelEquipment[] worn)
    {
        var pieces = Array.ConvertAll(worn, piece => GetEquipmentParam(checkType, piece));
        var rate = pieces.Sum(piece => (long)piece.Rate);
        return (int)MathF.Floor(rate * baseParam / (float)Ratios.Whole + pieces.Sum(piece => piece.Flat));
    }

    public MasterEquipmentSeries? GetEquipmentProtectionSetSeries() => SetOf(ModelEquipments, Protection);
    public MasterEquipmentSeries? GetEquipmentAccessorySetSeries() => SetOf(ModelEquipments, Accessories);

    public MasterEquipmentSeries? GetTemporaryModelEquipmentProtectionSetSeries() =>
        SetOf(TemporaryModelEquipments, Protection);

    public MasterEquipmentSeries? GetTemporaryModelEquipmentAccessorySetSeries() =>
        SetOf(TemporaryModelEquipments, Accessories);

    public EquipmentParameter[] GetEquipmentSetSeriesEffects() => SetEffectsOf(ModelEquipments);
    public EquipmentParameter[] GetTemporaryEquipmentSetSeriesEffects() => SetEffectsOf(TemporaryModelEquipments);

    public EquipmentParameter[] GetEquipmentSetSeriesParameter(IEnumerable<MasterEquipmentSeries?> series) =>
    [
        .. series.OfType<MasterEquipmentSeries>().Select(row => new EquipmentParameter(
            row.MasterEquipmentSeriesId, TargetOf(row), row.EfficacyType, row.EfficacyValueType, row.Value)),
    ];

    public int GetEquipmentSetSeriesEffectsTotalParam(EfficacyStatusType checkType, int baseParam) =>
        GetEquipmentSetSeriesEffectsTotalParam(GetEquipmentSetSeriesEffects(), checkType, baseParam);

    public int GetTemporaryEquipmentSetSeriesEffectsTotalParam(EfficacyStatusType checkType, int baseParam) =>
        GetEquipmentSetSeriesEffectsTotalParam(GetTemporaryEquipmentSetSeriesEffects(), checkType, baseParam);

    public int GetEquipmentSetSeriesEffectsTotalParam(
        IEnumerable<EquipmentParameter> effects, EfficacyStatusType checkType, int baseParam) =>
        (int)MathF.Ceiling(effects
            .Where(effect => effect.efficacyType == checkType && effect.valueType != EfficacyValueType.None)
            .Where(effect => effect.target is EfficacyTarget.Self or EfficacyTarget.AllyAll)
            .Sum(effect => PassiveEffects.Bonus(effect.valueType, effect.value, baseParam)));

    /// <summary>How much of this piece's set the selection has: armour and accessories of a series count apart.</summary>
    public int GetEquipmentSetSeriesCount(ModelEquipment target) =>
        (Protection.Contains(target.EquipmentType) ? Protection : Accessories).Count(type =>
            PieceOf(TemporaryModelEquipments, type)?.MasterEquipmentSeriesId == target.MasterEquipmentSeriesId);

    private EquipmentParameter[] SetEffectsOf(IReadOnlyList<ModelEquipment> pieces) =>
        GetEquipmentSetSeriesParameter([SetOf(pieces, Protection), SetOf(pieces, Accessories)]);

    private static MasterEquipmentSeries? SetOf(IReadOnlyList<ModelEquipment> pieces, EquipmentType[] types)
    {
        var series = PieceOf(pieces, types[0])?.MasterEquipmentSeries;
        return types.All(type => PieceOf(pieces, type)?.MasterEquipmentSeries == series) ? series : null;
    }

    private static EfficacyTarget TargetOf(MasterEquipmentSeries series) => series.EfficacyTarget switch
    {
        EquipmentEfficacyTarget.Self => EfficacyTarget.Self,
        EquipmentEfficacyTarget.AllyAll => EfficacyTarget.AllyAll,
        _ => EfficacyTarget.Invalid,
    };

    private static ModelEquipment? PieceOf(IEnumerable<ModelEquipment> pieces, EquipmentType type) =>
        pieces.FirstOrDefault(piece => piece.EquipmentType == type);

    private static IEnumerable<ModelEquipment> Replaced(IEnumerable<ModelEquipment> pieces, ModelEquipment after) =>
        pieces.Select(piece => piece.EquipmentId == after.EquipmentId ? after : piece);
}
