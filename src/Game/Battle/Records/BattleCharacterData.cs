/*
 * Assembles a team member's data from the player's own parameters or from the master tables alone.
 * Both constructors call Take first, which fetches the character's Data; the later steps then
 * write statuses, AI paths and skills into that object. Load and SetupAiMode read the finished
 * Data and the AI target to build and steer the unit, so changes made to them after loading may
 * come too late.
 */
namespace Tarnel.Battle;

/// <summary>One member of a team: what it brings to the battle and, once loaded, its unit.</summary>
public sealed partial class BattleCharacterData()
{
    public const string LotteryTrialNpcAiAssetPath = "AI/LotteryTrialCharacter/AI_NPC";

    /// <summary>
    /// Null for a member built from the tables as well as for an empty one; Clone chooses its
    /// constructor by this.
    /// </summary>
    private readonly OutGameParameters? _outGameParameters;
    private readonly bool _lotteryTrial;
    private readonly AITarget _aiTarget;

    /// <summary>A character that the player owns, or borrows. Without one the member is empty.</summary>
    public BattleCharacterData(
        long characterId, OutGameParameters? outGameParameters, int level = 0, bool lotteryTrial = false,
        bool isMultiSetup = false, long weaponId = 0) : this()
    {
        // Missing parameters leave the member empty even if the id is valid: CharacterId stays 0
        // and nothing below is taken over.
        if (outGameParameters is not { } own || !Take(characterId)) return;
        (_outGameParameters, _lotteryTrial) = (own, lotteryTrial);
        (Level, MultiSetup, WeaponId) = (level, isMultiSetup, weaponId);
        // A target type not listed here falls to NONE instead of failing.
        _aiTarget = own.strategyTargetType switch
        {
            StrategyTargetType.Nearby => AITarget.COMBAT_NEAR,
            StrategyTargetType.Same => AITarget.COMBAT_SAME,
            StrategyTargetType.Another => AITarget.COMBAT_ANOTHER,
            StrategyTargetType.Boss => AITarget.COMBAT_BOSS,
            _ => AITarget.NONE,
        };
        // These steps need the Data fetched by Take, and TakePolicy also reads _lotteryTrial, so
        // both must be set before this point.
        TakeStatuses(own);
        TakePolicy(own.strategyPolicyType);
        TakeSkills(own.specialSkillLevelId, own.skill1LevelId, own.skill2LevelId);
    }

    /// <summary>A character as the tables have it, at level 1.</summary>
    public BattleCharacterData(long characterId, Vector3 spawnPosition, Direction spawnDirection) : this()
    {
        (SpawnPosition, SpawnDirection) = (spawnPosition, spawnDirection);
        // The placement is stored before this check, so an empty member keeps it too.
        if (!Take(characterId)) return;
        // Without rows for the character the list is empty, each lookup gives 0, and TakeSkills
        // leaves that skill as Data has it.
        var levels = BattleMaster.Instance.GetSkillLevelData(characterId) ?? [];
        TakeSkills(First(SkillNumber.Special), First(SkillNumber.Skill_1), First(SkillNumber.Skill_2));

        long First(SkillNumber number) =>
            Array.FindLast(levels, row => row.SkillType == number && row.SkillLevel == 1)?.MasterSkillLevelId ?? 0;
    }

    /// <summary>0 for an empty member.</summary>
    public long CharacterId { get; private set; }

    /// <summary>
    /// Load does nothing for a member that fails this, so such a member never gets a unit.
    /// </summary>
    public bool IsValid => CharacterId > 0;
    public string UniqueCharacterId => _outGameParameters?.uniqueCharacterId ?? "";

    /// <summary>Blank for an empty member.</summary>
    public CharacterData Data { get; private set; } = new();

    /// <summary>
    /// Set only from the parameters' constructor; a member built from the tables reports 0,
    /// although its skills are looked up at level 1.
    /// </summary>
    public int Level { get; }

    /// <summary>0 stands for the character's own weapon.</summary>
    public long WeaponId { get; private set; }

    public int CombatPower => _outGameParameters?.combatPower ?? 0;
    public int CurrentRarity => (int)Data.Rarity;
    public StrategySkillType StrategySkillType => _outGameParameters?.strategySkillType ?? default;
    public StrategySpecialAtkType StrategySpecialAtkType => _outGameParameters?.strategySpecialAtkType ?? default;
    public StrategySwitchType StrategySwitchType => _outGameParameters?.strategySwitchType ?? default;

    /// <summary>In co-op play there are no cut-ins, and so no card.</summary>
    public bool MultiSetup { get; set; }

    public Vector3 SpawnPosition { get; set; }
    public Direction SpawnDirection { get; set; } = Direction.Left;
    public float CurrentChargePoint { get; set; }

    /// <summary>The same member before any battle.</summary>
    public BattleCharacterData Clone()
    {
        // Building anew repeats the table lookups and leaves the unit, its AI and the charge
        // points behind. An empty member goes through the first branch with id 0 and comes out
        // empty again.
        var copy = _outGameParameters is null
            ? new BattleCharacterData(CharacterId, SpawnPosition, SpawnDirection)
            : new BattleCharacterData(CharacterId, _outGameParameters, Level, _lotteryTrial);
        (copy.MultiSetup, copy.WeaponId) = (MultiSetup, WeaponId);
        return copy;
    }

    private bool Take(long characterId)
    {
        // An id below 1 means an empty slot and is no error, whereas a positive id without a row
        // throws below.
        if (characterId < 1) return false;
        CharacterId = characterId;
        Data = BattleMaster.Instance.GetCharacterData(characterId)
            ?? throw new MissingRowException(nameof(MasterCharacter), characterId);
        return true;
    }

    private void TakeStatuses(OutGameParameters own)
    {
        Data.Rarity = (Rarity)own.currentRarity;
        // Replaces the whole status block from the tables, so a status not named here falls back
        // to its type's default.
        Data.UnitData.StatusData = new()
        {
            Hp = own.hp, Mp = own.mp, PhyAtk = own.phyAtk, PhyDef = own.phyDef, MagAtk = own.magAtk,
            MagDef = own.magDef, Luck = own.luck, SpiritMagicLevel = own.spiritMagicLevel,
        };
        Data.WeaponLevelNormalDamageRate = own.weaponLevelNormalDamageRate;
        Data.WeaponLevelSkillDamageRate = own.weaponLevelSkillDamageRate;
        Data.WeaponLevelSpecialDamageRate = own.weaponLevelSpecialDamageRate;
        Data.EquipmentEfficacies = [.. own.equipmentParameters.Select(EfficacyOf)];
        // Ids of 0 or less are skipped, and OfType drops those without a row: from 7, 0 and 9,
        // with no row for 9, only 7 remains.
        Data.PassiveSkills =
        [
            .. own.passiveSkillIds.Where(id => id > 0).Select(BattleMaster.Instance.GetPassiveSkillData)
                .OfType<PassiveSkillData>(),
        ];
        foreach (var passive in Data.PassiveSkills) passive.DisableVisibility();
    }

    /// <summary>
    /// Turns one equipment parameter into an efficacy on the wearer, with effect, sound and icon
    /// off. Ratio values go to group 1, all other value types to group 2.
    /// </summary>
    private static EquipmentEfficacyData EfficacyOf(EquipmentParameter parameter) => new()
    {
        EfficacyTarget = EfficacyTarget.Self,
        StatusEfficacyData = new()
        {
            Id = parameter.id, Type = parameter.efficacyType, ValueType = parameter.valueType, Value = parameter.value,
            GroupId = parameter.valueType == EfficacyValueType.Ratio ? 1 : 2,
            EnableEffect = false, EnableSound = false, EnableIcon = false,
        },
    };

    private void TakePolicy(StrategyPolicyType policy)
    {
        // An undefined policy keeps both paths from the tables, and a trial character then doesn't
        // get its trial AI either.
        if (!Enum.IsDefined(policy)) return;
        // Appends to the stored path, so this may run only once per Data object: a second run
        // would add the suffix twice and name a different asset.
        Data.AutoAiAssetPath += $"_{policy}";
        // The trial path is used as it is, without the policy suffix; otherwise the NPC path gets
        // the same ending as the auto one.
        Data.NpcAiAssetPath = _lotteryTrial ? LotteryTrialNpcAiAssetPath : $"{Data.NpcAiAssetPath}_{policy}";
    }

    private void TakeSkills(long specialLevelId, long skill1LevelId, long skill2LevelId)
    {
        var tables = BattleMaster.Instance;
        // Technique and ratio are replaced together, since Load hands both to the unit under the
        // same skill number. An id of 0 leaves the pair untouched.
        if (specialLevelId > 0)
            (Data.SpecialAttack, Data.SpecialAttackRatio) = tables.GetSpecialAttackData(specialLevelId);
        if (skill1LevelId > 0) (Data.Skill1, Data.Skill1Ratio) = tables.GetSkillData(skill1LevelId);
        if (skill2LevelId > 0) (Data.Skill2, Data.Skill2Ratio) = tables.GetSkillData(skill2LevelId);
    }
}
