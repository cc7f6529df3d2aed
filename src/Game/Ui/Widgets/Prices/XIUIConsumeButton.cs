using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>A button with what its action uses up.</summary>
public sealed partial class XIUIConsumeButton : XIUICustomBase
{
    [Part<int>] public readonly XIUITextExtends amount;
    [Field] public readonly XIUILoadAssetImage icon;
    [Field] private readonly UIButton _button;
    [Field] private readonly SceneObject? _goldHint;

    /// <summary>Writing it, and nothing else, also colours the amount by whether the player has enough.</summary>
    public bool isLock
    {
        get;
        set
        {
            _button.IsEnabled = !(field = value);
            var usual = value ? ColorType.DISABLE : ColorType.DEFAULT;
            amount.SetColor(entity.isEnoughAmount ? usual : ColorType.NEGATIVE);
            _goldHint?.ActiveSelf = !entity.isEnoughAmount && string.IsNullOrEmpty(entity.iconAssetPath);
        }
    }

    public override void OnSet()
    {
        _button.onClick = entity.onClick;
        if (!string.IsNullOrEmpty(entity.iconAssetPath)) icon.Set(entity.iconAssetPath);
    }

    public partial class Entity
    {
        public Action? onClick;
        public bool isEnoughAmount = true;

        /// <summary>Without one the icon stays.</summary>
        public string iconAssetPath = "";
    }
}
