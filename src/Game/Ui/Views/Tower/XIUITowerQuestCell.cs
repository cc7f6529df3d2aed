using static VkoUI.UITowerQuestConstant;

namespace VkoUI;

public sealed partial class XIUITowerQuestCell : QuestListCell
{
    [Part] public readonly XIUIText title;
    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger staminaIcon;

    [Part<int>] public readonly XIUIText
        floorNumber, staminaAmount, recommendCombatPower, recommendCombatPowerReachedCount;

    [Part] public readonly XIUIThumbnail reward;
    [Part<ClearRank>] public readonly XIUIFrame clearRank;
    [Part<TowerQuestState>] public readonly XIUIFrame questState;
    [Part<TowerDifficulty>] public readonly XIUIImageChanger difficulty;
    [Field] private readonly XIUIImageChanger[] _archives = [];
    [Field] private readonly SceneObject _complete;

    /// <summary>The next floor is shown, but the list never rests on it.</summary>
    public override bool CanFocus => !isLocked;

    public override void OnSet()
    {
        foreach (var (place, star) in _archives.Index()) star.Set(place < entity.archivedMissionNum);
        _complete.ActiveSelf = entity.archivedMissionNum >= _archives.Length;
        reward.Object.ActiveSelf = entity is { questState: not TowerQuestState.CLEAR, reward.thumb: [_, ..] };
        SetEnable(entity.isPlayable);
    }

    public partial class Entity
    {
        public int archivedMissionNum;
        public bool isPlayable = true;
    }
}

public sealed class XIUITowerQuestCellVirtualScrollView
    : XIUIVirtualScrollView<XIUITowerQuestCell.Entity, XIUITowerQuestCell>;
