namespace Tarnel;

/// <summary>
/// Shakes objects in unison. Shakes may overlap: all count from one resting place, and the last restores it.
/// </summary>
internal sealed class Shaker
{
    private readonly Dictionary<Transform, Vector3> _rest = [];
    private int _shakes;

    public IEnumerator<Yield> Shake(IEnumerable<SceneObject> objects, float magnitude, float frequency, float duration)
    {
        var (clock, seed) = (World.Current.Clock, World.Current.Chance.NextSingle() * 100);
        foreach (var each in objects) _rest.TryAdd(each.Transform, each.Transform.LocalPosition);
        _shakes++;
        try
        {
            for (var left = duration; left > 0; left -= clock.Delta)
            {
                var at = seed + (duration - left) * frequency;
                Displace(new Vector3(Wobble(at), Wobble(at + 57), 0) * magnitude);
                yield return Yield.NextFrame;
            }
        }
        finally
        {
            if (--_shakes == 0)
            {
                Displace(Vector3.Zero);
                _rest.Clear();
            }
        }
    }

    /// <summary>Smooth, never the same, and from -1 to 1.</summary>
    private static float Wobble(float at) => MathF.Sin(at * 2.3f) * 0.6f + MathF.Sin(at * 3.71f + 1) * 0.4f;

    private void Displace(Vector3 offset)
    {
        foreach (var (transform, rest) in _rest)
        {
            if (transform.Object.Exists()) transform.LocalPosition = rest + offset;
        }
    }
}
