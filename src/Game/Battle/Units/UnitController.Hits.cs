using System.Numerics;

namespace Tarnel.Battle;

// A contact only queues a hit. The unit that was hit takes it in its next step, sums the frame's damage, and queues the
// command of its reaction.
public abstract partial class UnitController
{
    private readonly List<UnitController> _hitCollection = [];
    private float _invincibleTimeRemain;
    private bool _inDownState;

    /// <summary>The hits that wait for its next step.</summary>
    public HitCollection<AttackTrigger> HitDamageCollection { get; } = new();

    /// <summary>What it has dealt in this frame, by whom it hit.</summary>
    public HitCollection<UnitController> AttackCollection { get; } = new();

    public List<DamageTotalizer> DamageTotalizers { get; } = [];
    public List<UnitController> DefeatUnitList { get; } = [];
    public int DefeatUnitCount => DefeatUnitList.Count;

    public float HitStopTime { get; set; }
    public bool IsHitStop => HitStopTime > 0;
    public bool IsInvincible { get; private set; }

    /// <summary>Of this frame: it lost HP; it fell into crisis; it was knocked down; and that by a big blow.</summary>
    public bool IsDamage { get; private set; }
    public bool GetCrisis { get; private set; }
    public bool GetDown { get; private set; }
    public bool GetBigDamage { get; private set; }

    /// <summary>It was hit while it guarded.</summary>
    public bool TakeDamage { get; set; }

    public UnitController? CollidingUnitController { get; set; }
    public bool IsTouching => CollisionCollection.Count > 0;

    public Action<IDamage>? OnDamage { get; set; }

    /// <summary>The amount, and whether it has an effect, a sound and a number.</summary>
    public Action<int, bool, bool, bool>? OnRecoveryHp { get; set; }

    public Action<int, Vector3>? OnDamageTotal { get; set; }

    /// <summary>What it has accepted in this frame.</summary>
    protected List<IDamage> DamageCollection { get; } = [];

    protected List<CollisionTrigger> CollisionCollection { get; } = [];

    /// <summary>The dead hit nobody, unless their death is their attack.</summary>
    public void AddHitDamageCollection(AttackTrigger attack, Damage damage)
    {
        var owner = damage.AttackSource;
        if (IsInitialized && (owner.IsAlive || owner.Parameters.IsSuicide)) HitDamageCollection.Add(attack, damage);
    }

    public bool IsRegisteredHitDamageCollection(AttackTrigger attack, long masterDamageId) =>
        HitDamageCollection.Has(attack, masterDamageId);

    public void AddAttackCollection(UnitController hitUnit, Damage damage)
    {
        if (IsInitialized && IsAlive) AttackCollection.Add(hitUnit, damage);
    }

    /// <summary>Of its present attack.</summary>
    public int HitCount => _hitCollection.Count;

    public virtual void AddHit(UnitController receiver) => _hitCollection.Add(receiver);
    public bool IsHitted(UnitController receiver) => _hitCollection.Contains(receiver);
    public bool IsHit() => HitCount > 0;
    public void ClearHit() => _hitCollection.Clear();
    public void ClearHitDamageCollection() => HitDamageCollection.Clear();
    public void ClearAttackCollection() => AttackCollection.Clear();
    public void ClearDamage() => DamageCollection.Clear();
    public void AddDefeatUnit(UnitController unit) => DefeatUnitList.Add(unit);
    public bool HasDefeatUnit() => DefeatUnitList.Count > 0;
    public void ClearDefeatUnit() => DefeatUnitList.Clear();
    public void EndDownState() => _inDownState = false;
    public void ResetDurabilityForDead() => Parameters.ResetCurrentZeroDurability();
    public void ResetDurabilityForDown() => Parameters.ResetDurabilityForDown();
    public void ResetDurabilityForKnockback() => Parameters.ResetDurabilityForKnockback();
    public void ResetKnockBackDurability() => Parameters.ResetCurrentKnockBackDurability();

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
        if (DoesHarm(damage)) DamageCollection.Add(damage);
        ShowDamageEffect(damage);
        CommonEfficacyController?.OnDamage();
        return true;
    }

    /// <summary>In a tutorial's battle only what the player does counts.</summary>
    private static bool DoesHarm(IDamage damage) =>
        BattleManager.Instance is not ({ IsTutorialBattle: true } or { IsTutorialNoDamage: true })
        || damage is Damage { IsAttackSourceControlled: true };

    /// <summary>Takes what the unit's owner has reported, unchecked and unseen.</summary>
    public bool AddDamageDirectly(IDamage damage)
    {
        if (!IsInitialized) return false;
        DamageCollection.Add(damage);
        CommonEfficacyController?.OnDamage();
        return true;
    }

    public void AddDamageTotal(UnitController target, IDamage damage)
    {
        foreach (var totalizer in DamageTotalizers) totalizer.AddDamage(this, target, damage);
    }

    public void ClearDamageTotalizers()
    {
        foreach (var totalizer in DamageTotalizers) totalizer.RemoveAttacker(this);
        DamageTotalizers.Clear();
    }

    /// <param name="time">In seconds; below 0 until it is reset.</param>
    public void SetInvincible(float time)
    {
        (IsInvincible, _invincibleTimeRemain) = (true, time);
        PlayInvincibleEffect();
    }

    public void ResetInvincible()
    {
        IsInvincible = false;
        StopInvincibleEffect();
    }

    /// <summary>Takes the strongest hit of each attack that has touched it.</summary>
    public void UpdateHitDamageCollection()
    {
        for (var i = 0; i < HitDamageCollection.Count; i++)
        {
            var damages = HitDamageCollection[i].Damages;
            // Whatever reads a value later, when HP has fallen, must get the one that was applied.
            foreach (var damage in damages) damage.Fix();
            var best = damages[0];
            foreach (var damage in damages)
            {
                if ((damage.DamageValue, damage.DamageRatio).CompareTo((best.DamageValue, best.DamageRatio)) > 0)
                {
                    best = damage;
                }
            }
            if (best.Attacker.Exists() && best.AttackSource.Exists() && AddDamage(best)) OnHitTaken(best);
        }
    }

    /// <summary>Applies the frame's damage to durabilities and HP.</summary>
    public void UpdateParameters()
    {
        if (DisableParametersUpdate) return;
        IsDamage = GetCrisis = GetBigDamage = GetDown = false;
        if (DamageCollection.Count == 0) return;
        var (wasAlive, wasInCrisis) = (IsAlive, IsInCrisis);
        var (total, mostX, mostY) = (0, 0, 0);
        for (var i = 0; i < DamageCollection.Count; i++)
        {
            var damage = DamageCollection[i];
            if (!SuperArmor || damage.IgnoreSuperArmor) Stagger(damage);
            AimImpact(damage);
            (mostX, mostY) = (Math.Max(mostX, damage.DownImpactX), Math.Max(mostY, damage.DownImpactY));
            if (damage is Damage hit && BattleManager.Instance is { Ranking.IsRankingBattle: true }
                && Math.Min(hit.DamageValue, Parameters.CurrentHp - total) is > 0 and var dealt)
            {
                ApplyRankingScore(dealt, hit.IsAttackSourceBoss);
            }
            total += damage.DamageValue;
        }
        IsDamage = total > 0;
        ApplyDamage(total);
        if (IsDead)
        {
            (Parameters.ImpactX, Parameters.ImpactY) = (mostX, mostY);
            if (wasAlive) OnDefeated();
            return;
        }
        GetCrisis = !wasInCrisis && IsInCrisis;
        GetBigDamage = GetDown && Settings is { } settings && Parameters.IsBigDamage(total, settings.BigDamageRange);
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

    public void RegisterAttackerDefeatList(UnitController? attacker)
    {
        if (attacker is null) return;
        attacker.OwnerOrSelf.AddDefeatUnit(this);
        if (Roomnet.InRoom && IsEnemy && !IsBoss && attacker is CharacterUnitController { BattleTeamData: { } team })
        {
            RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.MinionHunter, 1);
        }
    }

    /// <summary>Queues what ailments, empty durabilities and death ask for; the commands' ranks decide.</summary>
    protected void QueueReactions()
    {
        if (DisableParametersUpdate || !HasParameters) return;
        QueueAilment(EfficacyAilmentType.Stun, UnitState.Stun);
        QueueAilment(EfficacyAilmentType.Sleep, UnitState.Sleep);
        QueueAilment(EfficacyAilmentType.Blackout, UnitState.Blackout);
        var (x, y, direction) = (Parameters.ImpactX, Parameters.ImpactY, Parameters.ImpactDirection);
        if (IsDown)
        {
            ResetDurabilityForDown();
            AddStateCommand(UnitState.Down, false, x, y, direction);
        }
        if (IsKnockBack)
        {
            ResetDurabilityForKnockback();
            AddStateCommand(UnitState.KnockBack, false, x, 0, direction);
        }
        if (!ShouldDead) return;
        // A forced action would keep the command waiting for as long as its AI likes.
        ExitForceAction();
        AddStateCommand(UnitState.Dead, Parameters.IsSuicide, x, y, direction);
    }

    /// <summary>Who caused a damage, here or in another player's game.</summary>
    protected static UnitController? SenderOf(IDamage damage) => damage switch
    {
        Damage hit => hit.AttackSource,
        InstantDamage => null,
        _ => BattleManager.Instance?.FindSender(damage.SenderUnitType, damage.SenderId),
    };

    private bool IsInCrisis => Settings is { } settings && Parameters.CurrentHpRatio() <= settings.CrisisAlertRange;

    private void QueueAilment(EfficacyAilmentType ailment, UnitState state)
    {
        if (UnitState != state && IsAilment(ailment)) AddStateCommand(state);
    }

    /// <summary>What it is made of, as a blow brings it out; empty for flesh and cloth.</summary>
    protected virtual string BodySeCueName => "";

    private void OnHitTaken(Damage damage)
    {
        var (attack, attacker, owner) = (damage.MasterAttack, damage.Attacker, damage.AttackSource);
        (HitStopTime, attacker.HitStopTime) = IsDown
            ? (attack.DownTargetHitstopTime, attack.DownSourceHitstopTime)
            : (attack.TargetHitstopTime, attack.SourceHitstopTime);
        if (BattleManager.Instance is { } battle)
        {
            CountCombo(battle, owner);
            // A rock that doesn't break would fill the gauge for nothing.
            if (!IsObstacle) battle.ChargePoint(owner, attack.ChargePoint, subBonus: true);
        }
        // A bullet may end with this hit, and would then no longer feed its totals or have a sound.
        if (!damage.IsAttackSourceDisableAttack) attacker.AddDamageTotal(this, damage);
        if (damage.HitSeCueName is { Length: > 0 } cue)
        {
            if (attacker.PlaySe(cue, false) is { } blow) blow.systemVolume *= PartVolume;
            // Under all blows nobody would hear it. Of several who are struck at once, one answers.
            if (damage is { IsAttackSourceControlled: true, Weight: > HitEffectType.NORMAL } && attacker.HitCount == 0
                && BodySeCueName != "")
            {
                PlaySe(BodySeCueName, false);
            }
        }
        attacker.AddHit(this);
        var drained = attack.DrainHpRatio / 100 * damage.DamageValue / 100;
        if (attack.DrainHpRatioUpperLimit > 0) drained = Math.Min(drained, attack.DrainHpRatioUpperLimit);
        if (drained <= 0 || owner.DisableParametersUpdate || owner.IsDead) return;
        owner.Parameters.OnRecoverHp(drained);
        owner.ShowRecoveryHp(drained, showEffect: false, playSe: false, showNumberUI: true);
        owner.OnRecoveryHp?.Invoke(drained, false, false, true);
    }

    private void CountCombo(BattleManager battle, UnitController owner)
    {
        if (AttackTrigger.CountsForLocalCombo(owner))
        {
            var efficacies = owner.CommonEfficacyController;
            var isLonger = efficacies?.HasEfficacy(EfficacyCommonType.ComboTimerUp) == true;
            var longer = isLonger ? efficacies!.EfficacyValue(EfficacyCommonType.ComboTimerUp) : 0;
            battle.Combo.DoCombo(longer, isLocal: true);
        }
        else if (owner.IsEnemy && !SuperArmor && (IsPlayerCharacter || !battle.Combo.JudgeComboEndControlledOnly))
        {
            battle.Combo.EndCombo(isLocal: true);
        }
    }

    private void Stagger(IDamage damage)
    {
        var pools = Parameters.Current.DurabilityData;
        if (!damage.IsAilment && AilmentEfficacyController?.RemoveEfficacyOnDamage() == true)
        {
            pools.Knockback = 0;
        }
        else if (pools.Knockback > 0)
        {
            pools.Knockback -= damage is Damage { AttackSource.Parameters: { } source }
                ? (int)MathF.Floor(source.Buffed(damage.KnockBackDamage, EfficacyStatusType.KnockBackDamageUp))
                : damage.KnockBackDamage;
        }
        if (IsKnockBack) Parameters.ImpactX = damage.KnockBackImpactX;
        if (IsDown || damage.DownDamage == 0) return;
        pools.Down -= damage.DownDamage;
        if (!IsDown) return;
        if (!_inDownState) GetDown = _inDownState = true;
        (Parameters.ImpactX, Parameters.ImpactY) = (damage.DownImpactX, damage.DownImpactY);
    }

    private void AimImpact(IDamage damage)
    {
        var way = ImpactDirection(
            damage.ImpactType, Position, damage.AttackerPosition, damage.AttackerDirection, damage.Position);
        Parameters.ImpactDirection = new Vector3(way.X, 1, way.Z / DepthSpeed);
    }

    private void OnDefeated()
    {
        for (var i = 0; i < DamageCollection.Count; i++)
        {
            // A bullet that has ended with its hit has no owner any more.
            RegisterAttackerDefeatList(DamageCollection[i] is Damage { Attacker: var attacker } hit
                ? attacker.OwnerOrSelf == hit.AttackSource ? attacker : hit.AttackSource
                : SenderOf(DamageCollection[i]));
        }
    }

    private void UpdateHitStop()
    {
        HitStopTime = Math.Max(HitStopTime - BattleClocks.BattleDeltaTime, 0);
        Clock.Paused = IsHitStop;
    }

    private void UpdateInvincible()
    {
        if (!IsInvincible || _invincibleTimeRemain < 0) return;
        _invincibleTimeRemain -= BattleClocks.BattleDeltaTime;
        if (_invincibleTimeRemain <= 0) ResetInvincible();
    }
}
