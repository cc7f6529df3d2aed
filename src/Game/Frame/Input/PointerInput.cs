namespace Tarnel;

/// <summary>One reading of a pointer.</summary>
/// <param name="InputId">The same from a press to its release, another one for the next press.</param>
/// <param name="Position">In pixels from the screen's lower left.</param>
public readonly record struct PointerInput(bool Contact, InputDeviceType Device, int InputId, Vector2 Position);
