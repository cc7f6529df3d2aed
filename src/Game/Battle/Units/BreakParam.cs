namespace Tarnel.Battle;

/// <summary>
/// The gauge of an enemy's charge. Enough damage empties it and breaks the enemy, which then lies helpless for a time.
/// </summary>
public sealed class BreakParam
{
    public int HpMax { get; set; }
    public int Hp { get; set; }

    /// <summary>Seconds that the broken enemy still lies.</summary>
    public float DownTime { get; set; }

    public bool IsChargeAction { get; set; }
    public bool IsChargeActionEnded { get; set; }
    public bool IsBreak { get; set; }

    /// <summary>It was hit while it lay.</summary>
    public bool IsSpecialKnockback { get; set; }

    public Action<int>? OnBeginChargeAction { get; set; }
    public Action? OnDamage { get; set; }
    public Action<float>? OnUpdate { get; set; }
    public Action? OnEndChargeAction { get; set; }

    private float Ratio => HpMax == 0 ? 1 : (float)Hp / HpMax;

    public void BeginChargeAction(int max)
    {
        if (IsChargeAction) return;
        Clear();
        (HpMax, Hp, IsChargeAction) = (max, max, true);
        OnBeginChargeAction?.Invoke(max);
    }

    public void EndChargeAction()
    {
        (IsChargeAction, IsChargeActionEnded) = (false, true);
        OnEndChargeAction?.Invoke();
    }

    public void Damage(int damage)
    {
        if (IsBreak && DownTime > 0)
        {
            IsSpecialKnockback = true;
            OnDamage?.Invoke();
        }
        else if (IsChargeAction)
        {
            Hp = Math.Max(Hp - damage, 0);
            (IsChargeAction, IsBreak) = (Hp > 0, Hp == 0);
            OnDamage?.Invoke();
            OnUpdate?.Invoke(Ratio);
        }
    }

    /// <summary>Takes the gauge that the room's master has sent.</summary>
    public void Damage(BreakParam received)
    {
        if (IsChargeAction) OnUpdate?.Invoke(received.Ratio);
        Set(received);
    }

    public void Update()
    {
        if (DownTime > 0 && (DownTime -= BattleClocks.BattleDeltaTime) <= 0) Clear();
    }

    public void Set(BreakParam other) => (HpMax, Hp, DownTime, IsChargeAction, IsBreak, IsSpecialKnockback) =
        (other.HpMax, other.Hp, other.DownTime, other.IsChargeAction, other.IsBreak, other.IsSpecialKnockback);

    public void Clear()
    {
        (HpMax, Hp, DownTime) = (0, 0, 0);
        IsChargeAction = IsChargeActionEnded = IsBreak = IsSpecialKnockback = false;
    }
}
