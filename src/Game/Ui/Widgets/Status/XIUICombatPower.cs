using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>A combat power, with a mark and in a colour that tell whether it rose or fell.</summary>
public sealed partial class XIUICombatPower : XIUICustomBase
{
    public static readonly Color CONDITION_STAY_COLOR = Color.White;
    public static readonly Color CONDITION_UP_COLOR = new(132 / 255f, 1, 116 / 255f);
    public static readonly Color CONDITION_DOWN_COLOR = new(1, 134 / 255f, 134 / 255f);

    [Part<int>] public readonly XIUIText power;
    [Part<CombatPowerCondition>] public readonly XIUIImageChanger condition;

    /// <summary>Where the number stands without a mark, and how far it keeps from one.</summary>
    [Field] private readonly float _stayPosition = 0, _spacing = 0;

    public override void OnSet()
    {
        var besideMark = _stayPosition - condition.Object.Rect.Size.X - _spacing;
        if (entity.condition == CombatPowerCondition.STAY) Show(CONDITION_STAY_COLOR, _stayPosition);
        else if (entity.condition == CombatPowerCondition.UP) Show(CONDITION_UP_COLOR, besideMark);
        else if (entity.condition == CombatPowerCondition.DOWN) Show(CONDITION_DOWN_COLOR, besideMark);
    }

    private void Show(Color color, float x)
    {
        power.Label?.Color = color;
        power.Object.Rect.AnchoredPosition = power.Object.Rect.AnchoredPosition with { X = x };
    }
}
