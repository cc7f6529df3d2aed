/*
 * Joins a player's character row with its master rows and exposes the current values, the choices
 * of the player and the values from before the last update. The first constructor resolves the
 * master data; the second runs it on a new row and then carries over equipment, board and the
 * unsent lock, storing the old current values as the Before ones. Most properties read the row on
 * each call, so they need no refreshing. CreateUserData turns the choices back into a row for a
 * request, and IsDirty tells whether the lock differs from the row.
 */
namespace Tarnel.Models;

/// <summary>
/// A character that a player owns. Its row never changes: a newer one makes a new model, which takes over what this
/// one wears and remembers its values for the result screens.
/// </summary>
public sealed partial class ModelCharacter : CharacterCard
{
    public static readonly IReadOnlyList<string> LowRarityIdleMotions =
        ["Battle_IdleAction", "Normal_QtrFront_Idle", "Normal_QtrFront_Idle", "Normal_QtrFront_Idle"];

    public static readonly IReadOnlyList<string> HighRarityIdleMotions = ["Battle_IdleAction"];

    private readonly Struct.Character _userData;
    private readonly MasterCostume? _costume;
    private readonly MasterCharacterImage _limitBreakMaterialImage;

    /// <summary>Joins the master rows. What it wears and its board come from the repositories that hold them.</summary>
    public ModelCharacter(Struct.Character character, MasterCharacter master, Masters masters, string titleBracketsText)
        : base(master, masters, titleBracketsText)
    {
        // The initial lock choice equals the row's, so a fresh model isn't dirty.
        _userData = character;
        IsTemporaryLockStatus = character.isLocked;
        // May find nothing; MasterCostumeId is then 0 and the preview falls back to UIAssetPath.
        _costume = masters.Costume.Find(character.masterCostumeId);

        AwakingMax = Growth.AwakingMax;
        // Without a cap both properties keep their defaults, so CanUsedStatusWater is false.
        if (Growth.StatusWaterMax is { } cap) (CanUsedStatusWater, StatusWaterMax) = (true, cap);
        // Called for its check alone, as the result is dropped.
        masters.CharacterChargePoint.RarityIndexer.Require(master.Rarity, "MasterCharacterChargePointGroup");

        // A character that names no other as its limit break material, with id 0, is shown with
        // its own image.
        var material = LimitBreakMaterialCharacterId > 0
            ? masters.Character.Require(LimitBreakMaterialCharacterId)
            : master;
        _limitBreakMaterialImage = masters.CharacterImage.Require(material.MasterCharacterImageId);
        // The order matters: GetMasterPassiveSkill takes entry 0 for the first skill and entries 1
        // and 2 for the levels of the second. Id 0 becomes null, so that the entry keeps its place
        // without a lookup.
        _passiveSkills = Array.ConvertAll(
            [master.MasterPassiveSkillId1, master.MasterPassiveSkillId2, master.MasterPassiveSkillId3],
            id => id == 0 ? null : masters.PassiveSkill.Require(id));
    }

    /// <summary>Of what it wears, only the costume follows the new row.</summary>
    public ModelCharacter(Struct.Character character, ModelCharacter before)
        : this(character, before.Master, before.Masters, before.TitleBracketsText)
    {
        (Board, Weapon, WeaponLevel, Abyss) = (before.Board, before.Weapon, before.WeaponLevel, before.Abyss);
        (ModelEquipments, ModelMemoryGem) = (before.ModelEquipments, before.ModelMemoryGem);
        TemporaryModelEquipments = before.TemporaryModelEquipments;
        // Replaces the value that the chained constructor took from the new row, so a lock toggled
        // but not yet sent survives an update. If the player locked it and the new row says locked
        // too, IsDirty turns false.
        IsTemporaryLockStatus = before.IsTemporaryLockStatus;

        (BeforeRarity, BeforeExp, BeforeLevel) = (before.CurrentRarity, before.CurrentExp, before.CurrentLevel);
        // Takes the old model's current count, not its Before one, so only one step back is
        // remembered: after updates from 1 to 2 to 3 it holds 2.
        BeforeLimitBreakCount = before.CurrentLimitBreakCount;
        BeforeAumraBoardPanelIds = before.AumraBoardPanelIds;
        BeforeStatusWaterItems = before.CurrentStatusWaterItems;
    }

    /// <summary>
    /// Reuses the same row, so the Before values end up equal to the current ones. The body runs
    /// after the copy and therefore overrides the Abyss taken from the old model.
    /// </summary>
    public ModelCharacter(ModelCharacter before, ModelAbyssCharacter abyss) : this(before._userData, before) =>
        Abyss = abyss;

    public string CharacterId => _userData.characterId ?? "";
    public int CurrentRarity => _userData.rarity;
    public int CurrentExp => _userData.exp;
    public int CurrentLevel => _userData.level;
    public int CurrentLimitBreakCount => _userData.limitBreakCount;
    /// <summary>
    /// An empty string means that no gem is worn, and callers test for that; CreateUserData sends
    /// the row's own value instead, null included.
    /// </summary>
    public string MemoryGemId => _userData.memoryGemId ?? "";
    public long RegisteredAt => _userData.registeredAt;
    public bool IsLocked => _userData.isLocked;

    /// <summary>The lock as the player has set it on the screen, perhaps not yet sent.</summary>
    public bool IsTemporaryLockStatus { get; set; }

    /// <summary>
    /// Stays 0 on a model built straight from a row, as do the three after it, until a caller sets
    /// them.
    /// </summary>
    public int BeforeRarity { get; set; }
    public int BeforeExp { get; set; }
    public int BeforeLevel { get; set; }
    public int BeforeLimitBreakCount { get; set; }

    public int MasterCharacterLevelGroupId => Master.MasterCharacterLevelGroupId;
    public long LimitBreakMaterialCharacterId => Master.LimitbreakMaterialCharacterId;
    [Spare] public long LimitBreakTargetCharacterId => Master.LimitbreakTargetCharacterId;
    public string LimitBreakMaterialThumbnail => _limitBreakMaterialImage.Thumbnail ?? "";
    public string HomeConversationPath => Master.HomeConversationPath ?? "";

    public long MasterCostumeId => _costume?.MasterCostumeId ?? 0;
    /// <summary>
    /// Also falls back when the costume exists but has no path of its own.
    /// </summary>
    public override string UnitPreviewAssetPath => _costume?.AssetPath ?? UIAssetPath;
    public IReadOnlyList<string> IdleMotions => CurrentRarity < 4 ? LowRarityIdleMotions : HighRarityIdleMotions;

    /// <summary>
    /// Goes by the row's rarity, which the player's character has now, not by the master's; without
    /// a matching row the ratio is 0.
    /// </summary>
    public int CurrentAttributeChargePointRatio => Masters.CharacterChargePoint.RarityIndexer[(Rarity)CurrentRarity]
        .FirstOrDefault()?.AttributeChargePointRatio ?? 0;

    public long[] StrategyIds => [.. _userData.masterCharacterStrategyIds ?? []];
    public StrategyTargetType StrategyTarget => (StrategyTargetType)Strategy(StrategyCategory.Target);
    public StrategyPolicyType StrategyPolicy => (StrategyPolicyType)Strategy(StrategyCategory.Policy);
    public StrategySpecialAtkType StrategySpecialAtk => (StrategySpecialAtkType)Strategy(StrategyCategory.SpecialAtk);
    public StrategySkillType StrategySkill => (StrategySkillType)Strategy(StrategyCategory.Skill);
    public StrategySwitchType StrategySwitch => (StrategySwitchType)Strategy(StrategyCategory.Switch);

    public int Price => Growth.Price(CurrentRarity, CurrentLevel);

    public long[] SellItemLotteryBlackTazloCoinRewardIds => SaleRewardIds(Master.MasterSellItemLotteryGroupId1);
    public long[] SellItemLotteryStatusWaterRewardIds => SaleRewardIds(Master.MasterSellItemLotteryGroupId2);

    /// <summary>What selling it may bring besides gold.</summary>
    public long[] SellItemLotteryRewardIds =>
        [.. SellItemLotteryBlackTazloCoinRewardIds, .. SellItemLotteryStatusWaterRewardIds];

    public ModelAumraBoard? Board { internal get; init; }
    [Spare] public string AumraBoardName => Board?.AumraBoardName ?? "";
    public ModelAumraBoardPanel[] ModelAumraBoardPanels => Board?.ModelAumraBoardPanels ?? [];

    /// <summary>Those that are unlocked.</summary>
    public long[] AumraBoardPanelIds => [.. Unlocked];

    /// <summary>
    /// Empty until a model takes over from another one. It then holds a copy of the old panel ids,
    /// as AumraBoardPanelIds builds a new array on each call.
    /// </summary>
    public long[] BeforeAumraBoardPanelIds { get; set; } = [];

    /// <summary>
    /// Hands out the row's own array without copying, so code that uses it must not write to it.
    /// </summary>
    internal long[] Unlocked => _userData.masterAumraBoardPanelIds ?? [];

    public bool IsDirty() => IsLocked != IsTemporaryLockStatus;

    /// <summary>
    /// The player's choices come first, in the order of their ids, and the base class decides only
    /// if none has the category. An id without a row gives null, which matches no category and is
    /// skipped.
    /// </summary>
    public override MasterCharacterStrategy? GetMasterStrategy(StrategyCategory category) =>
        StrategyIds.Select(Masters.CharacterStrategy.Find).FirstOrDefault(row => row?.Category == category)
        ?? base.GetMasterStrategy(category);

    /// <summary>The whole row, for whoever wants to change it.</summary>
    public Struct.Character CopyUserData() => _userData with { };

    /// <summary>What a request says of the character: all that the player chooses.</summary>
    public Struct.Character CreateUserData() => new()
    {
        characterId = CharacterId,
        masterWeaponId = EquippedMasterWeaponId,
        masterCostumeId = MasterCostumeId,
        masterCharacterStrategyIds = StrategyIds,
        memoryGemId = _userData.memoryGemId,
        equipmentIds = [.. ModelEquipments.Select(piece => piece.EquipmentId)],
        statusItems = _userData.statusItems,
        isLocked = IsTemporaryLockStatus,
    };

    public override string ToString() => $"{Name}, rarity {CurrentRarity}, level {CurrentLevel}";

    /// <summary>
    /// Gives 0 where neither the player nor the base class has a strategy of that category; the
    /// properties above cast that to their enum.
    /// </summary>
    private int Strategy(StrategyCategory category) => GetMasterStrategy(category)?.Type ?? 0;

    private long[] SaleRewardIds(long groupId) =>
        [.. Masters.SellItemLottery.MasterSellItemLotteryGroupIdIndexer[groupId].Select(row => row.MasterRewardId)];
}
