namespace VkoUI;

public sealed partial class XIUIAbyssQuestCell : QuestListCell
{
    public enum AbyssQuestState { NONE, NEW, CLEAR }

    [Part] public readonly XIUIText title;
    [Part<int>] public readonly XIUIText floorNumber, recommendCombatPower, recommendCombatPowerReachedCount;
    [Part] public readonly XIUIThumbnail reward;
    [Part<AbyssQuestState>] public readonly XIUIFrame questState;
    [Field] private readonly SceneObject _stamp;

    public override bool CanConfirm => !isLocked && !entity.isCurrentPlayCleared;

    public override void OnSet()
    {
        _stamp.ActiveSelf = entity.isCurrentPlayCleared;
        reward.Object.ActiveSelf = entity is { isCurrentPlayCleared: false, reward.thumb: [_, ..] };
        SetEnable(entity.isPlayable);
    }

    public partial class Entity
    {
        public bool isPlayable = true;
        public bool isCurrentPlayCleared => questState == AbyssQuestState.CLEAR;
    }
}

public sealed class XIUIAbyssQuestCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIAbyssQuestCell.Entity, XIUIAbyssQuestCell>;
