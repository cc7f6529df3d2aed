namespace Tarnel.Battle;

/// <summary>After a stage that was won, or given up for a retry: on to the next, or the chapter is cleared.</summary>
public sealed class BattleMainEndState : BattleFlowState
{
    private const float CoverSeconds = 0.25f;

    [Field] private readonly StateLink _toNextState = null!, _toClearState = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        BattleClocks.Controller.Paused = BattleClocks.BattleSystem.Paused = true;
        BattleDataStore.SaveDataStore();
        if (Quest.isRetryRequested) Quest.GoToStage(Quest.firstStageIndex);
        else if (Quest.IsChapterCleared || Quest.currentStage is null)
        {
            if (Quest is { gameMode: not UIBattleConstant.GameMode.LOTTERY_TRIAL, BattleResultData.IsCleared: true })
                UnreportedWin.Keep(Quest);
            Follow(_toClearState);
            return;
        }
        await uiFade.CoverAsync(visit, CoverSeconds);
        Follow(_toNextState);
    }
}
