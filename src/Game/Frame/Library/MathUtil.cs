/*
 * Helpers that limit values, shuffle lists and draw booleans, with Random.Shared wherever the
 * caller passes no source.
 */
namespace Tarnel;

public static class MathUtil
{
    [Spare] public static T Clamp<T>(T pMin, T pMax, T pValue) where T : IComparable<T>
    {
        if (pValue.CompareTo(pMin) < 0) return pMin;
        return pValue.CompareTo(pMax) <= 0 ? pValue : pMax;
    }

    /// <param name="random">A simulation passes its own source, so that it can be repeated.</param>
    public static void Shuffle<T>(this IList<T> list, Random? random = null)
    {
        // Each place, from the last down, swaps with one drawn from those up to itself; three
        // items take draws from 3, then 2.
        for (var last = list.Count - 1; last > 0; last--)
        {
            var drawn = (random ?? Random.Shared).Next(last + 1);
            (list[drawn], list[last]) = (list[last], list[drawn]);
        }
    }

    [Spare] public static bool RandomBoolean(Random? random = null) => (random ?? Random.Shared).Next(2) == 1;

    /// <summary>
    /// The upper limit is applied last and wins if the two cross: 5 with limits 8 and 3 gives 3.
    /// </summary>
    [Spare] public static float AdjustRange(float baseValue, float minValue, float maxValue) =>
        AdjustRangeMax(AdjustRangeMin(baseValue, minValue), maxValue);

    public static float AdjustRangeMin(float baseValue, float minValue) => MathF.Max(baseValue, minValue);
    public static float AdjustRangeMax(float baseValue, float maxValue) => MathF.Min(baseValue, maxValue);
}
