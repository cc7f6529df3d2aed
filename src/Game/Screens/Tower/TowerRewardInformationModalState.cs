namespace Tarnel;

/// <summary>Lists the floor rewards that its opener binds: those of a tower or of an abyss.</summary>
public sealed class TowerRewardInformationModalState : ModalState<UITowerRewardInformationModal>
{
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;
    [Inject] private readonly ModelFloorReward[] _rules = null!;
    [Inject] private readonly ReleaseRepository _releaseRepository = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    protected override void Show() => view.Initialize(new()
    {
        floors = [.. _rules.Where(rule => _releaseRepository.IsActive(rule.ReleaseLabel)).Select(CellOf)],
        modal = { closeButton = { onClick = Exit }, onClickBackground = Exit },
    });

    private XIUITowerFloorClearRewardCell.Entity CellOf(ModelFloorReward rule) => new()
    {
        label = _messageRepository.GetMessage(
            "Tower.QuestClearReward.Floor", rule.TargetFloor,
            rule.IsRepeat ? _messageRepository.GetMessage("Tower.QuestClearReward.Every") : ""),
        rewards =
        [
            .. _rewardLoader.LoadRewards(rule.MasterRewardGroupId).Select(reward => new XIUIQuestDetailsReward.Entity
            {
                thumbnail = reward.ToThumbnailEntity(() => ShowItemDetailsModal(reward)),
                name = reward.CreateLongName(),
            }),
        ],
    };

    private void ShowItemDetailsModal(RewardInfo reward) => OpenWith(
        itemDetailsModalState,
        _rewardLoader.CreateItemDetailsModalEntity(reward, null, showAmount: true));
}
