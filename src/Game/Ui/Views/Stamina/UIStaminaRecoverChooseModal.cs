namespace VkoUI;

/// <summary>The ways to refill one gauge.</summary>
public sealed partial class UIStaminaRecoverChooseModal : UIModalBase
{
    [Part] public readonly XIUIText title, message;
    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger staminaIcon;
    [Part<int[]>] public readonly XIUIText stamina;
    [Part] public readonly XIUIStaminaRecoverItemCellVirtualScrollView items;
    [Part] public readonly XIUIButtonExtends cancelButton;
}

public sealed partial class XIUIStaminaRecoverItemCell : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name, description;
    [Part<int>] public readonly XIUIText itemAmount;
    [Part] public readonly XIUIButtonExtends chooseButton;
    [Field] private readonly SceneObject _overlay;

    public override void OnSet()
    {
        _overlay.ActiveSelf = !entity.isEnabled;
        chooseButton.SetEnabled(entity.isEnabled);
        chooseButton.SetLabel(entity.chooseButtonLabel);
    }

    public partial class Entity
    {
        public bool isEnabled = true;
        public string? chooseButtonLabel;
    }
}

public sealed class XIUIStaminaRecoverItemCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIStaminaRecoverItemCell.Entity, XIUIStaminaRecoverItemCell>;
