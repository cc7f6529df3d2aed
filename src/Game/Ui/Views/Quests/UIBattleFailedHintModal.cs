namespace VkoUI;

/// <summary>One way to grow stronger, with a button that leads there.</summary>
public sealed partial class UIBattleFailedHintModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUICheckBox checkBox;
    [Part] public readonly XIUIButtonExtends closeButton, okButton;
    [Part<UIConstant.BattleHint>] public readonly XIUIImageChanger hint;

    [Field] private readonly XIUIText _heading, _advice;

    public override void OnSet()
    {
        base.OnSet();
        _heading.Set(LocalizeTranslator.Translate($"Quest.FailedHint.{entity.hint}"));
        _advice.Set(LocalizeTranslator.Translate($"Quest.FailedHint.{entity.hint}.Advice"));
    }
}
