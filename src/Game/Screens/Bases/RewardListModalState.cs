namespace Tarnel;

/// <summary>A modal whose rewards tell what they are when they are tapped.</summary>
public abstract class RewardListModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    [Field] private readonly GraphTemplate itemDetailModalState = null!;
    [Inject] protected readonly RewardLoader _rewardLoader = null!;

    protected XIUIThumbnail.Entity ThumbnailOf(RewardInfo reward) => reward.ToThumbnailEntity(() => OpenWith(
        itemDetailModalState, _rewardLoader.CreateItemDetailsModalEntity(reward, null, true)));
}
