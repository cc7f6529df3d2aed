namespace Tarnel;

/// <summary>Loads repositories for its state, all at once. The state never opens on one that is not loaded.</summary>
public sealed class LoadRepositoryModule(params IRepository[] repositories) : LoadingStateModule
{
    private IRepository[] _repositoryList = repositories;

    [Spare] public void SetRepositoryList(params IRepository[] list) => _repositoryList = list;

    protected override async Task LoadAsync()
    {
        try
        {
            await Task.WhenAll(_repositoryList.Distinct().Select(LoadAsync));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            GameServices.Get<ErrorManager>().HandleClientError(ClientError.NotFoundModel, e);
            throw;
        }
    }

    /// <summary>A load that a reset came between installs nothing, so it is tried once more.</summary>
    public static async Task LoadAsync(IRepository repository)
    {
        if (await repository.LoadAsync() || repository.Initialized || await repository.LoadAsync()) return;
        throw new InvalidOperationException($"{repository.GetType().Name} could not be loaded");
    }
}
