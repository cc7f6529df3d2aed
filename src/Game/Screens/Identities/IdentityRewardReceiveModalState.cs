namespace Tarnel;

public sealed record IdentityRewardReceiveModal(int ReceivedLevel, XIUIIdentityRewardItem.Entity[] RewardItemEntities);

public sealed class IdentityRewardReceiveModalState : ModalState<UIIdentityRewardReceiveModal>
{
    [Inject] private readonly IdentityRewardReceiveModal _receipt = null!;

    protected override void Show() => view.Initialize(new UIIdentityRewardReceiveModal.Entity
    {
        rewardTitleText = _receipt.ReceivedLevel,
        rewardItems = _receipt.RewardItemEntities,
        okButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });
}
