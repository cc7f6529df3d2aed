/*
 * Conditions about what the owner's hits did in the current frame. Most read
 * Controller.AttackCollection, which pairs each victim with the damages dealt to it, and compare
 * with the parameter Which. Some let the first entry decide, while those derived from
 * DealtCondition accept any hit that matches. None keeps anything between calls, so the answer
 * depends only on the moment of asking.
 */
namespace Tarnel.Battle;

/// <summary>
/// Character is null for an owner that isn't a character, and the pattern then answers false.
/// </summary>
public sealed class OnDamageCondition : PassiveSkillCondition
{
    public override bool IsSuccess() => Character is { HitDamageCollection.Count: > 0 };
}

public sealed class OnAttackCondition : PassiveSkillCondition
{
    /// <summary>
    /// An enemy that hits gets false here, as only characters count.
    /// </summary>
    public override bool IsSuccess() => Controller.IsCharacter && HasDealt;
}

public sealed class DefeatEnemyCondition : PassiveSkillCondition
{
    /// <summary>
    /// Counts defeated units, not hits; as above, an owner that isn't a character gets false.
    /// </summary>
    public override bool IsSuccess() => Character is { DefeatUnitCount: > 0 };
}

/// <summary>The first enemy that the owner hit in this frame is of a kind.</summary>
public sealed class EnemyTypeByDamageCondition : PassiveSkillCondition
{
    public override bool IsSuccess()
    {
        foreach (var (victim, _) in Controller.AttackCollection)
        {
            // Victims that aren't enemies are passed over, but the first enemy settles it: if the
            // second is of the wanted kind and the first isn't, the answer is false.
            if (victim is EnemyUnitController enemy) return enemy.EnemyType == (EnemyType)Which;
        }
        return false;
    }
}

/// <summary>The one who hits is itself an enemy of a kind.</summary>
public sealed class EnemyTypeByAttackCondition : PassiveSkillCondition
{
    public override bool IsSuccess() =>
        HasDealt && Controller is EnemyUnitController enemy && enemy.EnemyType == (EnemyType)Which;
}

/// <summary>
/// The ailment is looked for on the owner who hits; EfficacyAilmentTypeByDamageCondition looks for
/// it on the victim.
/// </summary>
public sealed class EfficacyAilmentTypeByAttackCondition : PassiveSkillCondition
{
    public override bool IsSuccess() => HasDealt && Controller.IsAilment((EfficacyAilmentType)Which);
}

/// <summary>The frame's first hit decides: by its category, or by how its weapon strikes.</summary>
public sealed class AttackCategoryByAttackCondition : PassiveSkillCondition
{
    public override bool IsSuccess()
    {
        // Returns in its first round, so later victims are never looked at, even if the first has
        // no damages. Without any victim the loop is skipped.
        foreach (var (_, damages) in Controller.AttackCollection) return damages is [var first, ..] && Matches(first);
        return false;
    }

    /// <summary>
    /// Physical and Magic compare the damage's own category, the other three its weapon. For Slash
    /// a hit with a Sword matches and one with a Bow doesn't, whatever category the damage bears.
    /// </summary>
    private bool Matches(Damage damage) => (AttackCategory)Which switch
    {
        AttackCategory.Physical or AttackCategory.Magic => damage.AttackCategory == (AttackCategory)Which,
        AttackCategory.Blow =>
            damage.WeaponType is WeaponType.Flail or WeaponType.Glove or WeaponType.Staff or WeaponType.Whip,
        AttackCategory.Slash => damage.WeaponType is WeaponType.Axe or WeaponType.Boomerang or WeaponType.Sword,
        AttackCategory.Thrust => damage.WeaponType is WeaponType.Bow or WeaponType.Knife or WeaponType.Lance,
        _ => false,
    };
}

/// <summary>Some hit of the owner in this frame is of a sort.</summary>
public abstract class DealtCondition : PassiveSkillCondition
{
    /// <summary>
    /// Stops at the first match; a frame without hits gives false.
    /// </summary>
    public override bool IsSuccess()
    {
        foreach (var (victim, damages) in Controller.AttackCollection)
        {
            foreach (var damage in damages)
            {
                if (Matches(victim, damage)) return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Sees one damage at a time, so everything that an override demands must be met by the same
    /// hit.
    /// </summary>
    protected abstract bool Matches(UnitController victim, Damage damage);
}

public sealed class EfficacyAilmentTypeByDamageCondition : DealtCondition
{
    /// <summary>
    /// Asks for the victim's ailments at the time of judging; the damage itself plays no part.
    /// </summary>
    protected override bool Matches(UnitController victim, Damage damage) =>
        victim.IsAilment((EfficacyAilmentType)Which);
}

public sealed class AttributeTypeByAttackCondition : DealtCondition
{
    protected override bool Matches(UnitController victim, Damage damage) =>
        damage.AttributeType == (AttributeType)Which;
}

/// <summary>
/// Needs no parameter, as it doesn't read Which.
/// </summary>
public sealed class CriticalCondition : DealtCondition
{
    protected override bool Matches(UnitController victim, Damage damage) => damage.Critical;
}

public sealed class AttackGroupByAttackCondition : DealtCondition
{
    protected override bool Matches(UnitController victim, Damage damage) => damage.AttackGroup == (AttackGroup)Which;
}

/// <summary>
/// Goes by the weapon recorded in the damage, not by what the owner holds.
/// </summary>
public sealed class WeaponTypeByAttackCondition : DealtCondition
{
    protected override bool Matches(UnitController victim, Damage damage) => damage.WeaponType == (WeaponType)Which;
}
