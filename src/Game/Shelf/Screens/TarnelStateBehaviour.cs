namespace Tarnel;

/// <summary>A state that also has work to do while its modules load.</summary>
public abstract class TarnelStateBehaviour : VkoStateBehaviour
{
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
        base.OnStateBegin();
        OnStateBeginAsync(token).Forget($"Beginning {this}");
    }

    protected override void OnLoadComplete() => OnLoadCompleteAsync(token).Forget($"Opening {this}");

    private async Task<StateGraph?> OpenAsync(SubStateModule module)
    {
        var before = module.Openings;
        AddModule(module);
        await Wait.Until(() => module.Openings > before, token);
        return module.instance;
    }
}
