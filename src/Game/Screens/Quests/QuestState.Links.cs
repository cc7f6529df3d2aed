/*
 * Declares the references through which the quest screen moves on: a StateLink is followed when
 * the screen is left, a GraphTemplate is opened on top of it. They start as null and the code
 * never assigns them, so each one has to be set through its Field attribute before its way is
 * taken. They are internal so that other classes can reach them through the screen.
 */
namespace Tarnel;

// The screens that the phases lead to, and what they open over themselves; the graph names them.
public sealed partial class QuestState
{
    /// <summary>
    /// BackAsync picks among these by phase: the tower and abyss sorties return to their own
    /// screens, while the episodes lead to multiTopState in MULTI mode and otherwise to backState.
    /// </summary>
    [Field] internal readonly StateLink backState = null!, multiTopState = null!, towerState = null!, abyssState = null!;
    [Field] internal readonly StateLink nextState = null!, storyState = null!, multiWaitingRoomState = null!;
    [Field] internal readonly StateLink missionState = null!, bingoMissionState = null!, exchangeShopState = null!;
    [Field] internal readonly StateLink rankingConfirmState = null!, rankingPartyFormationState = null!;
    [Field] internal readonly StateLink characterState = null!, characterDetailState = null!;
    [Field] internal readonly StateLink memoryGemListState = null!, memoryGemDetailState = null!;
    /// <summary>
    /// Followed at the very start of RunAsync, before the views are stacked, when a battle result
    /// asked for equipment to be sold.
    /// </summary>
    [Field] internal readonly StateLink blacksmithEquipmentSellState = null!;

    [Field] internal readonly GraphTemplate uiWebViewModalState = null!, questDetailModalState = null!;
    [Field] internal readonly GraphTemplate rewardObtainModalState = null!, questRewardResultModalState = null!;
    [Field] internal readonly GraphTemplate enemyHintModalState = null!, epBonusCharacterModal = null!;
    [Field] internal readonly GraphTemplate rankingChangeModalState = null!;
    [Field] internal readonly GraphTemplate questSupporterModalState = null!, boostItemModalState = null!;
    [Field] internal readonly GraphTemplate autoRepeatSettingsModalState = null!;
    [Field] internal readonly GraphTemplate staminaRecoverConfirmModalState = null!;
    [Field] internal readonly GraphTemplate equipmentLimitExcessModalState = null!;

    /// <summary>Without it every chapter is played alone.</summary>
    [Field] internal readonly GraphTemplate multiSelectPlayTypeModalState = null!;
}
