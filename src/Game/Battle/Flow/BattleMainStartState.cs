using TitleType = VkoUI.UIBattleSequenceTitleOverlayView.Type;

namespace Tarnel.Battle;

/// <summary>Shows the stage's title and lets the fight begin.</summary>
public sealed class BattleMainStartState : BattleFlowState
{
    private const float TitleSeconds = 2;

    [Field] private readonly StateLink _toPlayingState = null!, _toWaitingState = null!;

    private bool IsExploration => Quest.selectedChapter?.ChapterType == QuestChapterType.Exploration;

    /// <summary>A boss has had its own with its entrance.</summary>
    private bool HasTitle => !Quest.isBossStage && (!IsExploration || Quest.isFirstStage);

    protected override async Task RunAsync(CancellationToken visit)
    {
        Main.BgmHandler?.Resume();
        if (HasTitle) await ShowTitleAsync(visit);
        Quest.Start();
        if (!IsInRoom) Main.SetupSingleBattleSettings();
        Follow(IsInRoom ? _toWaitingState : _toPlayingState);
    }

    private async Task ShowTitleAsync(CancellationToken visit)
    {
        var (title, isOut) = (Cache.UiBattleSequenceTitleOverlayView!, false);

        // The opening's second quest begins with its last stage.
        var isLater = Quest.currentStageIndex > 0;
        var isCounted = !IsExploration && (Quest.questStarted || !isLater);
        title.Initialize(new()
        {
            type = isLater && Quest.questStarted ? TitleType.STAGE : TitleType.START,
            stageNumber = isCounted ? [Quest.nextStageIndex, Quest.stages!.Length] : null,
            isDifficultyStage = Quest.IsBossRushEvent,
            onCompletedOutAnimation = () => isOut = true,
        });
        await Wait.Seconds(TitleSeconds, visit);
        title.Out();
        await Wait.Until(() => isOut, visit);
    }
}
