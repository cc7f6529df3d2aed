namespace Tarnel.Battle;

/// <summary>
/// Sums what a skill and its bullets deal to one enemy, and shows it once: when the last of them is done, or the enemy.
/// </summary>
public sealed class DamageTotalizer(UnitController attacker, EnemyUnitController target)
{
    private readonly List<UnitController> _attackers = [attacker];
    private readonly bool _isAside = !attacker.OwnerOrSelf.IsPlayerCharacter;
    private EnemyUnitController? _target = target;
    private int _total;
    private Vector3? _lastHit;

    public void AddAttacker(UnitController unit) => _attackers.Add(unit);

    public void RemoveAttacker(UnitController unit)
    {
        if (_attackers.RemoveAll(one => one == unit) > 0 && _attackers.Count == 0) ShowDamageTotal();
    }

    public void AddDamage(UnitController from, UnitController to, IDamage damage)
    {
        if (to == _target && _attackers.Contains(from))
        {
            (_total, _lastHit) = (_total + damage.DamageValue, damage.HitPosition);
        }
    }

    public void Update()
    {
        if (_target is { IsDead: true }) ShowDamageTotal();
    }

    public void ShowDamageTotal()
    {
        if (_lastHit is { } place && _target.Exists() && BattleManager.Instance is { } battle)
        {
            battle.ShowTotalDamageUI(_target.Object, _total, place, _isAside);
            _target.OnDamageTotal?.Invoke(_total, place);
        }
        (_target, _total, _lastHit) = (null, 0, null);
        _attackers.Clear();
    }
}
