namespace Tarnel;

/// <summary>Forgets the player's data and goes on.</summary>
public sealed class ResetDataState : VkoStateBehaviour
{
    private const double MostPatience = 2;

    [Field] public StateLink nextState = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // The answer to a save that comes later would have all of it fetched anew, before the player has signed in.
        await Task.WhenAny(container.Resolve<PartyDomainService>().PartingSave, Wait.RealSeconds(MostPatience, visit));
        visit.ThrowIfCancellationRequested();
        Follow(nextState);
        DefaultLogger.Log("AllReset リポジトリ/ローダーをリセットします");
        container.Resolve<DataReset>().Reset();
    }
}
