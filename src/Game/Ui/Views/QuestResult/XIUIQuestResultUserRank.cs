/*
 * Presents the rank step: the gauge counts up and reports the ranks gained to ShowRank, which sets
 * the number and the rank-up sign. ShowEnd sets the same parts to their final values, so a skipped
 * count ends like a full one.
 */
namespace VkoUI;

/// <summary>The player's rank, whose gauge fills with the quest's experience.</summary>
public sealed partial class XIUIQuestResultUserRank : XIUIQuestResultStep
{
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIExpGauge expGauge;
    [Part<int[]>] public readonly XIUIText requireExp;
    [Part<int>] public readonly XIUIText exp;
    [Field] public readonly XIUIText rank;

    [Field] private readonly SceneObject _rankUp;

    public override void OnSet() => rank.Set(entity.rank[0]);

    protected override async Task PresentAsync(CancellationToken skip)
    {
        // The ticking is disposed when the method is left, by a finished count or a cancelled one;
        // an unchanged gauge makes no sound.
        using var ticking = entity.expGauge.from < entity.expGauge.to
            ? UISoundPlayer.Play(UISoundPlayer.SEList.SYS_COUNT_UP)
            : null;
        requireExp.textAnimator?.Play();
        await expGauge.CountAsync(ShowRank, skip);
    }

    protected override void ShowEnd()
    {
        expGauge.ShowEnd();
        requireExp.textAnimator?.Last();
        ShowRank(entity.rank[^1] - entity.rank[0]);
    }

    private void ShowRank(int gained)
    {
        // With rank [5, 7], a gain of 1 shows 6, and a gain of 3 is held at 7.
        rank.Set(Math.Min(entity.rank[0] + gained, entity.rank[^1]));
        _rankUp.ActiveSelf = gained > 0 && entity.rank[^1] > entity.rank[0];
    }

    public partial class Entity
    {
        public CountupGageDataComponent.Entity expGauge = new();

        /// <summary>Before and after.</summary>
        public int[] rank = [1, 1];
    }
}
