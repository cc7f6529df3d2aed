namespace Tarnel;

/// <summary>Chooses between the result of one who played alone and that of a room.</summary>
public sealed class BattleResultRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink singleState = null!, multiState = null!;

    [Inject] private readonly QuestInfo _quest = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        Follow(_quest.gameMode == UIBattleConstant.GameMode.SINGLE ? singleState : multiState);
        return Task.CompletedTask;
    }
}
