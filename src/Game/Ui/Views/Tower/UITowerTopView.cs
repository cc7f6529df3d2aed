namespace VkoUI;

/// <summary>The floors of a tower, and beside them who waits on the one in focus.</summary>
public sealed partial class UITowerTopView : UIClassBase
{
    [Part] public readonly XIUIButtonExtends exchangeButton, rewardInfoButton;
    [Part] public readonly XIUIText title, period;
    [Part] public readonly XIUIFloorEnemy enemy;
    [Part] public readonly XIUITabButton normalTab, hardTab, veryHardTab;
    [Part] public readonly XIUITowerQuestCollection collection;
    [Field] private readonly QuestSelectionTabBar _tabs;

    public override void OnSet()
    {
        _tabs.Object.ActiveSelf = entity.focusedDifficulty != UITowerQuestConstant.TowerDifficulty.NONE;
        _tabs.SetSelectedAt(entity.focusedDifficulty);
    }

    public override void In()
    {
        base.In();
        collection.SlideIn();
    }

    protected override void OnFirstSet() => collection.ScrollStarted += enemy.HideEnemyInfo;

    public partial class Entity
    {
        /// <summary>None for a tower that has no difficulties, and so no tabs.</summary>
        public UITowerQuestConstant.TowerDifficulty focusedDifficulty;
    }
}
