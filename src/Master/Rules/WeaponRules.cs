namespace Tarnel.Master;

public static class WeaponRules
{
    /// <summary>Whether a character may take it in place of its own.</summary>
    public static bool Fits(this MasterWeapon weapon, MasterCharacter character) =>
        weapon.CustomWeaponType == CustomWeaponType.AllRarity
        && weapon.WeaponType == character.WeaponType
        && weapon.MasterWeaponId != character.MasterWeaponId
        && (weapon.MasterIdentityId == 0 || weapon.MasterIdentityId == character.MasterIdentityId);

    /// <summary>Anybody's, and so only one character's at a time.</summary>
    public static bool IsShared(this MasterWeapon weapon) =>
        weapon.CustomWeaponType != CustomWeaponType.Default && weapon.MasterIdentityId == 0;
}
