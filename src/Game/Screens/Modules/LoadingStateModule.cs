namespace Tarnel;

/// <summary>Loads anew with every visit. Where that fails the state is told, and never begins its own work.</summary>
public abstract class LoadingStateModule : StateModule
{
    private object? _visit;
    private bool _isLoaded;

    public override bool isBusy => !_isLoaded;

    public sealed override void OnStateBegin()
    {
        if (_visit is null) Run(_visit = new object()).Forget($"Loading for {parent}");
    }

    public sealed override void OnStateEnd()
    {
        (_visit, _isLoaded) = (null, false);
        Unload();
    }

    /// <summary>Reports its failures to the player itself.</summary>
    protected abstract Task LoadAsync();

    protected virtual void Unload() { }

    private async Task Run(object visit)
    {
        try
        {
            await LoadAsync();
            if (visit == _visit) _isLoaded = true;
        }
        catch (Exception e)
        {
            if (visit == _visit && !parent.World.IsClosing) parent.FailLoad(e);
        }
    }
}
