using static VkoUI.UIConstant;

namespace Tarnel.Services;

/// <summary>
/// Turns rows of rewards into records to show. With the reward block of an answer they tell what the player got,
/// without one what he may get. All but <see cref="LoadMasterData"/> needs that to have ended.
/// </summary>
public sealed partial class RewardLoader(
    Masters masters, MessageRepository messages, ReleaseRepository releases, MasterItemResolver resolver,
    ItemRepository items, EquipmentRepository equipment)
{
    /// <summary>The entries of the block that a record of the present list stands for already.</summary>
    private readonly HashSet<object> _taken = new(ReferenceEqualityComparer.Instance);

    private List<RewardInfo> _rewardInfoList = [];

    /// <summary>What a tap on a thumbnail of the result screens does; read at the tap.</summary>
    public Action<RewardInfo>? OnClickThumbnail { get; set; }

    public async Task LoadMasterData()
    {
        await masters.Load();
        var loaded = await Task.WhenAll(resolver.LoadAsync(), releases.LoadAsync(), messages.LoadAsync());
        if (loaded.Contains(false)) throw new InvalidOperationException("The tables of rewards can't be loaded");
    }

    public List<RewardInfo> LoadRewards(long masterRewardGroupId, Struct.Reward? reward = null) =>
        Load(RowsOfGroup(masterRewardGroupId), reward);

    public List<RewardInfo> LoadQuestClearRewards(IEnumerable<long>? rewardIds, Struct.Reward? reward) =>
        Load((rewardIds ?? []).Select(masters.Reward.Find).OfType<MasterReward>(), reward);

    public List<RewardInfo> LoadCharacterSellRewards(IEnumerable<long>? rewardIds, Struct.Reward? reward) =>
        LoadQuestClearRewards(rewardIds, reward);

    /// <summary>One record without a row; none where the tables don't know the thing.</summary>
    public RewardInfo? CreateReward(RewardType rewardType, long itemId, int quantity)
    {
        _taken.Clear();
        return Create(rewardType, itemId, quantity, null);
    }

    public static void FillRewardInfoProperties(RewardInfo rewardInfo, RewardType rewardType, long itemId, int quantity)
    {
        rewardInfo.Quantity = rewardType is RewardType.Stamina or RewardType.EventStamina ? 1 : quantity;
        (rewardInfo.RewardType, rewardInfo.RewardItemId) = (rewardType, itemId);
    }

    public static bool IsMaterialCharacter(MasterCharacter masterCharacter) =>
        masterCharacter.CharacterType is CharacterType.EvolveMaterial or CharacterType.LimitBreakMaterial;

    private IEnumerable<MasterReward> RowsOfGroup(long id) => masters.Reward.MasterRewardGroupIdIndexer[id];

    private List<RewardInfo> Load(IEnumerable<MasterReward> rows, Struct.Reward? reward)
    {
        BeginList();
        foreach (var row in rows) SetReward(row, reward);
        return _rewardInfoList;
    }

    private void BeginList()
    {
        _rewardInfoList = [];
        _taken.Clear();
    }

    private void SetReward(MasterReward row, Struct.Reward? reward)
    {
        if (row.RewardType != RewardType.LotteryEquipment)
            Append(Create(row.RewardType, row.RewardItemId, row.Quantity, reward));
        else if (reward is null) SetLotteryEquipment(row.RewardItemId, row.Quantity);
        else SetLotteryEquipment(row.MasterRewardId, row.Quantity, reward);
    }

    private void Append(RewardInfo? info)
    {
        if (info is not null) _rewardInfoList.Add(info);
    }

    /// <summary>Adds a record to the one for the same thing, or to the list. Pieces of equipment stay apart.</summary>
    public static void Merge(List<RewardInfo> list, RewardInfo info)
    {
        var same = info.AssetType == ThumbnailAssetType.EQUIPMENT ? null : list.Find(other =>
            (other.RewardType, other.RewardItemId, other.Thumb) == (info.RewardType, info.RewardItemId, info.Thumb));
        if (same is null) list.Add(info);
        else same.Quantity += info.Quantity;
    }

    /// <summary>The first such entry of the block that no other record has taken.</summary>
    private T? Take<T>(T[]? entries, Func<T, bool> matches) where T : class =>
        entries?.FirstOrDefault(entry => matches(entry) && _taken.Add(entry));
}
