/*
 * Draws one chapter row from its entity, with two independent choices taken from chapterType:
 * IsStory hides the details and IsSmall picks the height. OnSet fills the parts and ends in
 * SetEnable, which also settles the quest state frame. Since SetEnable reads the entity, it can be
 * called again later to lock or unlock the row without a new OnSet.
 */
using static VkoUI.UIQuestConstant;

namespace VkoUI;

/// <summary>A chapter in its list. One that is only a story has no costs, missions or rank to show.</summary>
public sealed partial class XIUIQuestCell : QuestListCell
{
    [Part] public readonly XIUILoadAssetImage explorationCellBg;
    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger staminaIcon;
    [Part<int>] public readonly XIUIText staminaAmount, recommendCombatPower, recommendCombatPowerReachedCount;
    [Part] public readonly XIUIThumbnail reward;
    [Part] public readonly XIUIText title, closeAt, campaign, requirements;
    [Part<ClearRank>] public readonly XIUIFrame clearRank;
    [Field] private readonly XIUIQuestChapter _banner;
    [Field] private readonly XIUIImageChanger[] _archives = [];
    [Field] private readonly XIUIFrame _questState;
    [Field] private readonly SceneObject _details, _complete, _multiLabel;
    [Field] private readonly float _largeHeight = 100, _smallHeight = 100;

    public override void OnSet()
    {
        _banner.Set(new() { chapterType = entity.chapterType, chapterNumber = entity.chapterNumber });
        // With three stars and archivedMissionNum 2, places 0 and 1 are lit and place 2 is not;
        // _complete then needs a count of at least 3.
        foreach (var (place, star) in _archives.Index()) star.Set(place < entity.archivedMissionNum);
        _complete.ActiveSelf = entity.archivedMissionNum >= _archives.Length;
        _details.ActiveSelf = !entity.IsStory;
        _multiLabel.ActiveSelf = entity.isMulti;
        reward.Object.ActiveSelf = !string.IsNullOrEmpty(entity.reward.thumb);
        // Only the height is replaced; the width stays as laid out.
        _container.SizeDelta = _container.SizeDelta with { Y = entity.IsSmall ? _smallHeight : _largeHeight };
        QuestLabels.HideEmpty(closeAt, campaign, requirements);
        SetEnable(entity.isPlayable);
    }

    public override void SetEnable(bool isEnabled)
    {
        base.SetEnable(isEnabled);
        // A disabled cell falls back to state 0, except that a cleared chapter goes on showing
        // CLEAR.
        _questState.Set(isEnabled || entity.questState == UIQuestConstant.QuestState.CLEAR ? entity.questState : 0);
    }

    public partial class Entity
    {
        public UIQuestConstant.QuestState questState;
        public ChapterType chapterType = ChapterType.STORY;
        public string? chapterNumber;
        public int archivedMissionNum;
        public bool isPlayable = true, isLimited, isMulti;

        /// <summary>
        /// STORY is a large story, SUB_STORY a small one, and BATTLE is small but has details.
        /// </summary>
        public bool IsStory => chapterType is ChapterType.STORY or ChapterType.SUB_STORY;
        public bool IsSmall => chapterType is ChapterType.BATTLE or ChapterType.SUB_STORY;
    }
}

public sealed class XIUIQuestCellVirtualScrollView : XIUIVirtualScrollView<XIUIQuestCell.Entity, XIUIQuestCell>;
