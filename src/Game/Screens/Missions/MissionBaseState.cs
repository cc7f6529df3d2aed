namespace Tarnel;

/// <summary>
/// What the missions and the bingo share: mission levels, the reward modal and the ways to a mission's screen.
/// </summary>
public abstract partial class MissionBaseState : OutGameScreenState
{
    [Field] protected readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!, missionRewardReceiveState = null!;

    [Inject] protected readonly BingoMissionRepository _bingoMissionRepository = null!;
    [Inject] protected readonly MissionRepository _missionRepository = null!;
    [Inject] protected readonly MissionService _missionService = null!;
    [Inject] protected readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly Masters _masters = null!;

    protected int MissionPoint => _pointRepository.GetMissionPoint()?.CurrentQuantity ?? 0;

    protected override IRepository[] Needs =>
        [_bingoMissionRepository, _missionRepository, _pointRepository, _questChapterRepository];

    protected Task Initialize(CancellationToken visit) => Task
        .WhenAll(_rewardLoader.LoadMasterData(), _featureLockService.Prepare(), _missionService.RefreshMissions())
        .During(visit);

    /// <summary>The level that comes next at these points, with the total that it takes; none after the last.</summary>
    protected (int Level, int TotalPoint, MasterMissionAchievement Row)? NextLevel(int point) =>
        MissionRules.Levels(_masters.MissionAchievement.DataList).Where(level => level.TotalPoint > point)
            .Cast<(int, int, MasterMissionAchievement)?>().FirstOrDefault();

    protected void SetMissionAchievementEntity(int point, UIMissionView.Entity entity)
    {
        var next = NextLevel(point);
        var row = next?.Row ?? _masters.MissionAchievement.DataList.OrderBy(row => row.ToLevel).LastOrDefault();
        entity.isGetAllPointRewards = next is null;
        entity.level = next?.Level - 1 ?? row?.ToLevel ?? 1;
        entity.next = next?.TotalPoint - point ?? 0;
        var price = next?.Row.RequiredPoint ?? 1;
        entity.gauge = new() { value = price - entity.next, max = price };
        var reward = row is null ? null : FirstRewardOf(row.MasterRewardGroupId);
        (entity.rewardContainer, entity.rewardAmount) = (reward is not null, reward ?? new());
    }

    protected List<RewardInfo> GetMissionAchievementLevelUpRewards(int beforePoint, int currentPoint) =>
        RewardsOf(MissionRules.LevelsBetween(_masters.MissionAchievement.DataList, beforePoint, currentPoint)
            .Select(row => row.MasterRewardGroupId));

    protected List<RewardInfo> RewardsOf(IEnumerable<long> rewardGroupIds) =>
        [.. rewardGroupIds.SelectMany(id => _rewardLoader.LoadRewards(id))];

    protected XIUIThumbnailAmount.Entity? FirstRewardOf(long rewardGroupId) =>
        _rewardLoader.LoadRewards(rewardGroupId) is [var reward, ..]
            ? new() { reward = reward.ToThumbnailEntity(() => ShowItemDetailModal(reward)), amount = reward.Quantity }
            : null;

    /// <summary>Ends when the player has closed it, or at once when there is nothing to show.</summary>
    protected Task ShowRewardReceiveModal(List<RewardInfo> rewards, CancellationToken visit) => rewards.Count == 0
        ? Task.CompletedTask
        : OpenWith(missionRewardReceiveState, new MissionRewardReceiveConfig(rewards)).ClosedAsync(visit);

    private void ShowItemDetailModal(RewardInfo reward) =>
        OpenWith(itemDetailsModalState, _rewardLoader.CreateItemDetailsModalEntity(reward, null, showAmount: true));
}
