namespace Tarnel.Master;

/// <param name="RequiredExp">The total at which the level is reached.</param>
/// <param name="RefineCost">Gold for each point of experience gained at this level.</param>
public readonly record struct LevelStep(int Level, int RequiredExp, int Price = 0, int RefineCost = 0);

/// <summary>The rows of a level table, in rising order. A level that it lacks reads as zeros.</summary>
public sealed class LevelCurve(IEnumerable<LevelStep> steps)
{
    public LevelStep Last => steps.LastOrDefault();
    public LevelStep this[int level] => steps.FirstOrDefault(step => step.Level == level);

    public int LevelAt(int exp) => steps.LastOrDefault(step => step.RequiredExp <= exp).Level;

    /// <summary>What a total lacks for the level after the given one; 0 when there is no such level.</summary>
    public int ExpToLeave(int level, int exp) => this[level + 1].RequiredExp is var next and not 0 ? next - exp : 0;

    /// <summary>The experience between a level and the next.</summary>
    public int Span(int level) => ExpToLeave(level, this[level].RequiredExp);

    /// <summary>What a total lacks for its own next level; 0 from the cap on.</summary>
    public int ExpToNext(int exp, int cap) => exp >= this[cap].RequiredExp ? 0 : ExpToLeave(LevelAt(exp), exp);

    /// <summary>Each point costs what the level asks at which it is gained; beyond the cap, nothing.</summary>
    public int RefineCost(int fromExp, long toExp, int cap)
    {
        var (upper, cost) = (Math.Min(toExp, this[cap].RequiredExp), 0L);
        foreach (var step in steps.Reverse())
        {
            var lower = Math.Max(step.RequiredExp, fromExp);
            if (lower >= upper) continue;
            cost += (upper - lower) * step.RefineCost;
            upper = lower;
        }
        return (int)Math.Min(cost, int.MaxValue);
    }
}
