namespace Tarnel;

/// <summary>A state that is written as tasks, which are cancelled when its visit ends.</summary>
public abstract class TarnelStateBehaviour : VkoStateBehaviour
{
    private CancellationTokenSource? _cts;

    /// <summary>Cancelled between visits.</summary>
    protected CancellationToken token => _cts?.Token ?? new CancellationToken(canceled: true);

    protected abstract Task OnStateBeginAsync(CancellationToken token);
    protected virtual Task OnLoadCompleteAsync(CancellationToken token) => Task.CompletedTask;

    protected Task WaitForModules() => Wait.Until(() => !isBusy, token);

    protected Task AddModuleAsync(IStateModule module)
    {
        AddModule(module);
        return WaitForModules();
    }

    /// <summary>Ends when the other graph has gone.</summary>
    protected async Task AddSubStateModuleAsync(SubStateModule subStateModule)
    {
        var graph = await OpenAsync(subStateModule);
        await Wait.Until(() => !graph.Exists(), token);
    }

    /// <summary>Ends with the first such message, or with none when the other graph has gone.</summary>
    protected async Task<TMessage?> AddSubStateModuleAsync<TMessage>(SubStateModule subStateModule)
        where TMessage : class
    {
        TMessage? first = null;
        using var listening = World.Messages.Subscribe<TMessage>(message => first ??= message);
        var graph = await OpenAsync(subStateModule);
        await Wait.Until(() => first is not null || !graph.Exists(), token);
        return first;
    }

    protected override void OnStateBegin()
    {
        _cts = new CancellationTokenSource();
        base.OnStateBegin();
        OnStateBeginAsync(token).Forget($"Beginning {this}");
    }

    protected override void OnLoadComplete() => OnLoadCompleteAsync(token).Forget($"Opening {this}");

    protected override void OnLoadFailed(Exception error)
    {
        base.OnLoadFailed(error);
        _cts?.Cancel();
    }

    protected override void OnStateEnd()
    {
        _cts?.Cancel();
        _cts?.Dispose();
        _cts = null;
        base.OnStateEnd();
    }

    private async Task<StateGraph?> OpenAsync(SubStateModule module)
    {
        var before = module.Openings;
        AddModule(module);
        await Wait.Until(() => module.Openings > before, token);
        return module.instance;
    }
}
