namespace Tarnel.Server.Rules;

/// <summary>Feeding experience, be it to a character, a memory gem or a piece of equipment.</summary>
static class Refining
{
    private const int OneIn = 10;

    /// <summary>One time in ten it goes well, and brings half as much again. The total ends at the cap.</summary>
    /// <returns>The new total, and the answer's success status.</returns>
    public static (int Exp, int Status) Feed(this Random luck, int exp, long fed, int capExp)
    {
        var isGreat = luck.Next(OneIn) == 0;
        return ((int)Math.Max(exp, Math.Min(capExp, exp + (isGreat ? fed * 3 / 2 : fed))), isGreat ? 1 : 0);
    }
}
