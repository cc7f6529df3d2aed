namespace Tarnel;

/// <summary>
/// After a quest: stamps the missions that it has achieved, and a first clear that no result has told. Any close ends
/// it.
/// </summary>
public sealed class UIQuestRewardResultModalState : ModalState<UIQuestRewardResultModal>
{
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private QuestInfo Quest => _userInfo.currentQuestInfo;

    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(_rewardLoader.LoadMasterData)];

    protected override void Show()
    {
        var finish = Quest.finish!;
        var missions = Quest.startUserQuestMissions ?? [];
        var first = _rewardLoader.LoadRewards(Quest.selectedChapter!.FirstClearMasterRewardGroupId).FirstOrDefault();
        var complete = Quest.completeUserQuestMission is { } goal ? CreateLine(goal) : new();
        complete.description = _messageRepository.GetMessage("Quest.RewardResult.AllMissions");
        view.Initialize(new()
        {
            firstTimeReward = { reward = first?.ToThumbnailEntity() ?? new() },
            firstTimeItemAmount = Caption(first),
            firstTimeRewardAlreadyStamped = !finish.isFirstCleared || Quest.HasToldFirstClear,
            hadFirstTimeReward = !finish.isFirstCleared,
            missionsList = Array.ConvertAll(missions, CreateLine),
            allCompleteReward = complete,
            okButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
        int[] achieved =
        [
            .. missions.Index().Where(it => !it.Item.isCleared
                && finish.clearQuestMissionIds?.Contains(it.Item.masterMission.MasterQuestMissionId) == true)
                .Select(it => it.Index),
        ];
        var shown = view;
        shown.AddInAnimationFinishCallBack(() => shown.StampAsync(achieved).Forget("Stamping the rewards"));
    }

    private XIUIQuestRewardResultItem.Entity CreateLine(UserQuestMission mission)
    {
        var reward = _rewardLoader.LoadRewards(mission.masterMission.MasterRewardGroupId).FirstOrDefault();
        return new()
        {
            description = mission.description,
            achievement = mission.isCleared ? 1 : 0,
            reward = { reward = reward?.ToThumbnailEntity() ?? new() },
            itemAmount = Caption(reward),
        };
    }

    private string Caption(RewardInfo? reward) => reward is null ? ""
        : reward.GetDisplayQuantity() is > 0 and var quantity
            ? _messageRepository.GetMessage("Quest.RewardResult.Item", reward.Name, quantity)
            : reward.Name;
}
