namespace Tarnel;

/// <summary>
/// A step of a tutorial: it waits for its partner, runs its script there, and follows its link. Without a link it ends
/// the graph.
/// </summary>
/// <param name="target">The step is passed over when this is read.</param>
public abstract class TutorialStepState(MasterTutorialIds target) : VkoStateBehaviour
{
    [Field] private readonly StateLink? _next = null;

    [Inject] protected readonly TutorialRepository _repository = null!;
    [Inject] protected readonly TutorialEventBroker _tutorialEventBroker = null!;
    [Inject] protected readonly TutorialScriptPlayer _player = null!;
    [Inject] protected readonly TutorialBattleScripts _battle = null!;
    [Inject] protected readonly TutorialScreens _screens = null!;

    protected MasterTutorialIds TargetTutorialId => target;
    protected sealed override bool BeginsAtOnce => true;

    protected virtual bool IsPassed => _repository.IsRead(TargetTutorialId);

    protected abstract Task PrepareLuaUIScriptAsync(CancellationToken visit);

    protected sealed override void OnLoadComplete() => RunAsync(token).Forget($"Beginning {this}");

    protected override async Task RunAsync(CancellationToken token)
    {
        if (IsPassed)
        {
            TutorialLogger.Log($"Tutorial: チュートリアル済 {TargetTutorialId}");
        }
        else
        {
            TutorialLogger.Log($"[{GetType().Name}]を実行");
            await PrepareLuaUIScriptAsync(token).During(token);
        }
        if (_next is not null) Follow(_next);
        else Graph.Object.Destroy();
    }

    /// <summary>Ends when a partner with that key matches and its screen is shown.</summary>
    /// <param name="mostSeconds">Cancelled when the player is free to go on, and elsewhere, for so long.</param>
    protected async Task WaitForScreenAsync(
        TutorialEventKey key, CancellationToken visit, float mostSeconds = float.PositiveInfinity)
    {
        using var giveUp = CancellationTokenSource.CreateLinkedTokenSource(visit);
        var told = _tutorialEventBroker.WaitEventAsync(key, giveUp.Token);
        for (var away = 0f; !told.IsCompleted; await Wait.NextFrame(visit))
        {
            _screens.Tell(key);
            if (!UITutorialPresenter.IsPlayerHeld && (away += World.FrameTime) > mostSeconds) giveUp.Cancel();
        }
        await told;
    }

    /// <summary>False where it was broken off, though the visit goes on.</summary>
    protected async Task<bool> PlayAsync(
        string script, CancellationToken visit, params IEnumerable<(string Key, Action Work)> controls)
    {
        using var end = visit.Register(_player.Stop);
        var isWalked = await _player.PlayAsync(script, controls);
        visit.ThrowIfCancellationRequested();
        return isWalked;
    }
}
