/*
 * Carries the id, the times and the empty hooks that concrete efficacies override as needed. An
 * EfficacyController sets Controller and a zero Elapsed when it takes one in, and calls the hooks
 * afterwards.
 */
namespace Tarnel.Battle;

/// <summary>What all kinds of efficacies have alike.</summary>
public abstract class Efficacy(long id, float duration) : IEfficacy
{
    public long EfficacyId => id;
    [Spare] public abstract EfficacyCategory EfficacyCategory { get; }
    public UnitController Controller { get; set; } = null!;
    public float Duration => duration;
    public float Elapsed { get; set; }
    /// <summary>
    /// Also 0 for an unlimited or one-step efficacy, so 0 alone doesn't mean that it is over.
    /// </summary>
    public float Remain => duration > 0 ? duration - Elapsed : 0;
    public bool IsUnlimited => duration == 0;
    public bool IsKept { get; set; }
    public virtual float Value => 0;
    public virtual bool InactiveUpdate => false;

    public virtual void OnEnter() { }
    public virtual void OnExit() { }
    public virtual void OnStay(bool paused) { }
    public virtual void OnPause() { }
    public virtual void OnResume() { }

    protected static void Score(UnitController victim, int damage, UnitController? sender)
    {
        // Without a battle nothing is scored, and a missing sender counts as no boss.
        if (BattleManager.Instance is { Ranking.IsRankingBattle: true })
            victim.ApplyRankingScore(damage, sender?.Parameters is { IsBoss: true });
    }
}
