namespace Tarnel.Models;

/// <summary>
/// What screens hand to each other during a run. The player's data is not here but in the repositories.
/// </summary>
public sealed partial class UserInfo
{
    public UserInfo() => ReadStoredTimes();

    public QuestInfo currentQuestInfo { get; set; } = new();
    public PartyInfo currentPartyInfo { get; set; } = new();
    public UIInfo currentUIInfo { get; set; } = new();
    public MultiInfo currentMultiInfo { get; set; } = new();
    public CommonListRootInfo CurrentCommonListRootInfo { get; set; } = new();
    public SelectedEquipmentInfo selectedEquipmentInfo { get; set; } = new();
    public LotteryInfo currentLotteryInfo { get; set; } = new();
    public MissionInfo currentMissionInfo { get; set; } = new();
    public AutoRepeatInfo autoRepeatInfo { get; set; } = new();
    public IdentityDetailsListInfo identityDetailsListInfo { get; set; } = new();
    public QuestTowerInfo questTowerInfo { get; set; } = new();
    public ProfileInfo profileInfo { get; set; } = new();

    /// <summary>
    /// The chapter whose result was shown last, until the home screen has thought about asking for a review.
    /// </summary>
    public long? lastPlayedQuestChapterId { get; set; }

    public string selectedCharacterId { get; set; } = "";
    public long selectedCharacterIdentityId { get; set; }
    public long SelectedMasterCharacterId { get; set; }
    public long SelectedExchangeShopId { get; set; }
    public StaminaType SelectedRecoverStaminaType { get; set; }
    public ItemTabCategory ItemCollectionTab { get; set; } = ItemTabCategory.None;

    /// <summary>While it is set, calls to the server don't check the game day.</summary>
    public bool IsTutorialPlaying { get; set; }

    // These four outlive a reset.
    public string? selectedMemoryGemId { get; set; }
    public bool isSkippedScenario { get; set; }
    public bool IsBattleResultEquipmentSell { get; set; }
    public bool IsShopTop { get; set; }

    /// <summary>That of the selected kind of stamina; without one, of the normal kind.</summary>
    public AutoRepeatInfo.RecoverItemInfo AutoRepeatRecoverItemInfo =>
        autoRepeatInfo.RecoverItemInfos.GetValueOrDefault(SelectedRecoverStaminaType)
        ?? autoRepeatInfo.RecoverItemInfos[StaminaType.Normal];

    public void ChangeQuestMode(UIBattleConstant.GameMode gameMode)
    {
        DefaultLogger.Log($"[UserInfo] ChangeQuestMode {currentQuestInfo.gameMode} -> {gameMode}");
        currentQuestInfo.gameMode = gameMode;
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

        lastPlayedQuestChapterId = null;
        selectedCharacterId = "";
        selectedCharacterIdentityId = 0;
        SelectedMasterCharacterId = 0;
        SelectedExchangeShopId = 0;
        SelectedRecoverStaminaType = StaminaType.None;
        ItemCollectionTab = ItemTabCategory.None;
        IsTutorialPlaying = false;
        questStoryLogList.Clear();
        seenStories.Clear();
        ReadStoredTimes();
    }
}

/// <summary>The tabs of the item list.</summary>
public enum ItemTabCategory { Battle, Boost, Ticket, Etc, None }
