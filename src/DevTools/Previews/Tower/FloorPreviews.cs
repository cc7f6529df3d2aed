/*
 * Fills the tower and abyss quest screens, and their reward and challenge dialogs, with sample
 * floors. Both top screens get their enemies from SampleFloors: the list reports a floor through
 * onScrollEnd, and the callback hands a new enemy straight to that part of the view without
 * changing the record. The abyss page also moves between display types, for which its buttons and
 * its last step go through Display.
 */
using static VkoUI.UITowerQuestConstant;
using static VkoUI.XIUIAbyssQuestCollection;

namespace VkoUI;

internal static class SampleFloors
{
    /// <summary>
    /// Even floors get the mist and odd ones the hall. The element list runs from 1 to floor % 9,
    /// so floor 7 gives seven and 0 or 9 gives none; a floor such as -1 would make Enumerable.Range
    /// throw.
    /// </summary>
    public static XIUIFloorEnemy.Entity Enemy(int floor) => new()
    {
        enemyBackground = "ImageAssets/Background/Tower/" + (floor % 2 == 0 ? "StairsMist" : "StairsHall"),
        unitPreview = "Enemy/Gloamhart/GloamhartDefault/Field/GloamhartDefault/GloamhartDefault",
        isBoss = true,
        enemyAttributeType = { attributeNumList = [.. Enumerable.Range(1, floor % 9)] },
    };
}

public sealed class UITowerTopViewTestController : QuestPreview<UITowerTopView, UITowerTopView.Entity>
{
    private const int Floors = 8;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Seven elements", () => view.enemy.Set(SampleFloors.Enemy(7))),
        Step("None", () => view.enemy.Set(SampleFloors.Enemy(0))),
    ];

    protected override UITowerTopView.Entity CreateEntity() => new()
    {
        title = "The Lamplighter's Stairs",
        focusedDifficulty = TowerDifficulty.HARD,
        collection =
        {
            cells = CreateTable<XIUITowerQuestCell.Entity>(Floors, (i, cell) =>
            {
                (cell.title, cell.floorNumber, cell.difficulty) = ($"Landing {i + 1}", i + 1, TowerDifficulty.HARD);
                (cell.staminaAmount, cell.recommendCombatPower, cell.reward.thumb) = (10 + i, 900 + 80 * i, AnyItem());
                // With 8 floors, indexes 0 to 6 are playable and 7 is not.
                cell.isPlayable = i < Floors - 1;
                if (i == Floors - 2) cell.questState = TowerQuestState.NEW;
                // Indexes 6 and 7 stop here, so 7 keeps the default state and only 0 to 5 count as
                // cleared. Ranks and mission counts repeat every four: index 4 gets rank S and 0
                // missions, as index 0 does.
                if (i >= Floors - 2) return;
                (cell.questState, cell.clearRank) = (TowerQuestState.CLEAR, ClearRank.S + i % 4);
                cell.archivedMissionNum = i % 4;
            }),
            focusedIndex = Floors - 2,
            floorMax = 10,
            onScrollEnd = floor => view.enemy.Set(SampleFloors.Enemy(floor)),
        },
    };
}

public sealed class UITowerRewardInformationModalTestController
    : QuestPreview<UITowerRewardInformationModal, UITowerRewardInformationModal.Entity>
{
    protected override UITowerRewardInformationModal.Entity CreateEntity() => new()
    {
        floors = CreateTable<XIUITowerFloorClearRewardCell.Entity>(5, (count, floor) =>
        {
            // count is the row's index, so the labels run from Floor 5 to Floor 25.
            floor.label = $"Floor {5 * count + 5}";
            // The index is also the number of rewards: the first row has none and the last has
            // four.
            floor.rewards = CreateTable<XIUIQuestDetailsReward.Entity>(
                count, (i, reward) => (reward.thumbnail.thumb, reward.name) = (AnyItem(), $"Reward {i + 1}"));
        }),
    };
}

public sealed class UIAbyssTopViewTestController : QuestPreview<UIAbyssTopView, UIAbyssTopView.Entity>
{
    /// <summary>
    /// The steps must run in this order, since each needs the display type the one before it left.
    /// The last calls Display itself, as none of the button actions set below leads back to
    /// BEFORE_CHALLENGE.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Go down", "click challengeButton", "see bossGauge", "gone challengeButton"),
        Step("Climb to the bench", "click retreatButton", "see nextChallengeButton"),
        Step("And out", () => Display(CollectionDisplayType.BEFORE_CHALLENGE)),
    ];

    /// <summary>
    /// Math.Max(0, 2 - i) gives the ledges the states 2, 1, 0, 0, 0, and only the first two are
    /// playable. On scrolling, odd floors use the display type after STAGE_NUMBER, and the gauge
    /// falls with the floor: 0.7 at 0, 0.35 at 1.
    /// </summary>
    protected override UIAbyssTopView.Entity CreateEntity() => new()
    {
        title = "The Forgetting Well",
        collection =
        {
            questCells = CreateTable<XIUIAbyssQuestCell.Entity>(5, (i, cell) =>
            {
                (cell.title, cell.floorNumber, cell.reward.thumb) = ($"Ledge {i + 1}", i + 1, AnyItem());
                (cell.isPlayable, cell.questState) = (i <= 1, (XIUIAbyssQuestCell.AbyssQuestState)Math.Max(0, 2 - i));
            }),
            focusedIndex = 1,
            floorMax = 10,
            limitCount = "2 / 3",
            challengeButton = { onClick = () => Display(CollectionDisplayType.CHOOSE_CHALLENGE) },
            nextChallengeButton = { onClick = () => Display(CollectionDisplayType.CHOOSE_CHALLENGE) },
            retreatButton = { onClick = () => Display(CollectionDisplayType.CHALLENGE_MID_POINT) },
            onScrollEnd = floor => view.enemyInfo.Set(new()
            {
                enemy = SampleFloors.Enemy(floor),
                infoContainer = XIUIAbyssQuestEnemyInfo.EnemyInfoDisplayType.STAGE_NUMBER + floor % 2,
                stageNumber = [1, 3],
                bossGauge = { hp = 0.7f / (floor + 1) },
            }),
        },
    };

    private void Display(CollectionDisplayType type)
    {
        // Kept in the record, so that a later Set shows the same state.
        entity.collection.displayType = type;
        view.Set(entity);
    }
}

public sealed class UIAbyssChallengeConfirmModalTestController
    : QuestPreview<UIAbyssChallengeConfirmModal, UIAbyssChallengeConfirmModal.Entity>
{
    protected override UIAbyssChallengeConfirmModal.Entity CreateEntity() => new()
    {
        beforePlayCount = 3, afterPlayCount = 2, notes = LocalizeTranslator.Translate("Abyss.ChallengeWarningMessage"),
    };
}
