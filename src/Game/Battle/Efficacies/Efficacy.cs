namespace Tarnel.Battle;

/// <summary>What all kinds of efficacies have alike.</summary>
public abstract class Efficacy(long id, float duration) : IEfficacy
{
    /// <summary>Rates and ratios of the tables are in ten-thousandths.</summary>
    public const int Whole = 10000;

    public long EfficacyId => id;
    public abstract EfficacyCategory EfficacyCategory { get; }
    public UnitController Controller { get; set; } = null!;
    public float Duration => duration;
    public float Elapsed { get; set; }
    public float Remain => duration > 0 ? duration - Elapsed : 0;
    public bool IsUnlimited => duration == 0;
    public virtual float Value => 0;
    public virtual bool InactiveUpdate => false;

    public virtual void OnEnter() { }
    public virtual void OnExit() { }
    public virtual void OnStay(bool paused) { }
    public virtual void OnPause() { }
    public virtual void OnResume() { }

    /// <summary>A share of a value, rounded down.</summary>
    protected static int Share(int rate, int of) => (int)((long)rate * of / Whole);

    protected static void Score(UnitController victim, int damage, UnitController? sender)
    {
        if (BattleManager.Instance is { IsRankingBattle: true })
            victim.ApplyRankingScore(damage, sender?.Parameters is { IsBoss: true });
    }
}
