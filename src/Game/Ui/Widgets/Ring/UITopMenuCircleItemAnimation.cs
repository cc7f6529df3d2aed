/*
 * Moves one spoke of the ring by three tweens: the turn of the entry, the slide of its button and
 * the button's alpha. Begin starts them for either direction, and each reports to Count of the
 * base class, which finishes the animation after the last. Rest then puts the entry into its still
 * pose, shown or hidden.
 */
namespace VkoUI;

/// <summary>Turns an entry into its place while its button flies out from the middle, and on and away again.</summary>
public sealed class UITopMenuCircleItemAnimation : UITopMenuCircleAnimation
{
    [Field] private MenuItemAnimationSettingData _menuItemAnimationSetting = new();
    [Field] private ButtonMoveAnimationSettingData _buttonMoveAnimationSetting = new();
    [Field] private ScriptAnimationSettingData _buttonAlphaAnimationSetting = new();

    /// <summary>
    /// One for each Run in Begin. A higher number would keep the animation from finishing, a lower
    /// one would finish it early.
    /// </summary>
    protected override int Movements => 3;

    private UITopMenuCircleItem Item => field ??= Get<UITopMenuCircleItem>()!;
    private XIUITopMenuCircleButton Button => Item.circleButton;

    protected override void OnInitialize(bool isNormalInit)
    {
        base.OnInitialize(isNormalInit);
        onFinishedIn += DoInLoop;
        onFinishedOut += DoWait;
    }

    protected override void DoWait() => Rest(alpha: 0);
    protected override void DoInLoop() => Rest(alpha: 1);

    protected override void Begin(bool isIn)
    {
        var (turn, move) = (_menuItemAnimationSetting, _buttonMoveAnimationSetting);
        var radius = Button.rectTransform.AnchoredPosition.Y;
        // Points the slide along the spoke: an entry at -90 has its button at 90, so this gives
        // -90. It must be set before the first Run, which applies its start value at once and so
        // computes the button's upright angle from it.
        Button.animationMoveRotation = -Button.rotation;

        // In from 360 to 0 and out from 0 to -360, so both ways turn clockwise.
        Run(turn, turn.rotationAngle, 0, -turn.rotationAngle, Item.SetAnimationRotation);
        // Offsets count from the button's place: a start at 0 from the middle with a radius of 300
        // becomes -300.
        Run(move, move.inStartPosition - radius, 0, move.outEndPosition, y => Button.SetAnimationPosition(0, y));
        Run(_buttonAlphaAnimationSetting, 0, 1, 0, alpha => Button.animationAlpha = alpha);

        void Run(ScriptAnimationSettingData timing, float before, float shown, float after, Action<float> set)
        {
            var (from, to, seconds, curve) = isIn
                ? (before, shown, timing.inTime, timing.inAnimationCurve)
                : (shown, after, timing.outTime, timing.outAnimationCurve);
            set(from);
            World.Tweens.Run(this, from, to, seconds, (_, value) => set(value)).With(curve).Then(Count);
        }
    }

    private void Rest(float alpha)
    {
        World.Tweens.EndOf(this);
        (Button.animationMoveRotation, Button.animationAlpha) = (0, alpha);
        Button.SetAnimationPosition(0, 0);
        Item.SetAnimationRotation(0);
    }

    public sealed class MenuItemAnimationSettingData : ScriptAnimationSettingData
    {
        [Field] public float rotationAngle { get; set; } = 360;
    }

    public sealed class ButtonMoveAnimationSettingData : ScriptAnimationSettingData
    {
        /// <summary>From the middle of the ring.</summary>
        [Field] public float inStartPosition { get; set; }

        /// <summary>From the button's place.</summary>
        [Field] public float outEndPosition { get; set; } = 640;
    }
}
