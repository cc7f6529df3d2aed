/*
 * Fills the smaller quest modals with sample records: details, enemy hints, bonus characters,
 * unlocking and charging plays. Most are static pictures of one state, with no script and no
 * callbacks; only the details modal is clicked through. Headings, enemies and image paths come
 * from QuestPreview, and lists are built by CreateTable, whose callback fills each record from its
 * index.
 */
namespace VkoUI;

public sealed class UIQuestDetailsModalTestController : QuestPreview<UIQuestDetailsModal, UIQuestDetailsModal.Entity>
{
    /// <summary>
    /// Missions and rewards take turns in the same modal, so opening the one must hide the other.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
        [Step("The rewards", "click rewardButton", "see dropItems", "gone missions")];

    protected override UIQuestDetailsModal.Entity CreateEntity() => new()
    {
        heading = Heading(),
        missions = CreateTable<XIUIQuestDetailsMission.Entity>(
            3, (i, mission) => (mission.achieveIcon, mission.description) = (i % 2, $"Goal {i + 1}")),
        clearTime = { conditionS = "60 s", conditionA = "90 s", conditionB = "120 s", conditionC = "Slower" },
        enemies = [.. Enumerable.Range(0, 9).Select(_ => AnyEnemy())],
        firstRewards = Rewards(1, isCleared: true),
        clearRewards = Rewards(1),
        dropItems = Rewards(9),
    };

    /// <summary>
    /// isCleared holds for the whole list: the first-clear reward is shown as already taken, while
    /// the regular rewards and drops keep the default of false.
    /// </summary>
    private XIUIQuestDetailsReward.Entity[] Rewards(int count, bool isCleared = false) =>
        CreateTable<XIUIQuestDetailsReward.Entity>(count, (i, reward) =>
            (reward.thumbnail.thumb, reward.name, reward.isCleared) = (AnyItem(), $"Reward {i + 1}", isCleared));
}

public sealed class UIEnemyHintModalTestController : QuestPreview<UIEnemyHintModal, UIEnemyHintModal.Entity>
{
    protected override UIEnemyHintModal.Entity CreateEntity() => new()
    {
        heading = Heading(),
        hint = "One after the other, and no rest between them.",
        enemyHintList = CreateTable<XIUIEnemyHintModalEnemy.Entity>(
            4, (i, row) => (row.enemy, row.hintInfo) = (AnyEnemy(), $"Keep behind it on stage {i + 1}.")),
    };
}

public sealed class UIEPBonusCharacterModalTestController
    : QuestPreview<UIEPBonusCharacterModal, UIEPBonusCharacterModal.Entity>
{
    protected override UIEPBonusCharacterModal.Entity CreateEntity() => new()
    {
        eventName = "The Moth Fair",
        notice = LocalizeTranslator.Translate("Quest.EpBonusModalDescription"),
        bonusCharacterList = CreateTable<XIUIEPBonusCharacterThumbnail.Entity>(9, (i, cell) =>
        {
            // Icons run from 1 to 8 and start over, so the ninth cell has 1 again. Rarity is 3 to
            // 5, as the upper bound is left out. Below, values are tens from 10 to 50, and cells
            // 0, 3 and 6 are unavailable.
            cell.characterThumb = new() { thumb = AnyFace(), rarity = Random.Next(3, 6), attributeIcon = i % 8 + 1 };
            (cell.value, cell.availableCharacter) = (Random.Next(1, 6) * 10, i % 3 != 0);
        }),
    };
}

public sealed class UIEpisodeUnlockModalTestController
    : VkoUITestControllerInOutBase<UIEpisodeUnlockModal, UIEpisodeUnlockModal.Entity>
{
    /// <summary>
    /// The amounts are strings and aren't worked out: 3 before and 2 after stand for one key spent.
    /// </summary>
    protected override UIEpisodeUnlockModal.Entity CreateEntity() =>
        new() { text = "Use a Rusty Key to open it?", beforeAmount = "3", afterAmount = "2", canUnlock = true };
}

public sealed class UIPlayCountChargeModalTestController
    : QuestPreview<UIPlayCountChargeModal, UIPlayCountChargeModal.Entity>
{
    /// <summary>
    /// The price stands only in the message, so change the amounts along with it: 300 - 30 = 270.
    /// </summary>
    protected override UIPlayCountChargeModal.Entity CreateEntity() => new()
    {
        itemName = "Gems",
        itemIcon = AnyItem(),
        isGem = true,
        chargeCountMessage = "Use 30 Gems for three more plays?",
        beforePossessionAmount = 300,
        afterPossessionAmount = 270,
        afterPlayCount = 3,
    };
}

public sealed class UILimitedQuestRestoreCountModalTestController
    : VkoUITestControllerInOutBase<UILimitedQuestRestoreCountModal, UILimitedQuestRestoreCountModal.Entity>
{
    protected override UILimitedQuestRestoreCountModal.Entity CreateEntity() =>
        new() { itemName = "Gems", consumeAmount = "30" };
}
