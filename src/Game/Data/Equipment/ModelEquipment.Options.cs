namespace Tarnel.Models;

// The main option, which grows with the level; the sub options; the bonus of the series.
public sealed partial class ModelEquipment
{
    public EfficacyStatusType EquipmentMainOptionEfficacyType => _mainOption.EfficacyType;
    public EfficacyValueType EquipmentMainOptionEfficacyValueType => _mainOption.EfficacyValueType;

    public Struct.EquipmentSubOption[] SubOptions => UserData.subOptions ?? [];
    public ModelEquipmentSubOption[] ModelEquipmentSubOptions { get; }
    public ModelEquipmentSubOption[] BeforeModelEquipmentSubOptions { get; } = [];

    public MasterEquipmentSeries MasterEquipmentSeries { get; }
    public long MasterEquipmentSeriesId => _master.MasterEquipmentSeriesId;
    public string SeriesName => MasterEquipmentSeries.Name;
    [Spare] public EquipmentEfficacyTarget EquipmentSeriesEfficacyTarget => MasterEquipmentSeries.EfficacyTarget;
    [Spare] public EfficacyStatusType EquipmentSeriesEfficacyType => MasterEquipmentSeries.EfficacyType;
    public EfficacyValueType SeriesEfficacyValueType => MasterEquipmentSeries.EfficacyValueType;
    public int SeriesEfficacyValue => MasterEquipmentSeries.Value;
    public long MasterEquipmentFilterId => MasterEquipmentSeries.MasterEquipmentFilterId;

    public int GetMainOptionValueFromLevel(int level) =>
        _mainOptionStatuses.FirstOrDefault(row => row.Level == level)?.Value ?? 0;

    public int GetMainOptionValue() => GetMainOptionValueFromLevel(CurrentLevel);
    [Spare] public int GetBeforeMainOptionValue() => GetMainOptionValueFromLevel(BeforeLevel);

    [Spare] public (EfficacyStatusType Type, int Value) GetMainOptionParam() =>
        (_mainOption.EfficacyType, GetMainOptionValue());

    [Spare]
    public MasterEquipmentSubOption? GetSubOption(long subOptionId) => _masters.EquipmentSubOption.Find(subOptionId);

    /// <summary>The main option's value if it is of that kind, or else that of the last such sub option.</summary>
    public int GetEquipmentEffectValue(EfficacyStatusType type, EfficacyValueType valueType) =>
        _mainOption.EfficacyType == type && _mainOption.EfficacyValueType == valueType
            ? GetMainOptionValue()
            : SubOptionsOf(type).LastOrDefault(option => option.EfficacyValueType == valueType)?.Value ?? 0;

    /// <summary>As a list shows it: the ratio if there is one, or else the amount, or else nothing.</summary>
    public string GetEquipmentEffectValue(EfficacyStatusType type)
    {
        return Text(EfficacyValueType.Ratio) ?? Text(EfficacyValueType.Direct) ?? "";

        string? Text(EfficacyValueType kind) => GetEquipmentEffectValue(type, kind) is var value and not 0
            ? EquipmentUtils.CreateEfficacyValueString(value, kind)
            : null;
    }

    /// <summary>What lists are sorted by. Amounts and ratios are added up, so ratios rank highest.</summary>
    public int GetEquipmentEffectDirectValue(EfficacyStatusType type) =>
        (_mainOption.EfficacyType == type ? GetMainOptionValue() : 0) + SubOptionsOf(type).Sum(option => option.Value);

    [Spare]
    public int GetEquipmentEffectValueFromLevel(EfficacyStatusType type, int level) => _mainOption.EfficacyType == type
        ? GetMainOptionValueFromLevel(level)
        : SubOptionsOf(type).LastOrDefault()?.Value ?? 0;

    /// <summary>How often a sub option grows on the way from one level to another.</summary>
    public int GetGrowSubOptionCount(int beforeLevel, int afterLevel) => Growth.OptionSteps(beforeLevel, afterLevel);

    /// <summary>The caps of the first five rarities that lie on the way from one level to another.</summary>
    public List<int> GetSubOptionGrowLevelList(int beforeLevel, int afterLevel) =>
    [
        .. Enumerable.Range(1, UIConstant.EQUIPMENT_MAX_RARITY).Select(GetMaxLevel)
            .Where(cap => cap > beforeLevel && cap <= afterLevel).Distinct().Order(),
    ];

    /// <summary>The main option, then the sub options.</summary>
    public IEnumerable<EquipmentParameter> GetEquipmentOutGameParameters() =>
    [
        new(_mainOption.MasterEquipmentMainOptionId, EfficacyTarget.Self,
            _mainOption.EfficacyType, _mainOption.EfficacyValueType, GetMainOptionValue()),
        .. ModelEquipmentSubOptions.Select(option => new EquipmentParameter(
            option.MasterEquipmentSubOptionId, EfficacyTarget.Self,
            option.EquipmentEfficacyType, option.EfficacyValueType, option.Value)),
    ];

    public string GetFilterMessage() => _masters.EquipmentFilter.Find(MasterEquipmentFilterId)?.Message ?? "";

    public string GetSeriesDescription()
    {
        var shown = SeriesEfficacyValueType == EfficacyValueType.Ratio
            ? (int)MathF.Ceiling(PassiveEffects.Percent(SeriesEfficacyValue))
            : SeriesEfficacyValue;
        return Wording.Format(MasterEquipmentSeries.Description, shown);
    }

    private IEnumerable<ModelEquipmentSubOption> SubOptionsOf(EfficacyStatusType type) =>
        ModelEquipmentSubOptions.Where(option => option.EquipmentEfficacyType == type);
}
