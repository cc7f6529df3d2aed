namespace VkoUI;

/// <summary>One way to grow stronger, with a button that leads there.</summary>
public sealed partial class UIBattleFailedHintModal : UIModalBase
{
    [Part] public readonly XIUICheckBox checkBox;
    [Part] public readonly XIUIButtonExtends closeButton, okButton;
    [Part<UIConstant.BattleHint>] public readonly XIUIFrame hint;

    [Field] private readonly SceneObject _freeRetry;

    public override void OnSet()
    {
        okButton.SetTerm($"BattleHint.{entity.hint}.Button");
        _freeRetry.ActiveSelf = entity.isRetryFree;
    }

    public partial class Entity
    {
        /// <summary>Whether who follows the hint gives something up by it.</summary>
        public bool isRetryFree;
    }
}
