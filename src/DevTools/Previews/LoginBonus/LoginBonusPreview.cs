/*
 * Holds what the login bonus previews share: sample rewards and the handling of the stamp
 * animation. After a Set the flag is cleared, the full-screen button is disabled and the animation
 * starts; when the view reports its end, OnStamped raises the flag and enables the button again.
 * The Stamped step checks that flag, so it belongs after a Set.
 */
using static VkoUI.XIUILoginBonusRewardCell;

namespace VkoUI;

/// <summary>What the previews of both cards share: each Set stamps the card anew.</summary>
public abstract class LoginBonusPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : UILoginBonusViewBase, IHasEntity<TEntity>
    where TEntity : class
{
    private static readonly string[] ItemImgNames =
    [
        "Item_0001_HardCurrency-GemStone", "Item_0015_ReinforceExp-SmallBook", "Item_0016_ReinforceExp-MediumBook",
        "Item_0017_ReinforceExp-LargeBook", "Item_0018_ReinforceMemory-Seed", "Item_0019_ReinforceMemory-Leaf",
        "Item_0020_ReinforceMemory-Flower",
    ];

    private bool _isStamped;

    protected static string Note => LocalizeTranslator.Translate("LoginBonus.Daily.Message2", "4:00");

    protected override IEnumerable<PageStep> Operations =>
    [
        Stamped,
        Step("Hide the band", () => view.DisableFullScreenButton()),
        Step("Show the band", () => view.EnableFullScreenButton()),
    ];

    /// <summary>
    /// Gives a new step on each read, so a derived preview can use it several times in one list.
    /// </summary>
    protected PageStep Stamped => Check("The stamping ends", () => _isStamped);

    /// <summary>
    /// Days before today count as received and today as newly received. With today at 2, days 0 and
    /// 1 are old, 2 is new and the rest are not received; with -1 no day is received.
    /// </summary>
    protected XIUILoginBonusRewardCell.Entity[] CreateDebugLoginRewards(int count, int today) =>
        CreateTable<XIUILoginBonusRewardCell.Entity>(count, (day, reward) =>
        {
            reward.count = Random.Next(999);
            reward.thumbIcon.thumb = ItemImgNames[Random.Next(ItemImgNames.Length)];
            reward.acquiredState =
                day < today ? AcquiredState.GET_OLD : day == today ? AcquiredState.GET_NEW : AcquiredState.NO_GET;
        });

    protected override void OnSetViewUpdateAfter()
    {
        // Subscribes on the first Set only, or OnStamped would run once more per animation after
        // each further Set.
        if (IsFirstSet) view.onFinishedIn += OnStamped;
        // Cleared before the animation starts, so that an end reported at once is not wiped out.
        _isStamped = false;
        view.DisableFullScreenButton();
        view.StartAnimation();
    }

    private void OnStamped()
    {
        _isStamped = true;
        view.EnableFullScreenButton();
        Log($"[{GetType().Name}.Set()]_In Animation finished.");
    }
}
