namespace VkoUI;

/// <summary>Asks in one sentence whether an item is to be spent on more plays.</summary>
public sealed partial class UILimitedQuestRestoreCountModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
    [Field] private readonly TextLabel _text;
    [Field] private readonly string _format = "{0} {1}";

    public override void OnSet()
    {
        _text.Text = string.Format(null, LocalizeTranslator.Translate(_format), entity.itemName, entity.consumeAmount);
    }

    public partial class Entity
    {
        public string? itemName, consumeAmount;
    }
}
