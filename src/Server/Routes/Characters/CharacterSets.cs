/*
 * Saves the settings of several characters at once. Every row is checked against its character and
 * written to it in turn, and the rule that spans characters, on shared weapons, is checked after
 * the last. MayCarry and MayWear hold the rules for a single weapon or costume.
 */
namespace Tarnel.Server.Routes;

/// <summary>Of each row it reads the weapon, the costume, the strategies and the lock.</summary>
sealed class CharacterSets : Route<Request.Character.Sets, Response.Character.Sets>
{
    protected override Response.Character.Sets Answer(Request.Character.Sets request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.InvalidInputData);
        var changed =
            Array.ConvertAll(rules.Distinct(request.characters?.Select(row => row?.characterId)), rules.Owned);
        // Rows and characters are paired by position, which holds as long as Distinct keeps the
        // order and the number of ids.
        foreach (var (character, wanted) in changed.Zip(request.characters!))
        {
            var row = rules.RowOf(character);
            // A weapon that stays the same isn't checked, so a character in the abyss can still
            // change its costume, strategies or lock.
            if (wanted.masterWeaponId != character.masterWeaponId
                && (rules.IsInAbyss(character) || !MayCarry(row, wanted.masterWeaponId, call)))
                throw new Refused(ErrorCode.WeaponCanNotEquip, "It can't take this weapon");
            // Costume 0 stands for none and needs no check.
            if (wanted.masterCostumeId != 0 && !MayWear(row, wanted.masterCostumeId, call))
                throw new Refused(ErrorCode.CostumeCanNotEquip, "It can't wear this costume");
            // Find gives null for an unknown id and OfType drops it. Three ids with one unknown,
            // or with two of one category, leave 2 and are refused.
            var strategies =
                Array.ConvertAll(wanted.masterCharacterStrategyIds ?? [], call.Master.CharacterStrategy.Find);
            rules.Require(
                strategies.OfType<MasterCharacterStrategy>().DistinctBy(strategy => strategy.Category)
                    .Count() == strategies.Length,
                "A strategy is unknown, or two are of one category");

            (character.masterWeaponId, character.masterCostumeId) = (wanted.masterWeaponId, wanted.masterCostumeId);
            (character.masterCharacterStrategyIds, character.isLocked) =
                (wanted.masterCharacterStrategyIds ?? [], wanted.isLocked);
        }
        // Counting waits until all rows are written so that two characters can swap weapons in one
        // request. Halfway through, both would carry the same one.
        var carried = call.Player.characters.CountBy(character => character.masterWeaponId);
        if (carried.Any(weapon => weapon.Value > 1 && call.Master.Weapon.Find(weapon.Key)?.IsShared() == true))
            throw new Refused(ErrorCode.WeaponCanNotEquip, "Two would carry one weapon");
        return new() { characters = changed };
    }

    /// <summary>
    /// The weapon of the character's own master row needs no owning. Any other must be the player's
    /// and fit the character.
    /// </summary>
    public static bool MayCarry(MasterCharacter character, long weaponId, Call call) =>
        weaponId == character.MasterWeaponId
        || (call.Player.weapons.Exists(owned => owned.masterWeaponId == weaponId)
        && call.Master.Weapon.Require(weaponId).Fits(character));

    /// <summary>
    /// Unlike a weapon, a costume has no exception for a default: it must be owned and made for the
    /// same identity.
    /// </summary>
    public static bool MayWear(MasterCharacter character, long costumeId, Call call) =>
        call.Player.costumes.Exists(owned => owned.masterCostumeId == costumeId)
        && call.Master.Costume.Require(costumeId).MasterIdentityId == character.MasterIdentityId;
}
