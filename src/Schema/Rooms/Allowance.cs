namespace Tarnel.Rooms;

/// <summary>So much in the long run, and at times more at once.</summary>
public sealed class Allowance(double perSecond, double most)
{
    private double _used, _at;

    /// <param name="now">In seconds, by any clock.</param>
    public bool Take(double amount, double now)
    {
        _used = Math.Max(0, _used - ((now - _at) * perSecond));
        _at = now;
        if (_used + amount > most) return false;
        _used += amount;
        return true;
    }
}
