namespace Tarnel;

/// <summary>Forgets the player's data and goes on.</summary>
public sealed class ResetDataState : VkoStateBehaviour
{
    [Field] public StateLink nextState = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        Follow(nextState);
        DefaultLogger.Log("AllReset リポジトリ/ローダーをリセットします");
        container.Resolve<DataReset>().Reset();
        return Task.CompletedTask;
    }
}
