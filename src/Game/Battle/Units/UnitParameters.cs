/*
 * Holds two clones of a unit's data: Current takes the changes, while Origin gives the values for
 * maxima and refills. Damage, healing, MP use and syncs end in SetHp or SetMp, which store the
 * number and raise BattleChangeStatus; durability changes raise nothing. Maxima are worked out
 * from Origin and the status efficacies at each read, so they can change between two calls.
 */
namespace Tarnel.Battle;

/// <summary>
/// A unit's live HP, MP and durabilities beside the values that it was made with. Maxima are not kept: they follow the
/// unit's buffs.
/// </summary>
public sealed class UnitParameters(
    UnitController.UnitType type, UnitData data, StatusEfficacyController? statuses, bool isBoss, bool isIgnoreDown)
{
    public UnitController.UnitType Type => type;
    public UnitData Current { get; } = data.Clone();
    public UnitData Origin { get; } = data.Clone();
    /// <summary>
    /// The boss flag counts for enemies alone; another type made with it is no boss.
    /// </summary>
    public bool IsBoss => isBoss && type == UnitController.UnitType.UNIT_ENEMY;
    [Spare] public bool IsIgnoreDown => isIgnoreDown;

    /// <summary>It dies by its own action, so its last blast still hits.</summary>
    public bool IsSuicide { get; set; }

    /// <summary>The push of the last knock-back or down, in thousandths.</summary>
    public int ImpactX { get; set; }
    public int ImpactY { get; set; }
    public Vector3 ImpactDirection { get; set; }

    /// <summary>
    /// Rounded down, so a buffed 1234.7 gives 1234.
    /// </summary>
    public int MaxHp => (int)MathF.Floor(Buffed(Origin.StatusData.Hp, EfficacyStatusType.Hp));
    public int MaxMp => (int)MathF.Floor(Buffed(Origin.StatusData.Mp, EfficacyStatusType.Mp));
    [Spare] public int OriginHp => MaxHp;
    [Spare] public int OriginMp => MaxMp;
    public int CurrentHp => Current.StatusData.Hp;
    public int CurrentMp => Current.StatusData.Mp;

    private UnitDurabilityData Pools => Current.DurabilityData;
    private UnitDurabilityData FullPools => Origin.DurabilityData;

    /// <summary>
    /// A maximum of 0 gives 1 instead of a division by zero. CurrentHp is not lowered when a buff
    /// on the maximum ends, so the ratio can exceed 1.
    /// </summary>
    public float CurrentHpRatio() => MaxHp is > 0 and var max ? (float)CurrentHp / max : 1;
    public float CurrentMpRatio() => MaxMp is > 0 and var max ? (float)CurrentMp / max : 1;
    /// <summary>
    /// The limit is rounded down and included: with 999 HP and a range of 0.1, a damage of 99 is
    /// big.
    /// </summary>
    public bool IsBigDamage(int damage, float range) => damage >= (int)MathF.Floor(MaxHp * range);

    /// <summary>A value with the unit's buffs and debuffs of that status.</summary>
    public float Buffed(int value, EfficacyStatusType status) => statuses?.Value(value, status) ?? value;

    /// <summary>A damage below 0 heals.</summary>
    public void OnDamage(int damage) => SetHp(Math.Min(Math.Max(CurrentHp - damage, 0), MaxHp));

    public void OnUseMp(int mp)
    {
        // MP stays untouched in a lottery trial battle; with no battle at all it is still spent.
        if (BattleManager.Instance is not { IsLotteryTrialBattle: true }) SetMp(Math.Max(CurrentMp - mp, 0));
    }

    public void OnRecoverHp(int hp) => SetHp(Math.Min(CurrentHp + hp, MaxHp));
    /// <summary>
    /// A negative amount drains MP, down to 0 at the lowest.
    /// </summary>
    public void OnRecoverMp(int mp) => SetMp(Math.Max(Math.Min(CurrentMp + mp, MaxMp), 0));
    /// <summary>
    /// Rounded down, so half of 101 is 50, and a small ratio can give 0.
    /// </summary>
    public void SetHpByRatio(float ratio) => SetHp((int)MathF.Floor(Math.Clamp(ratio, 0, 1) * MaxHp));
    public void SetMpByRatio(float ratio) => SetMp((int)MathF.Floor(Math.Clamp(ratio, 0, 1) * MaxMp));

    /// <summary>Takes what the player who owns the unit has sent.</summary>
    public void SyncParamaters(int hp, int mp, UnitDurabilityData durability, bool isSuicide)
    {
        // Written directly, and HP last through SetHp, so that one event is raised and its
        // listeners find all four values in place. The numbers are stored as sent, without a clamp
        // to the maxima here.
        Current.StatusData.Mp = mp;
        Pools.Set(durability);
        IsSuicide = isSuicide;
        SetHp(hp);
    }

    public void OnChangeParameter() => EventDispatcher.I.RaiseEvent(new BattleChangeStatus());

    [Spare] public void ResetCurrentDurability() => Pools.Set(FullPools);

    /// <summary>
    /// The three resets form a chain: guard leads to down, and down to knockback. A pool is
    /// refilled only when used up, so one with 5 left keeps its 5.
    /// </summary>
    public void ResetCurrentZeroDurability()
    {
        if (Pools.Guard <= 0) Pools.Guard = FullPools.Guard;
        ResetDurabilityForDown();
    }

    public void ResetDurabilityForDown()
    {
        if (Pools.Down <= 0) Pools.Down = FullPools.Down;
        ResetDurabilityForKnockback();
    }

    public void ResetDurabilityForKnockback()
    {
        if (Pools.Knockback <= 0) ResetCurrentKnockBackDurability();
    }

    /// <summary>
    /// Refills even a pool that is not used up, unlike ResetDurabilityForKnockback.
    /// </summary>
    public void ResetCurrentKnockBackDurability() => Pools.Knockback = FullPools.Knockback;
    public int GetAilmentDurability(EfficacyAilmentType ailment) => Pools.Get(ailment);
    public void SetAilmentDurability(EfficacyAilmentType ailment, int value) => Pools.Set(ailment, value);
    public void ResetAilmentDurability(EfficacyAilmentType ailment) => Pools.Set(ailment, FullPools.Get(ailment));

    /// <summary>
    /// Stores the number as given; limits are the caller's task.
    /// </summary>
    private void SetHp(int hp)
    {
        Current.StatusData.Hp = hp;
        OnChangeParameter();
    }

    private void SetMp(int mp)
    {
        Current.StatusData.Mp = mp;
        OnChangeParameter();
    }
}
