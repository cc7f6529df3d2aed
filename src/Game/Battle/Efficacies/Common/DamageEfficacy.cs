namespace Tarnel.Battle;

/// <summary>Hurts once, by a share of the unit's health or else by a fixed amount.</summary>
public sealed class DamageEfficacy(CommonEfficacyData data, UnitController? sender) : CommonEfficacy(data)
{
    public bool IsHideDamage => Flag(2);

    public override void OnEnter()
    {
        if (Controller.DisableParametersUpdate) return;
        var (parameters, rate) = (Controller.Parameters, Data.IntValues[0]);
        var damage = rate > 0 ? Ratios.Share(parameters.MaxHp, rate) : Math.Max(Data.IntValues[1], 0);
        Controller.AddDamage(new InstantDamage(damage, Controller.Position) { IsHideDamage = IsHideDamage });
        if (parameters.Current.StatusData.Hp <= damage) parameters.IsSuicide = true;
        Score(Controller, damage, sender);
    }
}
