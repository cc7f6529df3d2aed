/*
 * Colours the two amounts from the entity's flags on each OnSet, and forwards clicks to the
 * entity's onClick.
 */
using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>A button with what the player has before and after its action.</summary>
public sealed partial class XIUIConsumeExpandButton : XIUICustomBase
{
    [Part<int>] public readonly XIUITextExtends beforeAmount, afterAmount;
    [Field] public readonly UIButton button;

    public override void OnSet()
    {
        beforeAmount.SetColor(entity.isOverBaseAmount ? ColorType.POSITIVE : ColorType.DEFAULT);
        afterAmount.SetColor(entity.isEnoughAmount ? ColorType.DEFAULT : ColorType.NEGATIVE);
    }

    /// <summary>
    /// The handler reads entity at the click, so it calls the action of the current one without
    /// subscribing again; a null action does nothing.
    /// </summary>
    protected override void OnFirstSet() => button.onClick += () => entity.onClick?.Invoke();

    public partial class Entity
    {
        public Action? onClick;
        public bool isOverBaseAmount;
        public bool isEnoughAmount = true;
    }
}
