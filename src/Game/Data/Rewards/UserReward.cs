namespace Tarnel.Models;

/// <summary>A row of rewards with the item that it gives; what is no item has a placeholder for one.</summary>
public sealed class UserReward(IMasterItem masterItem, MasterReward master)
{
    [Spare] public IMasterItem MasterItem => masterItem;
    public MasterReward MasterReward => master;
    public long Id => master.MasterRewardId;
    public long GroupId => master.MasterRewardGroupId;
    public string Name => masterItem.Name;
    public string? Icon => masterItem.Icon;
    public int Quantity => master.Quantity;
    public RewardType RewardType => master.RewardType;
    public long ItemId => master.RewardItemId;
    public bool IsBattleItem => RewardType == RewardType.Item && masterItem is MasterBattleItem;
}
