using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>Starts a quest, and shows the stamina before and after.</summary>
public sealed partial class XIUIQuestStartButton : XIUICustomBase
{
    public enum AmountLayoutType { BOTH_AMOUNTS, RIGHT_AMOUNT }

    [Part<int>] public readonly XIUITextExtends beforeStamina, afterStamina;
    [Field] public readonly XIUIImageChanger icon;
    [Field] private readonly UIConsumeButton _button;
    [Field] private readonly SceneObject _price, _use;

    private Sprite? _forcedIcon;

    public UIConsumeButton uiButton => _button;
    public RectTransform price => _price.Rect;
    public bool isLock { get; set => _button.IsEnabled = !(field = value); }

    public override void OnSet()
    {
        // A locked button keeps the colours that its amounts had, to give them back.
        _button.IsEnabled = true;
        beforeStamina.SetColor(entity.isOverBaseStamina ? ColorType.POSITIVE : ColorType.DEFAULT);
        afterStamina.SetColor(entity.isEnoughStamina ? ColorType.DEFAULT : ColorType.NEGATIVE);
        _button.IsEnabled = !isLock;
        SetConsumeIconForce(_forcedIcon);
    }

    /// <summary>What takes no stamina costs each fighter one of his battles, and says so in words.</summary>
    public void SetAmountLayoutType(AmountLayoutType layoutType)
    {
        _price.ActiveSelf = !(_use.ActiveSelf = layoutType == AmountLayoutType.RIGHT_AMOUNT);
        beforeStamina.Object.ActiveSelf = layoutType == AmountLayoutType.BOTH_AMOUNTS;
        _button.arrowIcon?.Object.ActiveSelf = beforeStamina.Object.ActiveSelf;
    }

    /// <summary>Without a picture it shows the kind of stamina again.</summary>
    public void SetConsumeIconForce(Sprite? iconSprite)
    {
        icon.Set(entity.staminaIcon);
        if ((_forcedIcon = iconSprite) is not null) icon.baseImage.Sprite = iconSprite;
    }

    protected override void OnFirstSet() => _button.onClick += () => entity.onClick?.Invoke();

    public partial class Entity
    {
        public UIConstant.StaminaType staminaIcon;
        public Action? onClick;
        public bool isOverBaseStamina, isEnoughStamina = true;

        /// <summary>Fills in what the gauge holds now, and what the cost leaves of it.</summary>
        public void SetStamina(UserStamina gauge, int cost)
        {
            (beforeStamina, afterStamina) = (gauge.Quantity, gauge.Quantity - cost);
            (isOverBaseStamina, isEnoughStamina) = (beforeStamina > gauge.MaxQuantity, afterStamina >= 0);
        }
    }
}
