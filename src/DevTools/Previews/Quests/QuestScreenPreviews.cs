/*
 * Drives the larger quest screens: the episode list, the quest selection, the transition and a
 * single tab. Entities carry callbacks that lead back into the view, so a click on a tab or the
 * end of a scroll runs code here and changes what is shown. Animations that report their end by
 * callback are wrapped by VisitWaits.Until, so a script can await them. Tabs and event types are
 * switched by changing the existing entity and setting it again.
 */
using static VkoUI.UIQuestConstant;
using QuestEpisodeType = VkoUI.UIQuestConstant.QuestEpisodeType;

namespace VkoUI;

public sealed class UIQuestEpisodeViewTestController
    : VkoUITestControllerInOutBase<UIQuestEpisodeView, UIQuestEpisodeView.Entity>
{
    private const string Fruits = "ImageAssets/Quest/Episode/{0}/aumraFruits";

    /// <summary>
    /// The pauses give the tab and the list time to settle. The check then reads the ring from the
    /// view, to see that it follows a click made on the other list.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Another tab", "click trainingTab", "pause 0.6"),
        Step("Turn the list", "click episodeCollection/cell1", "pause 0.8"),
        Check("The ring has followed", () => view.aumraFruitsCollection.dataList.focusedIndex == 1),
        Await("Release an episode", ShowReleasedChapter),
    ];

    /// <summary>
    /// Turns the callback of the view into a task: it completes when the view calls done. The fruit
    /// shown is that of the episode in focus at that moment.
    /// </summary>
    public Task ShowReleasedChapter() => VisitWaits.Until(
        done => view.ShowNewChapterRelease(FruitAt(entity.episodeCollection.focusedIndex), done), Object.Lifetime);

    /// <summary>
    /// The tab handlers read the entity field only when clicked, by which time it holds the record
    /// made here.
    /// </summary>
    protected override UIQuestEpisodeView.Entity CreateEntity() => Filled(QuestEpisodeType.MAIN, 5, 2, new()
    {
        mainTab = { onClick = () => Switch(QuestEpisodeType.MAIN, 5, 2) },
        eventTab = { onClick = () => Switch(QuestEpisodeType.EVENT, 5, 2) },
        trainingTab = { onClick = () => Switch(QuestEpisodeType.TRAINING, 8, 0) },
        hardTab = { onClick = () => Switch(QuestEpisodeType.HARD, 2, 0) },
        onEpisodeImageSet = index => entity.episodeImage.episodeImage = FruitAt(index),
    });

    private string FruitAt(int index) => GetRotationRepeatPath(Fruits, count: index);
    /// <summary>
    /// Refills the same entity rather than a new one, so the tab handlers and onEpisodeImageSet
    /// stay attached.
    /// </summary>
    private void Switch(QuestEpisodeType type, int count, int focus) => view.Set(Filled(type, count, focus, entity));

    /// <summary>
    /// Changes the record it is given and returns it. Keep focus below count, as it is an index
    /// into both lists.
    /// </summary>
    private UIQuestEpisodeView.Entity Filled(QuestEpisodeType type, int count, int focus, UIQuestEpisodeView.Entity all)
    {
        all.questEpisodeType = type;
        // Both lists start at the same index; otherwise ring and episodes would show different
        // chapters from the start.
        all.episodeCollection.focusedIndex = all.aumraFruitsCollection.focusedIndex = focus;
        all.aumraFruitsCollection.dataList = CreateTable<XIUIQuestEpisodeAumraFruits.Entity>(
            count, (i, fruit) => (fruit.index, fruit.thumb) = (i, FruitAt(i)));
        // Only the third cell has a mission reward, so the HARD tab with its two cells shows none.
        // Every second cell, from the first on, has a campaign.
        all.episodeCollection.cells = CreateTable<XIUIQuestEpisodeCell.Entity>(count, (i, cell) =>
        {
            (cell.title, cell.episodeNumber, cell.episodeType) = ($"Episode {i + 1}", i + 1, type);
            (cell.campaign, cell.achievedNumber) = (i % 2 == 0 ? "Half stamina" : "", $"{i}/15");
            (cell.hasMissionReward, cell.missionName, cell.missionRewardAmount) = (i == 2, "Clear on Hard", 100);
            cell.missionRewardIcon = GetRandomPath("ImageAssets/Thumb/Item/{0}");
            // Goes through the states 0 to 3 and starts over: five cells give 0, 1, 2, 3, 0.
            cell.questState = (UIQuestConstant.QuestState)(i % 4);
        });
        return all;
    }
}

public sealed class UIQuestSelectionViewTestController
    : VkoUITestControllerInOutBase<UIQuestSelectionView, UIQuestSelectionView.Entity>
{
    /// <summary>
    /// Each kind is put into the path five times, as in
    /// Enemy/Mossback/MossbackDefault/Field/MossbackDefault/MossbackDefault.
    /// </summary>
    private static readonly string[] Enemies =
    [
        .. new[] { "Hushling", "Cinderwing", "Mossback" }
            .Select(kind => $"Enemy/{kind}/{kind}Default/Field/{kind}Default/{kind}Default"),
    ];

    protected override IEnumerable<PageStep> Operations =>
    [
        Await("Release a piece of the gem", ReleasedMemoryGem),
        Check("It is counted", () => entity.memoryGem.startIndex == 2),
        Step("Go to a battle", "click collection/cell1", "pause 0.8", "see enemyInfo"),
        Step("Hold the list still", () => view.SetScrollEnabled(false)),
        Step("Let it go", () => view.SetScrollEnabled(true)),
        Step("As an event", () => ShowAs(EventType.SCENARIO_EVENT)),
        Step("As a ranking", () => ShowAs(EventType.RANKING_EVENT)),
        Step("As it was", () => ShowAs(EventType.NONE)),
    ];

    /// <summary>
    /// The callback is attached before Release is called, so that the end can't be missed. The view
    /// itself moves startIndex from 1 to 2, which the script checks afterwards.
    /// </summary>
    public Task ReleasedMemoryGem() => VisitWaits.Until(
        done =>
        {
            entity.memoryGem.onReleased = done;
            view.memoryGem.Release();
        },
        Object.Lifetime);

    /// <summary>
    /// The view must exist before this runs, since its method is bound directly to onScrollStart.
    /// Enemies are hidden while the list scrolls, and at the end a slice of one to three is shown:
    /// cell 0 gives one, cell 1 two, cell 2 three, and cell 3 one again.
    /// </summary>
    protected override UIQuestSelectionView.Entity CreateEntity() => new()
    {
        title = "A Light for Emberlane",
        memoryGem = { startIndex = 1, memoryGemCard = GetRandomPath("ImageAssets/Thumb/MemoryGem/{0}/card") },
        enemyInfo =
        {
            attributeNumList = [3, 4], weaponTypeNumList = [1, 10], hasMagicWeakness = true,
            chief = [XIUIEnemyWeaknessIcon.WeakType.FIRE, XIUIEnemyWeaknessIcon.WeakType.AXE],
        },
        questEvent = { normalEventPoint = "1,200", hardEventPoint = "40", openAt = "Until the new moon" },
        rankingEvent = { nowRanking = 12, highScore = 48_200, openAt = "Until the new moon" },
        collection =
        {
            cells = CreateTable<XIUIQuestCell.Entity>(6, Fill),
            onScrollStart = view.HideEnemyPreviewObjects,
            onScrollEnd = index => view.SetEnemyPreviewObjects(Enemies[..(index % Enemies.Length + 1)]),
            onClickFocusedCell = index => Log($"Focused Index {index}"),
            onLongTapCell = index => Log($"Long Taped Index {index}"),
        },
    };

    /// <summary>
    /// The rest of the entity stays as it is, so going back to NONE restores the first look.
    /// </summary>
    private void ShowAs(EventType type)
    {
        entity.eventType = type;
        Set();
    }

    /// <summary>
    /// Remainders spread the enum values over the six cells: chapter types run 1 to 5 and then 1
    /// again, clear ranks 0 to 4 and then 0. Only the last cell can't be played, and it alone gives
    /// a reason.
    /// </summary>
    private void Fill(int i, XIUIQuestCell.Entity cell)
    {
        (cell.title, cell.chapterNumber) = ($"Chapter {i + 1}", $"1-{i + 1}");
        (cell.chapterType, cell.questState) = ((ChapterType)(i % 5 + 1), (UIQuestConstant.QuestState)(i % 3));
        (cell.staminaAmount, cell.archivedMissionNum, cell.clearRank) = (5 + i, i % 4, (ClearRank)(i % 5));
        (cell.recommendCombatPower, cell.recommendCombatPowerReachedCount) = (Random.Next(500, 9000), 3);
        (cell.isPlayable, cell.requirements) = (i < 5, i < 5 ? "" : "No more plays today");
    }
}

public sealed class UIQuestTransitionViewTestController
    : VkoUITestControllerInOutBase<UIQuestTransitionView, UIQuestTransitionView.Entity>
{
    /// <summary>
    /// Transition takes two callbacks: the first logs "Next", the second ends the wait. The log is
    /// checked only after the end, so the first must have run by then.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Await("Transition", () => VisitWaits.Until(end => view.Transition(() => Log("Next"), end), Object.Lifetime)),
        CheckLogged("Next"),
    ];

    protected override UIQuestTransitionView.Entity CreateEntity() => new();
}

public sealed class XIUIQuestTabTestController : VkoUITestControllerInOutBase<XIUIQuestTab, XIUIQuestTab.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Press it", "click tabButton"), CheckLogged("tabButton")];

    protected override XIUIQuestTab.Entity CreateEntity() => new();
}
