namespace VkoUI;

/// <summary>After a lost battle: one way to grow stronger, and a button that leads there.</summary>
public sealed partial class UIBattleFailedHintModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUICheckBox checkBox;
    [Part] public readonly XIUIButtonExtends closeButton, okButton;
    [Part<UIConstant.BattleHint>] private readonly XIUIFrame hint;

    public override void OnSet()
    {
        base.OnSet();
        okButton.SetTerm($"BattleHint.{entity.hint}.Button");
    }
}
