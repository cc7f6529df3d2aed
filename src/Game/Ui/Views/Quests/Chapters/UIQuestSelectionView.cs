/*
 * Fits the chapter screen to its entity: OnSet shows or hides parts by event type and category,
 * and the list's scroll events keep tabs, cursor and preview in step with the chapter in focus. In
 * first hides cells, cursor and panels; OnShowListCell brings them back, called by the clip "In"
 * or by OnSet while _isIn holds. The choice and playing of previews is in the other half of the
 * class, entered through ShowPreview, ShowPreviewOf and HidePanelsAtOnce.
 */
using static VkoUI.UIQuestConstant;
using QuestChapterCategory = VkoUI.UIQuestConstant.QuestChapterCategory;

namespace VkoUI;

/// <summary>The chapters of one episode, and beside them a preview of the one in focus.</summary>
public sealed partial class UIQuestSelectionView : UIClassBase
{
    [Part] public readonly XIUIQuestSelectionMemoryGem memoryGem;
    [Part] public readonly XIUIQuestSelectionEnemyInfo enemyInfo;
    [Part] public readonly XIUIQuestSelectionEvent questEvent;
    [Part] public readonly XIUIQuestSelectionRankingEvent rankingEvent;
    [Part] public readonly XIUIQuestCollection collection;
    [Part] public readonly XIUIStepperButton chargePlayCountButton;
    [Part<int[]>] public readonly XIUIText playCount;
    [Part] public readonly XIUIText title;
    [Part] public readonly XIUITabButton normalTab, hardTab, veryHardTab;
    [Part] public readonly XIUITutorialData tutorialData;
    [Part] public readonly XIUIButtonExtends aumraBoardCoinButton;
    [Field] private readonly QuestSelectionTabBar _tabs;
    [Field] private readonly SceneObject _emptyMessage, _questTitle, _limited;

    /// <summary>
    /// True from the start of In to the start of Out. While it is false, OnSet does not slide the
    /// list in and a scroll that ends changes no preview.
    /// </summary>
    private bool _isIn;

    private XIUIQuestCell.Entity? Focused => CellAt(entity.collection.focusedIndex);

    public override void OnSet()
    {
        var isEvent = entity.eventType is EventType.SCENARIO_EVENT or EventType.BREAK_BATTLE;
        var isRanking = entity.eventType == EventType.RANKING_EVENT;
        (questEvent.Object.ActiveSelf, rankingEvent.Object.ActiveSelf) = (isEvent, isRanking);
        // The title gives way to a ranking event, and to an event with a logo. A scenario event
        // whose eventLogo is null or empty keeps it.
        _questTitle.ActiveSelf = !isRanking && !(isEvent && entity.questEvent.eventLogo is [_, ..]);
        // isEventFinished hides the list only for the event types tested above; an ordinary
        // episode keeps its list whatever the flag says.
        collection.Object.ActiveSelf = !(entity.isEventFinished && (isEvent || isRanking));
        rankingEvent.ShowEventFinishedMessage(entity.isEventFinished);
        questEvent.missionButton.SetEnabled(entity.isMissionButtonEnabled);
        questEvent.bingoButton.SetEnabled(entity.isBingoMissionButtonEnabled);

        _tabs.Object.ActiveSelf =
            !isEvent && !isRanking && entity.questChapterCategory == QuestChapterCategory.DIFFICULTY;
        _tabs.SetSelectedAt(entity.focusedDifficulty);
        // Lifts the block that ScrollStarted puts on the tabs, without waiting for ScrollEnded.
        _tabs.SetTouchEnabled(true);
        _limited.ActiveSelf = entity.questChapterCategory == QuestChapterCategory.LIMITED;
        chargePlayCountButton.SetEnabled(entity.isChargePlayCountButtonEnabled);
        aumraBoardCoinButton.Object.ActiveSelf = entity.isAumraBoardCoinButtonActive;
        _emptyMessage.ActiveSelf = Focused is null;
        if (_isIn) OnShowListCell();
    }

    public override void In()
    {
        (_isIn, animationModule.IsIn) = (true, false);
        collection.cursor.SetVisible(false);
        collection.HideCells();
        // Also resets PreviewType to NONE. Otherwise ShowPreviewOf would find the type unchanged
        // on the next entry and return without playing the panel's "In".
        HidePanelsAtOnce();
        base.In();
    }

    public override void Out()
    {
        _isIn = false;
        collection.cursor.PlayOutAnimation();
        base.Out();
    }

    public void SetScrollEnabled(bool isEnabled) => collection.SetScrollEnabled(isEnabled);

    /// <summary>Shows the plays that are left, and what they allow, without moving the list.</summary>
    public void UpdateLimitedEpisode()
    {
        // The parts are refreshed one by one because OnSet would slide the list in again while the
        // view is in.
        collection.cells.Refresh();
        playCount.Set(entity.playCount);
        chargePlayCountButton.SetEnabled(entity.isChargePlayCountButtonEnabled);
    }

    /// <summary>For the clip "In", and whenever the tab has changed.</summary>
    public void OnShowListCell()
    {
        collection.SlideIn();
        // The cursor takes its shape without animation before it comes in. For a null cell
        // UpdateCursor does nothing, so the next line has to hide the cursor.
        UpdateCursor(Focused, isAnimated: false);
        if (Focused is null) collection.cursor.SetVisible(false);
        else collection.cursor.PlayInAnimation();
        ShowPreview();
    }

    protected override void OnFirstSet()
    {
        collection.ScrollStarted += () => _tabs.SetTouchEnabled(false);
        // The cursor changes shape as soon as the list heads for a cell, while the preview waits
        // for ScrollEnded.
        collection.Heading += index => UpdateCursor(CellAt(index), isAnimated: true);
        collection.ScrollEnded += index =>
        {
            _tabs.SetTouchEnabled(true);
            if (_isIn) ShowPreviewOf(CellAt(index));
        };
    }

    /// <summary>
    /// Gives null for a missing list and for an index outside it, which callers treat as no chapter
    /// in focus.
    /// </summary>
    private XIUIQuestCell.Entity? CellAt(int index) => entity.collection.cells?.ElementAtOrDefault(index);

    private void UpdateCursor(XIUIQuestCell.Entity? cell, bool isAnimated)
    {
        // A BATTLE cell passes small and not a story (true, true), a SUB_STORY cell small and a
        // story (true, false).
        if (cell is not null) collection.cursor.UpdateCursor(cell.IsSmall, !cell.IsStory, isAnimated);
    }

    public partial class Entity
    {
        public QuestChapterCategory questChapterCategory = QuestChapterCategory.DIFFICULTY;
        public Difficulty focusedDifficulty = Difficulty.NORMAL;
        public EventType eventType;

        /// <summary>While it holds, the memory gem shows whatever chapter is in focus.</summary>
        public bool isMemoryGemReleased;
        public bool isEventFinished, isAumraBoardCoinButtonActive;
        public bool isBingoMissionButtonEnabled = true, isMissionButtonEnabled = true;
        public bool isChargePlayCountButtonEnabled = true;
    }
}
