namespace Tarnel;

/// <summary>Where a reading comes from. The mouse's main button reaches the game as a touch.</summary>
public enum InputDeviceType { NONE = -1, MOUSE_LEFT, MOUSE_RIGHT, TOUCH_0, TOUCH_1, ATTACK, KEYS }
