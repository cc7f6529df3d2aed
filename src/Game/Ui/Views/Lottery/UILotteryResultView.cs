/*
 * Shows what a draw brought: the list of prizes, the points, a button to draw and one to go back.
 */
namespace VkoUI;

public sealed partial class UILotteryResultView : UIClassBase
{
    [Part<int>] private readonly XIUIText exchangePoint;
    [Part] private readonly XIUIVisible hasExchangePoint;
    [Part] private readonly XIUILotteryResultThumbnailList rewards;
    [Part] private readonly XIUILotteryDrawButton drawButton;
    [Part] public readonly XIUIButtonExtends backButton;

    /// <summary>
    /// Takes the button out of sight, where a lock would leave it visible.
    /// </summary>
    public void HideDrawButton() => drawButton.Object.ActiveSelf = false;
}

/// <summary>A prize, in the show and on the result.</summary>
public partial class XIUILotteryRewardThumbnail : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail thumb;
    [Part] private readonly XIUIVisible isNew;
    /// <summary>
    /// Nullable, as a thumbnail may do without a name.
    /// </summary>
    [Part] private readonly XIUIText? name;
    [Field] private readonly SceneObject _shine;

    /// <summary>
    /// Rarity 4 shines and 3 doesn't; a reused cell loses its old shine.
    /// </summary>
    public override void OnSet() => _shine.ActiveSelf = entity.thumb.rarity >= 4;
}

public sealed class XIUILotteryResultThumbnail : XIUILotteryRewardThumbnail;

public sealed class XIUILotteryResultThumbnailList
    : XIUIDataListBase<XIUILotteryResultThumbnail, XIUILotteryRewardThumbnail.Entity>;
