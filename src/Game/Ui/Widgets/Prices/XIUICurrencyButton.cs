namespace VkoUI;

/// <summary>A button with a price that comes as a text, such as one in real money.</summary>
public sealed partial class XIUICurrencyButton : XIUICustomBase
{
    [Part] public readonly XIUITextExtends amount;
    [Field] private readonly UIButton _button;

    [Spare] public bool isLock
    {
        get;
        set => _button.IsEnabled = !(field = value);
    }

    public override void OnSet() => _button.onClick = entity.onClick;

    public partial class Entity
    {
        public Action? onClick;
        public bool isEnoughAmount = true;
    }
}
