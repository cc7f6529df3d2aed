/*
 * Answers what weapon a character holds, preferring the player's own over the default one, and
 * falls back to 0 or an empty string where there is neither. WeaponLevel is set apart from the
 * weapon and supplies only the damage rate.
 */
namespace Tarnel.Models;

// Without a weapon of the player's it holds its own, whose passive skill doesn't count.
public sealed partial class ModelCharacter
{
    /// <summary>
    /// Fixed once the model is built, so another weapon takes a new model; the level beside it can
    /// be replaced in place.
    /// </summary>
    public ModelWeapon? Weapon { private get; init; }
    public ModelUserWeaponLevel? WeaponLevel { private get; set; }

    public int DefaultWeaponType => (int)(DefaultWeapon?.WeaponType ?? 0);
    public long DefaultMasterWeaponId => DefaultWeapon?.MasterWeaponId ?? 0;

    public long EquippedMasterWeaponId => GetEquippedMasterWeapon()?.MasterWeaponId ?? 0;
    public string EquippedWeaponName => GetEquippedMasterWeapon()?.Name ?? "";
    public string EquippedWeaponDescription => GetEquippedMasterWeapon()?.Description ?? "";
    public int EquippedWeaponType => (int)(GetEquippedMasterWeapon()?.WeaponType ?? 0);
    [Spare] public long EquippedWeaponMasterIdentityId => GetEquippedMasterWeapon()?.MasterIdentityId ?? 0;
    [Spare] public CustomWeaponType EquippedCustomWeaponType => GetEquippedMasterWeapon()?.CustomWeaponType ?? 0;
    /// <summary>
    /// Reads Weapon directly and not GetEquippedMasterWeapon, which keeps a default weapon's skill
    /// out.
    /// </summary>
    public long EquippedWeaponMasterPassiveSkillId => Weapon?.MasterPassiveSkillId ?? 0;

    public MasterWeapon? GetEquippedMasterWeapon() => Weapon?.MasterWeapon ?? DefaultWeapon;
    public float WeaponLevelDamageRate(AttackGroup attackGroup) => WeaponLevel?.DamageRate(attackGroup) ?? 0;

    [Spare] public (EfficacyStatusType Type, string Text) GetWeaponPassiveSkillData() =>
        Weapon?.GetPassiveSkillData() ?? (EfficacyStatusType.None, "");
}
