/*
 * Flattens a character, its memory gem and its title into plain numbers and ids that a battle can
 * read without those models. The constructor fills it in one go: statuses, skills, strategy, then
 * equipment. Each step reads the models and writes fields that no other step touches, so none
 * depends on another having run. The numbers are a snapshot, and a later change of the character's
 * level or gem shows only in a newly built one.
 */
namespace Tarnel.Models;

/// <summary>
/// What a battle needs of an owned character, as it is at the sortie. It also travels to other players.
/// </summary>
public sealed class OutGameParameters()
{
    /// <summary>With the memory gem's, without what equipment and passive skills add.</summary>
    public int hp, mp, phyAtk, phyDef, magAtk, magDef, luck;

    /// <summary>
    /// The spirit magic level comes from the gem alone, and the combat power is handed in by the
    /// caller, not worked out from the statuses here.
    /// </summary>
    public int spiritMagicLevel, combatPower, currentRarity;
    public float weaponLevelNormalDamageRate, weaponLevelSkillDamageRate, weaponLevelSpecialDamageRate;

    /// <summary>The memory gem's, its own two, the weapon's and the title's; 0 for one that is missing.</summary>
    public long[] passiveSkillIds = [];

    public EquipmentParameter[] equipmentParameters = [];
    public StrategyTargetType strategyTargetType;
    public StrategyPolicyType strategyPolicyType;
    public StrategySpecialAtkType strategySpecialAtkType;
    public StrategySkillType strategySkillType;
    public StrategySwitchType strategySwitchType;
    public long specialSkillLevelId, skill1LevelId, skill2LevelId, skill3LevelId;
    public string uniqueCharacterId = "";

    /// <summary>
    /// Without a character it stays as the empty constructor leaves it, with zeros, empty arrays
    /// and an empty id; even the combat power passed in is dropped.
    /// </summary>
    public OutGameParameters(ModelCharacter? character, ModelMemoryGem? gem, ModelTitle? title, int combatPower)
        : this()
    {
        if (character is null) return;
        (uniqueCharacterId, currentRarity) = (character.CharacterId, character.CurrentRarity);
        this.combatPower = combatPower;
        TakeStatuses(character, gem);
        TakeSkills(character, gem, title);
        TakeStrategy(character);
        // The effects of each piece come first, flattened into one list, and those of equipment
        // sets follow.
        equipmentParameters =
        [
            .. character.ModelEquipments.SelectMany(piece => piece.GetEquipmentOutGameParameters()),
            .. character.GetEquipmentSetSeriesEffects(),
        ];
    }

    private void TakeStatuses(ModelCharacter character, ModelMemoryGem? gem)
    {
        // A missing gem counts as 0 in each sum: 1000 hp with a gem of 200 gives 1200, without one
        // 1000.
        hp = character.Hp + (gem?.CurrentHp ?? 0);
        mp = character.Mp + (gem?.CurrentMp ?? 0);
        phyAtk = character.PhyAtk + (gem?.CurrentPhyAtk ?? 0);
        phyDef = character.PhyDef + (gem?.CurrentPhyDef ?? 0);
        magAtk = character.MagAtk + (gem?.CurrentMagAtk ?? 0);
        magDef = character.MagDef + (gem?.CurrentMagDef ?? 0);
        luck = character.Luck + (gem?.CurrentLuck ?? 0);
        spiritMagicLevel = gem?.CurrentSpiritMagicLevel ?? 0;
        weaponLevelNormalDamageRate = character.WeaponLevelDamageRate(AttackGroup.Normal);
        weaponLevelSkillDamageRate = character.WeaponLevelDamageRate(AttackGroup.Skill);
        weaponLevelSpecialDamageRate = character.WeaponLevelDamageRate(AttackGroup.Special);
    }

    private void TakeSkills(ModelCharacter character, ModelMemoryGem? gem, ModelTitle? title)
    {
        // A gem may bring several ids and a missing one brings none, so the places of the ids
        // behind it move. With two from the gem, the character's own stand at 2 and 3 and the
        // weapon's at 4.
        passiveSkillIds =
        [
            .. gem?.MasterPassiveSkillIds ?? [],
            character.GetPassiveSkillId(PassiveSkillNumber.PassiveSkill1),
            character.GetPassiveSkillId(PassiveSkillNumber.PassiveSkill2),
            character.EquippedWeaponMasterPassiveSkillId,
        ];
        if (title is not null) passiveSkillIds = [.. passiveSkillIds, title.MasterPassiveSkillId];
        specialSkillLevelId = LevelId(SkillNumber.Special);
        skill1LevelId = LevelId(SkillNumber.Skill_1);
        skill2LevelId = LevelId(SkillNumber.Skill_2);

        // A skill for which the character has no current level gets the id 0.
        long LevelId(SkillNumber number) => character.GetCurrentMasterSkillLevel(number)?.MasterSkillLevelId ?? 0;
    }

    private void TakeStrategy(ModelCharacter character)
    {
        strategyTargetType = character.StrategyTarget;
        strategyPolicyType = character.StrategyPolicy;
        strategySpecialAtkType = character.StrategySpecialAtk;
        strategySkillType = character.StrategySkill;
        strategySwitchType = character.StrategySwitch;
    }
}
