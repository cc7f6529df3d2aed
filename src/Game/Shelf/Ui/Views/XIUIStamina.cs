using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>An amount of stamina, in the colour of its kind.</summary>
public sealed partial class XIUIStamina : XIUICustomBase
{
    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger icon;
    [Part<int>] public readonly XIUIText value;

    public override void OnSet() => value.Label?.Color =
        entity.icon == UIConstant.StaminaType.SP ? FontColor.SP_STAMINA_VALUE_COLOR : FontColor.AP_STAMINA_VALUE_COLOR;
}
