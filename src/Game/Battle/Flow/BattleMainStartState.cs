using TitleType = VkoUI.UIBattleSequenceTitleOverlayView.Type;

namespace Tarnel.Battle;

/// <summary>Shows the stage's title and lets the fight begin.</summary>
public sealed class BattleMainStartState : BattleStageState
{
    private const float TitleSeconds = 2;

    [Field] private readonly StateLink? _toPlayingState = null, _toWaitingState = null;

    private bool IsExploration => Quest.selectedChapter?.ChapterType == QuestChapterType.Exploration;

    /// <summary>A boss has had its own with its entrance.</summary>
    private bool HasTitle => !Quest.isBossStage && (!IsExploration || Quest.isFirstStage);

    protected override async Task RunAsync(CancellationToken visit)
    {
        Main.BgmHandler?.Resume();
        if (HasTitle) await ShowTitleAsync(visit);
        Quest.questStarted = true;
        if (!IsInRoom) Main.SetupSingleBattleSettings();
        Follow(IsInRoom ? _toWaitingState : _toPlayingState);
    }

    private async Task ShowTitleAsync(CancellationToken visit)
    {
        var (title, isOut) = (Cache.UiBattleSequenceTitleOverlayView!, false);
        title.Initialize(new()
        {
            type = Quest.currentStageIndex > 0 ? TitleType.STAGE : TitleType.START,
            stageNumber = IsExploration ? null : [Quest.nextStageIndex, Quest.stages!.Length],
            isDifficultyStage = Quest.IsBossRushEvent,
            onCompletedOutAnimation = () => isOut = true,
        });
        await Wait.Seconds(TitleSeconds, visit);
        title.Out();
        await Wait.Until(() => isOut, visit);
    }
}
