namespace Tarnel;

/// <summary>
/// A step of the tutorials that open the features. However such a tutorial ends, its feature is open afterwards and it
/// never runs again.
/// </summary>
public abstract class TutorialEveryTimeBaseState(TutorialLesson lesson) : TutorialStepState(lesson.Target)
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
            _screens.SetPlaying(false);
            await _flags.CloseFeature(TargetTutorialId).During(token);
            Graph.Object.Destroy();
            _screens.Offer();
        }
    }

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        if (lesson.IsInBattle)
        {
            await TeachInBattleAsync(lesson.Key, lesson.Script, visit, lesson.Finished);
            return;
        }
        await WaitForScreenAsync(lesson.Key, visit, MostSecondsAway);
        OpenFeature(lesson.Opening);
        await StartScriptAsync(visit);
        if (lesson.Help is { } help) await ShowHelpAsync(help, visit);
        if (lesson.Finished is not []) await FinishAsync(visit, lesson.Finished);
    }

    protected async Task TeachInBattleAsync(
        TutorialEventKey key, string script, CancellationToken visit, params MasterTutorialIds[] reads)
    {
        await _tutorialEventBroker.WaitEventAsync(key, visit);
        var battle = BattleManager.Instance!;
        SetPlaying(true);
        try
        {
            await _battle.PlayAsync(script, visit);
        }
        finally
        {
            SetPlaying(false);
        }
        foreach (var step in reads) await _repository.ReadAsync(step).During(visit);

        void SetPlaying(bool isPlaying)
        {
            battle.IsWaitTutorialMessage = isPlaying;
            _screens.SetPlaying(isPlaying);
        }
    }

    /// <summary>Opens what the step leads to, at once; the server hears of it meanwhile.</summary>
    protected virtual void OpenFeature(params MasterTutorialIds[] steps)
    {
        var unread = Array.FindAll(steps, step => !_repository.IsRead(step));
        foreach (var step in unread) _featureLockService.Release(step);
        _repository.ReadAsync(unread.Select(step => (long)step)).Forget("Opening a feature");
    }

    protected Task FinishAsync(CancellationToken visit, params MasterTutorialIds[] steps)
    {
        _screens.SetPlaying(false);
        return _repository.ReadAsync(steps.Select(step => (long)step)).During(visit);
    }

    /// <summary>Ends when the player has walked through the script; else the whole tutorial is broken off.</summary>
    private async Task StartScriptAsync(CancellationToken visit)
    {
        _screens.SetPlaying(true);
        _uiTutorialPresenter.Lost += _player.Stop;
        try
        {
            if (!await PlayAsync(lesson.Script, visit)) throw new OperationCanceledException("The player has left");
        }
        finally
        {
            _uiTutorialPresenter.Lost -= _player.Stop;
        }
    }

    /// <summary>Shows a feature's help, also where its step has been read before.</summary>
    private async Task ShowHelpAsync(MasterTutorialIds step, CancellationToken visit)
    {
        var graph = await _graphs.LoadAsync("UITipsModal").During(visit);
        World.Scenes.All<OutGameState>().FirstOrDefault(village => village.IsRunning)
            ?.OpenWith(graph, new UITipsModalConfig { MasterTutorialId = (long)step });
    }
}
