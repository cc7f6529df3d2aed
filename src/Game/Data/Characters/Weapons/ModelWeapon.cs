/*
 * Wraps the master row of an owned weapon and describes its passive skill in words. It holds no
 * level or other state of its own, so the models of one weapon differ in nothing.
 */
namespace Tarnel.Models;

/// <summary>A weapon that the player owns; there is at most one of each.</summary>
public sealed class ModelWeapon(MasterWeapon master, Masters masters)
{
    public MasterWeapon MasterWeapon => master;
    public long MasterWeaponId => master.MasterWeaponId;
    public string Name => master.Name;
    public string Description => master.Description;
    public WeaponType WeaponType => master.WeaponType;
    public string EquipmentPath => master.EquipmentPath ?? "";
    public string IconPath => master.IconPath ?? "";
    public Rarity Rarity => master.Rarity;

    /// <summary>Whose it is; 0 for anybody's.</summary>
    public long MasterIdentityId => master.MasterIdentityId;

    public long MasterPassiveSkillId => master.MasterPassiveSkillId;
    public CustomWeaponType CustomWeaponType => master.CustomWeaponType;

    /// <summary>The status that its skill's first efficacy raises for good, and by how much.</summary>
    public (EfficacyStatusType Type, string Text) GetPassiveSkillData()
    {
        var skill = masters.PassiveSkill.Find(MasterPassiveSkillId);
        // A missing skill becomes group id 0 and is left to the next check, which also rejects a
        // null group.
        var group = masters.EfficacyGroup.Find(skill?.MasterEfficacyGroupId ?? 0);
        // Only the first efficacy is looked at, and only if it targets Self. ModelCharacter sums
        // the skill's other slots and targets as well, so the text can name less than what counts.
        if (group is not { EfficacyTarget1: EfficacyTarget.Self, EfficacyCategory1: EfficacyCategory.Status }
            || masters.EfficacyStatus.Find(group.MasterEfficacyId1) is not { Duration: 0 } row)
            return (EfficacyStatusType.None, "");

        // A ratio is floored before formatting, so 12.7 percent shows as 12.
        var text = row.EfficacyValueType == EfficacyValueType.Ratio
            ? Wording.Culture.Percent(Math.Floor(PassiveEffects.Percent(row.Value)))
            : Wording.Culture.Number(row.Value);
        return (row.EfficacyStatusType, text);
    }

    [Spare] public Struct.Weapon CreateUserData() => new() { masterWeaponId = MasterWeaponId };
    public override string ToString() => Name;
}
