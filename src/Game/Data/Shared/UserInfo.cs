namespace Tarnel.Models;

/// <summary>
/// What screens hand to each other during a run: what the player has chosen, in <c>UserInfo.Choices.cs</c>, and a record
/// for each topic. The player's data is not here but in the repositories.
/// </summary>
public sealed partial class UserInfo
{
    private readonly Dictionary<Type, object> _records = [];

    public UserInfo() => ReadStoredTimes();

    public QuestInfo currentQuestInfo => Record<QuestInfo>();
    public PartyInfo currentPartyInfo => Record<PartyInfo>();
    public UIInfo currentUIInfo => Record<UIInfo>();
    public MultiInfo currentMultiInfo => Record<MultiInfo>();
    public CommonListRootInfo CurrentCommonListRootInfo => Record<CommonListRootInfo>();
    public SelectedEquipmentInfo selectedEquipmentInfo => Record<SelectedEquipmentInfo>();
    public LotteryInfo currentLotteryInfo => Record<LotteryInfo>();
    public MissionInfo currentMissionInfo => Record<MissionInfo>();
    public AutoRepeatInfo autoRepeatInfo => Record<AutoRepeatInfo>();
    public IdentityDetailsListInfo identityDetailsListInfo => Record<IdentityDetailsListInfo>();
    public QuestTowerInfo questTowerInfo => Record<QuestTowerInfo>();
    public ProfileInfo profileInfo => Record<ProfileInfo>();

    public void ChangeQuestMode(UIBattleConstant.GameMode gameMode)
    {
        DefaultLogger.Log($"[UserInfo] ChangeQuestMode {currentQuestInfo.gameMode} -> {gameMode}");
        currentQuestInfo.Change(gameMode);
    }

    /// <summary>Drops the records: who still holds one of them holds it alone.</summary>
    public void Clear()
    {
        // A series that ends here must not keep the screen awake.
        currentQuestInfo.AutoRepeatPlay = AutoRepeatPlayCondition.None;

        _records.Clear();
        ForgetChoices();
        questStoryLogList.Clear();
        seenStories.Clear();
        ReadStoredTimes();
    }

    private T Record<T>() where T : class, new()
    {
        if (!_records.TryGetValue(typeof(T), out var record)) _records[typeof(T)] = record = new T();
        return (T)record;
    }
}
