/*
 * Names the tutorial events for code that would otherwise pass plain strings; TutorialEventBroker
 * turns each key into its string with ToString.
 */
namespace Tarnel;

/// <summary>The events that screens and battles begin a step of a tutorial with. A key is published by its name.</summary>
public enum TutorialEventKey
{
    /// <summary>
    /// The spelling is the contract: TutorialUI_9_end is heard only by those who wait for exactly
    /// "TutorialUI_9_end". Renaming a member therefore also changes what a script has to wait for,
    /// and the compiler can't check that.
    /// </summary>
    TutorialUI_Launch, TutorialUI_9, TutorialUI_9_stage1, TutorialUI_9_stage2, TutorialUI_9_end, TutorialUI_12,
    TutorialUI_12_end, TutorialUI_17, TutorialUI_17_1, TutorialUI_17_2, TutorialUI_19, TutorialUI_19_1,
    TutorialUI_19_2, TutorialUI_19_3, TutorialUI_19_end, TutorialUI_21, TutorialUI_21_1, TutorialUI_21_end,
    TutorialUI_21_suspended, TutorialUI_21_suspended_1, TutorialUI_21_suspended_end, TutorialUI_22, TutorialUI_22_1,
    TutorialUI_22_end, TutorialUI_25, TutorialUI_31, TutorialUI_31_end, TutorialUI_equipment, TutorialUI_event,
    TutorialUI_event_1, TutorialUI_item_edit, TutorialUI_item_use, TutorialUI_item_use_1, TutorialUI_memoryGem,
    TutorialUI_mission_quest, TutorialUI_mission_home, TutorialUI_mission_top, TutorialUI_aumraboard_refine,
    Tutorial_ExplorationQuest1_Stage2, Tutorial_ExplorationQuest1_Stage3, Tutorial_ExplorationQuest1_Stage4,
    Tutorial_ExplorationQuest2, Tutorial_ExplorationQuest3, Tutorial_ExplorationQuest4,
}
