namespace Tarnel.Battle;

/// <summary>The village's way into the quest that has been started.</summary>
public sealed class BattleEntryState : BattleFlowState
{
    protected override async Task RunAsync(CancellationToken visit)
    {
        await uiFade.CoverAsync(visit);
        Object.GetAbove<OutGameState>()!.GoToBattle();
    }
}
