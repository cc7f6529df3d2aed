namespace VkoUI;

/// <summary>One way to refill a gauge, with what it holds before and after.</summary>
public sealed partial class UIStaminaRecoverModal : UIModalBase
{
    public enum RecoverMethod { USE_ITEM, USE_GEM }

    private const float MODAL_MAX_HEIGHT = 830, MODAL_MIN_HEIGHT = 730;

    [Part] public readonly XIUIButtonExtends cancelButton, useButton;
    [Part] public readonly XIUIStaminaRecoverUseItem item;
    [Part] public readonly XIUIStaminaRecoverUseGem gem;
    [Field] private readonly RectTransform _window;

    public override void OnSet()
    {
        var usesItem = entity.recoverMethod == RecoverMethod.USE_ITEM;
        item.staminaIcon.Set(entity.staminaType);
        gem.staminaIcon.Set(entity.staminaType);
        (item.Object.ActiveSelf, gem.Object.ActiveSelf) = (usesItem, !usesItem);
        _window.Size = _window.Size with { Y = usesItem ? MODAL_MAX_HEIGHT : MODAL_MIN_HEIGHT };
        useButton.SetTerm(usesItem ? "Stamina.Recover" : "General.Yes");
        cancelButton.SetTerm(usesItem ? "List.Cancel" : "General.No");
    }

    public partial class Entity
    {
        public UIConstant.StaminaType staminaType;
        public RecoverMethod recoverMethod;
    }
}

public sealed partial class XIUIStaminaRecoverUseItem : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part<int>] public readonly XIUIText afterStamina, beforeStamina, useAmount;
    [Part] public readonly XIUIStepperButton decButton, incButton;
    [Part] public readonly XIUIButtonExtends maxButton, resetButton;
    [Field] public readonly XIUIImageChanger staminaIcon;
}

public sealed partial class XIUIStaminaRecoverUseGem : XIUICustomBase
{
    [Part<int>] public readonly XIUIText afterStamina, beforeStamina, afterGem, beforeGem;
    [Part] public readonly XIUIText confirmMessage;
    [Field] public readonly XIUIImageChanger staminaIcon;
}
