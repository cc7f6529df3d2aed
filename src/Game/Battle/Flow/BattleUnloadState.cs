namespace Tarnel.Battle;

/// <summary>Covers the way back to the village.</summary>
public sealed class BattleUnloadState : BattleFlowState
{
    [Field] private readonly StateLink _toExitState = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        uiFade.FadeInToBlack(0);
        if (Quest.gameMode == UIBattleConstant.GameMode.LOTTERY_TRIAL) ReturnToQuests();
        else if (UIViewPool.EnableUIViewPoolCache) await ShowLoadingAsync(visit);
        Follow(_toExitState);
    }
}
