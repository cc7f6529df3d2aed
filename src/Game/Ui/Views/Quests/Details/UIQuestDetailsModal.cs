/*
 * Shows a chapter's details on tabbed pages. OnSet selects the entity's tab and derives the notes
 * and the completion mark from the quest mode and the lists, while a tab chosen later only
 * switches the tabContents frame.
 */
namespace VkoUI;

/// <summary>All about a chapter, on two pages: what it asks, and what it gives.</summary>
public sealed partial class UIQuestDetailsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIQuestHeading heading;
    [Part] public readonly XIUIFrame tabContents;
    [Part] public readonly XIUIQuestDetailsMissionList missions;
    [Part] public readonly XIUIQuestDetailsClearTime clearTime;
    [Part] public readonly XIUIQuestDetailsEnemyCellVirtualScrollView enemies;
    [Part] public readonly XIUIQuestDetailsRewardList firstRewards, clearRewards, dropItems;
    [Field] private readonly UITabBar _tabs;
    [Field] private readonly XIUIImageChanger _missionCompletedIcon;
    [Field] private readonly SceneObject _goals, _noGoals, _noDrops;

    public override void OnSet()
    {
        _tabs.SetSelectedAt(entity.tabContents);
        // Exactly one of _goals and _noGoals is shown, and ABYSS is the mode without goals.
        _noGoals.ActiveSelf = entity.questMode == UIQuestConstant.QuestContentType.ABYSS;
        _goals.ActiveSelf = !_noGoals.ActiveSelf;
        _noDrops.ActiveSelf = entity.dropItems is null or [];
        _missionCompletedIcon.Object.ActiveSelf = entity.missions is [_, ..];
        // All is true for an empty list, but the line above has then hidden the icon. Otherwise
        // one mission whose achieveIcon is not 1 is enough to unset it.
        _missionCompletedIcon.Set((entity.missions ?? []).All(mission => mission.achieveIcon == 1));
    }

    protected override void OnFirstSet() => _tabs.onSelected = tabContents.Set;

    public partial class Entity
    {
        public UIQuestConstant.QuestContentType questMode;
    }
}
