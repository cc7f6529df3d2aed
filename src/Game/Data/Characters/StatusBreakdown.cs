namespace Tarnel.Models;

/// <summary>
/// One status of a character, by where it comes from. Bonuses are reckoned on its own value and the gem's.
/// </summary>
/// <param name="Own">From level, limit breaks and board.</param>
/// <param name="Equipment">With the effects of sets.</param>
public readonly record struct StatusBreakdown(
    int Own, int Water, int Gem, int GemPassive, int Equipment, int Passive, int Weapon)
{
    public int Total => Own + Gem + Bonus;

    /// <summary>What is shown beside the total.</summary>
    public int Bonus => Water + GemPassive + Equipment + Passive + Weapon;

    public static StatusBreakdown Of(ModelCharacter character, ModelMemoryGem? gem, StatusType type)
    {
        var (own, water) = (character.GetCurrentStatusParamValue(type), character.GetCurrentStatusWaterValue(type));
        var ofGem = gem?.GetCurrentStatusParamValue(type) ?? 0;
        var (effect, basis) = ((EfficacyStatusType)type, own + ofGem);
        return new(
            own - water, water, ofGem, gem?.GetTotalValueWithPassiveSkill(type, basis) ?? 0,
            character.GetEquipmentTotalParam(effect, basis) + character.GetEquipmentSetSeriesEffectsTotalParam(
                effect, basis),
            character.GetPassiveSkillTotalParam(effect, basis),
            character.GetWeaponPassiveSkillTotalParam(effect, basis));
    }

    /// <summary>With the pieces that it tries on in the place of those that it wears.</summary>
    public StatusBreakdown WithTriedOn(ModelCharacter character, StatusType type)
    {
        var (effect, basis) = ((EfficacyStatusType)type, Own + Water + Gem);
        var pieces = character.GetEquipmentTotalParam(effect, basis, [.. character.TemporaryModelEquipments]);
        return this with { Equipment =
            pieces + character.GetTemporaryEquipmentSetSeriesEffectsTotalParam(effect, basis) };
    }
}
