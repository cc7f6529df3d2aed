namespace Tarnel.Repositories;

/// <summary>Every row of rewards, for what battles find.</summary>
public sealed class UserRewardRepository(MasterItemResolver resolver) : LocalRepository<long, MasterReward, UserReward>
{
    protected override IEnumerable<IRepository> Needs => [resolver];

    [Spare] public async Task<UserReward[]> GetsByGroupId(long groupId) =>
    [
        .. await Gets(reward => reward.GroupId == groupId)
            ?? throw new InvalidOperationException("The table of rewards can't be loaded"),
    ];

    /// <summary>A chest holds the first row of its group; an unknown one, nothing.</summary>
    public async Task<UserReward?> GetsByTreasureChestId(long chestId) =>
        await LoadAsync() && Masters.TreasureChest.Find(chestId) is { } chest
            ? GetSync(reward => reward.GroupId == chest.MasterRewardGroupId)
            : null;

    /// <summary>0 for an unknown drop.</summary>
    public long GetMasterRewardGroupId(long dropId) => Masters.QuestDrop.Find(dropId)?.MasterRewardGroupId ?? 0;

    protected override IEnumerable<MasterReward> Rows() => Masters.Reward.DataList;
    protected override long KeyOf(UserReward model) => model.Id;
    protected override UserReward Build(MasterReward row) => new(ItemOf(row) ?? resolver.MasterItemForDummy, row);

    private IMasterItem? ItemOf(MasterReward row) => row.RewardType switch
    {
        RewardType.Gem => resolver.MasterItemsByType[ItemCategory.Gem].FirstOrDefault(),
        RewardType.LotteryEquipment or RewardType.Stamp or RewardType.Talk => null,
        RewardType.Stamina or RewardType.EventStamina => null,
        _ => resolver.GetSync(row.RewardItemId),
    };
}
