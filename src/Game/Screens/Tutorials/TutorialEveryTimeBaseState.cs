namespace Tarnel;

/// <summary>
/// A step of the tutorials that open the features. However such a tutorial ends, its feature is open afterwards and it
/// never runs again.
/// </summary>
public abstract class TutorialEveryTimeBaseState : TutorialStepState
{
    /// <summary>Whoever is elsewhere for so long has left the way.</summary>
    private const float MostSecondsAway = 20;

    [Inject] protected readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly UITutorialPresenter _uiTutorialPresenter = null!;
    [Inject] private readonly TutorialFlagManager _flags = null!;
    [Inject] private readonly GraphLibrary _graphs = null!;

    protected sealed override async Task RunAsync(CancellationToken token)
    {
        try
        {
            await base.RunAsync(token);
        }
        catch (Exception e) when (!token.IsCancellationRequested && !World.IsClosing)
        {
            if (e is not OperationCanceledException) DefaultLogger.LogException(e);
            TutorialLogger.Log($"{Graph.Object.Name} is broken off in {GetType().Name}");
            _userInfo.IsTutorialPlaying = false;
            await _flags.CloseFeature(TargetTutorialId).During(token);
            Graph.Object.Destroy();
            _screens.Offer();
        }
    }

    /// <summary>Waits for the next screen of the way, but not for a player who has left it.</summary>
    protected Task ArriveAsync(TutorialEventKey key, CancellationToken visit) =>
        WaitForScreenAsync(key, visit, MostSecondsAway);

    /// <summary>Ends when the player has walked through the script; else the whole tutorial is broken off.</summary>
    protected async Task StartScriptAsync(
        string script, CancellationToken visit, params IEnumerable<(string Key, Action Work)> controls)
    {
        _userInfo.IsTutorialPlaying = true;
        _uiTutorialPresenter.Lost += _player.Stop;
        try
        {
            if (!await PlayAsync(script, visit, controls)) throw new OperationCanceledException("The player has left");
        }
        finally
        {
            _uiTutorialPresenter.Lost -= _player.Stop;
        }
    }

    /// <summary>Opens what the step leads to, at once; the server hears of it meanwhile.</summary>
    protected void OpenFeature(params MasterTutorialIds[] steps)
    {
        var unread = Array.FindAll(steps, step => !_repository.IsRead(step));
        foreach (var step in unread) _featureLockService.Release(step);
        _repository.ReadAsync(unread.Select(step => (long)step)).Forget("Opening a feature");
    }

    protected Task FinishAsync(CancellationToken visit, params MasterTutorialIds[] steps)
    {
        _userInfo.IsTutorialPlaying = false;
        return _repository.ReadAsync(steps.Select(step => (long)step)).During(visit);
    }

    /// <summary>Shows a feature's help, also where its step has been read before.</summary>
    protected async Task ShowHelpAsync(MasterTutorialIds step, CancellationToken visit)
    {
        var graph = await _graphs.LoadAsync("UITipsModal").During(visit);
        World.Scenes.All<OutGameState>().FirstOrDefault(village => village.IsRunning)
            ?.OpenWith(graph, new UITipsModalConfig { MasterTutorialId = (long)step });
    }
}
