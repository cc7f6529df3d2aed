namespace Tarnel.Battle;

/// <summary>
/// Weighs another player's people by the tables, before they are let into a fight: what he shows of them is his program's
/// word.
/// </summary>
public static class GuestFighter
{
    private const int MostEquipmentParameters = 100, MostOfParameter = 20_000;
    private const float MostDamageRate = 10;

    /// <summary>Whether anybody has such a fighter. A material has no figure for the field.</summary>
    public static bool IsKnown(MultiCharacterInfo? shown, Masters masters) =>
        masters.Character.Find(shown?.MasterCharacterId ?? 0) is { } row && row.CanFight();

    /// <summary>Nobody is stronger, or carries what he can't hold.</summary>
    public static void Cut(MultiCharacterInfo shown, Masters masters)
    {
        var row = masters.Character.Require(shown.MasterCharacterId);
        var growth = new CharacterGrowth(row, masters);
        shown.Level = Math.Clamp(shown.Level, 1, Math.Max(growth.LastCap, growth.CapOf(growth.MaxAwakeRarity)));
        if (masters.Weapon.Find(shown.MasterWeaponId)?.Fits(row) != true) shown.MasterWeaponId = 0;

        var (own, most) = (shown.OutGameParameters, growth.AwakingMax);
        own.currentRarity = Math.Clamp(own.currentRarity, 1, growth.MaxAwakeRarity);
        own.hp = Math.Max(1, Within(own.hp, most.Hp));
        own.mp = Within(own.mp, most.Mp);
        (own.phyAtk, own.phyDef) = (Within(own.phyAtk, most.PhyAtk), Within(own.phyDef, most.PhyDef));
        (own.magAtk, own.magDef) = (Within(own.magAtk, most.MagAtk), Within(own.magDef, most.MagDef));
        own.luck = Within(own.luck, most.Luck);
        own.weaponLevelNormalDamageRate = Math.Clamp(own.weaponLevelNormalDamageRate, 0, MostDamageRate);
        own.weaponLevelSkillDamageRate = Math.Clamp(own.weaponLevelSkillDamageRate, 0, MostDamageRate);
        own.weaponLevelSpecialDamageRate = Math.Clamp(own.weaponLevelSpecialDamageRate, 0, MostDamageRate);
        own.equipmentParameters =
        [
            .. own.equipmentParameters.Take(MostEquipmentParameters)
                .Where(parameter => parameter is { value: >= -MostOfParameter and <= MostOfParameter }),
        ];

        // With water and a memory gem it may be more than alone, but never twice as much.
        static int Within(int value, int awakened) => Math.Clamp(value, 0, 2 * awakened);
    }
}
