/*
 * Counts two amounts up side by side, what was gained and what is now possessed, and ends with one
 * sound. ShowEnd jumps both to their last number, and CountPossession runs the second one again
 * for a later change.
 */
namespace VkoUI;

public sealed partial class XIUIQuestResultGoldReward : XIUIQuestResultStep
{
    /// <summary>Each counts from its first number to its second.</summary>
    [Part<int[]>] public readonly XIUIText gainAmount, possessionAmount;

    /// <summary>
    /// A count from 0 to 0 is nothing gained, while [0, 120] is shown.
    /// </summary>
    public bool IsEmpty() => entity.gainAmount is null or [0, 0];

    /// <summary>Counts on, as after a sale.</summary>
    public void CountPossession(int before, int after)
    {
        possessionAmount.Set([before, after]);
        possessionAmount.textAnimator?.Play();
    }

    protected override async Task PresentAsync(CancellationToken skip)
    {
        if (IsEmpty()) return;
        await Task.WhenAll(CountAsync(gainAmount, skip), CountAsync(possessionAmount, skip));
        PlaySound(UISoundPlayer.SEList.RESULT_GET01);
    }

    protected override void ShowEnd()
    {
        gainAmount.textAnimator?.Last();
        possessionAmount.textAnimator?.Last();
    }
}
