using Interpolations;

// Not in the game's namespace, where it would hide the engine's enumeration of this name.
namespace QRBLib;

/// <summary>Eased values; "to" is the change that is added to "from", not the end.</summary>
public static class Ease
{
    public static float In(float t, float from, float to) => from + to * I.Quart.In(t);
    public static float Out(float t, float from, float to) => from + to * I.Cubic.Out(t);
    public static float InOut(float t, float from, float to) => from + to * I.Cubic.InOut(t);
}
