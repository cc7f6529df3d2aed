/*
 * Two obstacles that end in the base's Break, which marks the record dead at once and hides the
 * object after the clip: one loses HP to characters' blows, the other ignores blows and breaks
 * whole on Strike.
 */
namespace Tarnel.Battle;

/// <summary>Each blow takes a point, or what its weapon's modifier says.</summary>
public sealed class BreakableObstacleGimmick : ObstacleGimmick
{
    public sealed record Modifier(WeaponType WeaponType, int Damage = 1);

    [Field] private readonly List<Modifier> _modifiers = [];

    protected override void OnSetUp() => ShowUnlessBroken();

    protected override void OnDamage(Damage damage)
    {
        if (damage.AttackSource is not CharacterUnitController striker || Ctrl.IsDead) return;
        var weapon = striker.Parameters.Current.WeaponType;
        // The first modifier listed for the weapon counts; without one the blow takes 1.
        Ctrl.Parameters.OnDamage(_modifiers.Find(modifier => modifier.WeaponType == weapon)?.Damage ?? 1);
        if (Ctrl.IsDead) Break();
        else Play("Damage");
    }
}

/// <summary>No weapon harms it; only a boulder does.</summary>
public sealed class BreakableByRollingObstacleGimmick : ObstacleGimmick
{
    [Field] private readonly string _id = "";

    public override string UniqueId => _id;
    public bool IsBroken => Info.status == ObstacleStatus.Dead;

    public void Strike()
    {
        // The record is dead before the clip ends, so another Strike meanwhile does not start it
        // again.
        if (!IsBroken) Break();
    }

    protected override void OnSetUp() => ShowUnlessBroken();
    protected override void OnDamage(Damage damage) { }
}
