namespace Tarnel.Models;

/// <summary>
/// What screens hand to each other during a run: what the player has chosen, in <c>UserInfo.Choices.cs</c>, and a record
/// for each topic. The player's data is not here but in the repositories.
/// </summary>
public sealed partial class UserInfo
{
    public UserInfo() => ReadStoredTimes();

    public QuestInfo currentQuestInfo { get; private set; } = new();
    public PartyInfo currentPartyInfo { get; private set; } = new();
    public UIInfo currentUIInfo { get; private set; } = new();
    public MultiInfo currentMultiInfo { get; private set; } = new();
    public CommonListRootInfo CurrentCommonListRootInfo { get; private set; } = new();
    public SelectedEquipmentInfo selectedEquipmentInfo { get; private set; } = new();
    public LotteryInfo currentLotteryInfo { get; private set; } = new();
    public MissionInfo currentMissionInfo { get; private set; } = new();
    public AutoRepeatInfo autoRepeatInfo { get; private set; } = new();
    public IdentityDetailsListInfo identityDetailsListInfo { get; private set; } = new();
    public QuestTowerInfo questTowerInfo { get; private set; } = new();
    public ProfileInfo profileInfo { get; private set; } = new();

    /// <summary>
    /// Offers the records to all states that are made below from now on, which ask for those that they work with. What
    /// outlives a way to the title must ask for this whole, for <see cref="Clear"/> makes new ones.
    /// </summary>
    public void HandOn(VkoStateBehaviour host)
    {
        host.HandOn(currentQuestInfo);
        host.HandOn(currentPartyInfo);
        host.HandOn(currentUIInfo);
        host.HandOn(currentMultiInfo);
        host.HandOn(CurrentCommonListRootInfo);
        host.HandOn(selectedEquipmentInfo);
        host.HandOn(currentLotteryInfo);
        host.HandOn(currentMissionInfo);
        host.HandOn(autoRepeatInfo);
        host.HandOn(identityDetailsListInfo);
        host.HandOn(questTowerInfo);
        host.HandOn(profileInfo);
    }

    public void ChangeQuestMode(UIBattleConstant.GameMode gameMode)
    {
        DefaultLogger.Log($"[UserInfo] ChangeQuestMode {currentQuestInfo.gameMode} -> {gameMode}");
        currentQuestInfo.Change(gameMode);
    }

    /// <summary>Puts new records in the place of the old ones: who still holds one of those holds it alone.</summary>
    public void Clear()
    {
        // A series that ends here must not keep the screen awake.
        currentQuestInfo.AutoRepeatPlay = AutoRepeatPlayCondition.None;

        currentQuestInfo = new();
        currentPartyInfo = new();
        currentUIInfo = new();
        currentMultiInfo = new();
        CurrentCommonListRootInfo = new();
        selectedEquipmentInfo = new();
        currentLotteryInfo = new();
        currentMissionInfo = new();
        autoRepeatInfo = new();
        identityDetailsListInfo = new();
        questTowerInfo = new();
        profileInfo = new();
        ForgetChoices();
        questStoryLogList.Clear();
        seenStories.Clear();
        ReadStoredTimes();
    }
}
