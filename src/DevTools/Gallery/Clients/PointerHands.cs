using static Tarnel.TarnelInput;

namespace Tarnel;

internal static class PointerHands
{
    extension(TarnelInput input)
    {
        /// <summary>A touch has that of the half of the screen where it began, a button of the mouse its own.</summary>
        public InputSide Hand => input.Device switch
        {
            InputDeviceType.TOUCH_0 or InputDeviceType.TOUCH_1 => input.Side,
            InputDeviceType.MOUSE_LEFT => InputSide.LEFT,
            InputDeviceType.MOUSE_RIGHT => InputSide.RIGHT,
            _ => InputSide.NONE,
        };
    }
}
