namespace Tarnel.Server.Rules;

static class Draws
{
    public static T One<T>(this Random random, IReadOnlyList<T> things) => things[random.Next(things.Count)];

    /// <summary>The greater a thing's rate, the likelier it is. Rates may add up to anything above 0.</summary>
    public static T One<T>(this Random random, IReadOnlyList<T> things, Func<T, int> rate)
    {
        var left = random.NextInt64(things.Sum(thing => (long)rate(thing)));
        return things.First(thing => (left -= rate(thing)) < 0);
    }
}
