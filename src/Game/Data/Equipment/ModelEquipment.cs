/*
 * Joins the player's row of a piece with its master rows and answers what it is, what it can do
 * and what growing it costs. The constructors look the master rows up once and fail if one is
 * missing, so the members can rely on them. Levels, experience and prices are left to
 * EquipmentGrowth and its level curve, made for the current rarity. The row itself is never
 * changed here: an update means a new model built from the old one.
 */
namespace Tarnel.Models;

/// <summary>One piece of equipment. A newer row makes a new model, which remembers this one's values.</summary>
public sealed partial class ModelEquipment
{
    private readonly Masters _masters;
    private readonly MasterEquipment _master;
    private readonly MasterEquipmentMainOption _mainOption;
    /// <summary>
    /// One row for each level that has a value; GetMainOptionValueFromLevel searches them and gives
    /// 0 for a level without one.
    /// </summary>
    private readonly IEnumerable<MasterEquipmentMainOptionStatus> _mainOptionStatuses;
    private readonly IEnumerable<MasterEquipmentReset> _resets;

    /// <summary>
    /// For a piece seen for the first time: the master ids come from the row, and the earlier
    /// values stay at 0 and empty.
    /// </summary>
    public ModelEquipment(Struct.Equipment equipment, Masters masters)
        : this(equipment, masters, equipment.masterEquipmentId, equipment.masterEquipmentMainOptionId) { }

    /// <summary>
    /// For a newer row of a piece already held. The master ids are taken from the old model, so
    /// those in the row aren't read.
    /// </summary>
    public ModelEquipment(Struct.Equipment equipment, ModelEquipment before)
        : this(equipment, before._masters, before.MasterEquipmentId, before._mainOption.MasterEquipmentMainOptionId)
    {
        (BeforeExp, BeforeLevel) = (before.CurrentExp, before.CurrentLevel);
        // Only one step back is remembered: what the old model itself had as its earlier values
        // isn't passed on.
        BeforeModelEquipmentSubOptions = before.ModelEquipmentSubOptions;
    }

    /// <summary>
    /// The order matters. UserData must be set before EquipmentId and SubOptions are read, and
    /// _master before MasterEquipmentSeriesId and the reset group.
    /// </summary>
    private ModelEquipment(Struct.Equipment equipment, Masters masters, long masterId, long mainOptionId)
    {
        (UserData, _masters) = (equipment, masters);
        _master = masters.Equipment.Find(masterId)
            ?? throw new MissingRowException("Equipment [masterEquipmentId]", masterId);
        _mainOption = masters.EquipmentMainOption.Find(mainOptionId)
            ?? throw new MissingRowException(nameof(MasterEquipmentMainOption), EquipmentId);
        _mainOptionStatuses = masters.EquipmentMainOptionStatus.GroupIdIndexer
            .Require(_mainOption.MainOptionStatusGroupId, nameof(MasterEquipmentMainOptionStatus));
        // Keeps the order of the row, which CreateSubOptionEntity relies on for its index.
        ModelEquipmentSubOptions = Array.ConvertAll(SubOptions, option =>
            new ModelEquipmentSubOption(masters.EquipmentSubOption.Require(option.masterEquipmentSubOptionId), option));
        MasterEquipmentSeries = masters.EquipmentSeries.Find(MasterEquipmentSeriesId)
            ?? throw new MissingRowException("EquipmentSeries [masterEquipmentSeriesId]", MasterEquipmentSeriesId);
        _resets = masters.EquipmentReset.MasterEquipmentResetGroupIdIndexer
            .Require(_master.MasterEquipmentResetGroupId, "EquipmentResetGroupId");
    }

    public Struct.Equipment UserData { get; }
    public string EquipmentId => UserData.equipmentId ?? "";

    /// <summary>Who wears it; empty for nobody.</summary>
    public string CharacterId => UserData.characterId ?? "";

    public int CurrentExp => UserData.exp;
    public int CurrentLevel => UserData.level;
    public int CurrentRarity => UserData.rarity;
    public bool IsLocked => UserData.isLocked;
    public long RegisteredAt => UserData.registeredAt;
    public bool IsFixedEquipment => UserData.masterFixedEquipmentId > 0;
    /// <summary>
    /// With BeforeLevel, the state before the last update; 0 where the model was built without a
    /// predecessor.
    /// </summary>
    public int BeforeExp { get; set; }
    public int BeforeLevel { get; set; }

    public long MasterEquipmentId => _master.MasterEquipmentId;
    public string Name => _master.Name;
    public string IconPath => _master.IconPath ?? "";
    public EquipmentType EquipmentType => _master.EquipmentType;

    /// <summary>
    /// The cap at the present rarity, whereas MaxLevel is the cap at rarity 6.
    /// </summary>
    public int CurrentMaxLevel => GetMaxLevel(CurrentRarity);
    public int MaxLevel => GetMaxLevel((int)Rarity.Rarity_6);
    /// <summary>
    /// At or above the cap, so a level beyond it counts as full too.
    /// </summary>
    public bool IsLevelMax => CurrentLevel >= CurrentMaxLevel;
    [Spare] public bool CanRefine => !IsLevelMax;
    public int CurrentMaxExp => GetRequiredExp(CurrentMaxLevel);
    public int Price => GetPrice();

    /// <summary>With <see cref="RequiredLucreValue"/>, what a reset costs.</summary>
    public int RequiredItemAmount => ResetCost?.RequiredItemAmount ?? 0;

    public int RequiredLucreValue => ResetCost?.RequiredLucreValue ?? 0;

    /// <summary>
    /// Null where the group has no row for the current rarity; both costs are then 0.
    /// </summary>
    private MasterEquipmentReset? ResetCost => _resets.FirstOrDefault(row => (int)row.Rarity == CurrentRarity);

    /// <summary>
    /// Made anew at each call, from the rarity in the row.
    /// </summary>
    private EquipmentGrowth Growth => new(CurrentRarity, _masters);
    private LevelCurve Levels => Growth.Levels;

    public int GetMaxLevel(int rarity) => new EquipmentGrowth(rarity, _masters).MaxLevel;

    /// <summary>The cap doesn't apply.</summary>
    public int GetLevelByExp(int exp) => Levels.LevelAt(exp);

    /// <summary>
    /// Read from the curve of the current rarity, also when the level asked for is another than the
    /// piece's own.
    /// </summary>
    public int GetRequiredExp(int level) => Levels[level].RequiredExp;
    /// <summary>
    /// The check for the cap looks at the piece's own level, not at the arguments: a full piece
    /// gives 0 whatever is passed.
    /// </summary>
    public int GetRequiredExpToNextLevel(int level, int exp) => IsLevelMax ? 0 : Levels.ExpToLeave(level, exp);
    public int GetRequiredExpWithinNextLevel() => IsLevelMax ? 0 : Levels.Span(CurrentLevel);
    /// <summary>
    /// Counts from the experience the piece has now, so toExp is a total and not an amount to add.
    /// </summary>
    public int GetRefineCostFromExp(int toExp) => Levels.RefineCost(CurrentExp, toExp, CurrentMaxLevel);
    public int GetPrice() => Growth.Price(CurrentLevel);

    /// <summary>The experience that it gives as material.</summary>
    public int GetBaseExp() => Growth.BaseExp;

    /// <summary>What a request says of the piece.</summary>
    public Struct.Equipment CreateUserData() =>
        new() { equipmentId = UserData.equipmentId, characterId = UserData.characterId, isLocked = IsLocked };

    public override string ToString() => $"{Name}, level {CurrentLevel}";
}
