namespace Tarnel.Battle;

/// <summary>Takes a unit out of action until it runs out or a blow lands. Blackout beats sleep, sleep stun.</summary>
public abstract class DisableActionEfficacy(AilmentEfficacyData data, UnitController? sender, long effectId)
    : AilmentEfficacy(data, sender, effectId)
{
    protected override void OnFirst()
    {
        if (Controller.IsPlayerCharacter) EventDispatcher.I.RaiseEvent(new BattleDisableActionEvent());
    }

    protected override void OnLast()
    {
        if (Controller.IsPlayerCharacter) EventDispatcher.I.RaiseEvent(new BattleEnableActionEvent());
    }
}

public sealed class BlackoutEfficacy(AilmentEfficacyData data, UnitController? sender)
    : DisableActionEfficacy(data, sender, 10500000000021);

/// <summary>Its value is the factor of damage to the sleeper.</summary>
public sealed class SleepEfficacy(AilmentEfficacyData data, UnitController? sender)
    : DisableActionEfficacy(data, sender, 10500000000054)
{
    public override IReadOnlyList<EfficacyAilmentType> IgnoreAilmentTypes { get; } = [EfficacyAilmentType.Blackout];
    public override float Value => Data.IntValues[0] / (float)Ratios.Whole;
}

public sealed class StunEfficacy(AilmentEfficacyData data, UnitController? sender)
    : DisableActionEfficacy(data, sender, 10500000000055)
{
    public override IReadOnlyList<EfficacyAilmentType> IgnoreAilmentTypes { get; } =
        [EfficacyAilmentType.Sleep, EfficacyAilmentType.Blackout];
}
