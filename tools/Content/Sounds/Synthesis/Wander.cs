namespace Tarnel.Content.Sounds;

/// <summary>
/// A value from -1 to 1 that drifts by chance, turning so often a second. Its time only goes forward.
/// </summary>
internal sealed class Wander(Random chance, double turns)
{
    private float _from;
    private float _to = 2 * chance.NextSingle() - 1;
    private long _turn = -1;

    public float At(double seconds)
    {
        var place = seconds * turns;
        for (; _turn < (long)place; _turn++) (_from, _to) = (_to, 2 * chance.NextSingle() - 1);
        return float.Lerp(_from, _to, Signal.Smooth((float)(place - _turn)));
    }
}
