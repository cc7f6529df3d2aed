namespace Tarnel.Battle;

/// <summary>The damage that counts in a ranking battle, and the score that it makes.</summary>
public sealed class RankingTotals
{
    public bool IsRankingBattle { get; set; }
    public bool IsRankingScoreBossOnly { get; set; }
    public int TotalPlayerTakenDamage { get; private set; }
    public int TotalPlayerDealtDamage { get; private set; }

    /// <summary>What a point of damage weighs in the score, in ten-thousandths.</summary>
    public int TotalPlayerTakenDamageRate { get; set; } = Ratios.Whole;
    public int TotalPlayerDealtDamageRate { get; set; } = Ratios.Whole;

    public void AddTotalPlayerTakenDamage(int damage) => TotalPlayerTakenDamage = Sum(TotalPlayerTakenDamage, damage);
    public void AddTotalPlayerDealtDamage(int damage) => TotalPlayerDealtDamage = Sum(TotalPlayerDealtDamage, damage);
    public int CalcPlayerTakenDamage(int damage) => Ratios.Share(damage, TotalPlayerTakenDamageRate);
    public int CalcPlayerDealtDamage(int damage) => Ratios.Share(damage, TotalPlayerDealtDamageRate);

    public int GetRankingScore() =>
        Math.Max(0, CalcPlayerDealtDamage(TotalPlayerDealtDamage) - CalcPlayerTakenDamage(TotalPlayerTakenDamage));

    private static int Sum(int total, int damage) => int.CreateSaturating((long)total + damage);
}
