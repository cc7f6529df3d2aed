namespace Tarnel;

public sealed record MissionRewardReceiveConfig(IReadOnlyList<RewardInfo> Rewards);

public sealed class MissionRewardReceiveState : RewardListModalState<UIMissionRewardReceiveModal>
{
    [Inject] private readonly MissionRewardReceiveConfig _config = null!;

    protected override void Show()
    {
        view.Initialize(new UIMissionRewardReceiveModal.Entity
        {
            modal = { onClickBackground = Exit },
            okButton = { onClick = Exit },
            cells = [.. _config.Rewards.Select(CreateCell)],
        });
        view.AddInAnimationFinishCallBack(SoundManager.Instance.PlayMissionReceiveVoice);
    }

    private XIUIMissionRewardReceiveCell.Entity CreateCell(RewardInfo reward) =>
        new() { reward = ThumbnailOf(reward), name = reward.Name, amount = reward.Quantity };
}

public sealed class BingoMissionRewardListModalState : RewardListModalState<UIBingoRewardListModal>
{
    [Inject] private readonly BingoMissionRewardListModalConfig _config = null!;
    [Inject] private readonly BingoMissionRepository _bingoMissionRepository = null!;

    protected override void Show()
    {
        var sheet = _bingoMissionRepository.Require(_config.MasterBingoMissionSheetId);
        view.Initialize(new UIBingoRewardListModal.Entity
        {
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
            completeReward = _rewardLoader.LoadRewards(sheet.CompleteRewardGroupId) is [var prize, ..]
                ? new() { itemName = prize.CreateLongName(), getOverlay = sheet.IsCompleted, RewardAmount184 =
                    AmountOf(prize) }
                : new(),
            rewardLineList = [.. sheet.BingoLineRewardGroupIds.Select(CreateLine)],
        });

        XIUIBingoRewardListRewardLine.Entity CreateLine(long groupId, int index) => new()
        {
            titleLabel = index + 1,
            rewardList = [.. _rewardLoader.LoadRewards(groupId).Select(AmountOf)],
            getOverlay = sheet.BingoLineCount > index,
        };
    }

    private XIUIThumbnailAmount.Entity AmountOf(RewardInfo reward) =>
        new() { reward = ThumbnailOf(reward), amount = reward.Quantity };
}

public sealed class BingoLineWordingModalState : ModalState<UIBingoLineWordingModal>
{
    [Inject] private readonly UIBingoLineWordingModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.modal.onClickBackground = _entity.modal.closeButton.onClick = Exit;
        view.Initialize(_entity);
        view.PlaySe();
    }
}

public sealed class BingoCompleteWordingModalState : ModalState<UIBingoCompleteWordingModal>
{
    [Inject] private readonly UIBingoCompleteWordingModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.modal.onClickBackground = _entity.modal.closeButton.onClick = Exit;
        view.Initialize(_entity);
        view.PlaySe();
    }
}
