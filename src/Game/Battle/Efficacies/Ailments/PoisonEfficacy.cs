/*
 * Deals timed damage to the poisoned unit. OnStay adds up the battle clock, and when the sum
 * passes Interval one InstantDamage worth Value is dealt, scored and, if the damage log is on,
 * explained. Value is worked out afresh from the unit's health and the sender's attack, so a buff
 * that comes or goes changes the next hit.
 */
namespace Tarnel.Battle;

/// <summary>Hurts at intervals. A character's poison is no stronger than a share of its better attack.</summary>
public sealed class PoisonEfficacy(AilmentEfficacyData data, UnitController? sender)
    : AilmentEfficacy(data, sender, 10500000000041)
{
    private const long UnitMatEffectId = 10600000000002;

    private float _intervalElapsed;

    public float Interval => Data.FloatValues[0];
    public float MaxValueRate => Data.FloatValues[1];
    public override float Value => MathF.Min(BaseDamage, Cap);
    /// <summary>
    /// Damage per second, so that a slow strong poison and a quick weak one can be compared: 200
    /// every 2 seconds gives 100.
    /// </summary>
    public override float CompareValue => Value / Interval;

    private float BaseDamage => (EfficacyValueType)Data.IntValues[0] switch
    {
        EfficacyValueType.Ratio => (float)((double)Data.IntValues[1] * Controller.Parameters.MaxHp / Ratios.Whole),
        EfficacyValueType.Direct => Data.IntValues[1],
        _ => 0,
    };

    /// <summary>
    /// With attacks of 500 and 800 and a rate of 0.25 the cap is 200, so a base damage of 300
    /// becomes 200.
    /// </summary>
    private float Cap => Sender is CharacterUnitController
        ? MathF.Max(Sender.Adjusted(StatusType.PhysicalAttack), Sender.Adjusted(StatusType.MagicalAttack))
            * MaxValueRate
        : float.MaxValue;

    public override void OnStay(bool paused)
    {
        _intervalElapsed += BattleClocks.BattleDeltaTime;
        if (_intervalElapsed <= Interval) return;
        // The overshoot is kept for the next interval, and the interval is spent even if the check
        // below withholds the damage.
        _intervalElapsed -= Interval;
        if (Controller.DisableParametersUpdate) return;

        var damage = (int)Value;
        Controller.AddDamage(new InstantDamage(damage, Controller.Position, UnitMatEffectId)
        {
            IsAilment = true, IgnoreInvincible = true,
        });
        Score(Controller, damage, Sender);
        if (DamageLogger.GetLogger().Enabled) Explain(damage);
    }

    protected override void OnFirst()
    {
        SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_POISON");
        Controller.ChangeColorProperty(UnitMatEffectId);
    }

    private void Explain(int damage)
    {
        var by = Sender is null ? "" : $"攻撃側 = {Sender.Object.Name}, ";
        DamageLogger.Log($"毒：{by}被ダメ側 = {Controller.Object.Name}");
        DamageLogger.LogFormat("攻撃側のステータス値 力 = {0}, 知性 = {1}",
            Sender?.Adjusted(StatusType.PhysicalAttack) ?? 0, Sender?.Adjusted(StatusType.MagicalAttack) ?? 0);
        DamageLogger.LogFormat("最大ダメージ係数 = {0}", MaxValueRate);
        DamageLogger.LogFormat("最大値 = {0} = ステータス値 × 係数", Cap);
        DamageLogger.LogFormat("元のダメージ = {0}", BaseDamage);
        DamageLogger.LogFormat("ダメージ = {0}", damage);
    }
}
