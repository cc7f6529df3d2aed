namespace Tarnel.Battle;

public sealed partial class BattleManager
{
    public const int COMBO_COUNT_MAX = 1000;

    private BattleCombo Combo => field ??= new(this);

    public int ComboCount => Combo.Count;

    /// <summary>Whether only a hit on the player's own character breaks it.</summary>
    public bool JudgeComboEndControlledOnly { get; set; }

    public void DoCombo(float addComboTime, bool isLocal) => Combo.Add(addComboTime, isLocal);
    public void AddComboTimer(float addComboTime) => Combo.Prolong(addComboTime);
    public void EndCombo(bool isLocal) => Combo.End(isLocal);
}
