namespace Tarnel;

public sealed class RankingChangeModalState : ModalState<UIRankingChangeModal>
{
    [Inject] private readonly RankingChangeModalConfig _config = null!;

    protected override void Show() => view.Initialize(new()
    {
        player = _config.SelfModelRankingScore.ToCell(_config.IsHalfParty, isSelf: true),
        higher = _config.HigherModelRankingScore.ToCell(_config.IsHalfParty, isSelf: false),
        lower = _config.LowerModelRankingScore?.ToCell(_config.IsHalfParty, isSelf: false) ?? new(),
        playerRanking = _config.SelfModelRankingScore.Rank,
        beforeRanking = _config.BeforeRank,
        modal = { onClickBackground = Exit },
    });
}

public sealed class RankingRewardConfirmModalState : ModalState<UIRankingRewardConfirmModal>
{
    [Inject] private readonly RankingRewardConfirmModalConfig _config = null!;

    protected override void Show() => view.Initialize(new()
    {
        rankingTitle = _messageRepository.GetMessage("Event.RankingRewardConfirmModalMainText", _config.RankRange),
        cells = Array.ConvertAll(_config.RewardInfos ?? [], reward => new XIUIRankingRewardConfirmCell.Entity
        {
            thumbnail = reward.ToThumbnailEntity(),
            name = reward.Quantity == 1
                ? reward.Name
                : string.Create(Wording.Culture, $"{reward.Name} ×{reward.Quantity:#,0}"),
        }),
        closeButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });
}
