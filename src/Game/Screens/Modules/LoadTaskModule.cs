namespace Tarnel;

/// <summary>Keeps its state waiting for a task, which begins anew with every visit.</summary>
public sealed class LoadTaskModule(Func<Task> load) : LoadingStateModule
{
    protected override async Task LoadAsync()
    {
        try
        {
            await load();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            ErrorManager.Instance.HandleClientError(ClientError.AssetLoader, e);
            throw;
        }
    }
}
