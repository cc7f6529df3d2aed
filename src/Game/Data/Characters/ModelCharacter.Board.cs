namespace Tarnel.Models;

// The growth board: a column of panels for each status. A character without a board has no panels.
public sealed partial class ModelCharacter
{
    public ModelAumraBoard? Board { private get; init; }
    public string AumraBoardName => Board?.AumraBoardName ?? "";
    public ModelAumraBoardPanel[] ModelAumraBoardPanels => Board?.ModelAumraBoardPanels ?? [];

    /// <summary>Those that are unlocked.</summary>
    public long[] AumraBoardPanelIds => [.. Unlocked];

    public long[] BeforeAumraBoardPanelIds { get; set; } = [];

    private long[] Unlocked => _userData.masterAumraBoardPanelIds ?? [];

    public bool IsAumraBoardPanelUnlocked(long panelId) => Unlocked.Contains(panelId);

    public bool IsAllAumraBoardPanelUnlocked() =>
        Unlocked.Length > 0 && Board?.FindLockAumraBoardPanels(Unlocked) is null or [];

    public bool IsAumraBoardAllUnlockedByStatusType(StatusType statusType) => Locked(statusType) is [];

    public string GetAumraBoardUnlockRate(StatusType statusType)
    {
        var all = Column(statusType).Length;
        return $"{all - Locked(statusType).Length}/{all}";
    }

    public IReadOnlyDictionary<long, int> FindRequiredAumraBoardItemList(long panelId) =>
        Board?.FindRequiredItemList(panelId, Attribute) ?? new Dictionary<long, int>();

    public bool IsAumraBoardPanelUnlockedEnoughRequiredLevel(long panelId) =>
        CurrentLevel >= Board?.FindPanel(panelId)?.RequiredLevel;

    /// <summary>Whether level and items suffice, be it unlocked already or not.</summary>
    public bool CanUnlockAumraBoardPanelById(long panelId, IEnumerable<UserItem> userItems) =>
        IsAumraBoardPanelUnlockedEnoughRequiredLevel(panelId)
        && FindRequiredAumraBoardItemList(panelId)
            .All(need => userItems.FirstOrDefault(item => item.MasterId == need.Key)?.Quantity >= need.Value);

    public bool CanUnlockAumraBoardPanelByStatusType(StatusType statusType, IEnumerable<UserItem> userItems) =>
        Locked(statusType) is [var next, ..] && CanUnlock(next, userItems);

    /// <summary>Each panel is weighed alone against all the items.</summary>
    public int GetCanUnlockAumraBoardPanelCount(IEnumerable<UserItem> userItems) =>
        Statuses.Types.SelectMany(Locked).Count(panel => CanUnlock(panel, userItems));

    /// <summary>
    /// Each column as far as its panels could be unlocked one by one, in the order of their places. Together they may
    /// cost more than there is.
    /// </summary>
    public IReadOnlyList<long> FindBulkRefinePanelIdList(IEnumerable<UserItem> userItems) =>
    [
        .. Statuses.Types
            .SelectMany(type => Locked(type)
                .OrderBy(panel => panel.SortOrder)
                .TakeWhile(panel => CanUnlock(panel, userItems))
                .Index())
            .OrderBy(link => link.Item.SortOrder)
            .ThenBy(link => link.Index)
            .Select(link => link.Item.MasterAumraBoardPanelId),
    ];

    public int GetUnlockAumraBoardTotalRewardValue(AumraBoardRewardType type) => TotalOf(Unlocked, type);

    public int GetBeforeUnlockAumraBoardTotalRewardValue(AumraBoardRewardType type) =>
        TotalOf(BeforeAumraBoardPanelIds, type);

    public int GetAumraBoardStatusParam(StatusType statusType, bool isCurrentStatus) =>
        statusType is >= StatusType.Hp and <= StatusType.Luck
            ? TotalOf(isCurrentStatus ? Unlocked : BeforeAumraBoardPanelIds, (AumraBoardRewardType)statusType)
            : 0;

    /// <summary>Of a column's panels up to a level, unlocked or not. The value of a skill's panel is an id.</summary>
    public int GetAumraBoardTotalRewardValueUnderLevel(int lv, StatusType statusType) => (int)Column(statusType)
        .Where(panel => panel.RequiredLevel <= lv && panel.RewardType != AumraBoardRewardType.PassiveSkill)
        .Sum(panel => panel.RewardValue);

    private int TotalOf(long[] panelIds, AumraBoardRewardType type) => (int)ModelAumraBoardPanels
        .Where(panel => panel.RewardType == type && panelIds.Contains(panel.MasterAumraBoardPanelId))
        .Sum(panel => panel.RewardValue);

    private ModelAumraBoardPanel[] Column(StatusType type) => Board?.FindAumraBoardPanelsByStatusType(type) ?? [];

    private ModelAumraBoardPanel[] Locked(StatusType type) =>
        Board?.FindLockAumraBoardPanelsByStatusType(type, Unlocked) ?? [];

    private bool CanUnlock(ModelAumraBoardPanel panel, IEnumerable<UserItem> items) =>
        CanUnlockAumraBoardPanelById(panel.MasterAumraBoardPanelId, items);
}
