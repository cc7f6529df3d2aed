namespace Tarnel.Battle;

// A contact only queues a hit. The unit that was hit takes it in its next step, sums the frame's damage, and queues the
// command of its reaction.
public abstract partial class UnitController
{
    private readonly List<UnitController> _hitCollection = [];
    internal float InvincibleTimeRemain;
    internal bool InDownState;

    /// <summary>The hits that wait for its next step.</summary>
    public HitCollection<AttackTrigger> HitDamageCollection { get; } = new();

    /// <summary>What it has dealt in this frame, by whom it hit.</summary>
    public HitCollection<UnitController> AttackCollection { get; } = new();

    public List<DamageTotalizer> DamageTotalizers { get; } = [];
    public List<UnitController> DefeatUnitList { get; } = [];

    public float HitStopTime { get; set; }
    public bool IsInvincible { get; internal set; }

    /// <summary>Of this frame: it lost HP; it fell into crisis; it was knocked down; and that by a big blow.</summary>
    public bool IsDamage { get; internal set; }
    public bool GetCrisis { get; internal set; }
    public bool GetDown { get; internal set; }
    public bool GetBigDamage { get; internal set; }

    /// <summary>It was hit while it guarded.</summary>
    public bool TakeDamage { get; set; }

    public UnitController? CollidingUnitController { get; set; }

    public Action<IDamage>? OnDamage { get; set; }

    /// <summary>The amount, and whether it has an effect, a sound and a number.</summary>
    public Action<int, bool, bool, bool>? OnRecoveryHp { get; set; }

    public Action<int, Vector3>? OnDamageTotal { get; set; }

    /// <summary>What it has accepted in this frame.</summary>
    internal List<IDamage> DamageCollection { get; } = [];

    internal List<CollisionTrigger> CollisionCollection { get; } = [];

    /// <summary>Of its present attack.</summary>
    public int HitCount => _hitCollection.Count;

    public bool IsHitted(UnitController receiver) => _hitCollection.Contains(receiver);
    public virtual void AddHit(UnitController receiver) => _hitCollection.Add(receiver);
    public void ClearHit() => _hitCollection.Clear();
    public void EndDownState() => InDownState = false;

    public virtual void AddCollision(CollisionTrigger other)
    {
        if (!CollisionCollection.Contains(other)) CollisionCollection.Add(other);
    }

    /// <returns>Whether the hit counts, which it also does where it can do no harm.</returns>
    public virtual bool AddDamage(IDamage damage)
    {
        if (!IsInitialized) return false;
        if (DisableDamage || damage is Damage { IsAttackSourceDisableAttack: true }) return true;
        OnDamage?.Invoke(damage);
        if (UnitHits.DoesHarm(damage)) DamageCollection.Add(damage);
        this.ShowDamageEffect(damage);
        CommonEfficacyController?.OnDamage();
        return true;
    }

    public virtual void ApplyDamage(int damage)
    {
        if (UnitState == UnitState.Guard) TakeDamage = true;
        if (BattleManager.Instance is { } battle
            && (battle.IsLotteryTrialBattle || battle.IsUndead?.Invoke(this) == true))
        {
            damage = Math.Min(damage, Parameters.CurrentHp - 1);
        }
        Parameters.OnDamage(damage);
    }

    public virtual void ApplyRankingScore(int damage, bool isBoss) { }

    /// <summary>No blow takes it below this health now.</summary>
    public virtual int HeldHp => 0;

    /// <summary>What it is made of, as a blow brings it out; empty for flesh and cloth.</summary>
    protected internal virtual string BodySeCueName => "";
}
