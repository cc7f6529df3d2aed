namespace Tarnel.Battle;

/// <summary>In a trial every special attack is ready at once.</summary>
public sealed class BattleMainLotteryTrialSetupState : BattleFlowState
{
    [Field] private readonly StateLink _toStartState = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        Battle.IsLotteryTrialBattle = true;
        foreach (var member in Battle.Members) member.CurrentChargePoint = Battle.BattleSettings.MaxChargePoint;
        Cockpit.SetTrialMode(true);
        Follow(_toStartState);
        return Task.CompletedTask;
    }
}
