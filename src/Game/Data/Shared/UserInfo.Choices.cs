namespace Tarnel.Models;

/// <summary>The tabs of the item list.</summary>
public enum ItemTabCategory { Battle, Boost, Ticket, Etc, None }

// What the player has chosen on one screen for another. Each choice is made by a method here; what is only meant for the
// next screen is taken from here by it.
public sealed partial class UserInfo
{
    public string selectedCharacterId { get; private set; } = "";
    public long selectedCharacterIdentityId { get; private set; }
    [Spare] public long SelectedMasterCharacterId { get; }
    public long SelectedExchangeShopId { get; private set; }
    public StaminaType SelectedRecoverStaminaType { get; private set; }
    public ItemTabCategory ItemCollectionTab { get; private set; } = ItemTabCategory.None;

    /// <summary>
    /// The chapter whose result was shown last, until the home screen has thought about asking for a review.
    /// </summary>
    public long? lastPlayedQuestChapterId { get; private set; }

    /// <summary>While it is set, calls to the server don't check the game day.</summary>
    public bool IsTutorialPlaying { get; private set; }

    // These four outlive a reset.
    public string? selectedMemoryGemId { get; private set; }
    public bool isSkippedScenario { get; private set; }
    public bool IsBattleResultEquipmentSell { get; private set; }
    public bool IsShopTop { get; private set; }

    /// <summary>That of the selected kind of stamina; without one, of the normal kind.</summary>
    public AutoRepeatInfo.RecoverItemInfo AutoRepeatRecoverItemInfo =>
        autoRepeatInfo.RecoverItemInfos.GetValueOrDefault(SelectedRecoverStaminaType)
        ?? autoRepeatInfo.RecoverItemInfos[StaminaType.Normal];

    public void SelectCharacter(string characterId, long identityId = 0) =>
        (selectedCharacterId, selectedCharacterIdentityId) = (characterId, identityId);

    public void SelectMemoryGem(string memoryGemId) => selectedMemoryGemId = memoryGemId;
    public void SelectExchangeShop(long masterExchangeShopId) => SelectedExchangeShopId = masterExchangeShopId;
    public void SelectStamina(StaminaType kind) => SelectedRecoverStaminaType = kind;
    public void SelectItemTab(ItemTabCategory tab) => ItemCollectionTab = tab;
    public void SkipScenes(bool isSkipped) => isSkippedScenario = isSkipped;
    public void SetLastPlayed(long? masterQuestChapterId) => lastPlayedQuestChapterId = masterQuestChapterId;
    public void SetTutorialPlaying(bool isPlaying) => IsTutorialPlaying = isPlaying;
    public void SetShopTop(bool isOpen) => IsShopTop = isOpen;

    /// <summary>Has the quest screen lead on to the sale of equipment, of which the player has too much.</summary>
    public void SetEquipmentSale(bool isDue) => IsBattleResultEquipmentSell = isDue;

    private void ForgetChoices()
    {
        SelectCharacter("");
        SelectExchangeShop(0);
        (SelectedRecoverStaminaType, ItemCollectionTab) = (StaminaType.None, ItemTabCategory.None);
        (lastPlayedQuestChapterId, IsTutorialPlaying) = (null, false);
    }
}
